#pragma once

#include "Creature.h"

#include <bitset>

class HeroView;
struct MSG_HERO_DB;
struct T_HeroInfo;

/// How a movement loses its speed.
enum class SlowType {
    None,
    Gradual, ///< to 80 % at 40 % of its time, to 60 % at 20 %, then to nothing
    AtTheEnd ///< in its last second
};

/// What has happened to a hero since it was launched.
struct HeroLaunch {
    bool unique = false;
    bool hitAnything = false;
    std::bitset<kHeroSlots> hitHeroes;
    std::bitset<kMonsterSlots> hitMonsters;
    std::bitset<kPropSlots> hitProps;
    std::bitset<kHeroSlots> setsOffFriendSkill;        ///< the team-mates whose friend skill its touch fires
    std::array<T_Point, kMonsterSlots> lastMonsterHit; ///< where it was at its last hit on each, or at the launch
    uint8_t timeExtensions = 0;

    /// The strikes of `kUniqueMultipleAttack`. The hero stays where it is while it waits for one.
    struct {
        uint8_t target = 0;
        uint8_t strikesLeft = 0;
        int waitMs = 0;
    } multiple;
};

/// The shots of a hero's skills in one round.
struct HeroShots {
    bool friendSkillUsed = false;
    SkillBurst friendSkill;
    uint8_t uniqueUsed = 0; ///< how many of the bursts team-mates have set off
    std::array<SkillBurst, 3> unique;
};

/// What the player launches.
class Hero final : public Creature {
public:
    explicit Hero(PveBattle& battle) : Creature(battle, kObjectHero) {}

    /// Prepares it for a fight; the aid hero has `kNoSlot`. Without a row it becomes an empty slot (ids 0, dead).
    bool Init(const MSG_HERO_DB& record, T_Point position, uint8_t slot);
    /// Full health, and nothing under way.
    void Reset();
    /// Has it sit this fight out.
    void Withdraw();
    /// Goes on from a kept fight.
    void Resume(int hp, uint8_t sklRound, T_Point position);

    // Who it is

    /// Null in an empty slot.
    const T_HeroInfo* GetInfo() const { return m_Info; }
    uint16_t GetAdvanceLvl() const { return m_AdvanceLvl; }
    int GetFosterHp() const { return m_FosterHp; }
    int GetFosterAttack() const { return m_FosterAttack; }
    uint16_t GetFosterSpeed() const { return m_FosterSpeed; }
    /// `kHitThrough` to `kHitReboundSpace`, if the table is sound.
    uint8_t GetAttackType() const;
    uint8_t GetPassiveType() const;
    bool PassesUnits() const { return GetAttackType() == kHitThrough || GetAttackType() == kHitThroughSpace; }
    bool PassesWalls() const { return GetAttackType() == kHitThroughSpace || GetAttackType() == kHitReboundSpace; }
    /// Whether it passes props of that `T_PropInfo::TalentType` untouched.
    bool IsPropIgnore(uint8_t category) const { return m_Talents.ignoresProps(category); }
    HeroView& GetView() const;

    // Life and death

    bool IsDead() const override { return m_Hp <= 0; }
    /// Whether it has died in this fight, as against an empty slot or a hero that sits the fight out.
    bool HasFallen() const { return m_bFallen; }
    bool IsWithdrawn() const { return m_bWithdrawn; }
    /// Shows a fallen hero that has health again as alive.
    void Rise();
    void NoticeByHit(const T_UnitByHit& hit) const override;

    // Attack

    int GetAttackWithoutBuff() const { return m_Attack; }
    int GetAttack() const { return _buffedAttack(m_Attack, m_AttackUp.factor()); }
    int GetFreAttack() const { return _buffedAttack(m_FreAttack, m_Bonus.friendSkill.factor()); }
    /// 0 until the skill has added its own per cent.
    int GetUniqueAttack() const { return _buffedAttack(m_Attack, m_AttackUp.share() + m_Bonus.uniqueSkill.share()); }
    void AddUniqueAtkUpParam(int percent) { m_Bonus.uniqueSkill.add(percent); }
    float GetHitWeakParam() const { return 2 * m_Bonus.weakPoint.factor(); }
    float GetPropAtkUpParam(uint8_t category) const { return m_Talents.propBonus(category); }

    // Skills. One without a row counts as none: null, and id 0.

    const T_SkillInfo* GetFreSkill() const { return m_FreSkill; }
    const T_SkillInfo* GetUniqueSkill() const { return m_UniqueSkill; }
    uint16_t GetUniqueSklID() const;
    /// The unique skill if this launch uses it.
    const T_SkillInfo* GetLaunchSkill() const { return m_Launch.unique ? m_UniqueSkill : nullptr; }
    /// Rounds until the unique skill is ready.
    uint8_t GetSklRound() const { return m_SklRound; }
    void SetSklRound(uint8_t rounds) { m_SklRound = rounds; }
    void NoticeRoundSub(uint8_t rounds);
    /// The unique skill has been used: it counts down anew.
    void NoticeRoundReset();

    // A launch and its round

    void UpdateWhenAttackStart();
    void UpdateWhenRoundOver();
    HeroLaunch& GetLaunch() { return m_Launch; }
    HeroShots& GetShots() { return m_Shots; }
    /// Whether it has touched anything since it was launched as the attacker.
    bool IsHit() const { return m_Launch.hitAnything; }
    bool IsUniqueWait() const { return m_Launch.multiple.waitMs > 0; }
    bool IsAttackOver() const;

    // The aid hero

    /// Takes the place of `own` for a launch, with its slot, health and buffs.
    void StandInFor(const Hero& own);
    /// Takes over the health and buffs with which `aid` has ended its launch.
    void TakeBackFrom(Hero& aid);

    // Movement. Speeds are in points a second, times in milliseconds.

    /// Of length 1, or (0, 0) before it first moves.
    T_Point GetDirection() const { return m_Move.direction; }
    /// A zero vector leaves the direction as it is.
    void SetDirection(T_Point vector);
    void OppositeDirX();
    void OppositeDirY();
    uint32_t GetSpeed() const { return m_Move.speed; }
    /// Its speed at this point of the slowing down.
    uint32_t GetInstantSpeed() const { return m_Move.instantSpeed; }
    void SetSpeedScale(float factor);
    int GetMoveTime() const { return m_Move.timeLeft; }
    /// How long a launch lasts.
    int GetAttackTime() const;
    bool IsProgressCollision() const { return m_Move.collides; }

    /// Sets it going with its own speed.
    void StartLaunch(SlowType slowType);
    /// Sets it going without touching anything.
    void StartSlide(float speed, int time, SlowType slowType);
    /// More speed, and half a second more to use it. Nothing for a hero that stands.
    void Boost(float speedFactor);
    /// The distance that it covers in the next `ms`.
    float BeginMoveStep(int ms);
    /// Counts `ms` off its time. True if that has ended the movement.
    bool EndMoveStep(int ms);
    /// Drops the rest of this step's distance.
    void InterruptStep() { m_Move.interrupted = true; }
    bool IsImmediatelyStop() const { return m_Move.interrupted; }
    void Stop();

    /// It stands inside `obstacle`: with `slide` it slides out along its direction, else it is put there at once.
    void NoticePosOverlap(const Object& obstacle, bool slide);
    /// Moves it the one point that it needs to be outside, if it stands right on the outline. Else answers false.
    bool StepOffEdge(const Object& obstacle);
    /// Whether it has been moved out of a monster in this round.
    bool IsProgressPosOverlap() const { return m_Move.leftOverlap; }
    void ClearPosOverlap() { m_Move.leftOverlap = false; }

private:
    struct Bonuses {
        PercentUp speed, friendSkill, uniqueSkill, weakPoint;
    };

    struct Movement {
        T_Point direction;
        uint32_t speed = 0;
        uint32_t instantSpeed = 0;
        int timeLeft = 0;
        int totalTime = 0;
        SlowType slowType = SlowType::Gradual;
        bool collides = false;
        bool leftOverlap = false;
        bool interrupted = false;
    };

    void _dead() override;
    void _addBuffEffect(const T_RoundBuff& buff) override;
    void _showUIBuffTip(uint8_t type) const override;
    void _addAttackBonus(int percent);
    void _addSpeedBonus(int percent);
    void _readStats(const MSG_HERO_DB& record);
    void _clearWhenRoundOver();
    void _dropPendingActions();
    void _copyBuffs(const Hero& from);
    void _setMoveParam(int time, SlowType slowType, bool collides);
    float _slowFactor() const;

    const T_HeroInfo* m_Info = nullptr;
    const T_SkillInfo* m_FreSkill = nullptr;
    const T_SkillInfo* m_UniqueSkill = nullptr;
    uint16_t m_AdvanceLvl = 0;
    int m_FosterHp = 0;
    int m_FosterAttack = 0;
    uint16_t m_FosterSpeed = 0;
    int m_Attack = 0;
    int m_FreAttack = 0;
    float m_StandSpeed = 0;

    bool m_bFallen = false;
    bool m_bWithdrawn = false;
    uint8_t m_SklRound = 0;
    Bonuses m_Bonus;
    Movement m_Move;
    HeroLaunch m_Launch;
    HeroShots m_Shots;
};
