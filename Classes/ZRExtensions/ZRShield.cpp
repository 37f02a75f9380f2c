/*
 * Builds a pop-up's backdrop and switches it. openShield() changes touch handling, the lift of the
 * parent's priority and the backdrop's visibility together, so that a closed shield blocks
 * nothing.
 */
#include "ZRShield.h"

#include "ColorLayer.h"
#include "Page.h"
#include "TextFormat.h"
#include "ZRLabelTTF.h"

using namespace engine;

namespace {

uint8_t opacityOf(E_LAYER_TYPE kind, uint8_t alpha)
{
    // Only the dim and loading kinds heed `alpha`; the others have a fixed opacity.
    switch (kind) {
    case kLayerTypeBlack: return 255;
    case kLayerTypeClear:
    case kLayerTypeTouchOnly: return 0;
    default: return alpha;
    }
}

} // namespace

CZRShield* CZRShield::create(E_LAYER_TYPE kind, int priority, uint8_t alpha)
{
    auto* shield = make<CZRShield>();
    shield->setTouchPriority(priority);

    const auto backdrop =
        Page(shield).add({}, ColorLayer::create(withOpacity(kBlack, opacityOf(kind, alpha)))).hidden();
    shield->m_Backdrop = backdrop;
    if (kind == kLayerTypeLoading)
        backdrop.add({530, 350}, CZRLabelTTF::create(word("努力加载中..."), kRoundedFont, 30)).rotation(-90);
    return shield;
}

void CZRShield::openShield(bool open)
{
    setTouchEnabled(open);
    setLiftsParent(open && !m_StandsAlone);
    // A backdrop of opacity 0 stays hidden, while the shield still claims touches.
    m_Backdrop->setVisible(open && m_Backdrop->opacity() > 0);
}

void CZRShield::standAlone()
{
    m_StandsAlone = true;
    // Needed for a shield that is already open; the flag takes care of later openings.
    setLiftsParent(false);
}

void CZRShield::setText(std::string_view text)
{
    // Hangs on the shield and not on the backdrop, so a clear shield can show it too.
    if (!m_Text)
        m_Text = Page(this).add({480, 250}, CZRLabelTTF::create({}, kRoundedFont, 40));
    m_Text->setString(text);
}

bool CZRShield::onTouchBegan(const Touch& touch)
{
    return Rect{{}, contentSize()}.contains(toNodeSpace(touch.location));
}
