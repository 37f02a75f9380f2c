#pragma once

#include "PopupScreen.h"

namespace engine {
class ProgressBar;
}
class CZRLabelFont;
class HeroPortrait;
class Page;

/// The card about the player that the name in the top bar opens. It is filled anew each time.
class PlayerPanel : public PopupScreen {
public:
    static PlayerPanel* create() { return engine::makeWithInit<PlayerPanel>(); }
    bool init() override;

    /// For a point of the scene.
    bool cardContains(engine::Vec2 point) const;
    void refreshStamina();
    /// The times until the next point of stamina, and until all of them.
    void refreshClocks();

private:
    void addStanding(const Page& page);
    void addPossessions(const Page& page);
    void onShow(unsigned) override;

    engine::Node* m_Card = nullptr;
    HeroPortrait* m_Leader = nullptr;
    engine::ProgressBar* m_ExpBar = nullptr;
    CZRLabelFont* m_Vip = nullptr;
    CZRLabelFont* m_Name = nullptr;
    CZRLabelFont* m_Level = nullptr;
    CZRLabelFont* m_Power = nullptr;
    CZRLabelFont* m_Exp = nullptr;
    CZRLabelFont* m_Gold = nullptr;
    CZRLabelFont* m_Diamonds = nullptr;
    CZRLabelFont* m_Friendship = nullptr;
    CZRLabelFont* m_Soul = nullptr;
    CZRLabelFont* m_Stamina = nullptr;
    CZRLabelFont* m_NextPoint = nullptr;
    CZRLabelFont* m_AllPoints = nullptr;
    CZRLabelFont* m_UserId = nullptr;
};
