/*
 * Keeps each object's list of movers inside it: `IsCollisionEvt` adds, updates or drops the
 * mover's entry at every step, and a new identity empties the list.
 */
#include "BattleObject.h"

bool Object::IsCollisionEvt(T_Point p, float half, const Object& mover)
{
    if (!IsCollision(p, half)) {
        RemoveRectObject(mover);
        return false;
    }

    Contact* contact = _findContact(mover);
    if (!contact) {
        m_Contacts.push_back({&mover, p});
        return true;
    }

    // With a hit distance of 30 and the last hit at x = 100, a mover at 130 doesn't hit again, but
    // one at 131 does.
    if (m_ByHitDis == 0 || GetDistance(contact->lastHit, p) <= m_ByHitDis)
        return false;
    contact->lastHit = p;
    return true;
}

// Enters the mover without a hit, so the next `IsCollisionEvt` doesn't take it for a new arrival.
void Object::AddRectObject(const Object& mover)
{
    if (!IsInRect(mover))
        m_Contacts.push_back({&mover, mover.GetPosition()});
}

void Object::RemoveRectObject(const Object& mover)
{
    if (Contact* contact = _findContact(mover))
        m_Contacts.eraseUnordered(contact);
}

void Object::_setIdentity(uint32_t id, uint16_t baseId, uint8_t slot)
{
    m_ID = id;
    m_BaseID = baseId;
    m_Idx = slot;
    ClearInRectObject();
}

void Object::_setSize(uint16_t ojRadius, uint16_t collisionR, uint16_t halfWidth, uint16_t halfHeight)
{
    m_OjRadius = ojRadius;
    m_CollR = collisionR;
    m_Width = halfWidth;
    m_Height = halfHeight;
}

Object::Contact* Object::_findContact(const Object& mover)
{
    for (Contact& contact : m_Contacts) {
        if (contact.mover == &mover)
            return &contact;
    }
    return nullptr;
}
