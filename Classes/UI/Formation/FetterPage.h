#pragma once

#include "Layer.h"

#include <array>
#include <functional>

class CZRLabelFont;
class CZRTableView;
class HeroPortrait;

constexpr engine::Color kCompleteBond{110, 255, 140};

/// The formation screen's second view: six slots for heroes who only complete bonds, and the bonds of the team.
class FetterPage : public engine::Layer {
public:
    static FetterPage* create(const std::function<void(int slot)>& onSlot);

    void refresh();

private:
    struct Slot {
        HeroPortrait* portrait = nullptr;
        CZRLabelFont* name = nullptr;
    };

    void _refreshFetterBtnIcon();
    void _refreshFetterView();

    std::array<Slot, 6> m_Slots;
    CZRTableView* m_FetterView = nullptr;
};
