/*
 * Declares the screen that advances one hero, working on two ids: the target hero and the offering
 * given up for it, where zero stands for no offering. The overridden event methods are the way in
 * from outside, and the two refresh calls run back through the same setters that first choose a
 * hero or an offering. The private part splits into building, which takes a page, and refreshing,
 * which works on the node pointers kept below.
 */
#pragma once

#include "DoubleTapGuard.h"
#include "HeroStats.h"
#include "HubScreen.h"
#include "growth_events.h"

class AdvanceRing;
class CZRButton;
class Page;
class StarRow;
struct GrowthPrice;

namespace engine {
class Sprite;
} // namespace engine

/// Takes a hero up the advance ladder, one step at a time.
class CHeroAdvance : public HubScreen, public HeroAdvanceEvents {
public:
    static CHeroAdvance* create() { return engine::makeWithInit<CHeroAdvance>(); }
    bool init() override;

    void setTatgetID(uint32_t hero) override;
    uint32_t getTargetID() const override { return m_Target; }
    void setOfferingsInfo(uint32_t hero) override;
    uint32_t getOfferingsId() const override { return m_Offering; }
    // Hands the setter the id it already holds, to make it run again. An early return there for an
    // unchanged id would turn this into a no-op.
    void respAdvanceInfo() override { setTatgetID(m_Target); }
    /// Drops the offering too.
    void refreshDemandInfo() override { setOfferingsInfo(0); }

private:
    void _createShowInfo(const Page& page);
    void _createDemandInfo(const Page& page);
    void _createAttUpInfo(const Page& page);
    void onShow(unsigned) override;
    void onHide() override;

    void refreshShowInfo();
    void refreshAttUpInfo();
    void showPrice(const GrowthPrice& price);
    void addOfferingSlot(const Page& page, engine::Vec2 at);
    void _actionAttInfoBg(bool open);
    void sentAdvanceMsg();

    void OnSureBtnClicked();
    void OnDemandItemBgBtnClicked();
    void OnAttUpInfoBgClicked();
    void OnBackBtnClicked();

    uint32_t m_Target = 0;
    uint32_t m_Offering = 0;
    bool m_BonusOpen = false;
    DoubleTapGuard m_Taps;

    AdvanceRing* m_Ring = nullptr;
    engine::Sprite* m_Figure = nullptr;
    CZRLabelFont* m_Name = nullptr;
    StarRow* m_Stars = nullptr;

    engine::Node* m_Demand = nullptr;
    engine::Node* m_Price = nullptr;
    CZRButton* m_SureBtn = nullptr;
    engine::Node* m_FullyAdvanced = nullptr;

    engine::Node* m_Bonus = nullptr;
    std::array<engine::Node*, 2> m_Arrows{};
    CZRLabelFont* m_Stage = nullptr;
    CZRLabelFont* m_Step = nullptr;
    // Sized by kBodyStats, so a stat added to that list gets a slot here too.
    std::array<StatLine*, kBodyStats.size()> m_BonusLines{};
};
