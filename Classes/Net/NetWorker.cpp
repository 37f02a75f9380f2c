/*
 * Runs the traffic between the game and its server from one call per frame. Requests enter through
 * queue, which encrypts them and notes those whose answers will matter later; Progress hands
 * incoming messages to their handlers and then sends what is queued. Connection, queue and notes
 * belong together: DisConnect drops them all, while the handlers stay registered for the next
 * connection.
 */
#include "NetWorker.h"

#include "AllRecords.h"
#include "CommonTexts.h"
#include "Framing.h"
#include "NetClient.h"
#include "ShellLink.h"
#include "Tips.h"

namespace {

constexpr uint16_t kTextConnectionLost = 40111;

/// Whether the answer to such a request doesn't say whom it is about.
bool isAnsweredNamelessly(uint16_t type)
{
    return type == MSG_REQUEST_ADVANCE_HERO::kType || type == MSG_REQUEST_FOSTER_HERO::kType ||
           type == MSG_REQUEST_FOSTER_SURE::kType || type == MSG_REQUEST_LASTSLOGIN_REWARD::kType;
}

} // namespace

NetWorker* NetWorker::Instance()
{
    static NetWorker worker;
    return &worker;
}

NetWorker::NetWorker() : m_MakeClient(CNetClient::CreateNew) {}

NetWorker::~NetWorker() = default;

bool NetWorker::Init()
{
    m_SendQueue.clear();
    m_Unanswered.clear();
    // Old start times must go too, or a new connection would be judged overdue by requests made on
    // the one before.
    m_OpenRequests.clear();
    return true;
}

bool NetWorker::Connect(const std::string& host, int port)
{
    DisConnect();
    m_Client = m_MakeClient();
    m_Client->SetHost(host, uint16_t(port));
    // With CNetClient, a failed attempt leaves a client that was never connected rather than a
    // closed one, so Progress doesn't open the connection-lost tip for it.
    return m_Client->Connect();
}

void NetWorker::DisConnect()
{
    m_Client.reset();
    Init();
}

bool NetWorker::isConnected() const
{
    return m_Client && m_Client->GetStatus() == INetClient::kConnected;
}

void NetWorker::Progress(int most)
{
    // A handler may drop the connection or replace it, so each round looks anew.
    for (int round = 0; round < most; ++round) {
        if (!m_Client || m_Client->GetStatus() == INetClient::kClosed) {
            if (ShellLink::get().getConnectStart())
                showConnectionLost();
            return;
        }
        // The message owns its bytes, so they stay valid when its handler drops the connection.
        // Overdue answers are looked for only when no message is waiting, so one that has already
        // arrived still counts. After the DisConnect the next round, or the next call, finds no
        // client and reports the loss.
        if (const auto message = m_Client->PickMsg())
            _call_Msg_Function(message->GetBuf());
        else if (isAnswerOverdue())
            DisConnect();
        else
            break;
    }
    _sendMessage(most);
}

void NetWorker::showConnectionLost()
{
    openTip(kTextConnectionLost, kTipNetLost, kTextConnectionTrouble);
}

void NetWorker::_register_Msg_Function(uint16_t type, Handler handler)
{
    m_Handlers.try_emplace(type, std::move(handler));
}

void NetWorker::_call_Msg_Function(MessageView message)
{
    const auto found = m_Handlers.find(message.type());
    if (found != m_Handlers.end())
        found->second(message);
}

bool NetWorker::isVital(uint16_t type)
{
    constexpr std::array vital = {
        MSG_REQUEST_MID_LOGIN_HV::kType,       MSG_REQUEST_DEVICE_LOGIN::kType,  MSG_REQUEST_ENTER_GAME::kType,
        MSG_REQUEST_CASHSHOP_INFO::kType,      MSG_REQUEST_COMPLETE_TASK::kType, MSG_REQUEST_ENTER_DUNGEON::kType,
        MSG_REQUEST_KEEP_DUNGEON::kType,       MSG_REQUEST_DUNGEON_INFO::kType,  MSG_REQUEST_ENTER_WORLD_DUNGEON::kType,
        MSG_REQUEST_WORLD_DUNGEON_INFO::kType, MSG_REQUEST_LEAVE_DUNGEON::kType,
    };
    return std::find(vital.begin(), vital.end(), type) != vital.end();
}

bool NetWorker::isAnswerOverdue() const
{
    return std::any_of(m_OpenRequests.begin(), m_OpenRequests.end(), [](const auto& request) {
        // The oldest start time of each type counts: a request queued at second 0 and repeated at
        // second 20 is overdue just after second 30.
        return engine::Clock::now() - request.second > std::chrono::seconds(kVitalAnswerSeconds);
    });
}

uint32_t NetWorker::nextSequence()
{
    return ShellLink::get().getSeqID();
}

bool NetWorker::queue(MessageBytes request)
{
    if (!m_Client)
        return false;
    // The type and the copy for m_Unanswered are taken before encryption, because takeAnswered
    // reads that copy as a plain record.
    const uint16_t type = MessageView(request).type();
    if (isAnsweredNamelessly(type))
        m_Unanswered[type].push_back(request);
    if (isVital(type))
        m_OpenRequests.try_emplace(type, engine::Clock::now()); // asking again buys the server no time
    net::encryptRequest(request);
    m_SendQueue.push_back(std::move(request));
    return true;
}

MessageBytes NetWorker::takeUnanswered(uint16_t type)
{
    // Answers are matched by order alone: after requests A and B of one type, the first reply gets
    // A and the second gets B. Each such reply must therefore take exactly one.
    std::deque<MessageBytes>& unanswered = m_Unanswered[type];
    if (unanswered.empty())
        return {};
    const MessageBytes oldest = std::move(unanswered.front());
    unanswered.pop_front();
    return oldest;
}

/// A request that can't be sent is lost with its connection, which a later frame reports.
void NetWorker::_sendMessage(int most)
{
    // A limit of 0 sends everything. The client can't be null here while something is queued,
    // since queue refuses requests without one and DisConnect empties the queue.
    for (int sent = 0; !m_SendQueue.empty() && (most == 0 || sent < most); ++sent) {
        m_Client->SendMsg(m_SendQueue.front());
        m_SendQueue.pop_front();
    }
}
