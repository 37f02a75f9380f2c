/*
 * Finds where the first message in a stream ends and encrypts or decrypts the bodies of requests.
 */
#include "Framing.h"

#include "LoginRecords.h"
#include "MessageView.h"
#include "Sol.h"

namespace net {

namespace {

// The header stays readable, because the type in it tells the receiving side whether there is a
// body to decrypt. Both directions must pick the same bytes, so they share this choice.
std::span<uint8_t> secretPart(std::span<uint8_t> request)
{
    const uint16_t type = MessageView(request).type();
    const bool isLogin = type == MSG_REQUEST_DEVICE_LOGIN::kType || type == MSG_REQUEST_MID_LOGIN_HV::kType ||
                         type == MSG_REQUEST_ENTER_GAME::kType;
    if (isLogin || request.size() < sizeof(MessageHeader))
        return {};
    return request.subspan(sizeof(MessageHeader));
}

} // namespace

int firstMessageLength(std::span<const uint8_t> stream)
{
    if (stream.size() < sizeof(MessageHeader))
        return kMessageIncomplete;

    const auto header = MessageView(stream).as<MessageHeader>();
    // The length includes the header. It is checked before completeness, so a damaged header is
    // reported at once instead of waiting for bytes that may never come.
    const size_t length = header.length;
    if (length < sizeof(MessageHeader) || length > kLongestMessage || header.type == 0)
        return kStreamDamaged;
    return stream.size() < length ? kMessageIncomplete : int(length);
}

void encryptRequest(std::span<uint8_t> request)
{
    Sol::Instance()->EncryptData(secretPart(request));
}

void decryptRequest(std::span<uint8_t> request)
{
    Sol::Instance()->DecryptData(secretPart(request));
}

} // namespace net
