/*
 * Keeps a hero's state through a fight: stats, health, skill countdown, buff bonuses and the skill
 * shots still to be fired. Init comes first and ends in Reset; later UpdateWhenAttackStart and
 * UpdateWhenRoundOver clear what belongs to a single launch or round. Buffs pass through
 * _addBuffEffect into bonuses that the attack getters read. An aid hero borrows slot, health and
 * buffs with StandInFor, and the owner takes health and buffs back with TakeBackFrom.
 */
#include "Hero.h"

#include "BattleRules.h"
#include "HeroMovement.h"
#include "PlayerLink.h"
#include "PveBattle.h"
#include "StaticDB.h"
#include "Talents.h"
#include "TextFormat.h"
#include "WireRows.h"
#include "battle_view.h"

namespace {

// Stars outside 2 to 6 count as the nearest end: 1 or 2 stars give 34, 4 give 38, 6 or more give
// 42.
uint16_t radiusByStars(uint8_t stars)
{
    return static_cast<uint16_t>(34 + 2 * (std::clamp<int>(stars, 2, 6) - 2));
}

} // namespace

bool Hero::Init(const MSG_HERO_DB& record, T_Point position, uint8_t slot)
{
    // Stands in for a missing row, so that the setup below runs the same way for an empty slot
    // without checking for null.
    static const T_HeroInfo kNobody;
    const CStaticDB& tables = *CStaticDB::Instance();
    m_Info = record.id != 0 ? tables.getHeroInfo(record.baseId) : nullptr;
    const T_HeroInfo& info = m_Info ? *m_Info : kNobody;
    // A record whose base id has no row is dropped as a whole, so that its ids become 0 and the
    // slot counts as empty.
    const MSG_HERO_DB owned = m_Info ? record : MSG_HERO_DB{};

    _setIdentity(owned.id, owned.baseId, slot);
    SetPosition(position);
    const uint16_t radius = radiusByStars(info.Star);
    _setSize(radius, radius, radius, radius);
    _setKind(owned.level, info.Star, info.Attribute, info.Race, info.TalentIDs);
    // Has to follow _setIdentity and _setKind, because it reads slot, ids and level back through
    // the getters.
    _readStats(owned);

    m_FreSkill = tables.getSkillInfo(info.PassiveSklID);
    m_UniqueSkill = tables.getSkillInfo(info.ActiveSklID);
    m_SklRound = m_UniqueSkill ? m_UniqueSkill->Round : 0;
    m_bFallen = false;
    m_bWithdrawn = false;
    m_Move = {};
    m_Launch = {};
    // Comes after _readStats, since it fills the health up to the maximum computed there.
    Reset();
    return m_Info != nullptr;
}

void Hero::_readStats(const MSG_HERO_DB& record)
{
    m_AdvanceLvl = record.advance;
    m_FosterHp = record.fosterHp;
    m_FosterAttack = record.fosterAttack;
    m_FosterSpeed = record.fosterSpeed;
    // With a maximum of 0, Reset leaves the health at 0, and IsDead holds for the empty slot.
    if (!m_Info) {
        m_MaxHp = m_Attack = m_FreAttack = 0;
        return;
    }

    // An aid hero has no slot and so gets no bonus from bonds.
    T_Fetter_DB bonds;
    if (GetIdx() != kNoSlot)
        PlayerLink::get().getFetterBonus(GetID(), bonds);

    const CStaticDB& tables = *CStaticDB::Instance();
    const uint16_t kind = GetBaseID();
    m_MaxHp = SaturateToInt(tables.getHeroHp(kind, GetLvl(), m_AdvanceLvl, m_FosterHp, bonds.HpAdd));
    m_Attack = SaturateToInt(tables.getHeroAttack(kind, GetLvl(), m_AdvanceLvl, m_FosterAttack, bonds.AttackAdd));
    m_FreAttack = tables.getHeroFreSklAttack(kind, GetLvl(), bonds.FreSklAtkAdd);
    m_StandSpeed = tables.getHeroSpeed(kind, GetLvl(), m_AdvanceLvl, m_FosterSpeed, bonds.SpeedAdd);
}

void Hero::Reset()
{
    m_Hp = m_MaxHp;
    _dropPendingActions();
    _clearWhenRoundOver();
}

void Hero::Withdraw()
{
    m_Hp = 0;
    m_bWithdrawn = true;
}

void Hero::Resume(int hp, uint8_t sklRound, T_Point position)
{
    if (m_bWithdrawn)
        return;
    SetHp(hp, m_MaxHp);
    // A hero kept without health counts as fallen, which is what lets restoreHeroHp raise it
    // later.
    m_bFallen = IsDead();
    m_SklRound = sklRound;
    // A position that is not a number leaves the hero where Init has put it.
    if (!std::isnan(position.x) && !std::isnan(position.y))
        SetPosition(kHeroBounds.nearestInside(position));
}

uint8_t Hero::GetAttackType() const
{
    return m_Info ? m_Info->AtkType : 0;
}

uint8_t Hero::GetPassiveType() const
{
    return m_Info ? m_Info->PassiveType : 0;
}

HeroView& Hero::GetView() const
{
    return *BattleView::get().getHeroUI(GetIdx());
}

void Hero::_dead()
{
    fight::ProgressHeroTalent(kTalentOnDeath, 0, *this);
    if (!IsDead()) // a talent has saved it
        return;

    m_bFallen = true;
    // The hero still counts as fallen in such a fight, but no revival is offered.
    if (GetBattle().IsWorldBossFight())
        return;
    BattleView& view = BattleView::get();
    view.showHeroReviveBtn(GetIdx());
    view.getBattleMenu()->setHeroReviveLbVisible(GetIdx());
}

void Hero::Rise()
{
    m_bFallen = false;
    // Movement and shots left from before its death must not go on once it stands again.
    _dropPendingActions();
    // The monsters of a new wave may have come to where it lay.
    fight::heroPosIsOverlap(*this, false);
    // collideWithMate does not push a hero that has this flag set, so one that has just risen
    // starts without it.
    ClearPosOverlap();

    BattleView& view = BattleView::get();
    BattleMenuView& menu = *view.getBattleMenu();
    view.removeHeroDieEft(GetIdx());
    view.playHeroReviveEft(GetPosition());
    GetView().revive();
    menu.setHeroDieBtnState(GetIdx(), false);
    menu.setHeroHp(GetIdx(), m_Hp);
    menu.refreshHeroHp(GetIdx(), m_Hp, m_MaxHp);
    view.hideHeroReviveBtn(GetIdx());
    menu.hideSoloHeroReviveLb(GetIdx());
}

void Hero::NoticeByHit(const T_UnitByHit& hit) const
{
    GetView().noticeByHit(hit);
}

uint16_t Hero::GetUniqueSklID() const
{
    return m_UniqueSkill ? m_UniqueSkill->ID : 0;
}

void Hero::NoticeRoundSub(uint8_t rounds)
{
    if (m_SklRound == 0)
        return;
    // The smaller of the two keeps the unsigned counter from wrapping: 3 rounds off a count of 2
    // leave 0.
    m_SklRound -= std::min(rounds, m_SklRound);
    BattleView::get().getBattleMenu()->refreshRound(GetIdx());
}

void Hero::NoticeRoundReset()
{
    if (m_UniqueSkill && GetBattle().GetBaseID() != kUniqueSkillLessonStage)
        m_SklRound = m_UniqueSkill->Round;
}

void Hero::UpdateWhenAttackStart()
{
    _resetAttackModifiers();
    // Cleared before the buffs of the attack phase are noticed: in the other order, what they add
    // would be lost.
    m_Bonus = {};
    m_Launch = {};
    // The path tested for a crossed weak point runs from the last hit to the present place, so
    // before any hit it has to begin at the launch.
    m_Launch.lastMonsterHit.fill(GetPosition());
    m_Move.interrupted = false;
    _noticeBuffEffect(BuffPhase::Attack);
}

void Hero::UpdateWhenRoundOver()
{
    _clearWhenRoundOver();
    // Has to come after the clearing, which resets the defence modifiers too.
    _renewDefence();
}

void Hero::_clearWhenRoundOver()
{
    _resetAttackModifiers();
    _resetDefenceModifiers();
    m_Bonus = {};
    m_Shots.friendSkillUsed = false;
    m_Shots.uniqueUsed = 0;
    m_Launch.multiple = {};
    m_Move.interrupted = false;
    m_Move.leftOverlap = false;
}

void Hero::_dropPendingActions()
{
    m_Shots.friendSkill = {};
    m_Shots.unique = {};
    m_Launch.multiple = {};
    m_Move.timeLeft = 0;
}

bool Hero::IsAttackOver() const
{
    const auto isSpent = [](const SkillBurst& burst) { return burst.shotsLeft == 0; };
    // The attack goes on while the hero moves, waits for a multiple strike or has a shot left in
    // its friend skill or in one of its unique bursts.
    return m_Move.timeLeft == 0 && !IsUniqueWait() && isSpent(m_Shots.friendSkill) &&
           std::all_of(m_Shots.unique.begin(), m_Shots.unique.end(), isSpent);
}

void Hero::StandInFor(const Hero& own)
{
    // Reset fills the health to the aid hero's own maximum, so it must come before SetHp takes
    // over the owner's values.
    Reset();
    m_bFallen = false;
    // GetView looks the view up by slot, so what the aid hero shows from here on appears on the
    // owner's. The buffs are copied after this because adding them can create displays there.
    m_Idx = own.GetIdx();
    SetPosition(own.GetPosition());
    SetHp(own.GetHp(), own.GetMaxHp());
    _copyBuffs(own);
}

void Hero::TakeBackFrom(Hero& aid)
{
    SetHp(aid.GetHp(), aid.GetMaxHp());
    m_bFallen = aid.m_bFallen;
    _copyBuffs(aid);
    aid.ClearRoundBuffs();
}

void Hero::_copyBuffs(const Hero& from)
{
    // Old buffs go first, or those of an earlier launch would stay beside the copied ones.
    ClearRoundBuffs();
    for (const T_RoundBuff& buff : from.GetBuffs())
        InsertBuffEffect(buff, true);
}

void Hero::_addBuffEffect(const T_RoundBuff& buff)
{
    switch (buff.Type) {
    case kBuffSpeedUp: return _addSpeedBonus(buff.Param1);
    case kBuffAttackUp: return _addAttackBonus(buff.Param1);
    case kBuffWeakUp: return m_Bonus.weakPoint.add(buff.Param1);
    // This kind carries speed in Param1 and attack in Param2, whereas a pure attack buff has its
    // per cent in Param1.
    case kBuffSpeedAttackUp: _addAttackBonus(buff.Param2); return _addSpeedBonus(buff.Param1);
    default: return Creature::_addBuffEffect(buff);
    }
}

void Hero::_addAttackBonus(int percent)
{
    m_AttackUp.add(percent);
    m_Bonus.friendSkill.add(percent);
    m_Bonus.uniqueSkill.add(percent);
    GetView().createBuffDisplay(kBuffDisplayAttack);
}

void Hero::_addSpeedBonus(int percent)
{
    m_Bonus.speed.add(percent);
    GetView().createBuffDisplay(kBuffDisplaySpeed);
}

void Hero::_showUIBuffTip(uint8_t type) const
{
    // A type with a text id gets the general skill tip. Others show their word at the hero, and a
    // type with neither shows nothing.
    if (const uint16_t textId = GetBuffTipTextID(type))
        BattleView::get().showSkillTip(textId);
    else if (const std::string_view text = _buffWord(type); !text.empty())
        GetView().showTip(word(text), GetCollisionR());
}
