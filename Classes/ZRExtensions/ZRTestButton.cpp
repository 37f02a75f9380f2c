/*
 * Wraps an effect button so that its picture can be dragged about and its place read from the log.
 * The wrapper is the button's delegate: Down logs the offset and size, each Moved shifts the
 * button, and Ended logs where it came to rest. The wrapper itself stays put, which makes the
 * button's position inside it the distance dragged.
 */
#include "ZRTestButton.h"

#include "Log.h"

using namespace engine;

namespace {

/// Before everything else, so that any picture can be reached.
constexpr int kTestPriority = -1000;

Sprite* pressedMark()
{
    return Sprite::create(pictureOrStandIn("new_03/icon_lock.png").part({{}, {30, 31}}));
}

} // namespace

CZRTestButton* CZRTestButton::create(std::string_view normal, std::string_view selected, std::string_view disabled)
{
    Sprite* pressed = selected.empty() ? pressedMark() : Sprite::create(selected);
    auto* button = CZREffectButton::create(Sprite::create(normal), pressed, Sprite::create(disabled));
    // Tested before the wrapper exists, so a failure leaves nothing half built.
    if (!button)
        return nullptr;

    auto* test = make<CZRTestButton>();
    // As a child the button lives as long as the wrapper, so the plain pointer stays valid.
    test->addChild(test->m_Button = button);
    button->setTouchPriority(kTestPriority);
    button->setDelegate(test);
    button->registerEvent(kLayerEventDown, &CZRTestButton::OnTestBtnDown);
    button->registerEvent(kLayerEventMoved, &CZRTestButton::OnTestBtnMoved);
    button->registerEvent(kLayerEventEnded, &CZRTestButton::OnTestBtnUp);
    return test;
}

void CZRTestButton::OnTestBtnDown()
{
    const Size size = m_Button->getButtonSize(kEffectButtonNormal);
    logInfo("Orgin x is {}, y is {}", static_cast<int>(offset().x), static_cast<int>(offset().y));
    logInfo("Size w is {}, h is {}", static_cast<int>(size.width), static_cast<int>(size.height));
}

void CZRTestButton::OnTestBtnMoved()
{
    // Adds the finger's latest step to the offset: from (10, 0) a step of (3, -2) leads to (13,
    // -2).
    m_Button->setPosition(offset() + m_Button->getTouch()->delta());
}

void CZRTestButton::OnTestBtnUp()
{
    logInfo("This pos x is {}, y is {}", static_cast<int>(offset().x), static_cast<int>(offset().y));
}
