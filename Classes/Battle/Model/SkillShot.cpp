/*
 * Turns one shot of a skill into hits, pictures and a wait for the round. fire() picks a shape by
 * the skill's type, the shape finds whom it meets, and each hit goes to _strike(), straight away
 * or through _strikeOnLine(), where its damage is worked out and dealt. Bullets and beams share
 * the same ray tests and differ in whether the first target stops them. The one thing handed from
 * shot to shot is the SkillBurst: a rebounding laser leaves the start and direction of its next
 * shot there, so the shots of a burst have to be fired in order.
 */
#include "SkillShot.h"

#include "BattleRows.h"
#include "BattleRules.h"
#include "PveBattle.h"

namespace {

// How long the round waits for the pictures, in milliseconds.
constexpr int kBulletsHoldMs = 300;
constexpr int kBlastHoldMs = 1000;
constexpr int kTrackHoldMs = 200;
constexpr int kBeamHoldMs = 1200;

// Seconds until a hit shows, before any flight.
constexpr float kBlastDelay = 0.05f;
constexpr float kLineDelay = 0.1f;

constexpr int kSpreadBullets = 16;
/// The outermost bullets of a shock wave are this many degrees from its aim, and no two nearer than one degree.
constexpr int kShockWaveAngle = 45;
// This is only drawn: the hit tests for rays and lines take no length.
constexpr uint16_t kBeamLength = 800;
/// How far a rebounding beam reaches into the wall.
constexpr float kBeamOverhang = 50;
constexpr int kHeroBlastZOrder = 207;
constexpr int kMonsterBlastZOrder = 206;

SkillLook lookOf(const Creature& caster, const T_SkillInfo& skill)
{
    // Flight times are divided by the speed, so a Width of 0 has to become 1. An AtkAttribute of 0
    // means that the skill has none and shows its caster's.
    return {.side = caster.GetType() == kObjectHero ? kSkillSideHero : kSkillSideMonster,
            .speed = std::max<uint16_t>(skill.Width, 1),
            .width = skill.Range,
            .artLevel = skill.EffectType,
            .attribute = skill.AtkAttribute != 0 ? skill.AtkAttribute : caster.GetAttribute()};
}

/// Null unless it is a monster that shows a weak point.
const Monster* withWeakPoint(const Creature& target)
{
    // The type test has to come before the cast, since a hero is a Creature too.
    const auto* monster = target.GetType() == kObjectMonster ? static_cast<const Monster*>(&target) : nullptr;
    return monster && monster->ShowsWeakPoint() ? monster : nullptr;
}

/// Aims are whole degrees.
float aimAlong(T_Point direction)
{
    return FormatFloat(GetVectorAngle(direction));
}

// Clamps before it narrows, so 70000 becomes 65535 and doesn't wrap round to 4464.
uint16_t toUint16(float value, int least)
{
    return static_cast<uint16_t>(std::clamp(TruncateToInt(value), least, UINT16_MAX));
}

} // namespace

// The origin is copied, so the shot keeps its start even if the caster moves afterwards. Caster,
// skill and burst are held by reference and have to outlive the shot.
SkillShot::SkillShot(Creature& caster, const T_SkillInfo& skill, SkillBurst& burst, int attack, uint8_t number)
    : m_Battle(caster.GetBattle()), m_Skill(skill), m_Origin(caster.GetPosition()), m_Number(number), m_Caster(caster),
      m_Burst(burst), m_Attack(attack), m_Look(lookOf(caster, skill))
{
}

void SkillShot::fire()
{
    // A type without a case strikes nobody, shows nothing and doesn't hold the round.
    switch (m_Skill.Type) {
    case kSkillTypeBomb:
    case kSkillTypeBombSolo: return _blast();
    case kSkillTypeTrack: return _track();
    case kSkillTypeSpread: return _spread();
    case kSkillTypeShockWave: return _shockWave();
    case kSkillTypeRayLaser: return _rayLaser();
    case kSkillTypeLaserRow: return _lineLaser(ShotOffset::UpDown, {0});
    case kSkillTypeLaserColumn: return _lineLaser(ShotOffset::RightLeft, {90});
    case kSkillTypeLaserCross: return _lineLaser(ShotOffset::Corners, {0, 90});
    case kSkillTypeLaserDiagonal: return _lineLaser(ShotOffset::Corners, {45, 135});
    case kSkillTypeAllMonsters: return _strikeAll();
    case kSkillTypeReboundLaser: return _reboundLaser();
    }
}

uint32_t SkillShot::_seed() const
{
    // While the other terms stay the same, successive shots of one use get successive seeds,
    // because the shot number counts up.
    return m_Battle.GetRandParam() + m_Battle.GetBatch() + m_Battle.GetRound() + m_Number + m_Caster.GetID();
}

std::optional<T_Point> SkillShot::_directionTo(const Creature* target) const
{
    return target ? std::optional(target->GetPosition() - m_Origin) : std::nullopt;
}

void SkillShot::_blast()
{
    // Asked once, so that the hit test, the weak point test and the picture all use the same
    // centre.
    const T_Point centre = _muzzle(ShotOffset::Corners);
    for (Creature* target : _targets()) {
        if (target->IsDead() || !target->IsCollision(centre, m_Skill.Range))
            continue;
        const Monster* monster = withWeakPoint(*target);
        // Both bomb types are shown as kSkillTypeBomb, whichever the skill has.
        _strike(*target, monster && monster->IsWeakCollision(centre, m_Skill.Range, 0),
                {.hitPos = centre, .skillType = kSkillTypeBomb, .delay = kBlastDelay});
    }
    // Runs once per blast, after all strikes, even if nobody was in range.
    _afterBlast();
    BattleView::get().playBombEffect(centre, m_Look.attribute, _isHeros() ? kHeroBlastZOrder : kMonsterBlastZOrder);
    _holdRound(m_Skill.AtkAttribute != 0 ? kBulletsHoldMs : kBlastHoldMs);
}

void SkillShot::_track()
{
    // One seed serves both the choice of target and the place of impact, so both can be worked out
    // again from the same numbers.
    const uint32_t seed = _seed() + m_Skill.ID;
    Creature* target = _randomTarget(seed);
    if (!target)
        return;

    const T_Point impact = _trackImpact(*target, seed);
    const float flight = GetDistance(m_Origin, impact) / m_Look.speed;
    const Monster* monster = withWeakPoint(*target);
    _strike(*target, monster && monster->IsWeakCollision(impact, m_Skill.Range, 1),
            {.hitPos = impact, .onEdge = false, .skillType = kSkillTypeTrack, .delay = flight});
    BattleView::get().playTrackEffect(m_Look, m_Origin, impact);
    _holdRound(TruncateToInt(flight + kTrackHoldMs));
}

void SkillShot::_spread()
{
    // The list is built once for all bullets, but _reaches() asks again whether a target is dead,
    // so one killed by an early bullet doesn't stop the later ones.
    const Targets nearestFirst = _targetsNearestFirst();
    // Count is the gap between bullets in hundredths of a second. With a Count of 4, bullet 15
    // starts 0.6 seconds after bullet 0, and each is turned 22.5 degrees further than the last.
    const float interval = m_Skill.Count / 100.f;
    for (int i = 0; i < kSpreadBullets; ++i)
        _bullet(nearestFirst, static_cast<float>(i) * 360 / kSpreadBullets, interval * static_cast<float>(i));
    BattleView::get().playSpreadEffect(m_Look, m_Origin, interval);
    _holdRound(kBulletsHoldMs);
}

void SkillShot::_shockWave()
{
    const std::optional<T_Point> direction = _directionTo(_nearestTarget());
    if (!direction)
        return;

    const float aim = aimAlong(*direction);
    // One bullet flies along the aim and the rest come in pairs, so an even Count loses one: 4
    // gives 3 bullets. The cap of 45 pairs also keeps the list within its 91 places.
    const int pairs = std::min((m_Skill.Count - 1) / 2, kShockWaveAngle);
    FixedList<float, 2 * kShockWaveAngle + 1> angles;
    angles.push_back(aim);
    for (int pair = 1; pair <= pairs; ++pair) {
        // A Count of 5 makes 2 pairs, at 22.5 and 45 degrees to either side of the aim. With no
        // pairs the loop doesn't run, so there is no division by zero.
        const float offset = static_cast<float>(pair * kShockWaveAngle) / static_cast<float>(pairs);
        angles.push_back(GetStandFormatAngle(aim + offset));
        angles.push_back(GetStandFormatAngle(aim - offset));
    }

    const Targets nearestFirst = _targetsNearestFirst();
    for (float angle : angles)
        _bullet(nearestFirst, angle, 0);
    BattleView::get().playShockWaveEffect(m_Look, m_Origin, {angles.begin(), angles.end()});
    _holdRound(kBulletsHoldMs);
}

void SkillShot::_rayLaser()
{
    // With nobody to aim at there is no beam, no picture and no hold.
    if (const std::optional<T_Point> direction = _rayDirection())
        _beam(m_Origin, aimAlong(*direction), kBeamLength);
}

/// Who lies on two of the lines is hit once.
void SkillShot::_lineLaser(ShotOffset offset, std::initializer_list<float> angles)
{
    const T_Point centre = _muzzle(offset);
    // Indexed by GetIdx(), which has to be below kMonsterSlots for whoever is a target.
    std::bitset<kMonsterSlots> struck;
    for (float angle : angles) {
        const T_Line line(angle, centre);
        for (Creature* target : _targets()) {
            if (struck[target->GetIdx()] || !_reaches(line, *target))
                continue;
            struck.set(target->GetIdx());
            const Monster* monster = withWeakPoint(*target);
            // Only the first line that reaches a target decides about its weak point. In a cross
            // that is the one at 0 degrees if it touches the target at all.
            _strikeOnLine(*target, monster && monster->IsWeakMove(line, m_Skill.Range, 0), 0);
        }
    }
    BattleView::get().playLaserEffect(m_Look, centre, static_cast<E_Skill_Type>(m_Skill.Type), kBeamLength);
    _holdRound(kBeamHoldMs);
}

void SkillShot::_strikeAll()
{
    for (Creature* target : _targets()) {
        if (!target->IsDead())
            _strike(*target, false, {.hitPos = m_Origin, .skillType = kSkillTypeAllMonsters, .delay = kLineDelay});
    }
    _holdRound(kBeamHoldMs);
    BattleView::get().callFriendSkillEft(m_Look.attribute);
}

void SkillShot::_reboundLaser()
{
    const T_Point start = m_Burst.laserStart;
    // A reference into the burst: turning it below sets the course of the next shot. The beam
    // therefore has to be fired first.
    T_Point& direction = m_Burst.laserDirection;
    const T_Point middle = kFieldWalls.centre();
    const T_Point wall =
        GetPosWhenItOutRect(start, direction, middle, kFieldWalls.right - middle.x, kFieldWalls.top - middle.y);
    const float length = GetDistance(start, wall);
    _beam(start, aimAlong(direction), toUint16(length + kBeamOverhang, 0));
    // The last shot has no successor, so it leaves the burst as it is and keeps the hold of its
    // beam.
    if (m_Burst.shotsLeft < 2)
        return;

    // The time the beam needs to the wall, and at least 1. A length of 600 at speed 1200 gives
    // 500, and the round is held for 501.
    m_Burst.waitMs = toUint16(length * 1000 / m_Look.speed, 1);
    _holdRound(m_Burst.waitMs + 1);
    m_Burst.laserStart = wall;
    // A wall at the side turns x, one above or below turns y. In a corner both turn, so (3, 4)
    // becomes (-3, -4) and the beam goes back the way it came.
    if (wall.x == kFieldWalls.left || wall.x == kFieldWalls.right)
        direction.x = -direction.x;
    if (wall.y == kFieldWalls.bottom || wall.y == kFieldWalls.top)
        direction.y = -direction.y;
}

/// A bullet ends at the first that it hits.
void SkillShot::_bullet(const Targets& nearestFirst, float angle, float startDelay)
{
    const T_Ray ray(angle, m_Origin);
    for (Creature* target : nearestFirst) {
        // Stopping at the first match is right only because the list is sorted by distance. A
        // bullet that reaches nobody ends without a hit.
        if (_reaches(ray, *target))
            return _strikeOnLine(*target, _rayMeetsWeakPoint(ray, *target, 1), startDelay);
    }
}

/// A beam goes through all.
void SkillShot::_beam(T_Point start, float angle, uint16_t length)
{
    const T_Ray ray(angle, start);
    for (Creature* target : _targets()) {
        if (_reaches(ray, *target))
            _strikeOnLine(*target, _rayMeetsWeakPoint(ray, *target, 0), 0);
    }
    // The length matters to the picture alone; who is hit has been settled by the ray.
    BattleView::get().playRayLaserEffect(m_Look, start, angle, length);
    _holdRound(kBeamHoldMs);
}

bool SkillShot::_reaches(const T_Line& line, const Creature& target) const
{
    return !target.IsDead() &&
           IsCollisionByCircleAndRect(target.GetPosition(), target.GetCollisionR(), line, m_Skill.Range);
}

bool SkillShot::_rayMeetsWeakPoint(const T_Ray& ray, const Creature& target, float scale) const
{
    const Monster* monster = withWeakPoint(target);
    // What counts is where the ray meets the target's body, not the target's centre.
    return monster &&
           monster->IsWeakCollision(GetCollisionPosByRayAndRect(target.GetPosition(), target.GetCollisionR(), ray),
                                    m_Skill.Range, scale);
}

void SkillShot::_strikeOnLine(Creature& target, bool weak, float startDelay)
{
    float delay = m_Skill.Type == kSkillTypeReboundLaser ? 0 : kLineDelay;
    const float distance = GetDistance(m_Origin, target.GetPosition());
    // A target whose body covers the origin is hit without flight. Otherwise, at distance 300 and
    // speed 600, the hit shows after 0.1 + 0.5 seconds, plus the start delay of its bullet.
    if (distance > target.GetCollisionR())
        delay += distance / m_Look.speed;
    _strike(target, weak, {.hitPos = m_Origin, .skillType = m_Skill.Type, .delay = delay + startDelay});
}

void SkillShot::_strike(Creature& target, bool weak, T_UnitByHit hit)
{
    // A skill without an attribute gains or loses by its caster's; one that has its own meets the target's resistance.
    const bool ownAttribute = m_Skill.AtkAttribute != 0;
    const float bonus = ownAttribute ? 1 : GetAttackBonusByAttType(m_Caster.GetAttribute(), target.GetAttribute());
    const uint8_t resisted = ownAttribute ? m_Caster.GetAttribute() : 0;

    // The bonus is applied before _onHit() and the target's side after it. An attack of 200 with a
    // bonus of 1.5 goes in as 300; if that comes back unchanged and the target takes half, 150 is
    // dealt.
    const int raw = _onHit(target, ScaleAmount(m_Attack, bonus), weak, hit.delay);
    const float taken = target.GetByHitParam(_isHeros() ? kHitHeroSkill : kHitOther, resisted, m_Caster.GetRace());
    hit.damage = ScaleAmount(raw, taken * m_Caster.GetAtkUpParam(target));
    hit.wordSize = bonus;
    hit.attribute = m_Look.attribute;
    _dealDamage(target, hit.damage);
    // Comes last, because it needs the finished hit and follows the damage itself.
    target.NoticeByHit(hit);
}

void SkillShot::_holdRound(int ms) const
{
    // Each side waits in its own state of the fight, so the hold has to name the one that belongs
    // to the shooter.
    m_Battle.SetWaitTime(_isHeros() ? kPveStateHeroRoundOver : kPveStateMonsterAtkOver, ms);
}
