#pragma once

#include "BlockingOverlay.h"

/// Dims the screen and turns a spinner while the game waits for the server.
class BusyOverlay : public BlockingOverlay {
public:
    static BusyOverlay* create() { return engine::makeWithInit<BusyOverlay>(); }
    bool init() override;

    void setVisible(bool visible) override;
    void setBackdropVisible(bool visible) { m_Backdrop->setVisible(visible); }
    /// A point of the 640 x 960.
    void placeSpinner(engine::Vec2 position);

private:
    engine::Node* m_Backdrop = nullptr;
    engine::Node* m_Spinner = nullptr;
};
