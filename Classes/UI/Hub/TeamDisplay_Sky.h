#pragma once

#include "HubScreen.h"

#include <array>

/// A sky that drifts by, as the backmost child of a screen. It moves from its making on, by a fixed way each frame.
class CTeamDisplay_Sky : public HubScreen {
public:
    static CTeamDisplay_Sky* create() { return engine::makeWithInit<CTeamDisplay_Sky>(); }
    bool init() override;
    void update(float seconds) override;
    /// Stretches it to the height of the window, for a screen without bars that hide its edges.
    void coverWindow();

private:
    void onShow(unsigned) override;
    void onHide() override;

    std::array<engine::Node*, 2> m_Far{};
    std::array<engine::Node*, 2> m_Near{};
};
