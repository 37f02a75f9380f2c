#pragma once

#include "Layer.h"
#include "WidgetCallback.h"
#include "hub_events.h"

namespace engine {
class ProgressBar;
}
class CZRLabelFont;

/// The main menu's upper bar: who the player is, what there is to spend, and the title of the child screen.
class TopBar : public engine::Layer {
public:
    using Counter = MainMenuEvents::Counter;
    /// The tags of the buttons in the four boxes.
    enum Box { kNameBox = 1, kStaminaBox, kGoldBox, kDiamondBox };

    static TopBar* create(const WidgetHandler& onBoxClick);

    void setTitle(std::string_view title);
    void refreshName();
    /// With the experience.
    void refreshLevel();
    void refreshStamina();

    void setAmount(Counter counter, int32_t amount);
    /// Counts to the new amount, and celebrates a gain.
    void roll(Counter counter, int32_t before, int32_t now);
    void bounce(Counter counter);
    engine::Vec2 iconInWorld(Counter counter) const;

private:
    struct Purse {
        engine::Node* icon = nullptr;
        CZRLabelFont* amount = nullptr;
    };

    void build(const WidgetHandler& onBoxClick);
    const Purse& purse(Counter counter) const { return counter == MainMenuEvents::kGoldCounter ? m_Gold : m_Diamonds; }

    engine::Node* m_Area = nullptr;
    CZRLabelFont* m_Title = nullptr;
    CZRLabelFont* m_Name = nullptr;
    CZRLabelFont* m_Level = nullptr;
    CZRLabelFont* m_Exp = nullptr;
    engine::ProgressBar* m_ExpBar = nullptr;
    CZRLabelFont* m_Stamina = nullptr;
    Purse m_Gold, m_Diamonds;
};

/// Writes the player's experience within the level as "12/50", and fills the bar as far.
void showPlayerExp(CZRLabelFont* label, engine::ProgressBar* bar);
