#include "GrowthRules.h"
#include "ReplyHelpers.h"
#include "ShopRules.h"
#include "growth_events.h"
#include "hero_events.h"
#include "item_events.h"

using namespace replies;

namespace {

constexpr uint8_t kDone = 1;
constexpr uint16_t kTextNothingChanged = 40161;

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
    if (reply.baseId != 0)
        HeroAtlasEvents::get().refreshPetInfo(reply.baseId);
}

void NetWorker::_msg_Function_RespFormationHero(const MSG_RESP_FORMATION_HERO& reply)
{
    if (!(reply.result & kDone)) {
        for (int slot = 0; slot < CPlayer::kMainSlots; ++slot)
            player().setTmpHeroFormation(slot, 0);
        openTip(40137);
        return;
    }

    player().refreshFormation();
    if (HeroMenuEvents::exists()) {
        hub().setLayerState(kMainLayerHeroMenu);
        HeroMenuEvents::get().changeHero();
        shell().openGuide(kGuideAdventure);
    }
}

void NetWorker::_msg_Function_RespCurHeroFormation(const MSG_RESP_CUR_HERO_FORMATION& reply)
{
    if (reply.formation >= CPlayer::kFormations) {
        openTip(40139);
        return;
    }
    player().setCurHeroFormation(reply.formation);
    openTip(40140);
}

void NetWorker::_msg_Function_Fetter_Formation(const MSG_RESP_FETTER_FORMATION& reply)
{
    HeroListEvents::get().callFetterFormationReply(reply.result & kDone);
}

void NetWorker::_msg_Function_Sacrifice_Hero(const WithRows<MSG_RESP_SACRIFICE_HERO>& reply)
{
    // The yield is that of the selection, which refining clears.
    if (std::any_of(reply.rows.begin(), reply.rows.end(), [](uint32_t hero) { return hero != 0; }))
        openTip(formatText(40234, HeroListEvents::get().getTemplesStone()));
    player().SacrificeHero(reply.rows);
}

// Advance and training go to the hero that was asked about: by the time of a late reply the screen may show another.

void NetWorker::_msg_Function_Advance_Hero(const MSG_RESP_ADVANCE_HERO& reply)
{
    const auto asked = takeAnswered<MSG_REQUEST_ADVANCE_HERO>();
    const MSG_HERO_DB* hero = player().getHeroInfo(asked.heroId);
    if (!hero)
        return;
    if (reply.result != kDone) {
        openTip(advanceStep(hero->advance) < kLastAdvanceStep ? 40266 : 40267);
        return;
    }

    player().setHeroToTopInfo(asked.heroId, reply.stage, reply.step);
    player().delHeroInfo(asked.materialId);
    if (HeroAdvanceEvents::get().getTargetID() == asked.heroId)
        HeroAdvanceEvents::get().respAdvanceInfo();
    floatTip(reply.step != 0 ? 40712 : 40713);
}

void NetWorker::_msg_Function_Foster_Hero(const MSG_RESP_FOSTER_HERO& reply)
{
    const uint32_t hero = takeAnswered<MSG_REQUEST_FOSTER_HERO>().heroId;
    if (reply.result != kDone)
        return openTip(kTextNothingChanged);
    HeroFosterEvents::get().AddChangeInfo(hero, reply.hpChange, reply.attackChange, reply.speedChange);
}

void NetWorker::_msg_Function_Foster_Sure(const MSG_RESP_FOSTER_SURE& reply)
{
    const uint32_t hero = takeAnswered<MSG_REQUEST_FOSTER_SURE>().heroId;
    if (reply.result != kDone)
        return openTip(kTextNothingChanged);
    player().setHeroFosterInfo(hero, reply.hp, reply.attack, reply.speed);
    HeroFosterEvents::get().DeleteChangeInfo(hero);
}

/// What was used up and what was made has come by messages of its own.
void NetWorker::_msg_Function_Fusion(const MSG_RESP_FUSION& reply)
{
    if (reply.fusionId == 0) {
        openTip(40462);
        return;
    }

    const T_FusionInfo* rule = CStaticDB::Instance()->getFusionInfo(reply.fusionId);
    if (rule && rule->Type == kFusionOfItem) {
        openTip(40461);
        ItemFunsionEvents::get().refresh();
    } else if (rule && rule->Type == kFusionOfHero) {
        HeroListEvents::get().refreshHeroPatchView();
        openTip(40461);
    }
}
