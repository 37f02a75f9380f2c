/*
 * Keeps the holders as a set of numbers, so one release undoes any number of holds by the same
 * holder.
 */
#include "BlockingOverlay.h"

namespace {

constexpr int kOverlayPriority = -50;
constexpr int kMostSeconds = 30;

} // namespace

bool BlockingOverlay::init()
{
    if (!CZRLayer::init())
        return false;

    setTouchPriority(kOverlayPriority);
    setShield(true);
    setVisible(false);
    return true;
}

void BlockingOverlay::hold(uint8_t holder)
{
    m_Holders.insert(holder);
    m_SecondsShown = 0;
    setShown(true);
}

void BlockingOverlay::release(uint8_t holder)
{
    m_Holders.erase(holder);
    if (m_Holders.empty())
        setShown(false);
}

void BlockingOverlay::setShown(bool shown)
{
    // A repeated hold stops here; otherwise BusyOverlay::setVisible would start its fade from
    // nothing again.
    if (shown == isVisible())
        return;
    setVisible(shown);
    if (!shown) {
        m_Holders.clear();
        m_SecondsShown = 0;
    }
}

bool BlockingOverlay::countSecond()
{
    // The 30th call after the latest hold hides it.
    if (!isVisible() || ++m_SecondsShown < kMostSeconds)
        return false;
    setShown(false);
    return true;
}
