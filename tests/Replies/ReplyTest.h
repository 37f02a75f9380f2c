#pragma once

#include "AllRecords.h"
#include "Clock.h"
#include "ConnectedShell.h"
#include "Framing.h"
#include "LogCapture.h"
#include "NetWorker.h"
#include "Player.h"
#include "PveBattle.h"
#include "RealTables.h"
#include "TemporaryFolder.h"
#include "TestPeer.h"
#include "Texts.h"
#include "Wire.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

/// The client without a screen, connected to a server that the test speaks for.
struct ReplyTest : testing::Test {
    ReplyTest()
    {
        engine::Clock::useFrameTime();
        shell.battle = &battle;
        worker._init_Msg_Function();
        connect();
    }

    ~ReplyTest() override
    {
        player().forgetLoginData();
        CPlayer::RemoveInstance();
    }

    static CPlayer& player() { return *CPlayer::Instance(); }

    void connect()
    {
        ASSERT_TRUE(worker.Connect(TestPeer::kHost, server.port()));
        ASSERT_TRUE(server.accept());
    }

    /// The server says this, and a frame passes.
    void receive(const MessageBytes& message)
    {
        server.say(message);
        worker.Progress(10);
    }
    void receive(const Wire& message) { receive(message.bytes); }

    /// Sends a request as a screen does, and has the server swallow it.
    template <class Record>
    void ask(const Record& request = {})
    {
        worker.SendMsg(request);
        shell.registerWaitControl(kWaitRequest);
        worker.Progress(10);
        requests();
    }

    /// What the server has heard since this was last called, decrypted.
    std::vector<MessageBytes> requests()
    {
        std::vector<MessageBytes> heard;
        for (MessageBytes request; !(request = server.hearMessage()).empty(); heard.push_back(request))
            net::decryptRequest(request);
        return heard;
    }

    std::vector<uint16_t> requestTypes()
    {
        std::vector<uint16_t> types;
        for (const MessageBytes& request : requests())
            types.push_back(MessageView(request).type());
        return types;
    }

    /// The one request that the server has heard.
    template <class Record>
    Record request()
    {
        const std::vector<MessageBytes> heard = requests();
        EXPECT_TRUE(heard.size() == 1 && MessageView(heard[0]).is<Record>()) << heard.size() << " requests";
        return heard.empty() ? Record{} : MessageView(heard[0]).as<Record>();
    }

    void own(std::initializer_list<uint32_t> heroes)
    {
        for (const uint32_t id : heroes)
            player().addHeroInfo({.id = id, .level = 1, .baseId = 32});
    }

    bool waiting() const { return shell.waits.contains(kWaitRequest); }

    LogCapture log;
    TemporaryFolder folder;
    RealTables tables;
    ConnectedShell shell;
    PveBattle battle;
    TestPeer server;
    NetWorker worker;
};
