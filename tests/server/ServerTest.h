#pragma once

#include "AllRecords.h"
#include "Clock.h"
#include "Framing.h"
#include "LocalServer.h"
#include "LogCapture.h"
#include "NetClient.h"

#include <gmock/gmock.h>

/// Talks to the server message by message over a real socket, and keeps all that comes back.
class RawClient {
public:
    RawClient(server::LocalServer& server, uint16_t port) : m_Server(server)
    {
        m_Connection.SetHost("127.0.0.1", port);
        EXPECT_TRUE(m_Connection.Connect());
    }

    void sendBytes(MessageBytes request)
    {
        net::encryptRequest(request);
        m_Connection.SendMsg(request);
        listen();
    }

    void send(const auto& request) { sendBytes(encode(request)); }

    /// Sends a request, and answers the reply: the last thing that comes back.
    template <class Reply>
    Reply ask(const auto& request)
    {
        heard.clear();
        send(request);
        EXPECT_TRUE(!heard.empty() && MessageView(heard.back()).is<Reply>()) << "no reply of type " << Reply::kType;
        return last<Reply>();
    }

    /// Lets the server have one turn.
    void listen()
    {
        m_Server.poll();
        while (const auto message = m_Connection.PickMsg())
            if (const MessageView view = message->GetBuf(); view.type() != CNetClient::CloseNotice::kType)
                heard.emplace_back(view.bytes().begin(), view.bytes().end());
    }

    bool isConnected() const { return m_Connection.GetStatus() == INetClient::kConnected; }

    template <class Record>
    std::vector<Record> all() const
    {
        std::vector<Record> found;
        for (MessageView message : heard)
            if (message.is<Record>())
                found.push_back(message.as<Record>());
        return found;
    }

    template <class Record>
    Record last() const
    {
        return all<Record>().empty() ? Record{} : all<Record>().back();
    }

    /// Of all messages of this kind.
    template <class Record>
    std::vector<typename Record::Row> rows() const
    {
        std::vector<typename Record::Row> found;
        for (MessageView message : heard)
            if (message.is<Record>())
                std::ranges::copy(message.rowsOf<Record>(), std::back_inserter(found));
        return found;
    }

    /// The latest push of a base value; -1 when there was none.
    int32_t pushed(MSG_RESP_PLAYER_DATA_HERO_BASE::Kind kind) const
    {
        int32_t value = -1;
        for (const auto& push : all<MSG_RESP_PLAYER_DATA_HERO_BASE>())
            if (push.kind == kind)
                value = push.value;
        return value;
    }

    std::vector<MessageBytes> heard;

private:
    server::LocalServer& m_Server;
    CNetClient m_Connection;
};

/// A running server on frame time. A problem in the log that the test hasn't taken fails it.
class ServerTest : public testing::Test {
protected:
    using Value = MSG_RESP_PLAYER_DATA_HERO_BASE;

    void SetUp() override
    {
        engine::Clock::useFrameTime();
        start();
    }

    /// In place of the one that runs. Its luck is the same each time.
    void start(server::ServerOptions options = {})
    {
        server.reset();
        options.seed = 1;
        server = server::LocalServer::start(std::move(options));
        ASSERT_TRUE(server);
    }

    void TearDown() override { EXPECT_THAT(log.problems, testing::IsEmpty()); }

    MSG_REQUEST_ENTER_GAME ticketFor(const char* device)
    {
        RawClient login(*server, server->options().loginPort);
        const auto reply = login.ask<MSG_RESP_DEVICE_LOGIN>(MSG_REQUEST_DEVICE_LOGIN{.deviceId = device});
        return {.userId = reply.userId, .token = reply.token};
    }

    /// `prepared` counts for an account that is new.
    RawClient& logIn(const std::string& prepared = "", const char* device = "phone")
    {
        server->options().preparedAccount = prepared;
        const auto ticket = ticketFor(device);
        clients.emplace_back(*server, server->options().gamePort).send(ticket);
        return clients.back();
    }

    LogCapture log;
    std::unique_ptr<server::LocalServer> server;
    std::deque<RawClient> clients;
};
