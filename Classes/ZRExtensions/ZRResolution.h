#pragma once

#include "Node.h"
#include "Singleton.h"

/// The area that every screen is laid out for.
constexpr engine::Size kDesignSize{640, 960};

/// Enlarges the design area along one axis to the window's shape, and knows where the 640 x 960 lie inside it.
class CZRResolution : public Singleton<CZRResolution> {
public:
    /// Hands the engine the design size that suits the view.
    bool init();

    /// The margin on either side of the 640 x 960; at most one of the two isn't 0.
    float getXRadiusOffest() const { return (m_Size.width - kDesignSize.width) / 2; }
    float getYRadiusOffest() const { return (m_Size.height - kDesignSize.height) / 2; }
    float getDesHeight() const { return m_Size.height; }

    /// Moves a layer so that its 640 x 960 stand in the middle of the window.
    void centerMainLayer(engine::Node* layer) const;

private:
    engine::Size m_Size = kDesignSize;
};
