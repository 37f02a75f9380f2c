/*
 * Applies replies about heroes, formations and fusion to the player's data, and then updates the
 * screens involved. Plain changes such as selling, devouring or a larger hero grid are handed to
 * the player object as they come. Advance and training replies are matched with their request,
 * which names the hero. Training takes two rounds: the first reply stores proposed changes under
 * the hero's id, and the reply to the confirmation books the values and deletes the proposal.
 */
#include "CommonTexts.h"
#include "GrowthRules.h"
#include "ReplyHelpers.h"
#include "ShopRules.h"
#include "growth_events.h"
#include "hero_events.h"
#include "item_events.h"

using namespace replies;

namespace {

constexpr uint16_t kTextFormationNotChanged = 40137;
constexpr uint16_t kTextFormationNotSwitched = 40139;
constexpr uint16_t kTextFormationSwitched = 40140;
constexpr uint16_t kTextJadeReceived = 40234;
constexpr uint16_t kTextStepFailed = 40266;
constexpr uint16_t kTextStageFailed = 40267;
constexpr uint16_t kTextFusionComplete = 40461;
constexpr uint16_t kTextFusionFailed = 40462;
constexpr uint16_t kTextStepComplete = 40712;
constexpr uint16_t kTextStageReached = 40713;

// The two formation replies that use it test it as a bit, so 3 would pass there, while advance and
// training demand exactly 1.
constexpr uint8_t kDone = 1;

} // namespace

void NetWorker::_msg_Function_RespRandom(const MSG_RESP_RANDOM& reply)
{
    player().respRandomInfo(reply);
}

void NetWorker::_msg_Function_RespEvolutionHero(const MSG_RESP_EVOLUTION_HERO& reply)
{
    player().evolutionHero(reply.hero);
}

void NetWorker::_msg_Function_RespSellHero(const WithRows<MSG_RESP_SELL_HERO>& reply)
{
    player().sellHero(reply.rows);
}

void NetWorker::_msg_Function_RespDevourHero(const WithRows<MSG_RESP_DEVOUR_HERO>& reply)
{
    player().intensifyHero(reply.heroId, reply.level, reply.exp, reply.rows);
}

void NetWorker::_msg_Function_RespUnlockHeroGrid(const MSG_RESP_UNLOCK_HEROGRID& reply)
{
    player().addHeroGrid(reply.slots);
}

void NetWorker::_msg_Function_RespUpdateHero(const MSG_RESP_UPDATE_HERO& reply)
{
    player().updateHeroDB(reply.hero);
}

void NetWorker::_msg_Function_RespAddHeroGraph(const MSG_RESP_ADD_HERO_GRAPH& reply)
{
    player().addHeroAtlasInfo(reply.baseId);
    // 0 is no hero, so there is no atlas entry to refresh.
    if (reply.baseId != 0)
        HeroAtlasEvents::get().refreshPetInfo(reply.baseId);
}

void NetWorker::_msg_Function_RespFormationHero(const MSG_RESP_FORMATION_HERO& reply)
{
    if (!(reply.result & kDone)) {
        // A refusal drops the pending line-up by setting its main slots to 0; the formation in use
        // isn't touched.
        for (int slot = 0; slot < CPlayer::kMainSlots; ++slot)
            player().setTmpHeroFormation(slot, 0);
        openTip(kTextFormationNotChanged);
        return;
    }

    player().refreshFormation();
    // Without the hero menu the player's data still changes, but neither the screen nor the guide
    // is opened.
    if (HeroMenuEvents::exists()) {
        hub().setLayerState(kMainLayerHeroMenu);
        HeroMenuEvents::get().changeHero();
        shell().openGuide(kGuideAdventure);
    }
}

void NetWorker::_msg_Function_RespCurHeroFormation(const MSG_RESP_CUR_HERO_FORMATION& reply)
{
    // Valid formations run from 0 to kFormations - 1; anything from kFormations up counts as a
    // refusal.
    if (reply.formation >= CPlayer::kFormations) {
        openTip(kTextFormationNotSwitched);
        return;
    }
    player().setCurHeroFormation(reply.formation);
    openTip(kTextFormationSwitched);
}

void NetWorker::_msg_Function_Fetter_Formation(const MSG_RESP_FETTER_FORMATION& reply)
{
    HeroListEvents::get().callFetterFormationReply(reply.result & kDone);
}

void NetWorker::_msg_Function_Sacrifice_Hero(const WithRows<MSG_RESP_SACRIFICE_HERO>& reply)
{
    // The yield is that of the selection, which refining clears.
    if (std::any_of(reply.rows.begin(), reply.rows.end(), [](uint32_t hero) { return hero != 0; }))
        openTip(formatText(kTextJadeReceived, HeroListEvents::get().getTemplesStone()));
    // Passed on even if the rows are all 0, in which case just the message is left out.
    player().SacrificeHero(reply.rows);
}

// Advance and training go to the hero that was asked about: by the time of a late reply the screen may show another.

void NetWorker::_msg_Function_Advance_Hero(const MSG_RESP_ADVANCE_HERO& reply)
{
    const auto asked = takeAnswered<MSG_REQUEST_ADVANCE_HERO>();
    // The hero may be gone by the time the reply arrives; then there is nothing to change or
    // report.
    const MSG_HERO_DB* hero = player().getHeroInfo(asked.heroId);
    if (!hero)
        return;
    if (reply.result != kDone) {
        // The stored advance is still the one from before the attempt. With 205, stage 2 and step
        // 5, a step has failed if 5 is below kLastAdvanceStep, otherwise a stage.
        openTip(advanceStep(hero->advance) < kLastAdvanceStep ? kTextStepFailed : kTextStageFailed);
        return;
    }

    player().setHeroToTopInfo(asked.heroId, reply.stage, reply.step);
    player().delHeroInfo(asked.materialId);
    // The data above changes for the hero that was asked about, but the screen is updated only if
    // it still shows that hero.
    if (HeroAdvanceEvents::get().getTargetID() == asked.heroId)
        HeroAdvanceEvents::get().respAdvanceInfo();
    // Step 0 is the start of a new stage, so it gets the stage message.
    floatTip(reply.step != 0 ? kTextStepComplete : kTextStageReached);
}

void NetWorker::_msg_Function_Foster_Hero(const MSG_RESP_FOSTER_HERO& reply)
{
    const uint32_t hero = takeAnswered<MSG_REQUEST_FOSTER_HERO>().heroId;
    if (reply.result != kDone)
        return openTip(kTextNothingChanged);
    // Kept as changes under the hero's id; they become the hero's values only through the
    // confirmation below.
    HeroFosterEvents::get().AddChangeInfo(hero, reply.hpChange, reply.attackChange, reply.speedChange);
}

void NetWorker::_msg_Function_Foster_Sure(const MSG_RESP_FOSTER_SURE& reply)
{
    const uint32_t hero = takeAnswered<MSG_REQUEST_FOSTER_SURE>().heroId;
    if (reply.result != kDone)
        return openTip(kTextNothingChanged);
    // The values come from the reply, not from the stored proposal, which has served its purpose
    // and is deleted next.
    player().setHeroFosterInfo(hero, reply.hp, reply.attack, reply.speed);
    HeroFosterEvents::get().DeleteChangeInfo(hero);
}

/// What was used up and what was made has come by messages of its own.
void NetWorker::_msg_Function_Fusion(const MSG_RESP_FUSION& reply)
{
    if (reply.fusionId == 0) {
        openTip(kTextFusionFailed);
        return;
    }

    // An id without a rule, or a rule of another type, ends without a message or a refresh.
    const T_FusionInfo* rule = CStaticDB::Instance()->getFusionInfo(reply.fusionId);
    if (rule && rule->Type == kFusionOfItem) {
        openTip(kTextFusionComplete);
        ItemFunsionEvents::get().refresh();
    } else if (rule && rule->Type == kFusionOfHero) {
        HeroListEvents::get().refreshHeroPatchView();
        openTip(kTextFusionComplete);
    }
}
