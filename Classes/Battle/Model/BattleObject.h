#pragma once

#include "BattleGeometry.h"
#include "FixedList.h"
#include "battle_types.h"

class PveBattle;

/// A thing on the field. It knows which heroes are inside it, so that one that slides across hits it once on entering.
class Object {
public:
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    PveBattle& GetBattle() const { return m_Battle; }
    E_Object_Type GetType() const { return m_Type; }
    /// The server's id for it; 0 in an empty slot.
    uint32_t GetID() const { return m_ID; }
    /// The id of its row.
    uint16_t GetBaseID() const { return m_BaseID; }
    /// Its slot among those of its kind.
    uint8_t GetIdx() const { return m_Idx; }

    /// Always in whole numbers.
    T_Point GetPosition() const { return m_Pos; }
    void SetPosition(T_Point position) { m_Pos = {FormatFloat(position.x), FormatFloat(position.y)}; }
    /// The radius of its picture.
    uint16_t GetOjRadius() const { return m_OjRadius; }
    uint16_t GetCollisionR() const { return m_CollR; }
    /// Half the width and height of its rectangle.
    float GetWidth() const { return m_Width; }
    float GetHeight() const { return m_Height; }

    /// Whether its rectangle holds that point, or touches a square round it.
    bool IsCollision(T_Point p, float half = 0) const
    {
        return IsRectCollision(m_Pos, m_Width, m_Height, p, half, half);
    }
    /// Whether `mover`, now at `p`, hits anew: on entering, and each time that it has slid the hit distance inside.
    bool IsCollisionEvt(T_Point p, float half, const Object& mover);
    bool IsInRect(const Object& mover) const;
    void AddRectObject(const Object& mover);
    void RemoveRectObject(const Object& mover);
    void ClearInRectObject() { m_Contacts.clear(); }

protected:
    Object(PveBattle& battle, E_Object_Type type) : m_Battle(battle), m_Type(type) {}
    ~Object() = default;

    /// Makes it another object, with nobody inside.
    void _setIdentity(uint32_t id, uint16_t baseId, uint8_t slot);
    void _setSize(uint16_t ojRadius, uint16_t collisionR, uint16_t halfWidth, uint16_t halfHeight);

    uint8_t m_Idx = 0;
    uint16_t m_ByHitDis = 0; ///< the hit distance; 0 for once an entry

private:
    struct Contact {
        const Object* mover = nullptr;
        T_Point lastHit;
    };

    Contact* _findContact(const Object& mover);

    PveBattle& m_Battle;
    E_Object_Type m_Type;
    uint32_t m_ID = 0;
    uint16_t m_BaseID = 0;
    uint16_t m_OjRadius = 34;
    uint16_t m_CollR = 34;
    T_Point m_Pos;
    float m_Width = 34;
    float m_Height = 34;
    FixedList<Contact, kHeroSlots + 1> m_Contacts; ///< only heroes move: the team and the aid hero
};

inline bool Object::IsInRect(const Object& mover) const
{
    for (const Contact& contact : m_Contacts) {
        if (contact.mover == &mover)
            return true;
    }
    return false;
}
