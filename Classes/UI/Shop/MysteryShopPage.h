#pragma once

#include "DoubleTapGuard.h"
#include "Layer.h"
#include "ShopRecords.h"
#include "shop_events.h"

#include <optional>

class CountdownClock;
class CZRLabelFont;
class CZRTableView;

/// Eight lots that the server deals, and deals anew when its clock has run out or the player pays for it.
class MysteryShopPage : public engine::Layer, public MysteryShopEvents {
public:
    static MysteryShopPage* create() { return engine::makeWithInit<MysteryShopPage>(); }
    bool init() override;

    bool hasGoods() const { return m_Shop.has_value(); }
    void askForGoods();
    /// What it knows may be out of date: it asks again, without keeping the player waiting.
    void checkGoods();
    /// Fills the page and lets its rows slide in.
    void appear();
    void showRefreshesLeft();

    bool asksQuietly() const override { return m_Asking == Asking::Quietly; }
    void setMysteryShopInfo(const MSG_RESP_MYSTER_SHOP_INFO& shop) override;
    void sendExchangeRequest() override;
    void callExchangeItems(uint8_t slot, uint8_t purchasesLeft) override;
    void refreshGodJade() override;

private:
    enum class Asking { Nothing, BehindOverlay, ForDiamonds, Quietly };

    void _createMysteryCell(uint8_t slot);
    void onClockEnded();
    void askQuietly(const auto& request);
    /// False while new goods are on their way; the player then waits for those.
    bool isOpen();
    void dropSelection();

    void _OnRefreshClick();
    void _OnExchangeClick(uint8_t slot);
    void _onGotoRefingClicked();

    CZRTableView* m_List = nullptr;
    CZRLabelFont* m_Jade = nullptr;
    CountdownClock* m_Clock = nullptr;
    CZRLabelFont* m_RefreshesLeft = nullptr;
    CZRLabelFont* m_RefreshPrice = nullptr;

    std::optional<MSG_RESP_MYSTER_SHOP_INFO> m_Shop;
    Asking m_Asking = Asking::Nothing;
    /// The lot about which the player is being asked.
    std::optional<uint8_t> m_Selected;
    DoubleTapGuard m_Taps;
};
