#pragma once

#include "GrowthRules.h"
#include "HubScreen.h"
#include "growth_events.h"

class CZRButton;
class CZRLabelFont;
class Page;
class StarRow;

/// Turns heroes into jade. Those on its tables are the hero list's selection, and the list sends the request.
class HeroRefing : public HubScreen, public HeroRefingEvents {
public:
    static HeroRefing* create() { return engine::makeWithInit<HeroRefing>(); }
    bool init() override;

    void refresh() override { setUpdate(true, 0); }
    void refreshSecIcons() override;
    void SetEnterState(uint8_t state) override { m_EnterState = state; }

private:
    struct Slot {
        engine::Node* glow = nullptr;
        CZRButton* ball = nullptr;
        StarRow* stars = nullptr;
    };

    void _createRefingMatInfo(const Page& page);
    void onShow(unsigned) override { refreshSecIcons(); }
    /// Null empties the slot.
    static void setSecIcon(const Slot& slot, const T_HeroInfo* kind);

    void _onAddHeroBtnClicked();
    void _onAutoAddHeroBtnClicked();
    void _onNormalRefingBtnClicked();
    void _onGotoMysteryShopBtnClicked();
    void _onBackBtnClicked();

    uint8_t m_EnterState = kFromHeroList;

    std::array<Slot, kMostRefinedHeroes> m_Slots;
    CZRLabelFont* m_Yield = nullptr;
    CZRButton* m_AutoBtn = nullptr;
};
