#pragma once

#include "HeroSelection.h"
#include "PopupScreen.h"

#include <array>

/// Lets the player choose the grades of heroes that the list ticks by itself, for a sale or as food.
class CSelAuto : public PopupScreen {
public:
    static CSelAuto* create() { return engine::makeWithInit<CSelAuto>(); }
    bool init() override;

private:
    void onShow(unsigned) override;
    void showHooks();
    void OnStarBgClick(const engine::Node* row);
    void OnSureClick();

    /// By stars - 1.
    std::array<engine::Node*, 5> m_Hooks{};
    StarGrades m_Pending;
};
