#pragma once

#include "Node.h"

#include <functional>
#include <span>
#include <string>

class CZRButton;

/// A row of tabs, of which the selected one is raised and lit. The owner shows the pages.
class TabBar : public engine::Node {
public:
    struct Style {
        float spacing = 145;
        float lift = 8; ///< of the selected tab over the others
        uint16_t font = 41;
        engine::Vec2 captionOffset;
        engine::Color selectedColor = engine::kWhite;
        engine::Color otherColor = engine::kGrey;
        bool mutesSelected = false; ///< a tap on the selected tab makes no sound
    };

    /// The bar's position is that of the first tab while it is not selected. It starts with that tab selected.
    static TabBar* create(std::span<const std::string> captions, const Style& style);

    /// Is called when the player has tapped another tab, which is selected by then.
    void setChangeHandler(std::function<void(int index)> handler) { m_OnChange = std::move(handler); }
    /// Changes only the look: the handler isn't called.
    void select(int index);
    int selected() const { return m_Selected; }
    /// For what is to stand on a tab, like a badge.
    CZRButton* tab(int index) const { return m_Tabs.at(index); }

private:
    void onTabClicked(engine::Node* tab);

    Style m_Style;
    std::vector<CZRButton*> m_Tabs;
    std::function<void(int)> m_OnChange;
    int m_Selected = 0;
};
