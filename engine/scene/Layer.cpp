/*
 * Takes the design size that holds at construction; later changes don't reach it.
 */
#include "Layer.h"

#include "Director.h"

namespace engine {

Layer::Layer()
{
    setContentSize(director().windowSize());
    setAnchorPoint({0.5f, 0.5f});
    setPositionedByAnchor(false);
}

} // namespace engine
