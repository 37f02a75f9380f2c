#pragma once

#include "TipLayerCenter.h"

namespace engine {
class Sprite;
}
class CZRLabelFont;
struct T_ItemInfo;

/// The bubble that tells of an item or a hero while its icon is held. It takes no touches.
class ItemResume : public CZRUpdateLayer {
public:
    static ItemResume* create() { return engine::makeWithInit<ItemResume>(); }
    bool init() override;

    /// Fills the bubble and lets it open from a point of the window towards its middle. False for an id that the
    /// tables lack.
    bool setResumeFrame(E_Resume_Kind kind, uint16_t id, engine::Vec2 position);

private:
    bool showItem(uint16_t id);
    bool showHero(uint16_t id);
    void describe(const T_ItemInfo* item);
    void placeFrame(engine::Vec2 position);

    engine::Node* m_Frame = nullptr;
    engine::Sprite* m_Icon = nullptr;
    engine::Sprite* m_Plate = nullptr;
    CZRLabelFont* m_Name = nullptr;
    CZRLabelFont* m_Description = nullptr;
};
