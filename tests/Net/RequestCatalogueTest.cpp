// Every request, sent through a real socket and held against the bytes that the servers expect.

#include "AllRecords.h"
#include "ConnectedShell.h"
#include "NetWorker.h"
#include "Sol.h"
#include "TestPeer.h"
#include "Wire.h"

#include <gtest/gtest.h>

namespace {

constexpr uint32_t kSequence = 0x0A0B0C0D;
// Values that fill every byte of a field of their width.
constexpr uint16_t kWord = 0x1122;
constexpr uint32_t kId = 0x31323334;
constexpr uint32_t kOther = 0x41424344;
constexpr int64_t kUser = 0x5152535455565758;
constexpr uint32_t kOneAsFloat = 0x3F800000;

Wire numbered(uint16_t type, size_t size = 8)
{
    return Wire(type, size).u32(4, kSequence);
}

struct Case {
    template <class Record>
    Case(const Record& request, const Wire& expected)
        : send([request] { SendLink::get().SendMsg(request); }), plain(expected)
    {
    }

    std::function<void()> send;
    Wire plain;
};

// clang-format off
std::vector<Case> catalogue()
{
    const DeviceReport report{kId, "model", "os", "1.0", "mac", "uid", "channel", "0.4.0"};
    const auto reported = [](uint16_t type) {
        return Wire(type, 680).u32(4, kId).text(8, "model").text(136, "os").text(264, "1.0").text(392, "mac")
            .text(456, "uid").text(584, "channel").text(648, "0.4.0");
    };
    MSG_REQUEST_UPLOAD_QUESTIONNAIRE answers{.questionCount = 20, .optionCounts = {2}, .answers = {"AC"}};
    answers.optionCounts[19] = 1;
    answers.answers[19] = "B";

    return {
        {MSG_REQUEST_DEVICE_LOGIN{.deviceId = "device", .uid = "uid"}, Wire(1003, 196).text(4, "device").text(68, "uid")},
        {MSG_REQUEST_MID_LOGIN_HV{.uid = "a", .userName = "a@b", .token = "t", .channel = "c", .appChannel = "p", .device = "d"},
         Wire(8700, 581).u8(4, 1).text(5, "a").text(133, "a@b").text(261, "t").text(389, "c").text(453, "p").text(517, "d")},
        {MSG_REQUEST_ENTER_GAME{{}, kUser, {1}, 2, {3}, "a", "b", "c", "d", "e", "f", "g", "h", "i", "j", "k", "l", "m", "n", "o", "p", 640, 960},
         Wire(10100, 1637).u64(4, kUser).u8(12, 1).u8(20, 2).u8(21, 3).text(53, "a").text(181, "b").text(309, "c")
             .text(437, "d").text(501, "e").text(629, "f").text(757, "g").text(885, "h").text(1013, "i").text(1141, "j")
             .text(1205, "k").text(1269, "l").text(1301, "m").text(1429, "n").text(1557, "o").text(1621, "p")
             .u16(1633, 640).u16(1635, 960)},
        {MSG_REQUEST_BATTLE_RANK{.page = kId}, numbered(10150, 12).u32(8, kId)},
        {MSG_REQUEST_PLAYER_NAME{.name = std::string(40, 'n')}, numbered(10251, 40).text(8, std::string(31, 'n'))},
        {MSG_REQUEST_PLAYER_BASEINFO{.purpose = kPurposeSearch, .userId = kUser, .name = "Ann"},
         Wire(10253, 49).u8(4, 6).u32(5, kSequence).u64(9, kUser).text(17, "Ann")},
        {MSG_REQUEST_LASTSLOGIN_REWARD{.day = kId}, numbered(10255, 12).u32(8, kId)},
        {MSG_REQUEST_AID_PLAYER{.refresh = 1}, numbered(10257, 9).u8(8, 1)},
        {MSG_REQUEST_PLAYER_GUIDE{.progress = kId}, numbered(10270, 16).u32(8, kId)},
        {MSG_REQUEST_RANDOM{.price = MSG_REQUEST_RANDOM::kCredit, .count = 10}, numbered(10301, 10).u8(8, 2).u8(9, 10)},
        {MSG_REQUEST_EVOLUTION_HERO{.heroId = kId}, Wire(10303, 8).u32(4, kId)},
        {MSG_REQUEST_FORMATION_HERO{.formation = 2, .heroes = {kId, 0, 0, kOther}}, Wire(10305, 21).u8(4, 2).u32(5, kId).u32(17, kOther)},
        {MSG_REQUEST_SELL_HERO{.count = 2, .heroes = {kId, kOther}}, numbered(10309, 89).u8(8, 2).u32(9, kId).u32(13, kOther)},
        {MSG_REQUEST_DEVOUR_HERO{.heroId = kId, .count = 2, .materials = {kOther}, .autoSelected = 1},
         Wire(10311, 34).u32(4, kId).u8(8, 2).u32(9, kOther).u8(33, 1)},
        {MSG_REQUEST_UNLOCK_HEROGRID{}, Wire(10313, 5).u8(4, 5)},
        {MSG_REQUEST_ADVANCE_HERO{.heroId = kId, .materialId = kOther}, numbered(10318, 16).u32(8, kId).u32(12, kOther)},
        {MSG_REQUEST_SACRIFICE_HERO{.count = 1, .heroes = {kId}}, numbered(10320, 30).u8(9, 1).u32(10, kId)},
        {MSG_REQUEST_FOSTER_HERO{.withCredit = 1, .times = 5, .heroId = kId}, numbered(10322, 14).u8(8, 1).u8(9, 5).u32(10, kId)},
        {MSG_REQUEST_FOSTER_SURE{.heroId = kId}, numbered(10324, 12).u32(8, kId)},
        {MSG_REQUEST_FOSTER_GIVEUP{.heroId = kId}, numbered(10326, 12).u32(8, kId)},
        {MSG_REQUEST_EXTRA_JUNIOR_FORMATION{.formation = 3, .heroes = {0, kId}}, numbered(10327, 33).u8(8, 3).u32(13, kId)},
        {MSG_REQUEST_RESURGENCE{.heroId = kId, .withGold = 1, .revivesBefore = 2}, numbered(10329, 18).u32(8, kId).u8(16, 1).u8(17, 2)},
        {MSG_REQUEST_FUSION{.fusionId = kWord, .count = 3}, numbered(10350, 11).u16(8, kWord).u8(10, 3)},
        {MSG_REQUEST_FRIEND_ADD{.name = "Ann"}, numbered(10410, 48).text(16, "Ann")},
        {MSG_REQUEST_FRIEND_AGREE{.userId = kUser}, numbered(10412, 16).u64(8, kUser)},
        {MSG_REQUEST_FRIEND_REJECT{.userId = kUser}, numbered(10414, 16).u64(8, kUser)},
        {MSG_REQUEST_FRIEND_DEL{.userId = kUser, .dbServerId = 7}, numbered(10416, 17).u64(8, kUser).u8(16, 7)},
        {MSG_REQUEST_FRIEND_GIFT{.dbServerId = 7, .userId = kUser}, numbered(10418, 17).u8(8, 7).u64(9, kUser)},
        {MSG_REQUEST_FRIEND_RECEIVE_GIFT{.giftId = 3, .dbServerId = 7}, numbered(10420, 10).u8(8, 3).u8(9, 7)},
        {MSG_REQUEST_MYSTERYSHOP_BUY{.slot = 6}, numbered(10452, 9).u8(8, 6)},
        {MSG_REQUEST_ENTER_DUNGEON{.dungeonId = kWord, .aidUserId = kUser}, Wire(10501, 15).u16(4, kWord).u8(6, 255).u64(7, kUser)},
        {MSG_REQUEST_LEAVE_DUNGEON{.dungeonId = kWord, .score = 3}, Wire(10503, 7).u16(4, kWord).u8(6, 3)},
        {MSG_REQUEST_DUNGEON_INFO{.dungeonId = kWord}, numbered(10505, 10).u16(8, kWord)},
        {MSG_REQUEST_DUNGEON_HERO_ATTACK{.heroId = kId, .angle = -90, .withSkill = 1, .byAid = 2},
         numbered(10507, 16).u32(8, kId).u16(12, -90).u8(14, 1).u8(15, 2)},
        {MSG_REQUEST_DUNGEON_ROUND_RET{.reporterKind = kWireHero, .reporterId = kId, .count = 2, .changes = {{{}, {kWireProp, kOther, -5}}}},
         numbered(10508, 194).u8(8, 2).u32(9, kId).u8(13, 2).u8(23, 6).u32(24, kOther).u32(28, -5)},
        {MSG_REQUEST_RECORD_DUNGEON{.stage = {kWord, 1, 2, 3, 4, kId, 5, 6, 7, 8}, .heroes = {{{}, {kOther, -1, 9, 1.f, 1.f}}}},
         numbered(10512, 91).u16(8, kWord).u8(10, 1).u16(11, 2).u8(13, 3).u8(14, 4).u32(15, kId).u8(19, 5).u8(20, 6)
             .u8(21, 7).u8(22, 8).u32(40, kOther).u32(44, -1).u8(48, 9).u32(49, kOneAsFloat).u32(53, kOneAsFloat)},
        {MSG_REQUEST_DUNGEON_BUY{.dungeonId = kWord}, numbered(10522, 11).u16(8, kWord).u8(10, 1)},
        {MSG_REQUEST_RUSH_DUNGEON{.dungeonId = kWord}, numbered(10524, 10).u16(8, kWord)},
        {MSG_REQUEST_DUNGEON_STAR_REWARD{.worldId = 4}, numbered(10526, 9).u8(8, 4)},
        {MSG_REQUEST_ENTER_WORLD_DUNGEON{.dungeonId = kWord, .bossId = kId, .aidUserId = kUser},
         Wire(10528, 19).u16(4, kWord).u32(6, kId).u8(10, 255).u64(11, kUser)},
        {MSG_REQUEST_WORLD_DUNGEON_INFO{.bossId = kId}, numbered(10530, 12).u32(8, kId)},
        {MSG_REQUEST_ACHIEVEMENT_COMPLETE{.achievementId = kWord}, numbered(10601, 10).u16(8, kWord)},
        {MSG_REQUEST_ACHIEVEMENT_UPDATE{.mark = 17, .value = kId}, Wire(10603, 12).u32(4, 17).u32(8, kId)},
        {MSG_REQUEST_DAMAGE_RANK{.bossId = kId, .page = kOther}, numbered(10652, 17).u32(8, kId).u32(13, kOther)},
        {MSG_REQUEST_ACCEPT_TASK{.taskId = kWord}, numbered(10801, 10).u16(8, kWord)},
        {MSG_REQUEST_COMPLETE_TASK{.taskId = kWord, .starterIndex = 2, .withCredit = 1}, numbered(10803, 12).u16(8, kWord).u8(10, 2).u8(11, 1)},
        {MSG_REQUEST_MAIL_DEL{.mailId = kUser}, numbered(10905, 16).u64(8, kUser)},
        {MSG_REQUEST_MAIL_READ{.mailId = kUser}, numbered(10907, 16).u64(8, kUser)},
        {MSG_REQUEST_MAIL_RECEIVE{.mailId = kUser}, numbered(10909, 16).u64(8, kUser)},
        {MSG_REQUEST_SHOP_BUY{.entryId = kWord}, numbered(10950, 10).u16(8, kWord)},
        {MSG_REQUEST_LOG_INSTALL{.report = report}, reported(12001)},
        {MSG_REQUEST_LOG_ACTIVE{.report = report}, reported(12002)},
        {MSG_REQUEST_ORDER_ID{.platformType = 2, .goodsId = 9}, numbered(12101, 10).u8(8, 2).u8(9, 9)},
        {MSG_REQUEST_BUY_CLIMBTOWER_TIMES{.dungeonId = kWord}, numbered(12201, 11).u16(8, kWord).u8(10, 1)},
        {MSG_REQUEST_TOWER_RANK{.page = -1}, numbered(12207, 12).u32(8, -1)},
        {MSG_REQUEST_HV_PAY_CHECK{.lastPiece = 1, .paymentKind = 2, .orderId = "o", .secondField = "s", .thirdField = "t", .rest = "r"},
         numbered(12250, 1674).u8(8, 1).u8(9, 2).text(10, "o").text(74, "s").text(138, "t").text(650, "r")},
        {MSG_REQUEST_ITEM_USE{.itemId = kWord}, numbered(12304, 11).u16(8, kWord).u8(10, 1)},
        {MSG_REQUEST_UPDATE_CUT_PEACH_RESULT{.cuts = {1, 2, kWord}}, numbered(12310, 14).u16(8, 1).u16(10, 2).u16(12, kWord)},
        {answers, numbered(12401, 349).u8(8, 20).u8(9, 2).u8(28, 1).text(29, "AC").text(333, "B")},
        {MSG_REQUEST_ACTIVE{}, numbered(10010)},
        {MSG_REQUEST_MYSTERYSHOP_INFO{}, numbered(10450)},
        {MSG_REQUEST_MYSTERYSHOP_REFRESH{}, numbered(10454)},
        {MSG_REQUEST_KEEP_DUNGEON{}, numbered(10510)},
        {MSG_REQUEST_DEL_REC_DUNGEON{}, numbered(10511)},
        {MSG_REQUEST_DUNGEON_ACTIVE{}, numbered(10520)},
        {MSG_REQUEST_WORLDBOSS_INFO{}, numbered(10650)},
        {MSG_REQUEST_OBTAIN_MONEY{}, numbered(10750)},
        {MSG_REQUEST_OBTAIN_MONEY_INFO{}, numbered(10752)},
        {MSG_REQUEST_REFRESH_DAILY_TASK{}, numbered(10805)},
        {MSG_REQUEST_MAIL_DATA{}, numbered(10901)},
        {MSG_REQUEST_MAIL_MAXINDEX{}, numbered(10912)},
        {MSG_REQUEST_MONTHCARD_RECV{}, numbered(10952)},
        {MSG_REQUEST_CASHSHOP_INFO{}, numbered(10954)},
        {MSG_REQUEST_VIP_INFO_ALL{}, numbered(11102)},
        {MSG_REQUEST_RESET_CLIMBTOWER{}, numbered(12203)},
        {MSG_REQUEST_RUSH_CLIMBTOWER_DUNGEON{}, numbered(12205)},
        {MSG_REQUEST_STOP_RUSH_TOWER_DUNGEON{}, numbered(12209)},
        {MSG_REQUEST_COMPLETE_RUSH_TOWER_DUNGEON{}, numbered(12211)},
        {MSG_REQUEST_INCREASE_WORLDBOSS_TIMES{}, numbered(12252)},
        {MSG_REQUEST_WORLDBOSS_MYRANK_INFO{}, numbered(12256)},
        {MSG_REQUEST_ONLINE_REWARD_INFO{}, numbered(12300)},
        {MSG_REQUEST_OBTAIN_ONLINE_REWARD{}, numbered(12302)},
        {MSG_REQUEST_CUT_PEACH_INFO{}, numbered(12306)},
        {MSG_REQUEST_ENTER_CUT_PEACH{}, numbered(12308)},
        {MSG_REQUEST_VIP_REWARD_INFO{}, numbered(12311)},
        {MSG_REQUEST_OBTAIN_VIP_REWARD{}, numbered(12313)},
        {MSG_REQUEST_MONTHSIGNING_INFO{}, numbered(12320)},
        {MSG_REQUEST_MONTHSIGNING{}, numbered(12322)},
        {MSG_REQUEST_CSA_TOKEN{}, numbered(12405)},
    };
}
// clang-format on

MessageBytes asItTravels(Wire request)
{
    const bool belongsToLogin = request.type() == 1003 || request.type() == 8700 || request.type() == 10100;
    for (size_t block = 4; !belongsToLogin && block + 8 <= request.bytes.size(); block += 8)
        Sol::Instance()->EncryptData(std::span(request.bytes).subspan(block, 8));
    return request.bytes;
}

TEST(RequestCatalogue, EveryRequestTravelsAsTheServersExpectIt)
{
    ConnectedShell shell;
    TestPeer server;
    NetWorker worker;
    ASSERT_TRUE(worker.Connect(TestPeer::kHost, server.port()) && server.accept());

    std::set<uint16_t> types;
    for (const Case& request : catalogue()) {
        shell.sequence = kSequence - 1;
        request.send();
        worker.Progress(10);
        EXPECT_EQ(server.hearMessage(), asItTravels(request.plain)) << "type " << request.plain.type();
        types.insert(request.plain.type());
    }
    EXPECT_EQ(types.size(), 89u);
}

} // namespace
