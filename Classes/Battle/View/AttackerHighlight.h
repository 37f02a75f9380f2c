#pragma once

#include "Sprite.h"

#include <array>

/// The two rings that turn round the hero whose turn it is.
class AttackerHighlight {
public:
    explicit AttackerHighlight(engine::Node& layer);

    /// Also stands the team up for the turn. The rings are those of the hero that will be launched.
    void refreshAtkSelected();
    void closeAtkSelected();

private:
    engine::Node& m_Layer;
    std::array<engine::RefPtr<engine::Sprite>, 2> m_Rings;
};
