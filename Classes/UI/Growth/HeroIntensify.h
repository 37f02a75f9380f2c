#pragma once

#include "GrowthRules.h"
#include "HeroStats.h"
#include "HubScreen.h"
#include "growth_events.h"

class CZRButton;
class HeroPortrait;
class LevelBar;
class Page;

namespace engine {
class Armature;
} // namespace engine

/// Levels a hero up by feeding it others. Those are the hero list's selection, and the list sends the request.
class CHeroIntensify : public HubScreen, public HeroIntensifyEvents {
public:
    static CHeroIntensify* create() { return engine::makeWithInit<CHeroIntensify>(); }
    bool init() override;

    void refresh() override { setUpdate(true, 0); }
    void setTargetID(uint32_t hero) override { m_Target = hero; }
    uint32_t getTargetID() const override { return m_Target; }
    bool isAutoAdd() const override { return m_AutoAdd; }
    void refreshIntensifytargetInfo() override;
    void refreshIntensifyOfferingsInfo() override;
    void refreshIntensifyAfterInfo() override;

private:
    /// A feeding as it was when the player confirmed it. The hero's new level comes ahead of the reply.
    struct Feeding {
        MSG_HERO_DB before;
        int32_t exp = 0;
    };

    void createIntensifyLy(const Page& page);
    void onShow(unsigned) override;
    void onHide() override;
    void showOfferings();
    void showButtons(bool atCap);
    void rollPrice(int32_t fromExp, int32_t toExp);
    void clearGains();
    void callIntensifyOkEff(bool newLevel);

    void OnAddBtnClicked();
    void OnAutoAddBtnClicked();
    void OnSelSureBtnClicked();
    void OnBackBtnClicked();

    uint32_t m_Target = 0;
    int32_t m_PreviewedExp = 0;
    Feeding m_Feeding;
    bool m_AutoAdd = false;

    engine::Node* m_MagicCircle = nullptr;
    CZRButton* m_Figure = nullptr;
    engine::Armature* m_LevelUpEffect = nullptr;
    std::array<HeroPortrait*, kMostFoodHeroes> m_Offerings{};
    LevelBar* m_LevelBar = nullptr;
    std::array<StatLine*, kStatCount> m_Stats{};
    CZRLabelFont* m_Exp = nullptr;
    CZRLabelFont* m_Gold = nullptr;
    CZRButton* m_AutoBtn = nullptr;
    CZRButton* m_SureBtn = nullptr;
    CZRLabelFont* m_MaxLevel = nullptr;
};
