/*
 * Shows a boss's health as stacked bars, one for the current wave and a full one for each wave to
 * come. `arrive` reads the battle state, picks the current layer, and fills that bar and the
 * trailing red one before the panel drops in. `bar` and `trailingBar` then hand out those two, so
 * they fit the wave only after `arrive` has run. `leave` fades the panel out and hides it.
 */
#include "BossPanel.h"

#include "BattleUI.h"
#include "Toolkit.h"

namespace {

constexpr Vec2 kPanelPlace{320, 925};
constexpr Vec2 kBarPlace{265, 23};
constexpr int kOverTheBars = 8;

const Monster* livingBoss()
{
    for (const Monster* monster : battle().GetLivingMonsters()) {
        if (monster->IsBoss())
            return monster;
    }
    return nullptr;
}

} // namespace

bool BossPanel::init()
{
    setPictureOrStandIn("BattleBoss_HpBG.png");
    setCascadeOpacity(true);
    setVisible(false);

    const Page panel(this);
    panel.picture(kBarPlace, "BossHpProBG.png");
    m_BossRedHp = panel.bar(kBarPlace, "BattleBoss_HpPro.png");
    // The layers get z 7, 5, 3 and 1, which leaves a free place under each for the red bar.
    for (int layer = 0; layer < kLayers; ++layer)
        m_BossHpLayer[layer] = panel.bar(kBarPlace, fmt::format("BossHpPro_{}.png", layer + 1)).z(7 - 2 * layer);
    panel.picture({50, 24}, "BattleBoss_icon.png").z(kOverTheBars);
    m_BossAttribute = panel.picture({442, 23}).z(kOverTheBars);
    return true;
}

void BossPanel::arrive()
{
    const Monster* boss = livingBoss();
    // With one wave to come the index is 2, so layers 2 and 3 show and 2 is current. More than
    // three waves to come still give 0.
    m_BossLayerIdx = std::max(0, kLayers - 1 - battle().GetRemainBatch());
    for (int layer = 0; layer < kLayers; ++layer) {
        m_BossHpLayer[layer]->setVisible(layer >= m_BossLayerIdx);
        m_BossHpLayer[layer]->setPercentage(100);
    }
    for (ProgressBar* current : {bar(), m_BossRedHp}) {
        current->stopAllActions();
        current->setPercentage(boss ? boss->GetHpPercent() : 0);
    }
    m_BossRedHp->setZOrder(bar()->zOrder() - 1);

    m_BossAttribute->setVisible(boss && boss->GetAttribute() != 0);
    if (m_BossAttribute->isVisible())
        m_BossAttribute->setPicture(fmt::format("new_ui/AttributeIconBall_{}.png", boss->GetAttribute()));

    // Ends a `leave` still under way, whose last step would hide the panel again.
    stopAllActions();
    setPosition(kPanelPlace);
    setScale(1.5f);
    setOpacity(255);
    run(sequence(show(), scaleTo(0.5f, 1), call([] { battleUI().getMapMg()->CallMapShakeAction(); })));
}

void BossPanel::leave(bool shaking)
{
    run(sequence(fadeOut(2), hide()));
    if (shaking)
        run(repeat(shiver(0.02f, 8), 25));
}
