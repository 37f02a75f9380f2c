/*
 * Carries a prop from its filled slot onto the field and off again. Reset loads the row and the
 * shape, and Create grants full Hp and stay. The prop then leaves through Remove, directly or
 * after its last round, or through AlterHp when its Hp runs out.
 */
#include "Prop.h"

#include "BattleRules.h"
#include "PropRules.h"
#include "StaticDB.h"
#include "battle_view.h"

bool Prop::Reset(uint32_t id, uint16_t baseId, T_Point position, uint8_t slot)
{
    const bool filled = id != 0 && baseId != 0;
    _setIdentity(id, baseId, slot);
    SetPosition(position);
    m_Info = filled ? CStaticDB::Instance()->getPropInfo(baseId) : nullptr;
    m_Master = nullptr;
    m_bAffect = false;
    m_ExistRound = 0;
    m_Hp = 0;
    if (m_Info) {
        _setSize(m_Info->OjRadius, m_Info->OjRadius, m_Info->Width, m_Info->Height);
        m_ByHitDis = m_Info->Type == kPropBrake ? m_Info->Param1 : 0;
        m_bOnWall = m_Info->Type == kPropWallTrap;
    }
    return filled;
}

PropView* Prop::GetView() const
{
    return BattleView::get().getPropUIMg()->getPropUI(GetID());
}

void Prop::Create(T_Point origin, bool dropIn)
{
    if (!m_Info)
        return;

    m_Hp = SaturateToInt(m_Info->Hp);
    m_ExistRound = static_cast<uint8_t>(m_Info->ExistRound);
    // The old flag tells an arrival from a renewal: a prop already standing keeps its view and
    // only has its Hp shown anew.
    if (!std::exchange(m_bAffect, true))
        BattleView::get().getPropUIMg()->createPropUI(*this, origin, dropIn);
    else if (PropView* view = GetView())
        view->setHp(m_Hp, kPropHpSet, {});
}

void Prop::Remove()
{
    m_bAffect = false;
    BattleView::get().getPropUIMg()->removePropUI(GetID());
}

void Prop::AutoSubExistRound()
{
    if (m_ExistRound > 0 && --m_ExistRound == 0)
        Remove();
}

int Prop::AlterHp(int change)
{
    if (!m_bAffect || m_Hp == 0)
        return 0;

    const int before = m_Hp;
    // A change of -30 on 20 Hp leaves 0 and answers -20.
    m_Hp = std::max(0, SaturateToInt(int64_t{before} + change));
    if (m_Hp > 0)
        return m_Hp - before;

    // Unlike Remove, this leaves the view alone, as PropBomb and damageProp still draw on it.
    m_bAffect = false;
    if (m_Info->Type == kPropBomb)
        fight::PropBomb(*this);
    fight::CreateByProps(*this);
    return -before;
}
