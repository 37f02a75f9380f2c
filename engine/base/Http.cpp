/*
 * Runs HTTP requests over one shared libcurl multi handle, without a thread. Sending creates a
 * Transfer, which registers with curl and waits in a map by id; polling or settling lets curl move
 * bytes, and curl's callback feeds them into the Transfer. Ending is separate from answering: a
 * transfer that completes, times out or can't start records its outcome, and a later poll takes it
 * out of the map and calls back. Cancelling takes it out unanswered, and its destructor stops
 * curl.
 */
#include "Http.h"

#include "Clock.h"
#include "Files.h"
#include "Object.h"

#include <curl/curl.h>
#include <fmt/core.h>

#include <algorithm>
#include <cstdio>
#include <map>
#include <memory>

namespace engine {

namespace {

constexpr long StatusOk = 200;

/// Made on first use and kept to the end of the program, so that no transfer outlives it.
CURLM* multi()
{
    static CURLM* const handle = [] {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        return curl_multi_init();
    }();
    return handle;
}

/// One request on its way. Ending it stops the transfer and deletes a file that hasn't arrived whole.
class Transfer {
public:
    Transfer(HttpRequest request, const Object* owner, Http::Answer onAnswer)
        : m_Request(std::move(request)), m_HasOwner(owner != nullptr), m_Owner(owner), m_OnAnswer(std::move(onAnswer))
    {
        // The answer goes to a draft beside the target, such as "a.png.part" for "a.png". If that
        // can't be opened, curl is never involved and the next poll delivers the error.
        if (!m_Request.saveAs.empty()) {
            Files::makeFolder(Files::folderOf(m_Request.saveAs));
            m_File = std::fopen(draftPath().c_str(), "wb");
            if (!m_File) {
                end("the file cannot be written");
                return;
            }
        }
        start();
    }
    Transfer(const Transfer&) = delete;
    Transfer& operator=(const Transfer&) = delete;

    ~Transfer()
    {
        // Does nothing when the transfer has already ended. The header list is freed afterwards,
        // because curl may use it until the handle is cleaned up.
        end("cancelled");
        curl_slist_free_all(m_Headers);
    }

    bool hasEnded() const { return m_HasEnded; }
    // The weak pointer is null both for an owner that has died and for one that was never given;
    // `m_HasOwner` tells them apart.
    bool isOrphan() const { return m_HasOwner && !m_Owner; }
    /// True from the moment that somebody has waited for it in vain until it moves again.
    bool isSilent() const { return m_IsSilent; }
    void markSilent() { m_IsSilent = true; }

    /// Whether it has come further since the last look.
    bool lookForMovement()
    {
        if (m_HasEnded)
            return false;
        long sent = 0;
        long headerBytes = 0;
        curl_easy_getinfo(m_Handle, CURLINFO_REQUEST_SIZE, &sent);
        curl_easy_getinfo(m_Handle, CURLINFO_HEADER_SIZE, &headerBytes);
        // Request, header and body bytes make one count: 180 sent, 250 of headers and 1000 of body
        // give 1430. A second look at 1430 reports no movement.
        const uint64_t moved = sent + headerBytes + m_Received;
        if (moved == m_Moved)
            return false;
        m_Moved = moved;
        m_MovedAt = Clock::now();
        m_IsSilent = false;
        return true;
    }

    void checkTimeout()
    {
        // A count of 0 means that not even the request has gone out, so the connect limit applies,
        // measured from creation. Later, each movement seen restarts the silence limit.
        const auto patience = m_Moved == 0 ? m_Request.connectTimeout : m_Request.silenceTimeout;
        if (Clock::now() - m_MovedAt > patience)
            end("the server doesn't answer");
    }

    void complete(CURLcode result)
    {
        long status = 0;
        curl_easy_getinfo(m_Handle, CURLINFO_RESPONSE_CODE, &status);
        m_Response.status = static_cast<int>(status);
        // Size comes first, since a chunk that `receive` refuses arrives here as curl's write
        // error, which would hide the reason. Any status but 200 fails as well: a 302 ends as
        // "status 302".
        if (m_Received > m_Request.sizeLimit || result == CURLE_FILESIZE_EXCEEDED)
            end("the answer is too long");
        else if (result != CURLE_OK)
            end(curl_easy_strerror(result));
        else
            end(status == StatusOk ? "" : fmt::format("status {}", status));
    }

    void tellProgress()
    {
        if (m_Request.onProgress && std::exchange(m_Told, m_Received) != m_Received)
            m_Request.onProgress(m_Received, m_Total);
    }

    void answer() const
    {
        if (m_OnAnswer)
            m_OnAnswer(m_Response);
    }

    /// Keeps the owner alive while it is being told something.
    RefPtr<const Object> holdOwner() const { return m_Owner.get(); }

private:
    std::string draftPath() const { return m_Request.saveAs + ".part"; }

    void start()
    {
        CURLM* const all = multi();
        m_Handle = curl_easy_init();
        for (const std::string& line : m_Request.headers)
            m_Headers = curl_slist_append(m_Headers, line.c_str());
        curl_easy_setopt(m_Handle, CURLOPT_URL, m_Request.url.c_str());
        curl_easy_setopt(m_Handle, CURLOPT_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(m_Handle, CURLOPT_NOPROXY, "localhost,127.0.0.1");
        curl_easy_setopt(m_Handle, CURLOPT_HTTP_VERSION, CURL_HTTP_VERSION_1_1);
        curl_easy_setopt(m_Handle, CURLOPT_HTTPHEADER, m_Headers);
        curl_easy_setopt(m_Handle, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(m_Handle, CURLOPT_QUICK_EXIT, 1L); // or ending would wait for a silent name server
        curl_easy_setopt(m_Handle, CURLOPT_FORBID_REUSE, 1L);
        // Stops early when the server announces too much; `receive` counts what comes unannounced.
        curl_easy_setopt(m_Handle, CURLOPT_MAXFILESIZE_LARGE, static_cast<curl_off_t>(m_Request.sizeLimit));
        curl_easy_setopt(m_Handle, CURLOPT_PRIVATE, this);
        curl_easy_setopt(m_Handle, CURLOPT_WRITEDATA, this);
        // Returning fewer bytes than were offered makes curl abort the transfer.
        curl_easy_setopt(
            m_Handle, CURLOPT_WRITEFUNCTION, +[](char* bytes, size_t, size_t count, void* transfer) {
                return static_cast<Transfer*>(transfer)->receive({bytes, count}) ? count : 0;
            });
        if (m_Request.body) {
            // curl doesn't copy the body but reads it from `m_Request`, which must stay unchanged
            // until the transfer ends.
            curl_easy_setopt(m_Handle, CURLOPT_POSTFIELDS, m_Request.body->data());
            curl_easy_setopt(m_Handle, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(m_Request.body->size()));
        }
        if (curl_multi_add_handle(all, m_Handle) != CURLM_OK)
            end("the request cannot be started");
    }

    bool receive(std::string_view bytes)
    {
        curl_off_t announced = 0;
        curl_easy_getinfo(m_Handle, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &announced);
        m_Total = std::max<curl_off_t>(announced, 0);
        m_Received += bytes.size();
        if (m_Received > m_Request.sizeLimit)
            return false;
        if (m_File)
            return std::fwrite(bytes.data(), 1, bytes.size(), m_File) == bytes.size();
        m_Response.body += bytes;
        return true;
    }

    /// An empty `error` means success.
    void end(std::string error)
    {
        // The first end wins: a timeout or cancel after completion can't alter the outcome.
        if (std::exchange(m_HasEnded, true))
            return;
        if (m_Handle) {
            curl_multi_remove_handle(multi(), m_Handle);
            curl_easy_cleanup(m_Handle);
        }
        if (m_File) {
            // Closing flushes, so a full disk may show only here; the target gets its name only
            // after that succeeded. After the rename, the removal below finds no draft.
            const bool closed = std::fclose(m_File) == 0;
            if (error.empty() && !(closed && std::rename(draftPath().c_str(), m_Request.saveAs.c_str()) == 0))
                error = "the file cannot be written";
            std::remove(draftPath().c_str());
        }
        m_Response.succeeded = error.empty();
        m_Response.error = std::move(error);
    }

    HttpRequest m_Request;
    bool m_HasOwner;
    WeakPtr<const Object> m_Owner;
    Http::Answer m_OnAnswer;
    HttpResponse m_Response;

    CURL* m_Handle = nullptr;
    curl_slist* m_Headers = nullptr;
    std::FILE* m_File = nullptr;

    uint64_t m_Received = 0;
    uint64_t m_Total = 0;
    uint64_t m_Told = 0;
    uint64_t m_Moved = 0;
    Clock::Moment m_MovedAt = Clock::now();
    bool m_IsSilent = false;
    bool m_HasEnded = false;
};

/// In the order of sending. Shared, because a callback may cancel the transfer that it belongs to.
using Transfers = std::map<Http::RequestId, std::shared_ptr<Transfer>>;

Transfers& transfers()
{
    static auto* all = new Transfers;
    return *all;
}

/// Whether anything happened.
bool moveBytes()
{
    int count = 0;
    bool moved = false;
    curl_multi_perform(multi(), &count);
    while (const CURLMsg* message = curl_multi_info_read(multi(), &count)) {
        Transfer* transfer = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
        // `complete` removes the handle, which invalidates `message`, so the result is passed by
        // value.
        transfer->complete(message->data.result);
        moved = true;
    }
    // `|=` doesn't short-circuit, so each transfer gets its look even after one has moved.
    for (const auto& [id, transfer] : transfers())
        moved |= transfer->lookForMovement();
    return moved;
}

bool isAnyAwaited()
{
    return std::any_of(transfers().begin(), transfers().end(),
                       [](const auto& entry) { return !entry.second->hasEnded() && !entry.second->isSilent(); });
}

void handOut(Http::RequestId id, Transfer& transfer)
{
    if (transfer.isOrphan())
        Http::cancel(id);
    // Also catches a transfer that an earlier callback of the same poll cancelled, as it is still
    // in the copy that `poll` walks.
    if (!transfers().contains(id))
        return;
    const auto owner = transfer.holdOwner();
    transfer.checkTimeout();
    transfer.tellProgress();
    // `onProgress` may have cancelled it; then erase finds nothing and no answer follows. Erased
    // before answering, it no longer counts as pending inside the callback.
    if (transfer.hasEnded() && transfers().erase(id) > 0)
        transfer.answer();
}

} // namespace

Http::RequestId Http::send(HttpRequest request, const Object* owner, Answer onAnswer)
{
    static RequestId last = 0;
    // Ids count up from 1, which keeps the map in sending order. A request that fails to start is
    // stored too, so its error comes from `poll`.
    transfers()[++last] = std::make_shared<Transfer>(std::move(request), owner, std::move(onAnswer));
    return last;
}

void Http::cancel(RequestId request)
{
    // Taken out first: what its callbacks hold may cancel others as it ends.
    transfers().extract(request);
}

void Http::cancelAll()
{
    std::exchange(transfers(), {});
}

void Http::poll()
{
    if (transfers().empty())
        return;
    moveBytes();
    // Walks a copy, so callbacks may send and cancel meanwhile. The shared pointers keep each
    // Transfer alive, and a request sent now has its first turn in the next poll.
    for (const auto& [id, transfer] : Transfers(transfers()))
        handOut(id, *transfer);
}

size_t Http::pending()
{
    return transfers().size();
}

void Http::settle(const std::function<void()>& serve)
{
    // Counted in turns, not in time: on a busy machine this thread may not have run at all meanwhile.
    constexpr int PatienceInTurns = 100;
    constexpr int LongestTurnMilliseconds = 1;
    serve();
    for (int quietTurns = 0; isAnyAwaited() && quietTurns < PatienceInTurns;) {
        const bool moved = moveBytes();
        serve();
        // Movement starts the count again, so giving up takes 100 quiet turns in a row, each
        // waiting up to 1 ms.
        quietTurns = moved ? 0 : quietTurns + 1;
        if (!moved)
            curl_multi_poll(multi(), nullptr, 0, LongestTurnMilliseconds, nullptr);
    }
    // Keeps the next settle from waiting again for a stuck transfer, until `lookForMovement` sees
    // it move.
    for (const auto& [id, transfer] : transfers())
        transfer->markSilent();
}

} // namespace engine
