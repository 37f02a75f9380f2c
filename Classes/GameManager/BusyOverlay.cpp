#include "BusyOverlay.h"

#include "Toolkit.h"

bool BusyOverlay::init()
{
    Page page(this);
    m_Backdrop = page.add({}, ColorLayer::create(withOpacity(kBlack, 128)));
    m_Spinner = page.picture({320, 480}, "Waiting_1.png").keep(kKeepCenter, kKeepCenter);
    page.text({320, 415}, 39, textOf(40529)).keep(kKeepCenter, kKeepCenter);
    setCascadeOpacity(true);
    return BlockingOverlay::init();
}

void BusyOverlay::setVisible(bool visible)
{
    BlockingOverlay::setVisible(visible);
    stopAllActions();
    m_Spinner->stopAllActions();
    if (!visible)
        return;

    // It blocks at once but shows a moment later, or the screen would flash with every quick reply.
    setOpacity(0);
    run(sequence(delay(0.1f), fadeIn(0.1f)));
    m_Spinner->run(forever(animate(numberedPictures("Waiting_", 1, 24), 0.1f, true)));
}

void BusyOverlay::placeSpinner(Vec2 position)
{
    SetNodeZRPosition(m_Spinner, position);
}
