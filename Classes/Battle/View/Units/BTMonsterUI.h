#pragma once

#include "UnitView.h"

namespace engine {
class ProgressBar;
class Sprite;
} // namespace engine
class AttackCounters;
class HealthBar;
class Monster;
class WeakPointMarker;
struct T_MonsterInfo;

/// The monster of one slot, wave after wave.
class BTMonsterUI : public UnitView, public MonsterView {
public:
    static BTMonsterUI* create() { return engine::makeWithInit<BTMonsterUI>(); }
    bool init() override;
    static std::string shadePicture(const T_MonsterInfo& info);

    /// Shows the monster that is in that slot now; an empty slot leaves the view hidden.
    void initData(uint8_t slot);

    E_MonsterUI_State getState() const { return m_State; }
    void setState(E_MonsterUI_State state) override;
    /// Runs off to the nearer side.
    void callComMonsterFleeAct();

    void noticeByHit(const T_UnitByHit& hit) override { _queueHit(hit); }
    void refreshRounds() override;
    void setWeakEnabled(bool enabled, T_Point offset) override;

private:
    void update(float seconds) override;
    const Creature& _unit() const override;
    void _byHit(const T_UnitByHit& hit) override;

    engine::Sprite& _shade() const;
    void _initBody();
    void _initShade();
    void _initDecorations();
    /// Takes tint and fading off the picture.
    void _restoreBody();
    /// The bar that shows the health of this monster: a boss has its own at the top of the screen.
    engine::ProgressBar& _hpBar() const;
    void _catchUpRedHp();
    void _checkDeath();

    void _showAction();
    void _callShowEnd();
    void _standAction();
    void _attackAction();

    // BTMonsterUI_Death.cpp
    void _deadAction();
    void _burst();
    void _shakeApart();
    void _shootOff();
    void _blowUp();
    void _callAdditionalFadeOut();
    void _callMonsterFall();

    const Monster* m_pMonster = nullptr; ///< null while the slot is empty
    E_MonsterUI_State m_State = kMonsterUIStateNone;

    engine::Sprite* m_pBodySprite = nullptr;
    HealthBar* m_HealthBar = nullptr;
    engine::Sprite* m_pEliteFrame = nullptr; ///< round the health bar
    AttackCounters* m_Counters = nullptr;
    WeakPointMarker* m_WeakPoint = nullptr;
    engine::Node* m_BossAura = nullptr; ///< holds the particles behind a boss
};
