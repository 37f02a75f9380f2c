#pragma once

#include "UnitView.h"

#include <array>

namespace engine {
class Sprite;
} // namespace engine
class HealthBar;
class LaunchEffect;
class UniqueSkillGlow;

/// A hero in its bubble.
class BTHeroUI : public UnitView, public HeroView {
public:
    static constexpr uint8_t kBubbleOpacity = 64;
    /// Where a hero waits for its walk-in.
    static constexpr Vec2 kOffstage{0, -960};

    static BTHeroUI* create() { return engine::makeWithInit<BTHeroUI>(); }
    bool init() override;

    /// Shows the hero of that slot, out of sight until its walk-in.
    void initData(uint8_t slot);
    /// Lends the view to another hero, of radius `size`.
    void setHeroIcon(uint16_t heroId, uint16_t size);

    E_HeroUI_State getState() const { return m_ViewState; }
    /// A fallen hero stays down until a walk-in or `revive`.
    void setState(E_HeroUI_State state) override;
    void revive() override;
    void stopAction() override { _stopMoving(); }
    void resetZOrder() override;
    /// Puts the view and its shadow where the rules have the hero.
    void resetPosition() { _standAt(_home()); }

    /// Shows the health bar for a moment, on its way to the hero's health.
    void refreshHeroBattleHp();
    void setFreSklVisible(bool show);
    /// For a hero that crosses a burning floor.
    void flashGreen();

    // The glow and the shiver of an armed unique skill
    void startUniquePu();
    void stopUniquePu();
    void callHeroUniqueAct();
    void stopHeroUniqueAct();

    void setAtkLaunchAngle() override;
    void stopLaunghEffect() override;
    void setHeroGhostVisible(bool visible) override;
    void multipleAttacksAction() override;
    void noticeByHit(const T_UnitByHit& hit) override { _queueHit(hit); }
    void callFloatWord(int value, uint8_t attribute, float size) override;
    void createBuffDisplay(E_Buff_Display kind) override;
    void showTip(std::string_view text, float rise) override;

private:
    struct Figure {
        engine::Sprite* icon = nullptr;
        engine::Sprite* bubble = nullptr;
    };

    void update(float seconds) override { _playDueHits(seconds); }
    const Creature& _unit() const override;
    void _byHit(const T_UnitByHit& hit) override;

    const Hero& _hero() const;
    bool _isAttacker() const;
    engine::Sprite& _shade() const;
    /// Puts the view there, with its shadow.
    void _standAt(Vec2 position);
    /// Ends all movement, and stands straight on its hero's place.
    void _settle();

    void _walkInAction();
    void _walkAction();
    void _callWalkEnd();
    void _standAction();
    void _attackAction();
    void _followHero();
    void _callHeroGhost();
    void _failureAction();
    void _victoryAction();

    uint8_t m_Slot = 0;
    E_HeroUI_State m_ViewState = kHeroUIStateNone;

    Figure m_Figure;
    std::array<Figure, 2> m_Ghosts; ///< the after-images, the fainter first
    engine::Sprite* m_FreSklIcon = nullptr;
    HealthBar* m_HealthBar = nullptr;
    LaunchEffect* m_Launch = nullptr;
    UniqueSkillGlow* m_UniqueGlow = nullptr; ///< null before `initData`
};
