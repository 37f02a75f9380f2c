/*
 * Fits the design area to the window's shape by keeping one side and lengthening the other, so the
 * content is neither cropped nor distorted.
 */
#include "ZRResolution.h"

#include "Director.h"
#include "Log.h"

using namespace engine;

bool CZRResolution::init()
{
    logInfo("CZRResolution::init..........");

    const Size window = director().frameSize();
    m_Size = kDesignSize;
    // A 1280 x 960 window is wider than 2:3: the width becomes 1280 and each side margin 320.
    if (window.width / window.height > kDesignSize.width / kDesignSize.height)
        m_Size.width = window.width * kDesignSize.height / window.height;
    else
        m_Size.height = window.height * kDesignSize.width / window.width;
    director().setDesignSize(m_Size);
    return true;
}

void CZRResolution::centerMainLayer(Node* layer) const
{
    if (layer)
        layer->setPosition({getXRadiusOffest(), getYRadiusOffest()});
}
