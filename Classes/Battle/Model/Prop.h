#pragma once

#include "BattleObject.h"

class PropView;
struct T_PropInfo;

/// A trap, pad, obstacle or bomb. A wave fills the slots; each prop comes on the field when its time has come.
class Prop : public Object {
public:
    explicit Prop(PveBattle& battle) : Object(battle, kObjectProp) {}

    /// Prepares it for a wave, off the field. False for an empty entry. One without a row never comes on the field.
    bool Reset(uint32_t id, uint16_t baseId, T_Point position, uint8_t slot);
    void SetMaster(const Object* master) { m_Master = master; }

    /// Its row; not null while it is on the field.
    const T_PropInfo* GetInfo() const { return m_Info; }
    /// The monster, prop or hero that it belongs to; null if it is the field's own.
    const Object* getMaster() const { return m_Master; }
    /// Whether it is on the field.
    bool IsAffect() const { return m_bAffect; }
    /// Whether it is on the field, where a hero can run into it.
    bool IsInTheWay() const { return m_bAffect && !m_bOnWall; }
    int GetHp() const { return m_Hp; }
    /// Null while it has none.
    PropView* GetView() const;

    /// Puts it on the field, or renews it there. `origin` is where its picture comes from.
    void Create(T_Point origin, bool dropIn = false);
    /// Takes it off the field, and its view with it.
    void Remove();
    /// Counts a round of its stay, and removes it after the last.
    void AutoSubExistRound();
    /// Answers the change that took effect. At 0 it leaves the field, a bomb goes off, and its own props appear.
    int AlterHp(int change);

private:
    const T_PropInfo* m_Info = nullptr;
    const Object* m_Master = nullptr;
    bool m_bAffect = false;
    bool m_bOnWall = false;
    uint8_t m_ExistRound = 0; ///< 0 for ever
    int m_Hp = 0;             ///< 0 if it can't be damaged
};
