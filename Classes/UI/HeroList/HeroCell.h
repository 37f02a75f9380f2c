#pragma once

#include "HeroOrder.h"
#include "Node.h"

#include <functional>

class CZRButton;
class CZRLabelFont;
namespace engine {
class Sprite;
}

/// A place in the hero list: a hero, an empty slot, or the button that buys more slots.
class HeroCell : public engine::Node {
public:
    struct Handlers {
        std::function<void(uint32_t hero)> tap, longPress;
        std::function<void()> buySlots;
    };

    static HeroCell* create(const Handlers& handlers);

    /// `mark` is a picture that lies over the hero, or empty.
    void showHero(uint32_t hero, E_HeroSortKey key, std::string_view mark, bool ticked);
    void showEmptySlot();
    void showPurchase();

private:
    void build(const Handlers& handlers);

    uint32_t m_Hero = 0;
    engine::Sprite* m_Frame = nullptr;
    engine::Node* m_Purchase = nullptr;
    engine::Node* m_Info = nullptr;
    CZRButton* m_Portrait = nullptr;
    engine::Sprite* m_Attribute = nullptr;
    engine::Sprite* m_FriendSkill = nullptr;
    engine::Sprite* m_Mark = nullptr;
    engine::Node* m_Tick = nullptr;
    CZRLabelFont* m_Level = nullptr;
    CZRLabelFont* m_Value = nullptr;
    CZRLabelFont* m_Name = nullptr;
};
