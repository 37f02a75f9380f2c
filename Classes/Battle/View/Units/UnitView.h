#pragma once

#include "GridNode.h"
#include "battle_view.h"

#include <vector>

class BuffIcons;
class Creature;

/// What the pictures of heroes and monsters have in common. Such a view stands with its middle on its unit's place,
/// and reads from the rules whatever it shows.
class UnitView : public engine::GridNode {
public:
    using Vec2 = engine::Vec2;

    /// In place of a buff: forget them all.
    static constexpr uint8_t kClearBuffTags = 255;

    bool init() override;

    float getUIScale() const { return m_UIScale; }
    /// Adds an `E_Buff_Type` to the icons that take turns beside the unit.
    void setBuffTag(uint8_t tag);

protected:
    /// The radius of a unit whose picture is shown at its own size, and which bobs at the usual pace.
    static constexpr float kUsualRadius = 48;

    virtual const Creature& _unit() const = 0;
    /// Shows a hit whose time has come.
    virtual void _byHit(const T_UnitByHit& hit) = 0;

    /// Shows a hit when its delay is over.
    void _queueHit(const T_UnitByHit& hit);
    void _playDueHits(float seconds);
    void _forgetHits() { m_UnitByHits.clear(); }
    /// The way of that length that leads straight away from the hit; none if that came from the very middle.
    Vec2 _knockBack(const T_UnitByHit& hit, float length) const;
    void _playHitEffect(const T_UnitByHit& hit) const;
    /// `size` is a factor on `points`; 0 leaves it to chance.
    void _floatNumber(int value, uint8_t attribute, float size, float points) const;

    /// Where the rules have the unit.
    Vec2 _home() const;
    void _setUIScale(float scale);
    /// Stops what moves the whole view.
    void _stopMoving();
    /// Starts to bob after a random while, so that no two units are in step. `beat` is the seconds of one rise
    /// at the usual radius; bigger units are slower.
    void _startBobbing(float beat);
    /// Where a unit lands.
    static void _raiseDust(Vec2 at, int zOrder);

    BuffIcons* m_BuffIcons = nullptr;

private:
    float m_UIScale = 1;
    std::vector<T_UnitByHit> m_UnitByHits; ///< in the order of their coming
};
