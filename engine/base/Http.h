#pragma once

#include <chrono>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace engine {

class Object;

struct HttpRequest {
    /// http or https. Redirects are not followed.
    std::string url;
    /// With a body the request is a POST, without one a GET.
    std::optional<std::string> body;
    /// Whole lines, such as "Content-Type: text/xml".
    std::vector<std::string> headers;
    /// A full path. When given, the answer goes there instead of into the response; a failure leaves no file.
    std::string saveAs;
    /// A longer answer is a failure.
    uint64_t sizeLimit = 16 << 20;
    /// How long connecting may take on the engine's clock, and how long may pass later without a byte moving.
    std::chrono::seconds connectTimeout{5};
    std::chrono::seconds silenceTimeout{30};
    /// Told when more has arrived; `total` is 0 while the server hasn't said.
    std::function<void(uint64_t received, uint64_t total)> onProgress;
};

struct HttpResponse {
    /// The whole answer has arrived, with status 200.
    bool succeeded = false;
    int status = 0;
    std::string body;
    /// Why it didn't succeed.
    std::string error;
};

/// Requests that run side by side without a thread. For the main thread only.
namespace Http {

using RequestId = unsigned;
using Answer = std::function<void(const HttpResponse&)>;

/// `onAnswer` is called once, from a later `poll`, and may send or cancel as it likes. When `owner` ends first, the
/// request is dropped; one without an owner runs until it is answered or cancelled.
RequestId send(HttpRequest request, const Object* owner, Answer onAnswer);
/// A cancelled request is never answered.
void cancel(RequestId request);
void cancelAll();

/// Moves bytes without waiting and hands out progress and answers. The frame loop calls it once a frame.
void poll();
/// How many requests haven't been answered yet.
size_t pending();

/// For a server on this very thread: lets `serve` (at least once) and the transfers take turns until all have ended or
/// fallen silent. It hands out nothing, so every answer comes with the next `poll`, however busy the machine is.
void settle(const std::function<void()>& serve);

} // namespace Http

} // namespace engine
