/*
 * Previews and plays the result of feeding chosen heroes to a target. The selection lives in the
 * hero list, and this screen reads it whenever the offerings are refreshed, works out the
 * experience it yields and rolls the price, level bar and stat gains to match. Confirming stores
 * the hero's record and that experience in m_Feeding, then sends the request or first opens a
 * warning. refreshIntensifyAfterInfo later animates from that stored state to the hero's present
 * one.
 */
#include "HeroIntensify.h"

#include "AudioManager.h"
#include "Fittings.h"
#include "GrowthParts.h"
#include "HeroList.h"
#include "HeroPortrait.h"
#include "LevelBar.h"
#include "Shell.h"
#include "Shorthands.h"
#include "Toolkit.h"

namespace {

constexpr int kGuideEmptySlots = 14;
constexpr int kGuideChooseFood = 15;
constexpr int kGuideFeed = 16;

constexpr uint16_t kTextCannotLearn = 40154;
constexpr uint16_t kTextLevelGained = 40166;
constexpr uint16_t kTextFeedGoodHero = 40209;
constexpr uint16_t kTextAutoFill = 40334;
constexpr uint16_t kTextMaximumLevel = 40538;
constexpr uint16_t kTextAtCap = 40550;
constexpr uint16_t kTextNoFood = 40556;
constexpr uint16_t kTextFeedTreasure = 40688;
constexpr uint16_t kTextClear = 40693;

} // namespace

bool CHeroIntensify::init()
{
    const Page page(this);
    createIntensifyLy(page.area());
    page.backButton(&CHeroIntensify::OnBackBtnClicked);
    return true;
}

void CHeroIntensify::createIntensifyLy(const Page& page)
{
    page.panel({320, 560}, "new_ui/IntensifyInfoBG.png", {604, 366});
    m_MagicCircle = page.picture({320, 590}, "new_ui/MagicCircle.png").scale(0.72f);
    m_Figure = page.iconButton({320, 604}, Icon::HeroDisplay, 0, &CHeroIntensify::OnBackBtnClicked).scale(kLargeFigure);
    for (int i = 0; i < kMostFoodHeroes; ++i) {
        // Slots fill a column of three downwards, then the next. Slot 4 has column 1 and row 1, so
        // it stands at x = 560, y = 582.
        const Vec2 place(80 + 480 * (i / 3), 686 - 104 * (i % 3));
        const auto slot = page.button(place, "new_ui/AddHero_BG.png", &CHeroIntensify::OnAddBtnClicked).range(1.1f);
        m_Offerings[i] = slot.add({}, HeroPortrait::create(0, {.stars = true})).scale(0.92f);
    }
    m_Stats[kStatPower] = page.add({320, 442}, StatLine::create(kStatPower, 290, 76));
    m_LevelBar = page.add({320, 402}, LevelBar::create());

    page.panel({320, 296}, "new_ui/IntensifyInfoNumBG.png", {604, 150});
    for (Stat stat : {kStatHp, kStatAttack, kStatSpeed, kStatFriendSkill})
        m_Stats[stat] = page.add(Vec2(173 + 294 * (stat % 2), 343 - 40 * (stat / 2)), StatLine::create(stat, 286, 70));
    page.picture({98, 254}, "new_ui/GoldConsume_Font.png");
    m_Gold = page.amount({244, 254}, Reward::Gold);
    page.picture({404, 254}, "new_ui/GetExp_Font.png");
    m_Exp = page.amount({538, 254}, Reward::Experience);

    m_AutoBtn = page.button({173, 184}, "new_ui/btn_5.png", &CHeroIntensify::OnAutoAddBtnClicked)
                    .caption(textOf(kTextAutoFill), 39);
    m_SureBtn =
        page.button({467, 184}, "new_ui/btn_6.png", &CHeroIntensify::OnSelSureBtnClicked).caption(textOf(40333), 39);
    m_MaxLevel = page.text({320, 186}, 43, textOf(kTextMaximumLevel)).color(kGold);
    m_LevelUpEffect = page.animation({320, 490}, "Js_LvUp2");
}

void CHeroIntensify::onShow(unsigned)
{
    m_AutoAdd = false;
    refreshIntensifyOfferingsInfo();
    popups()->openGuide(heroList().selectedHeroes().empty() ? kGuideEmptySlots : kGuideFeed);

    // Running actions are stopped before new ones start, or a second showing without a hide
    // between would stack another endless fade and spin on the circle.
    m_MagicCircle->stopAllActions();
    m_MagicCircle->run(forever(sequence(fadeTo(2.3f, 60), delay(0.05f), fadeTo(1.5f, 255))));
    m_MagicCircle->run(spin(30));
}

void CHeroIntensify::onHide()
{
    m_MagicCircle->stopAllActions();
}

// The hero, the preview and the result

void CHeroIntensify::refreshIntensifytargetInfo()
{
    const auto hero = findOwnedHero(m_Target);
    if (!hero)
        return;

    setIcon(m_Figure, Icon::HeroDisplay, hero->kind.ID);
    m_LevelUpEffect->setVisible(false);
    m_LevelBar->show(hero->record);
    const HeroStats stats = ownedStats(m_Target, hero->record.level);
    for (size_t stat = 0; stat < kStatCount; ++stat)
        m_Stats[stat]->setValue(stats[stat]);
    showButtons(isAtLevelCap(tables(), hero->record));

    // The remembered preview is reset along with the numbers on screen. If heroes are still
    // selected, the refresh below then sees a changed yield and draws their preview again. If none
    // are, it stops early and these cleared values stand.
    m_PreviewedExp = 0;
    rollPrice(0, 0);
    clearGains();
    refreshIntensifyOfferingsInfo();
}

void CHeroIntensify::refreshIntensifyOfferingsInfo()
{
    showOfferings();
    const auto hero = findOwnedHero(m_Target);
    const int32_t exp = heroList().yieldOfSelected();
    // Coloured ahead of the early return, because the player's gold may have changed while the
    // yield stayed the same.
    m_Gold->setColor(priceColor(canAfford(Currency::Gold, feedingPrice(exp))));
    // The exchange stores the new yield and compares the old one. Going from 0 to 500 carries on,
    // while a second call at 500 returns and doesn't restart the rolling numbers. Without a hero
    // the remembered yield isn't touched.
    if (!hero || std::exchange(m_PreviewedExp, exp) == exp)
        return;

    // The feeding is worked out on a copy of the record, and the gains are the hero's stats at the
    // resulting level less those at its present one.
    const MSG_HERO_DB after = afterFeeding(tables(), hero->record, exp);
    const HeroStats gains = difference(ownedStats(m_Target, hero->record.level), ownedStats(m_Target, after.level));
    rollPrice(0, exp);
    m_LevelBar->preview(hero->record, after);
    // Reached when a selection that had a preview is emptied: the bar and the price have been
    // reset above, and the gains have to go too.
    if (exp == 0)
        return clearGains();
    for (size_t stat = 0; stat < kStatCount; ++stat)
        m_Stats[stat]->rollGain(gains[stat]);
}

void CHeroIntensify::refreshIntensifyAfterInfo()
{
    // Draws the final state first, and the animations below then start over it from the old
    // values. If the stored feeding was for another hero, that plain state is what stays.
    refreshIntensifytargetInfo();
    const auto hero = findOwnedHero(m_Target);
    const MSG_HERO_DB& before = m_Feeding.before;
    if (!hero || before.id != m_Target)
        return;

    const HeroStats from = ownedStats(m_Target, before.level);
    const HeroStats to = ownedStats(m_Target, hero->record.level);
    for (size_t stat = 0; stat < kStatCount; ++stat)
        m_Stats[stat]->rollValue(from[stat], to[stat]);
    // Experience and gold count down to zero, as if they were being spent.
    rollPrice(m_Feeding.exp, 0);
    m_LevelBar->climb(before, hero->record);
    callIntensifyOkEff(hero->record.level > before.level);
}

void CHeroIntensify::showOfferings()
{
    const auto chosen = heroList().selectedHeroes();
    for (size_t i = 0; i < m_Offerings.size(); ++i) {
        // Slots past the end of the selection look up id 0, and a slot whose hero isn't found is
        // emptied and hidden.
        const auto food = findOwnedHero(i < chosen.size() ? chosen[i] : 0);
        m_Offerings[i]->setHero(food ? food->kind.ID : 0);
        m_Offerings[i]->setVisible(food.has_value());
    }
    m_AutoBtn->caption()->setString(textOf(chosen.empty() ? kTextAutoFill : kTextClear));
}

void CHeroIntensify::showButtons(bool atCap)
{
    m_AutoBtn->setVisible(!atCap);
    m_SureBtn->setVisible(!atCap);
    m_MaxLevel->setVisible(atCap);
}

void CHeroIntensify::rollPrice(int32_t fromExp, int32_t toExp)
{
    // The starting numbers are set at once, so the labels don't keep an older value until the roll
    // begins.
    m_Exp->setNumber(fromExp);
    m_Gold->setNumber(feedingPrice(fromExp));
    rollNumber(m_Exp, fromExp, toExp);
    rollNumber(m_Gold, feedingPrice(fromExp), feedingPrice(toExp));
}

void CHeroIntensify::clearGains()
{
    for (StatLine* line : m_Stats)
        line->clearGain();
}

void CHeroIntensify::callIntensifyOkEff(bool newLevel)
{
    AudioManager::Instance()->PlayAudioEffect(kSoundHeroStronger);
    m_LevelUpEffect->setVisible(true);
    m_LevelUpEffect->play(newLevel ? "Js_LvUp1" : "Js_LvUp3"); // only the first has the words
    if (newLevel)
        floatTip(kTextLevelGained);
}

// The buttons

void CHeroIntensify::OnAddBtnClicked()
{
    playGuidedClick();
    popups()->openGuide(kGuideChooseFood);
    const auto hero = findOwnedHero(m_Target);
    if (!hero)
        return;
    // A hero at its cap is turned away here, before the player goes to the list to choose food for
    // it.
    if (isAtLevelCap(tables(), hero->record))
        return openTip(kTextAtCap);
    turnToHeroList(kHeroListIntensifyOfferings);
}

void CHeroIntensify::OnAutoAddBtnClicked()
{
    playClick();
    // One button does two jobs, in step with its caption: with nothing selected it fills the
    // slots, otherwise it clears them. The flag is set before the list is called and stays true
    // only for a fill.
    m_AutoAdd = heroList().selectedHeroes().empty();
    if (m_AutoAdd)
        heroList().autoSel(kHeroListIntensify);
    else
        heroList().delSel();
    refreshIntensifyOfferingsInfo();
    // Still empty after a fill means that the list found nothing to feed. The same emptiness after
    // a clear is expected and gives no tip.
    if (m_AutoAdd && heroList().selectedHeroes().empty())
        openTip(kTextNoFood);
}

void CHeroIntensify::OnSelSureBtnClicked()
{
    const auto hero = findOwnedHero(m_Target);
    if (!hero)
        return;
    if (isAtLevelCap(tables(), hero->record))
        return openTip(kTextCannotLearn);

    // Stored ahead of all three ways on, so the old level and the yield are at hand for the
    // animation whether or not a warning comes first.
    m_Feeding = {hero->record, heroList().yieldOfSelected()};
    // The treasure check comes first, so a selection that meets both conditions gets that warning.
    // Only a selection that meets neither is sent straight away.
    if (heroList().IsHaveGoldHero())
        openTip(kTextFeedTreasure, kTipIntensify2);
    else if (heroList().isHaveGoodHero())
        openTip(kTextFeedGoodHero, kTipIntensify);
    else
        heroList().sentIntensifyMsg();
}

void CHeroIntensify::OnBackBtnClicked()
{
    playClick();
    turnToHeroPage(m_Target);
}
