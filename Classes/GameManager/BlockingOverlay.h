#pragma once

#include "ZRLayer.h"

#include <set>

/// Swallows every touch for as long as somebody holds it up, but never for more than 30 seconds.
class BlockingOverlay : public CZRLayer {
public:
    static BlockingOverlay* create() { return engine::makeWithInit<BlockingOverlay>(); }
    bool init() override;

    /// Shows the overlay and starts its time anew.
    void hold(uint8_t holder);
    /// Hides it if nobody else holds it.
    void release(uint8_t holder);
    /// Hiding forgets the holders: one whose reply was lost would keep every later showing up until its time is over.
    void setShown(bool shown);
    /// True if its time has just run out.
    bool countSecond();

private:
    std::set<uint8_t> m_Holders;
    int m_SecondsShown = 0;
};
