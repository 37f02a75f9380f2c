#pragma once

#include "Creature.h"

#include <bitset>
#include <optional>

class MonsterView;
struct T_MonsterInfo;

/// One of a monster's skills.
struct MonsterSkill {
    const T_SkillInfo* info = nullptr; ///< null in an empty slot
    int attack = 0;
    uint8_t rounds = 0; ///< until it is used
    SkillBurst burst;

    bool isDue() const { return info && rounds == 0; }
};

class Monster final : public Creature {
public:
    explicit Monster(PveBattle& battle) : Creature(battle, kObjectMonster) {}

    /// Prepares it for a wave, with its feet at `position`. False, and ids 0, for an empty entry or an unknown one.
    bool Reset(uint32_t id, uint16_t baseId, T_Point position, uint8_t slot);

    /// Null in an empty slot.
    const T_MonsterInfo* GetInfo() const { return m_Info; }
    bool IsBoss() const { return GetQuality() == kMonsterBoss; }
    MonsterView& GetView() const;

    // Life and death. Without health a monster stands for another second, and can be touched, before it is dead.

    bool IsDead() const override { return m_Hp <= 0 && m_DeadWaitTime == 0; }
    bool IsDying() const { return m_DeadWaitTime > 0; }
    /// Lets time pass. True at the moment that it is dead.
    bool AdvanceDying(int ms);
    float GetByHitParam(uint8_t hitType, uint8_t attribute, uint8_t race) const override;
    void NoticeByHit(const T_UnitByHit& hit) const override;

    // Skills. One without a row leaves its slot empty.

    std::span<MonsterSkill> GetSkills() { return m_Skills; }
    /// 0 for an empty slot.
    uint16_t GetSkillID(uint8_t slot) const;
    uint8_t GetRound(uint8_t slot) const { return m_Skills[slot].rounds; }
    int GetAttack(const MonsterSkill& skill) const { return _buffedAttack(skill.attack, m_AttackUp.factor()); }
    bool HasSkillDue() const;
    /// Whether shots are still to come.
    bool IsSkillNeedAtk() const;
    /// Puts all its skills off.
    void AddRound(uint8_t rounds);
    void NoticeRoundSub(uint8_t rounds);
    void UpdateWhenAttackStart();
    void UpdateWhenRoundOver();

    // The weak point of elites and bosses

    bool IsWeak() const { return GetQuality() != kMonsterCommon; }
    /// Whether it has been given a place; the tests below are false until then.
    bool ShowsWeakPoint() const { return m_PosWeak.has_value(); }
    T_Point GetWeakPosition() const { return m_PosWeak.value_or(GetPosition()); }
    /// `offset` counts from its centre.
    void ShowWeakPoint(T_Point offset);
    /// Whether a square round `p` touches it; with `scale` 0 only its centre counts.
    bool IsWeakCollision(T_Point p, float half, float scale) const;
    /// Whether a path of that half width goes over it.
    bool IsWeakMove(const T_Line& path, float halfWidth, float scale) const;
    /// By their slots, the heroes that have struck it on their present way through the monster.
    std::bitset<kHeroSlots>& GetWeakHitters() { return m_WeakHitters; }
    /// A point just inside one of its four sides, from its centre. `tenths` goes from a corner to the middle.
    T_Point GetSurfaceEdgePosition(uint8_t side, uint8_t tenths) const;

private:
    void _dead() override;
    void _showUIBuffTip(uint8_t type) const override;
    void _showTip(std::string_view text) const;
    void _clearWhenRoundOver();

    const T_MonsterInfo* m_Info = nullptr;
    int m_DeadWaitTime = 0;
    std::array<MonsterSkill, kMonsterSkillSlots> m_Skills;
    std::optional<T_Point> m_PosWeak;
    std::bitset<kHeroSlots> m_WeakHitters;
};
