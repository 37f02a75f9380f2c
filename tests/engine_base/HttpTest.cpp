/*
 * Runs the HTTP client against a tiny server on the loopback address, both driven from the test's
 * own thread. A frame first settles the transfers, pumping the server meanwhile, and then polls,
 * which is when callbacks run. Time stands still unless a test advances the clock, so timeouts
 * need no real waiting. Requests and clock are global state, which the fixture puts back after
 * each test.
 */
#include "Http.h"

#include "Clock.h"
#include "Object.h"

#include "SilentNameServer.h"
#include "TemporaryFolder.h"

#include <arpa/inet.h>
#include <fmt/core.h>
#include <gmock/gmock.h>
#include <sys/socket.h>
#include <unistd.h>

using namespace engine;
using namespace testing;

namespace {

/// Answers every request with the bytes that it is told, on the test's own thread.
class ScriptedServer {
public:
    ScriptedServer()
    {
        // No port is given, so the system picks a free one, and getsockname() below finds out
        // which.
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        EXPECT_EQ(bind(m_Listener, reinterpret_cast<sockaddr*>(&address), size), 0);
        listen(m_Listener, 16);
        getsockname(m_Listener, reinterpret_cast<sockaddr*>(&address), &size);
        url = fmt::format("http://127.0.0.1:{}/file", ntohs(address.sin_port));
    }
    ~ScriptedServer()
    {
        for (const int peer : m_Peers)
            close(peer);
        close(m_Listener);
    }

    // Must never block, since the client waits on the same thread. Each call accepts at most one
    // new connection and then looks at those it has; a socket with nothing to read is passed over.
    void serve()
    {
        if (const int peer = accept4(m_Listener, nullptr, nullptr, SOCK_NONBLOCK); peer >= 0)
            m_Peers.push_back(peer);
        for (const int peer : m_Peers) {
            char bytes[4096];
            // Whatever one read brings counts as a whole request and gets the full answer.
            // MSG_NOSIGNAL turns a connection the client has already dropped into an error instead
            // of a signal that would end the test program.
            if (const ssize_t count = read(peer, bytes, sizeof bytes); count > 0) {
                request.assign(bytes, count);
                ::send(peer, answer.data(), answer.size(), MSG_NOSIGNAL);
                // Closing the sending side marks the end of an answer that states no length. The
                // descriptor itself stays open, as m_Peers still lists it.
                if (hangsUp)
                    shutdown(peer, SHUT_WR);
            }
        }
    }

    std::string url;
    std::string answer = "HTTP/1.1 200 OK\r\ncontent-length: 5\r\n\r\nhello";
    bool hangsUp = true;
    std::string request;

private:
    int m_Listener = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK, 0);
    std::vector<int> m_Peers;
};

struct HttpTest : Test {
    HttpTest() { Clock::useFrameTime(); }
    ~HttpTest() override
    {
        // Callbacks hold a pointer to this fixture, so pending requests must go before its members
        // do.
        Http::cancelAll();
        Clock::useRealTime();
    }

    Http::RequestId send(HttpRequest request, const Object* owner = nullptr)
    {
        return Http::send(std::move(request), owner, [this](const HttpResponse& answer) { answers.push_back(answer); });
    }

    void frame()
    {
        // The order matters: poll() hands out what has arrived by the end of settle().
        Http::settle([this] { server.serve(); });
        Http::poll();
    }

    TemporaryFolder folder;
    ScriptedServer server;
    std::vector<HttpResponse> answers;
};

TEST_F(HttpTest, APostIsAnsweredInTheNextFrame)
{
    send({.url = server.url, .body = "version=0", .headers = {"Content-Type: text/odd"}});
    frame();
    ASSERT_THAT(answers, SizeIs(1));
    EXPECT_TRUE(answers[0].succeeded);
    EXPECT_EQ(answers[0].body, "hello");
    EXPECT_THAT(server.request,
                AllOf(StartsWith("POST /file HTTP/1.1"), HasSubstr("text/odd"), EndsWith("\nversion=0")));
    EXPECT_EQ(Http::pending(), 0u);
}

TEST_F(HttpTest, ADownloadTellsItsProgress)
{
    std::pair<uint64_t, uint64_t> progress;
    // The test never creates the patch folder, so saving has to.
    send(
        {.url = server.url, .saveAs = folder.path("patch/1.zip"), .onProgress = [&](uint64_t received, uint64_t total) {
             progress = {received, total};
         }});
    frame();
    EXPECT_EQ(Files::read(folder.path("patch/1.zip")), "hello");
    EXPECT_THAT(progress, Pair(5, 5));
}

TEST_F(HttpTest, WhatIsNotWholeAndWellFailsAndLeavesNoFile)
{
    // Covers a bad status, a redirect, no HTTP at all, a closed connection, 3 of 9 promised bytes,
    // 21 bytes against a limit of 10, and a stated length above that limit.
    for (const char* answer :
         {"HTTP/1.1 404 No\r\n\r\ngone", "HTTP/1.1 302 Go\r\nLocation: /\r\n\r\n", "nonsense", "",
          "HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\ncut", "HTTP/1.1 200 OK\r\n\r\nlonger than the limit",
          "HTTP/1.1 200 OK\r\nContent-Length: 99999999999\r\n\r\n"}) {
        server.answer = answer;
        send({.url = server.url, .saveAs = folder.path("1.zip"), .sizeLimit = 10});
        frame();
        EXPECT_THAT(std::exchange(answers, {}), ElementsAre(Field(&HttpResponse::error, Not(IsEmpty())))) << answer;
        EXPECT_FALSE(Files::exists(folder.path("1.zip")) || Files::exists(folder.path("1.zip.part")));
    }
}

TEST_F(HttpTest, EndingATransferDoesNotWaitForItsLookUp)
{
    const SilentNameServer names;
    unsetenv("http_proxy"); // a proxy would do the look-up
    send({.url = fmt::format("http://{}/", names.kHost)});
    // Spins until the look-up has reached the name server; an early answer also ends the loop, so
    // a failure cannot hang it.
    while (names.waiting == 0 && answers.empty())
        frame();
    // Outlasts the default timeout while the name server still keeps silent, which the last
    // expectation confirms.
    Clock::advance(100);
    frame();
    EXPECT_THAT(answers, ElementsAre(Field(&HttpResponse::succeeded, false)));
    EXPECT_EQ(names.waiting, 1);
}

TEST_F(HttpTest, OnlyTheWebIsReached)
{
    // The file exists and could be read, so only its scheme can be the reason for the failure.
    for (const std::string& url :
         {"file://" + folder.write("secret", "x"), std::string(), std::string("http://127.0.0.1:1/")})
        send({.url = url});
    frame();
    EXPECT_THAT(answers, AllOf(SizeIs(3), Each(Field(&HttpResponse::succeeded, false))));
}

TEST_F(HttpTest, ASilentServerTimesOutOnTheEnginesClock)
{
    // Three of nine bytes arrive and the connection stays open. After 29 seconds of silence the
    // request still waits; at 31 it is past its 30 and fails.
    server.answer = "HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nbeg";
    server.hangsUp = false;
    send({.url = server.url, .silenceTimeout = std::chrono::seconds(30)});
    frame();
    Clock::advance(29);
    frame();
    EXPECT_THAT(answers, IsEmpty());
    Clock::advance(2);
    frame();
    EXPECT_THAT(answers, ElementsAre(Field(&HttpResponse::succeeded, false)));
}

TEST_F(HttpTest, LateAnswersToTheDeadAndTheCancelledAreDropped)
{
    RefPtr<Object> owner = new Object;
    send({.url = server.url}, owner);
    Http::cancel(send({.url = server.url}));
    // Settling without polling lets the answer arrive undelivered; the owner dies in that gap, and
    // poll() must then drop the callback.
    Http::settle([this] { server.serve(); });
    owner = nullptr;
    Http::poll();
    EXPECT_THAT(answers, IsEmpty());
    EXPECT_EQ(Http::pending(), 0u);
}

TEST_F(HttpTest, AnAnswerMayCancelEverythingAndAskAgain)
{
    Http::send({.url = server.url}, nullptr, [this](const HttpResponse&) {
        // The callback goes on using its capture after this call, so cancelling must not destroy
        // the callback that is running. The request sent next belongs to the following frame,
        // hence no answers in the first.
        Http::cancelAll();
        send({.url = server.url});
    });
    send({.url = server.url});
    frame();
    EXPECT_THAT(answers, IsEmpty());
    frame();
    EXPECT_THAT(answers, SizeIs(1));
}

} // namespace
