/*
 * Shows damage numbers, the combo counter with its words of praise, and the total against a world
 * boss. Damage labels are made for each hit and remove themselves, while the combo's parts are
 * built once, shrunk to nothing, and brought out by actions. The last combo shown decides what
 * happens next: whether the counter must appear, which praise is due, and whether there is
 * anything to hide.
 */
#include "BattleNumbers.h"

#include "Descriptions.h"
#include "PveBattle.h"
#include "Random.h"
#include "Shell.h"
#include "Toolkit.h"
#include "battle_screen.h"

namespace {

constexpr int kGreatCombo = 5;
constexpr int kExcellentCombo = 15;
constexpr int kAmazingCombo = 30;
constexpr float kTitleScale = 0.7f;

Action _getComboAction()
{
    return sequence(scaleTo(0.5f, 0.7f), scaleTo(0.1f, 0.5f), delay(1.5f), scaleTo(0, 0));
}

Action squashAway(float scale, float stretched)
{
    return sequence(scaleTo(0.1f, scale, stretched), scaleTo(0.1f, scale), hide());
}

} // namespace

BattleNumbers::BattleNumbers(Node& layer) : m_Layer(layer)
{
    const Page page(&layer);
    const auto combo = page.text({505, 825}, 216, "0").z(kZCombo).anchor({1, 0.5f}).scale(0).hidden();
    m_ComboNumber = combo;
    m_ComboTitle = combo.picture({62, 0}, "Combo.png").scale(0).hidden();
    m_Great = page.picture({430, 880}, "GreateIcon.png").z(kZCombo).rotation(-10).scale(0);
    m_Excellent = page.picture({400, 895}, "ExcellentIcon.png").z(kZCombo).rotation(-10).scale(0);
    m_Amazing = page.picture({370, 910}, "AmazingIcon.png").z(kZCombo).rotation(-10).scale(0);

    // The total exists only in this kind of fight; otherwise its pointer stays null and
    // updateWorldBossHurt does nothing.
    if (battle().IsWorldBossFight()) {
        page.picture({160, 880}, "WorldBossHurt.png").z(kZCombo);
        m_pWorldBossHurt = page.text({484, 880}, 62, "0", {500, 50}, Align::Left).z(kZCombo);
    }
}

void BattleNumbers::showFloatDamage(Vec2 position, float radius, int value, uint8_t attribute, float factor)
{
    Random& random = Random::shared();
    // A radius of 60 gives a drift of up to 120 sideways, and in about half the cases 18 upwards.
    // The three hops cover 1/2, 1/4 and 1/6 of it, so the number ends at most 110 points to the
    // side.
    const Vec2 drift{random.between(-2 * radius, 2 * radius), random.below(2) == 0 ? 0 : 0.3f * radius};
    const float height = radius + 30;

    CZRLabelFont* label = Page(&m_Layer).text(position, GetFontTypeByAttType(attribute), "0").z(kZDamage);
    label->run(sequence(jumpBy(0.9f, drift / 2, height / 2, 1), jumpBy(0.5f, drift / 4, height / 4, 1),
                        jumpBy(0.3f, drift / 6, height / 8, 1), removeSelf()));
    label->runChildAction(scaleBy(0.2f, factor));
    stateCenter()->registerNumJumpEft(kNumJumpBattle, 0, value, label, 0.1f, 1.6f);
}

void BattleNumbers::showCombo(uint16_t combo)
{
    // The former value is needed below, both to see whether the counter was hidden and to find the
    // marks that were passed.
    const uint16_t before = std::exchange(m_ShownCombo, combo);
    if (before == 0) {
        m_ComboNumber->run(sequence(show(), scaleTo(0.1f, 1)));
        m_ComboTitle->run(sequence(show(), scaleTo(0.1f, kTitleScale)));
    }
    m_ComboNumber->setNumber(combo);

    // A mark counts only when it is crossed. A step from 4 to 16 reaches 5 and 15 in one call, and
    // the later praise replaces the earlier one; a step from 16 to 17 reaches none.
    const auto reaches = [&](int count) { return before < count && combo >= count; };
    if (reaches(kGreatCombo))
        praise(m_Great, _getComboAction());
    if (reaches(kExcellentCombo))
        praise(m_Excellent, _getComboAction());
    if (reaches(kAmazingCombo))
        praise(m_Amazing, sequence(scaleTo(0, 2), scaleTo(0.6f, 0.5f), delay(1.5f), scaleTo(0, 0)));
}

/// The word takes the place of a lower one.
void BattleNumbers::praise(Sprite* word, const Action& entrance)
{
    for (Sprite* each : {m_Great, m_Excellent, m_Amazing}) {
        // Without the stop, a word still in its sequence would go on scaling itself against the
        // new action.
        each->stopAllActions();
        each->run(each == word ? entrance : scaleTo(0.1f, 0));
    }
}

void BattleNumbers::hideCombo()
{
    // A second call finds 0 and returns, so a hidden counter doesn't play its exit again.
    if (std::exchange(m_ShownCombo, 0) == 0)
        return;
    m_ComboNumber->run(squashAway(1, 2.3f));
    m_ComboTitle->run(squashAway(kTitleScale, 1.5f));
}

void BattleNumbers::updateWorldBossHurt(int total)
{
    if (m_pWorldBossHurt)
        m_pWorldBossHurt->setNumber(total);
}
