#include "AllRecords.h"
#include "Clock.h"
#include "ConnectedShell.h"
#include "LogCapture.h"
#include "NetWorker.h"
#include "RealTables.h"
#include "SilentNameServer.h"
#include "Socket.h"
#include "TestPeer.h"
#include "Wire.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr uint16_t kNumbered = 500;

MessageBytes numbered(uint8_t number, size_t size = 5)
{
    return Wire(kNumbered, size).u8(4, number).bytes;
}

MessageBytes operator+(MessageBytes first, const MessageBytes& second)
{
    first.insert(first.end(), second.begin(), second.end());
    return first;
}

struct Connection : testing::Test {
    Connection()
    {
        engine::Clock::useFrameTime();
        worker._register_Msg_Function(kNumbered,
                                      [this](MessageView message) { heard.push_back(message.at<uint8_t>(4)); });
        connect();
    }

    void connect()
    {
        heard.clear();
        shell.connectStart = true;
        shell.lostTips = 0;
        ASSERT_TRUE(worker.Connect(TestPeer::kHost, peer.port()));
        ASSERT_TRUE(peer.accept());
    }

    void frames(int count = 1)
    {
        for (int frame = 0; frame < count && shell.connectStart; ++frame)
            worker.Progress(10);
    }

    int requestsHeard()
    {
        int count = 0;
        while (!peer.hearMessage().empty())
            ++count;
        return count;
    }

    LogCapture log;
    ConnectedShell shell;
    TestPeer peer;
    NetWorker worker;
    std::vector<int> heard;
};

TEST_F(Connection, AFrameHandlesTenMessagesAndSendsTenRequests)
{
    for (uint8_t i = 0; i < 12; ++i) {
        peer.say(numbered(i));
        worker.SendMsg(MSG_REQUEST_ACTIVE{});
    }
    EXPECT_EQ(requestsHeard(), 0);

    frames();
    EXPECT_THAT(heard, ElementsAre(0, 1, 2, 3, 4, 5, 6, 7, 8, 9));
    EXPECT_EQ(requestsHeard(), 10);
    frames();
    EXPECT_EQ(heard.size(), 12u);
    EXPECT_EQ(requestsHeard(), 2);
}

TEST_F(Connection, MessagesMayArriveInAnyPieces)
{
    const MessageBytes stream = numbered(1) + Wire(77, 4).bytes + numbered(2, kLongestMessage) + numbered(3);
    for (const uint8_t byte : stream) {
        peer.say({&byte, 1});
        frames();
    }
    EXPECT_THAT(heard, ElementsAre(1, 2, 3));
    EXPECT_EQ(shell.lostTips, 0);
}

TEST_F(Connection, AStreamLongerThanTheBufferLosesNothing)
{
    std::vector<int> expected;
    for (int burst = 0; burst < 8; ++burst) {
        for (uint8_t i = 0; i < 23; ++i) {
            peer.say(numbered(i, 1999));
            expected.push_back(i);
        }
        frames(2);
    }
    frames(24);
    EXPECT_EQ(heard, expected);
}

TEST_F(Connection, WhereverTheServerClosesWhatArrivedWholeIsHandled)
{
    MessageBytes stream;
    for (uint8_t i = 0; i < 13; ++i)
        stream = stream + numbered(i);

    for (size_t cut = 0; cut <= stream.size(); ++cut) {
        connect();
        peer.say(std::span(stream).first(cut));
        peer.hangUp();
        worker.SendMsg(MSG_REQUEST_ACTIVE{});
        frames(5);
        EXPECT_EQ(heard.size(), cut / 5) << cut;
        EXPECT_EQ(shell.lostTips, 1) << cut;
    }
}

TEST_F(Connection, ADamagedHeaderEndsTheConnection)
{
    const RealTables texts;
    for (const Wire& damaged : {Wire(kNumbered, 8).u16(0, 3), Wire(kNumbered, 8).u16(0, 2049), Wire(0, 8)}) {
        connect();
        peer.say(numbered(1) + damaged.bytes + numbered(2));
        frames();
        peer.say(numbered(3));
        frames(2);
        EXPECT_THAT(heard, ElementsAre(1));
        EXPECT_EQ(shell.lostTips, 1);
        EXPECT_EQ(log.takeProblems().size(), 1u);
    }
}

TEST_F(Connection, SendingToACrashedServerRaisesNoSignal)
{
    for (int i = 0; i < 30; ++i)
        worker.SendMsg(MSG_REQUEST_ACTIVE{});
    worker._register_Msg_Function(77, [this](MessageView) { peer.reset(); });
    peer.say(Wire(77, 4).bytes);
    worker.Progress(1);
    worker.Progress(0);
    frames(2);
    EXPECT_EQ(shell.lostTips, 1);
}

TEST_F(Connection, WhatASlowServerDoesNotTakeAtOnceFollowsLater)
{
    constexpr size_t kRequests = 500;
    for (size_t i = 0; i < kRequests; ++i)
        worker.SendMsg(MSG_REQUEST_ENTER_GAME{.userId = int64_t(i)});
    frames(kRequests / 10);

    MessageBytes stream;
    for (int tries = 0; stream.size() < kRequests * sizeof(MSG_REQUEST_ENTER_GAME) && tries < 2000; ++tries) {
        stream = std::move(stream) + peer.hear(1 << 16, 2);
        frames();
    }
    for (size_t i = 0; i < kRequests; ++i)
        ASSERT_EQ(MessageView(stream).at<MSG_REQUEST_ENTER_GAME>(i * sizeof(MSG_REQUEST_ENTER_GAME)).userId,
                  int64_t(i));
    EXPECT_EQ(shell.lostTips, 0);
}

TEST_F(Connection, AServerThatNeverReadsIsGivenUp)
{
    for (int i = 0; i < 20'000 && shell.connectStart; ++i) {
        worker.SendMsg(MSG_REQUEST_HV_PAY_CHECK{});
        frames();
    }
    EXPECT_EQ(shell.lostTips, 1);
}

TEST_F(Connection, OnlySilenceAboutAVitalRequestCountsAsALostConnection)
{
    worker.SendMsg(MSG_REQUEST_MAIL_DATA{});
    engine::Clock::advance(100);
    frames();
    worker.SendMsg(MSG_REQUEST_LEAVE_DUNGEON{});
    engine::Clock::advance(NetWorker::kVitalAnswerSeconds - 1);
    frames(2);
    EXPECT_EQ(shell.lostTips, 0);

    worker.SendMsg(MSG_REQUEST_LEAVE_DUNGEON{}); // the silence counts from the first
    engine::Clock::advance(2);
    frames(2);
    EXPECT_EQ(shell.lostTips, 1);
}

TEST_F(Connection, ConnectingGivesUpOnASilentNameServer)
{
    const SilentNameServer names;
    EXPECT_FALSE(worker.Connect(names.kHost, peer.port()));
    EXPECT_EQ(names.waiting, 1);
}

TEST_F(Connection, AHandlerMayMoveToAnotherServer)
{
    TestPeer other;
    worker._register_Msg_Function(77, [&](MessageView message) {
        worker.Connect("localhost", other.port());
        worker.SendMsg(MSG_REQUEST_UNLOCK_HEROGRID{.slots = message.at<uint8_t>(4)});
    });
    worker.SendMsg(MSG_REQUEST_ACTIVE{});
    peer.say(Wire(77, 5).u8(4, 9).bytes + numbered(1));
    frames();

    ASSERT_TRUE(other.accept());
    EXPECT_EQ(other.hearMessage(), Wire(10313, 5).u8(4, 9).bytes);
    EXPECT_THAT(other.hearMessage(), IsEmpty());
    EXPECT_THAT(heard, IsEmpty());
    EXPECT_EQ(shell.lostTips, 0);
}

TEST_F(Connection, AFailedConnectIsLeftToItsCallerToReport)
{
    const uint16_t closedPort = TestPeer().port();
    EXPECT_FALSE(worker.Connect(TestPeer::kHost, closedPort));
    EXPECT_FALSE(worker.Connect("", peer.port()));
    frames(2);
    EXPECT_EQ(shell.lostTips, 0);

    worker.DisConnect();
    EXPECT_FALSE(worker.SendMsg(MSG_REQUEST_ACTIVE{}));
    frames(2);
    EXPECT_EQ(shell.lostTips, 1);
}

TEST_F(Connection, TheFirstHandlerOfATypeStays)
{
    worker._register_Msg_Function(kNumbered, [](MessageView) { ADD_FAILURE(); });
    peer.say(numbered(4));
    frames();
    EXPECT_THAT(heard, ElementsAre(4));
}

} // namespace
