#include "HeroSlotPanel.h"

#include "BattleRows.h"
#include "Descriptions.h"
#include "HeroRows.h"
#include "PveBattle.h"
#include "Shell.h"
#include "TextFormat.h"
#include "Toolkit.h"
#include "battle_screen.h"

namespace {

constexpr Vec2 kIconPlace{0, 118};
constexpr Vec2 kMarkPlace{1.5f, 113};
constexpr uint8_t kRestingBox = 30;

// Gives the percentage for a bar, held between 0 and 100: 30 of 120 gives 25. The division is
// reached only when 0 < hp < maxHp, so it never divides by zero.
float healthShare(int hp, int maxHp)
{
    if (hp <= 0)
        return 0;
    return hp < maxHp ? static_cast<float>(hp) * 100 / static_cast<float>(maxHp) : 100;
}

/// Shows a node with an endless action, or hides it and lets it rest.
void showWhile(bool shown, Node* node, Action action)
{
    node->stopAllActions();
    // A blink stopped halfway would leave the node faint, so full opacity comes back before the
    // next showing.
    node->setOpacity(255);
    node->setVisible(shown);
    if (shown)
        node->run(forever(std::move(action)));
}

} // namespace

HeroSlotPanel* HeroSlotPanel::create(uint8_t slot)
{
    // The slot number is set before anything can ask `_hero` for the fighter.
    auto* panel = make<HeroSlotPanel>();
    panel->m_Slot = slot;
    panel->_build();
    return panel;
}

void HeroSlotPanel::_build()
{
    Page(this).picture({0, 124}, "new_ui/battle_heroFrame.png");
    const auto fighter = Page(this).group().hidden();
    m_Fighter = fighter;
    m_HeroFrame = fighter.icon({0, 120}, Icon::HeroFrame, 0).scale(1.1f);

    const auto icon = fighter.iconButton(kIconPlace, Icon::HeroHead, 0).scale(1.1f);
    m_HeroIconBtn = icon;
    icon.picture({}, kIconGloss);
    const auto box = icon.picture({}).opacity(kRestingBox);
    m_RoundBox = box;
    const auto countdown = box.group();
    m_Countdown = countdown;
    countdown.picture({63, 16}, "BattleRoundPrgBg.png");
    m_RoundPrg = countdown.bar({63, 15}, "BattleRoundPrg_1.png");
    m_RoundMax = countdown.group({30, 24}).scale(1.4f).picture({}, "BattleRoundMax.png");
    m_ReadyMark = box.picture({60, 60}, "UniqueReady.png").hidden();

    m_UniStartIcon = fighter.picture(kMarkPlace, "UniStartIcon.png").scale(0.85f).hidden();
    m_ReviveIcon = fighter.picture(kIconPlace, "HeroReviveIcon.png").hidden();
    fighter.picture({0, 179}, "new_ui/HP_Trough.png");
    m_RedHpBar = fighter.bar({0, 179}, "new_ui/HP_GreenPro.png");
    m_HpBar = fighter.bar({0, 179}, "new_ui/HP_RedPro.png");
    m_HpLabel = fighter.text({0, 179}, 51).fit(108);
    m_AttributeBall = fighter.picture({-33, 78});
    m_AidTipLabel = fighter.text({0, 152}, 37, word("援军出击")).color(kGold).hidden();
}

const Hero& HeroSlotPanel::_hero() const
{
    return *battle().GetHero(m_Slot);
}

void HeroSlotPanel::initData()
{
    const Hero& hero = _hero();
    // Leaves the group hidden and `m_RoundLabel` null, which later makes `refreshRound` return at
    // once.
    if (!takesPart(hero))
        return;

    m_Fighter->setVisible(true);
    _showFace(hero);
    m_RoundPrg->setPicture(fmt::format("BattleRoundPrg_{}.png", hero.GetAttribute()));
    m_RoundLabel = Page(this, m_Countdown).text({100, 12}, GetFontTypeByAttType(hero.GetAttribute())).fontSize(24);
    refreshHp(hero.GetHp(), hero.GetMaxHp());
    refreshRedHp(hero.GetHp(), hero.GetMaxHp());
    refreshRound();

    // In a kept fight it may have fallen long ago.
    setDead(hero.IsDead());
    setReviveMarked(hero.IsDead());
}

void HeroSlotPanel::_showFace(const Hero& hero)
{
    setIcon(m_HeroIconBtn, Icon::HeroHead, hero.GetBaseID());
    setIcon(m_HeroFrame, Icon::HeroFrame, hero.GetBaseID());
    setIcon(m_AttributeBall, Icon::AttributeBall, hero.GetBaseID());
    m_RoundBox->setPicture(fmt::format("new_ui/PetBulleFrame_{}.png", hero.GetQuality()));
}

void HeroSlotPanel::refreshHp(int hp, int maxHp)
{
    rollTo(*m_HpBar, healthShare(hp, maxHp));
}

void HeroSlotPanel::refreshRedHp(int hp, int maxHp)
{
    // The bar moves to the new share while the number rolls separately from `m_ShownHp`. The roll
    // gets no label, only the slot number, as the text is written by `setHp`.
    rollTo(*m_RedHpBar, healthShare(hp, maxHp));
    // A number that arrives at 0 lays its hero down, which must not happen twice.
    if (hp == 0 && m_ShownHp == 0)
        setHp(0);
    else
        stateCenter()->registerNumJumpEft(kNumJumpHeroHp, m_ShownHp, hp, nullptr, 0.1f, 2, 1, m_Slot);
}

void HeroSlotPanel::setHp(int hp)
{
    // The next roll starts from here, so a number cut short goes on from what was last shown.
    m_ShownHp = hp;
    m_HpLabel->setString(fmt::format("{}/{}", hp, _hero().GetMaxHp()));
}

void HeroSlotPanel::_resetIcon()
{
    // Shaking moves the icon, so stopping midway could leave it off its place; each new movement
    // starts from `kIconPlace`.
    m_HeroIconBtn->stopAllActions();
    m_HeroIconBtn->setPosition(kIconPlace);
}

void HeroSlotPanel::shake()
{
    _resetIcon();
    CallShakeAction(kShakeAround, m_HeroIconBtn);
}

void HeroSlotPanel::setDead(bool dead)
{
    m_HeroIconBtn->setLayerHighed(false);
    m_HeroIconBtn->setHighedEnable(!dead);
    m_HeroIconBtn->setColor(dead ? kGrey : kWhite);
    m_RoundBox->setVisible(!dead);
}

void HeroSlotPanel::setReviveMarked(bool marked)
{
    showWhile(marked, m_ReviveIcon, blink(0.5f, 1));
    // Set before `_showSkill`, which asks `isSkillReady` and so reads this flag. A marked slot
    // shows no ready mark even when its skill is charged.
    m_OffersRevival = marked;
    _showSkill();
}

void HeroSlotPanel::setAttacker(bool attacker)
{
    // The attacker's box pulses between clear and full; for the others it goes back to its faint
    // resting opacity.
    m_RoundBox->stopAllActions();
    m_RoundBox->setOpacity(kRestingBox);
    if (attacker)
        m_RoundBox->run(forever(sequence(fadeOut(1), fadeIn(1))));
}

void HeroSlotPanel::refreshRound()
{
    // While an aid hero stands in, the slot's own countdown is not updated; `setStandIn(nullptr)`
    // catches up.
    if (!m_RoundLabel || m_HasStandIn)
        return;

    const T_SkillInfo* skill = _hero().GetUniqueSkill();
    // A float, so the share below keeps its fraction. With 5 rounds in total and 2 left the bar
    // stands at 60; without a skill it stays at 0 and nothing counts as charged.
    const float total = skill ? skill->Round : 0;
    const uint8_t left = _hero().GetSklRound();
    m_SkillCharged = skill && left == 0;
    m_RoundLabel->setNumber(left);
    m_RoundLabel->setVisible(left > 0);
    m_RoundPrg->setPercentage(total > 0 ? (total - left) * 100 / total : 0);
    _showSkill();
}

bool HeroSlotPanel::isSkillReady() const
{
    return m_SkillCharged && !m_HasStandIn && !m_OffersRevival;
}

void HeroSlotPanel::_showSkill()
{
    m_Countdown->setVisible(!m_Armed && !m_HasStandIn);

    // Ends the pulse of `announceReadySkill` and undoes its tint and scale, so an announcement has
    // to come after the last refresh.
    m_RoundMax->stopAllActions();
    m_RoundMax->setScale(1);
    m_RoundMax->setColor(kWhite);
    m_RoundMax->setVisible(m_SkillCharged);

    m_ReadyMark->setScale(1);
    m_ReadyMark->setPicture(m_Armed ? "UniqueStart.png" : "UniqueReady.png");
    showWhile(isSkillReady(), m_ReadyMark, sequence(fadeTo(0.6f, 127), fadeTo(0.6f, 255)));
}

void HeroSlotPanel::announceReadySkill()
{
    if (!isSkillReady())
        return;

    m_RoundMax->run(
        forever(sequence(together(tintTo(1, kBlack), scaleTo(1, 0.5f)), together(tintTo(0, kWhite), scaleTo(0, 1)))));
    m_ReadyMark->setScale(2);
    // Runs beside the blinking that `showWhile` started on the mark. Stopping the actions here
    // would end that blinking.
    m_ReadyMark->run(scaleTo(0.5f, 1));
}

void HeroSlotPanel::setArmed(bool armed)
{
    m_Armed = armed;
    _showSkill();
    showWhile(armed, m_UniStartIcon, sequence(fadeOut(0.3f), fadeIn(0.3f)));
    // Disarming thus ends the shiver and puts the icon back; arming starts the shiver from the
    // proper place.
    _resetIcon();
    if (armed)
        m_HeroIconBtn->run(forever(shiver(0.05f, 4)));
}

void HeroSlotPanel::setStandIn(const Hero* aid)
{
    // Set first, because `refreshRound` returns early while the flag is up and would leave the old
    // countdown standing when the aid hero goes.
    m_HasStandIn = aid != nullptr;
    _showFace(aid ? *aid : _hero());
    showWhile(m_HasStandIn, m_AidTipLabel, sequence(scaleTo(0.5f, 1.1f), scaleTo(0.5f, 1)));
    if (aid)
        _showSkill();
    else
        refreshRound();
}
