#pragma once

#include "EggOffers.h"
#include "Layer.h"
#include "shop_events.h"

class CountdownClock;
class CZRButton;
class CZRLabelFont;
class Page;

/// The shop's three eggs, with the player's friendship points and the time to the free egg.
class EggPage : public engine::Layer, public EggPageEvents {
public:
    static EggPage* create() { return engine::makeWithInit<EggPage>(); }
    bool init() override;

    /// Fills the page and lets the eggs come in.
    void appear();

    bool getEggFree() const override;
    void eggCountDown() override;
    void refreshFriendship() override;

private:
    CZRButton* addEgg(const Page& page, E_Egg_Type type, std::string_view picture, uint16_t name, uint16_t promise);
    void showFreeEgg();
    void _OnShopEggClick(E_Egg_Type type);

    CZRButton* m_FriendshipEgg = nullptr;
    CZRButton* m_DiamondEgg = nullptr;
    CZRButton* m_TenEggs = nullptr;
    CZRLabelFont* m_Friendship = nullptr;
    engine::Node* m_Waiting = nullptr;
    CountdownClock* m_Clock = nullptr;
    engine::Node* m_FreeMark = nullptr;
};
