/*
 * Stretches a plain white picture over the content size and lets the tint colour it, which is why
 * create() splits the colour into the node's colour and opacity.
 */
#include "ColorLayer.h"

#include "Renderer.h"

namespace engine {

ColorLayer* ColorLayer::create(Rgba color)
{
    auto* layer = make<ColorLayer>();
    layer->setColor({color.r, color.g, color.b});
    layer->setOpacity(color.a);
    return layer;
}

ColorLayer* ColorLayer::create(Rgba color, Size size)
{
    ColorLayer* layer = create(color);
    layer->setContentSize(size);
    return layer;
}

void ColorLayer::draw(Renderer& renderer, const Transform& toWorld, Rgba tint)
{
    renderer.draw(whitePicture(), toWorld, {{}, contentSize()}, tint);
}

} // namespace engine
