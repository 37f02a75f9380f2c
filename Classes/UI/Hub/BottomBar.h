#pragma once

#include "Layer.h"
#include "hub_events.h"

#include <array>

/// The main menu's five buttons, of which the one that was last pressed is marked.
class BottomBar : public engine::Layer {
public:
    using Button = MainMenuEvents::Button;

    static BottomBar* create() { return engine::makeWithInit<BottomBar>(); }
    bool init() override;

    /// Only moves the mark.
    void select(Button button);
    /// The red dot that tells of something waiting behind the button.
    void showDot(Button button, bool show) { m_Keys[button].dot->setVisible(show); }

private:
    struct Key {
        engine::Node* button = nullptr;
        engine::Node* highlight = nullptr;
        engine::Node* dot = nullptr;
    };

    void mark(Button button, bool marked, float scale);
    void OnMainBtnClicked(const engine::Node* sender);

    std::array<Key, MainMenuEvents::kFriends + 1> m_Keys;
    Button m_Selected = MainMenuEvents::kHome;
};
