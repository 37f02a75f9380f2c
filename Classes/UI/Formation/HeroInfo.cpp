/*
 * Shows one hero with figure, stats, stars, skills and bonds, and starts the ways to make it grow.
 * A caller names the hero by the id of an owned one or by its kind, and onShow turns either into
 * the same HeroValues, from which the parts of the page are filled. The growth buttons and the
 * lock work on the owned id alone and are hidden for a mere kind. Two more values, the layer
 * before and the entry state, decide where the back button leads.
 */
#include "HeroInfo.h"

#include "CommonRules.h"
#include "CommonTexts.h"
#include "Descriptions.h"
#include "GrowthRules.h"
#include "HeroInfoPanel.h"
#include "HeroPicks.h"
#include "HeroPortrait.h"
#include "HeroValues.h"
#include "HeroWays.h"
#include "OwnedHeroes.h"
#include "Shell.h"
#include "StarRow.h"
#include "Toolkit.h"
#include "battle_events.h"

namespace {

constexpr uint16_t kTextLocked = 41203;
constexpr uint16_t kTextUnlocked = 41204;

// No value means that there is no pop-up to open again on the way back.
std::optional<E_Popup> popupOf(E_HeroInfoEnter from)
{
    switch (from) {
    case kHeroInfoEnterBattleResult: return kPopupBattleResult;
    case kHeroInfoEnterDungeonCheck: return kPopupDungeonCheckInfo;
    case kHeroInfoEnterTowerReward: return kPopupTowerRewardPre;
    case kHeroInfoEnterDropInfo: return kPopupDropInfo;
    default: return {};
    }
}

/// The growth screens lead back to the hero page, so the page mustn't lead back to them.
bool leadsBackToList(E_MainMenuLayer before)
{
    return before == kMainLayerHeroList || before == kMainLayerHeroIntensify || before == kMainLayerHeroEvolution ||
           before == kMainLayerHeroAdvance;
}

} // namespace

bool CHeroInfo::init()
{
    const Page page(this);
    const float extra = GetAdaptiveAddHeight();
    const Page stage = page.area();
    const auto rays = stage.picture({320, 700}, "new_ui/Hero_InfoBG.jpg").z(-2);
    // Scales the picture by its own height, so that it ends up 520 plus the extra height tall
    // whatever its size. One of 1040 is halved when there is no extra height.
    rays.scale((520 + extra) / rays->contentSize().height);
    _initHeroLaser(stage);
    m_Figure = stage.picture({320, 715}).scale(1.171875f);

    const Page tray = page.picture({320, 927}, "new_ui/top_tray2.png").keep(kKeepCenter, kKeepTop);
    m_Title = tray.text({320, 37}, 77).fit(400);
    page.backButton(&CHeroInfo::OnBackBtnClicked);

    const Page base = page.area(kKeepBottom);
    m_Panel = base.add({}, HeroInfoPanel::create());
    _createHeroBaseInfo(base);
    return true;
}

void CHeroInfo::_initHeroLaser(const Page& stage)
{
    constexpr float kScales[] = {1.2f, 1.3f, 0.9f, 2.2f, 1.1f};
    for (size_t i = 0; i < m_Lasers.size(); ++i) {
        const std::string file = fmt::format("JsEft/Js_GameUI/HeroInfoBGPu_{}.plist", i + 1);
        m_Lasers[i] = stage.particles({320, 700}, file).z(-1).scale(kScales[i]);
        // The page keeps these pointers and restarts the effects later, so an effect that has run
        // out must not remove itself.
        m_Lasers[i]->setAutoRemove(false);
    }
}

void CHeroInfo::_createHeroBaseInfo(const Page& base)
{
    for (size_t i = 0; i < m_Stats.size(); ++i) {
        // The rows stand at 592, 560 and 528, in the order in which showNumbers fills them: hit
        // points, attack, speed.
        const Page row = base.group(Vec2(0, 592 - 32 * i));
        row.picture({168, 0}, "new_ui/btn_17.png").scale(0.9f);
        m_Stats[i].bar = row.bar({168, 0}, fmt::format("new_ui/heroInfoPro_{}.png", i + 1)).scale(1.1f, 1.3f);
        m_Stats[i].value = row.text({168, 0}, 52).fit(110);
        row.picture({72, 0}, "new_ui/heroInfo_AttributeBG.png");
        row.picture({72, 0}, fmt::format("new_ui/attributeName_{}.png", i + 1)).scale(0.88f);
        row.picture({21, 0}, fmt::format("new_03/AttributeIcon_{}.png", i + 1)).scale(0.85f);
    }

    // The place is left at zero here, since showButtons stacks these buttons anew for each hero.
    const auto addGrowth = [&](std::string_view picture, uint16_t caption, const WidgetHandler& onClick) {
        return base.button({}, picture, onClick).caption(textOf(caption), 34, {0, -27});
    };
    m_Intensify = addGrowth("new_ui/HeroOperation_Intensify.png", kTextLevelUp, &CHeroInfo::OnIntensifyBtnClicked);
    m_Evolve = addGrowth("new_ui/HeroOperation_Evolution.png", 40605, &CHeroInfo::OnFosterBtnClicked);
    m_Advance = addGrowth("new_ui/HeroOperation_Advance.png", 40265, &CHeroInfo::OnAdvanceBtnClicked);

    base.picture({320, 438}, "new_ui/HeroInfo_baseBG.png");
    m_Portrait = base.add({72, 438}, HeroPortrait::create(0, {.attribute = true}));
    base.picture({255, 465}, "new_ui/heroInfo_lvBG.png");
    base.picture({172, 465}, "new_ui/icon_Lv.png");
    m_Level = base.text({270, 465}, 56).fit(150);
    base.picture({498, 465}, "new_ui/HeroInfo_FigBG.png").scale(0.94f, 1);
    base.picture({402, 465}, "new_ui/FriendsIcons_Fight.png");
    m_Power = base.text({515, 465}, 56).fit(180).color(kGold);

    base.picture({325, 410}, "new_ui/CommonName_BG.png");
    m_AttackType = base.picture({165, 410});
    m_Stars = base.add({325, 411}, StarRow::create(34, 0.85f));
    m_PassiveType = base.text({510, 410}, 37).fit(110);
    m_Lock = base.button({598, 410}, "new_ui/LockOpen.png", &CHeroInfo::onLockIconClick).scale(0.85f).range(1.5f);
}

// What it shows

void CHeroInfo::initHeroInfoByOnlyId(uint32_t hero)
{
    // Setting one id clears the other, because onShow prefers the owned id whenever it isn't 0. A
    // page that is still hidden picks the hero up when it is shown.
    m_OnlyID = hero;
    m_BaseID = 0;
    refresh();
}

void CHeroInfo::initHeroInfoByBaseId(uint16_t baseId)
{
    m_OnlyID = 0;
    m_BaseID = baseId;
    refresh();
}

void CHeroInfo::refresh()
{
    // Nothing is drawn while hidden, as onShow reads everything again anyway.
    if (isVisible())
        onShow(0);
}

void CHeroInfo::onShow(unsigned)
{
    // If the hero can't be found, the page keeps what it showed before.
    const std::optional<HeroValues> hero = m_OnlyID != 0 ? ownedHeroValues(m_OnlyID) : freshHeroValues(m_BaseID);
    if (!hero)
        return;
    showFigure(*hero);
    showNumbers(*hero);
    showButtons(*hero);
    m_Panel->setHero(*hero);
}

/// Whoever leaves by the bottom bar is done with the pop-up that led here.
void CHeroInfo::onHide()
{
    for (ParticleSystem* laser : m_Lasers)
        laser->stop();
    // The state is taken and cleared in one step, so a later visit doesn't inherit it. After the
    // back button it is already cleared, and the battle result keeps its state for the pop-up that
    // opens again.
    if (std::exchange(m_EnterState, kHeroInfoEnterNone) == kHeroInfoEnterBattleResult)
        BattleResultEvents::get().dropKeptState();
}

void CHeroInfo::showFigure(const HeroValues& hero)
{
    const T_HeroInfo& kind = *hero.kind;
    SetHeroNameWithAdvance(m_Title, textOf(kind.NameID), hero.advance);
    SetHeroDisplay(m_Figure, kind.ID);
    SetAtkTypeIcon(m_AttackType, kind.ID);
    m_Portrait->setHero(kind.ID);
    m_Stars->setHero(kind.ID);
    m_PassiveType->setString(GetPassiveTypeResume(kind.PassiveType));

    for (size_t i = 0; i < m_Lasers.size(); ++i) {
        // Attributes count from 1 and the array from 0, so attribute 3 lights m_Lasers[2]. The
        // other four are hidden and stopped.
        const bool own = i + 1 == kind.Attribute;
        m_Lasers[i]->setVisible(own);
        own ? m_Lasers[i]->restart() : m_Lasers[i]->stop();
    }
}

/// A full bar is the most that this kind can reach.
void CHeroInfo::showNumbers(const HeroValues& hero)
{
    const CStaticDB& tables = *CStaticDB::Instance();
    // The bar takes a percentage: 450 of at most 600 fills it to 75. The text comes separately
    // because speed has a format of its own.
    const auto showStat = [](const Stat& stat, const std::string& text, float value, float most) {
        stat.value->setString(text);
        stat.bar->setPercentage(100 * value / most);
    };
    showStat(m_Stats[0], std::to_string(hero.hp), hero.hp, tables.getHeroHpMax(hero.kind->ID));
    showStat(m_Stats[1], std::to_string(hero.attack), hero.attack, tables.getHeroAttackMax(hero.kind->ID));
    showStat(m_Stats[2], speedText(hero.speed), hero.speed, tables.getHeroSpeedMax(hero.kind->ID));
    m_Level->setString(fmt::format("{}/{}", hero.level, hero.lastLevel));
    m_Power->setNumber(hero.power);
}

// Stacks the growth buttons upwards from 560 without gaps. A way that isn't open is hidden and
// leaves its height to the next one. For a hero at its last level who can evolve and advance,
// evolving stands at 560 and advancing at 660.
void CHeroInfo::showButtons(const HeroValues& hero)
{
    const bool owned = m_OnlyID != 0;
    m_Lock->setVisible(owned);
    showLock();

    // Levelling needs a level left to gain, evolving a kind to evolve into, and advancing enough
    // stars.
    const std::pair<CZRButton*, bool> ways[] = {{m_Intensify, hero.level < hero.lastLevel},
                                                {m_Evolve, hero.kind->EvolveID != 0},
                                                {m_Advance, hero.kind->Star >= kLeastStarsToAdvance}};
    float y = 560;
    for (const auto& [button, open] : ways) {
        // For a kind that isn't owned all three stay hidden, whatever the hero could do.
        button->setVisible(owned && open);
        button->setPosition({584, y});
        y += open ? 100 : 0;
    }
}

// Reads the lock back from the player, so the icon follows the stored state both on showing the
// page and after a click.
void CHeroInfo::showLock()
{
    const bool locked = CPlayer::Instance()->isHeroLock(m_OnlyID);
    m_Lock->setNormalStateTexName(locked ? "new_ui/icon_lock.png" : "new_ui/LockOpen.png");
}

// The buttons

void CHeroInfo::OnBackBtnClicked()
{
    playClick();
    // Cleared before leaving, so that onHide no longer finds a battle result to drop, while the
    // pop-up to return to is remembered here.
    const std::optional<E_Popup> popup = popupOf(std::exchange(m_EnterState, kHeroInfoEnterNone));
    // A growth screen isn't returned to. From there, as from the list itself, the way leads to the
    // list in its browsing mode.
    if (leadsBackToList(m_LayerStateBef))
        turnToHeroList(kHeroListBrowse);
    else
        turnTo(m_LayerStateBef);
    // Opened last, once the layer it belongs over has been asked for.
    if (popup)
        gameManager()->setPopupShow(*popup, true);
}

void CHeroInfo::OnIntensifyBtnClicked()
{
    // Without an owned hero behind the id the click does nothing.
    if (kindOfHero(m_OnlyID))
        pickToLevelUp(m_OnlyID);
}

void CHeroInfo::OnFosterBtnClicked()
{
    // The level is checked only after the hero was found, so a missing hero ends the click first.
    if (kindOfHero(m_OnlyID) && checkLevel(kEvolutionLevel))
        pickToEvolve(m_OnlyID);
}

void CHeroInfo::OnAdvanceBtnClicked()
{
    // The stars are tested again here, although showButtons already hides the button below the
    // same limit.
    if (const T_HeroInfo* kind = kindOfHero(m_OnlyID);
        kind && checkLevel(kAdvanceLevel) && kind->Star >= kLeastStarsToAdvance)
        pickToAdvance(m_OnlyID);
}

void CHeroInfo::onLockIconClick()
{
    playClick();
    CPlayer* player = CPlayer::Instance();
    // This is the state after the click: an unlocked hero gives true, which is stored and also
    // chooses the text of the tip.
    const bool locked = !player->isHeroLock(m_OnlyID);
    player->setHeroLock(m_OnlyID, locked);
    showLock();
    floatTip(locked ? kTextLocked : kTextUnlocked);
    HeroListEvents::get().initListInfo(); // the hero may be ticked there
}
