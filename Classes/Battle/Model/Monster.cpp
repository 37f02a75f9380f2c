/*
 * Holds the state of one monster slot. Reset fills it from the static tables, and the rest works
 * on that: the rounds until each skill is due, the weak point, and a death in two stages, where
 * _dead starts a countdown, AdvanceDying runs it down and IsDead is true only after it. Modifiers
 * are cleared and renewed at the start of an attack and at the end of a round.
 */
#include "Monster.h"

#include "BattleRules.h"
#include "PveBattle.h"
#include "ShellLink.h"
#include "StaticDB.h"
#include "TextFormat.h"
#include "battle_view.h"

namespace {

/// A hero that slides through a monster hits it again after this many points.
constexpr uint16_t kHitDistance = 130;
constexpr int kDyingMs = 1000;
constexpr int kDeathShowMs = 2000;
constexpr int kBossDeathShowMs = 3000;
constexpr float kWeakPointRadius = 32;

} // namespace

bool Monster::Reset(uint32_t id, uint16_t baseId, T_Point position, uint8_t slot)
{
    const CStaticDB& tables = *CStaticDB::Instance();
    // Id 0 marks an empty entry and isn't looked up. The old state is cleared before the row is
    // tested, so that an empty slot keeps no skills or weak point of its last monster.
    m_Info = id != 0 ? tables.getMonsterInfo(baseId) : nullptr;
    m_Skills = {};
    m_DeadWaitTime = 0;
    m_PosWeak.reset();
    _clearWhenRoundOver();
    if (!m_Info) {
        _setIdentity(0, 0, slot);
        SetHp(0, 0);
        return false;
    }

    _setIdentity(id, baseId, slot);
    m_ByHitDis = kHitDistance;
    const auto half = static_cast<uint16_t>(ScaleAmount(m_Info->OjRadius, 0.8f));
    _setSize(m_Info->OjRadius, half, half, half);
    // Lifts the centre above the feet: y 100 and a radius of 50 give 150. The half sizes above
    // come to about 40 then.
    SetPosition({position.x, position.y + m_Info->OjRadius});
    _setKind(1, m_Info->Quality, m_Info->Attribute, m_Info->Race, m_Info->TalentIDs);
    m_Hp = m_MaxHp = SaturateToInt(m_Info->Hp);

    for (size_t i = 0; i < std::min(m_Skills.size(), m_Info->Skills.size()); ++i) {
        // A missing row leaves a gap, and the later skills keep their slots. The wait starts at
        // its full length, so only a skill with Round 0 is due at once.
        if (const T_SkillInfo* info = tables.getSkillInfo(m_Info->Skills[i].SkillID))
            m_Skills[i] = {.info = info, .attack = SaturateToInt(m_Info->Skills[i].Attack), .rounds = info->Round};
    }
    return true;
}

MonsterView& Monster::GetView() const
{
    return *BattleView::get().getMonsterUI(GetIdx());
}

void Monster::_dead()
{
    m_DeadWaitTime = kDyingMs;
    GetBattle().SetWaitTime(kPveStateHeroRoundOver, IsBoss() ? kBossDeathShowMs : kDeathShowMs);
    if (IsBoss())
        BattleView::get().setUISlowTime(ShellLink::get().getHitWaitTime());
}

bool Monster::AdvanceDying(int ms)
{
    if (!IsDying())
        return false;
    // Stops at exactly 0, which IsDead tests for. The next call finds no countdown and answers
    // false, so a death is reported once.
    m_DeadWaitTime = std::max(m_DeadWaitTime - ms, 0);
    return IsDead();
}

float Monster::GetByHitParam(uint8_t hitType, uint8_t attribute, uint8_t race) const
{
    return Creature::GetByHitParam(hitType, attribute, race) * m_Talents.hitTypeDefence(hitType);
}

void Monster::NoticeByHit(const T_UnitByHit& hit) const
{
    GetView().noticeByHit(hit);
}

uint16_t Monster::GetSkillID(uint8_t slot) const
{
    return m_Skills[slot].info ? m_Skills[slot].info->ID : 0;
}

bool Monster::HasSkillDue() const
{
    return std::any_of(m_Skills.begin(), m_Skills.end(), [](const MonsterSkill& skill) { return skill.isDue(); });
}

bool Monster::IsSkillNeedAtk() const
{
    return std::any_of(m_Skills.begin(), m_Skills.end(),
                       [](const MonsterSkill& skill) { return skill.burst.shotsLeft > 0; });
}

void Monster::AddRound(uint8_t rounds)
{
    if (IsDead())
        return;
    for (MonsterSkill& skill : m_Skills) {
        // The sum is an int, so 250 and 10 make 260 and are capped at 255 instead of wrapping
        // round to 4.
        if (skill.info)
            skill.rounds = static_cast<uint8_t>(std::min(skill.rounds + rounds, UINT8_MAX));
    }
    GetView().refreshRounds();
    _showTip(formatString(word("攻击延迟 %d 回合"), rounds));
}

void Monster::NoticeRoundSub(uint8_t rounds)
{
    // Takes off no more than is left: 2 less 3 gives 0, where a plain subtraction would wrap round
    // to 255.
    for (MonsterSkill& skill : m_Skills)
        skill.rounds -= std::min(rounds, skill.rounds);
    GetView().refreshRounds();
}

void Monster::UpdateWhenAttackStart()
{
    // Clearing comes first, so that the buffs don't pile up from one attack to the next.
    _resetAttackModifiers();
    _noticeBuffEffect(BuffPhase::Attack);
}

void Monster::UpdateWhenRoundOver()
{
    _clearWhenRoundOver();
    _renewDefence();
}

void Monster::_clearWhenRoundOver()
{
    _resetAttackModifiers();
    _resetDefenceModifiers();
    m_WeakHitters.reset();
}

void Monster::ShowWeakPoint(T_Point offset)
{
    // Kept as a place on the field, while the view takes the offset.
    m_PosWeak = GetPosition() + offset;
    GetView().setWeakEnabled(true, offset);
}

bool Monster::IsWeakCollision(T_Point p, float half, float scale) const
{
    // With scale 1 and a half width of 20 the square reaches 52 points from the weak point to each
    // side.
    return m_PosWeak && IsPointInRect(*m_PosWeak, scale * kWeakPointRadius + half, p);
}

bool Monster::IsWeakMove(const T_Line& path, float halfWidth, float scale) const
{
    return m_PosWeak && IsCollisionByCircleAndRect(*m_PosWeak, scale * kWeakPointRadius, path, halfWidth);
}

T_Point Monster::GetSurfaceEdgePosition(uint8_t side, uint8_t tenths) const
{
    // With a half size of 50 the point lies about 40 out from the centre, and 0, 10 and 17 tenths
    // give 50, 0 and about -35 along the side. Sides 1, 2 and 3 are top, bottom and left, anything
    // else is right. The signs make the places run counterclockwise on each side.
    const int half = GetCollisionR();
    const auto out = static_cast<float>(half - ScaleAmount(half, 0.2f));
    const auto along = static_cast<float>(half - ScaleAmount(half, tenths / 10.f));
    switch (side) {
    case 1: return {along, out};
    case 2: return {-along, -out};
    case 3: return {-out, along};
    default: return {out, -along};
    }
}

void Monster::_showUIBuffTip(uint8_t type) const
{
    if (const std::string_view text = _buffWord(type); !text.empty())
        _showTip(word(text));
}

void Monster::_showTip(std::string_view text) const
{
    BattleView::get().showMonsterTip(text, GetPosition(), GetCollisionR());
}
