/*
 * Declares the page of one hero and the calls by which other screens steer it. Those calls only
 * store values or redraw; the drawing itself starts in onShow. What the page shows follows from
 * the two ids, and where it leads back to from the two states beside them.
 */
#pragma once

#include "HubScreen.h"
#include "hero_events.h"

#include <array>

namespace engine {
class ParticleSystem;
class ProgressBar;
class Sprite;
} // namespace engine
class CZRButton;
class CZRLabelFont;
class HeroInfoPanel;
class HeroPortrait;
class StarRow;
class Page;
struct HeroValues;

/// The page of one hero: of one that the player owns, with the ways to make it grow, or of a kind as it hatches.
class CHeroInfo : public HubScreen, public HeroInfoEvents {
public:
    static CHeroInfo* create() { return engine::makeWithInit<CHeroInfo>(); }
    bool init() override;

    // Drops a kind set earlier, and redraws at once if the page is visible.
    void initHeroInfoByOnlyId(uint32_t hero) override;
    void initHeroInfoByBaseId(uint16_t baseId) override;
    // Stays in force over later visits until it is set again.
    void setLayerStateBef(E_MainMenuLayer layer) override { m_LayerStateBef = layer; }
    // Holds for one visit: going back or hiding the page resets it.
    void SetEnterState(E_HeroInfoEnter from) override { m_EnterState = from; }
    void refresh() override;

    // Turns the lock of the owned hero over, then updates the icon and the hero list.
    void onLockIconClick();

private:
    // One row of the stat block, with the bar and the number printed on it.
    struct Stat {
        engine::ProgressBar* bar = nullptr;
        CZRLabelFont* value = nullptr;
    };

    void _initHeroLaser(const Page& stage);
    void _createHeroBaseInfo(const Page& base);

    void onShow(unsigned) override;
    void onHide() override;
    void showFigure(const HeroValues& hero);
    void showNumbers(const HeroValues& hero);
    void showButtons(const HeroValues& hero);
    void showLock();

    void OnBackBtnClicked();
    void OnIntensifyBtnClicked();
    void OnFosterBtnClicked();
    void OnAdvanceBtnClicked();

    /// One of these two is 0.
    uint32_t m_OnlyID = 0;
    uint16_t m_BaseID = 0;
    E_MainMenuLayer m_LayerStateBef = kMainLayerTeamDisplay;
    E_HeroInfoEnter m_EnterState = kHeroInfoEnterNone;

    CZRLabelFont* m_Title = nullptr;
    engine::Sprite* m_Figure = nullptr;
    /// By attribute, from 1.
    std::array<engine::ParticleSystem*, 5> m_Lasers{};
    // Hit points, attack and speed, in this order.
    std::array<Stat, 3> m_Stats{};
    CZRButton* m_Intensify = nullptr;
    CZRButton* m_Evolve = nullptr;
    CZRButton* m_Advance = nullptr;
    CZRButton* m_Lock = nullptr;
    HeroPortrait* m_Portrait = nullptr;
    engine::Sprite* m_AttackType = nullptr;
    CZRLabelFont* m_Level = nullptr;
    CZRLabelFont* m_Power = nullptr;
    StarRow* m_Stars = nullptr;
    CZRLabelFont* m_PassiveType = nullptr;
    HeroInfoPanel* m_Panel = nullptr;
};
