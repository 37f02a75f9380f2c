#pragma once

#include "HeroOrder.h"
#include "PopupScreen.h"

#include <array>

class CZRButton;

/// Lets the player choose what the hero list is sorted by.
class CSortMenu : public PopupScreen {
public:
    static CSortMenu* create() { return engine::makeWithInit<CSortMenu>(); }
    bool init() override;

private:
    void onShow(unsigned) override;
    void setSelBtn(E_HeroSortKey key);
    void OnSortMenuClick(const engine::Node* sender);
    void OnSureClick();

    std::array<CZRButton*, kHeroSortExp> m_Keys{};
    E_HeroSortKey m_SelIndex = kHeroSortLevel;
};
