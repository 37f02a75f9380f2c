// Short cuts into a fight and to its results, past the screens that lead there.

#include "BattleRecords.h"
#include "DungeonRecords.h"
#include "Player.h"
#include "PveBattle.h"
#include "SendLink.h"
#include "Shell.h"
#include "Stage.h"
#include "StaticDB.h"
#include "Vocabulary.h"
#include "battle_events.h"
#include "battle_screen.h"

namespace rehearsal {

namespace {

CPlayer& player()
{
    return *CPlayer::Instance();
}

// Takes the STAGE word and returns a row that surely exists, so callers need no check. The first
// test is there because the commands go on to use parts of the loaded game.
const T_DungeonInfo& stageOf(Words& words)
{
    if (!ShellLink::get().getPveBattle())
        throw Failure("the game is not loaded");
    const T_DungeonInfo* stage = CStaticDB::Instance()->getDungeonInfo(static_cast<uint16_t>(words.integer()));
    if (!stage)
        throw Failure("there is no such stage");
    return *stage;
}

/// Does what the dungeon screens do before a fight.
void choose(const T_DungeonInfo& stage, uint8_t aidPosition = kNoAid)
{
    // Set on the client before the request goes out, so it is in place when the answer arrives.
    player().setFightingType(stage.FightingType);
    player().setTmpDungeonEnter(stage.ID);
    battle().SetAidPos(aidPosition);
}

int64_t firstHelper()
{
    SendLink::get().SendMsg(MSG_REQUEST_AID_PLAYER{});
    // Waits up to 5 seconds of play for the answer. If helpers are known from an earlier request,
    // the list isn't empty and the wait ends without the new answer.
    if (!playUntil([] { return !player().getAidInfos().empty(); }, 5))
        throw Failure("nobody offers help");
    return player().getAidInfos().begin()->second.userId;
}

void enterStage(Words& words)
{
    const T_DungeonInfo& stage = stageOf(words);
    // 0 stands for no helper, and the position follows from it: 1 with a helper, kNoAid without.
    // The same position goes to the client's own state and into the request, so that both agree.
    const int64_t helper = words.take("aided") ? firstHelper() : 0;
    const uint8_t aidPosition = helper != 0 ? 1 : kNoAid;
    choose(stage, aidPosition);
    SendLink::get().SendMsg(
        MSG_REQUEST_ENTER_DUNGEON{.dungeonId = stage.ID, .aidPosition = aidPosition, .aidUserId = helper});
}

void sweepStage(Words& words)
{
    const uint16_t stage = stageOf(words).ID;
    // Done before the request, so that it can't touch what the answer brings.
    BattleResultEvents::get().refreshBattleInfo();
    SendLink::get().SendMsg(MSG_REQUEST_RUSH_DUNGEON{.dungeonId = stage});
}

void openVictory(Words& words)
{
    BattleResultEvents& result = BattleResultEvents::get();
    const T_DungeonInfo& stage = stageOf(words);
    const int gold = words.integer();
    const int exp = words.integer();
    // Heroes come first, each after the word `hero`; all that is left are items. So `victory 101
    // 500 80 hero 32 hero 35 7001` shows 500 gold, 80 exp, two heroes and one item. A `hero` after
    // the first item fails, as it is no whole number.
    while (words.take("hero"))
        result.addHero(static_cast<uint16_t>(words.integer()));
    while (!words.empty())
        result.addItem(static_cast<uint16_t>(words.integer()));

    // Heroes and items are added before the refresh, and the pop-up is shown last, when its
    // content is complete. The server isn't asked: the numbers are those of the line.
    result.refreshBattleInfo();
    result.refreshCarbonInfo(gold, exp, 1, stage.ID);
    result.setEvaluateIcon(stage.FightingType);
    gameManager()->setPopupShow(kPopupBattleResult, true);
}

void openDefeat(Words& words)
{
    // Needs no fight either, only the stage.
    BattleDefeatEvents::get().refreshDefeatInfo(stageOf(words).ID);
    gameManager()->setPopupShow(kPopupBattleDefeat, true);
}

const Command commands[] = {
    {"enter STAGE [aided]", "ask the server for that fight; aided: with the first helper on offer", enterStage},
    {"sweep STAGE", "ask the server to win it without a fight", sweepStage},
};

const Opener openers[] = {
    {"victory STAGE GOLD EXP [hero ID]... [ITEM]...", "with the stars of the last fight", openVictory},
    {"defeat STAGE", "", openDefeat},
};

} // namespace

} // namespace rehearsal
