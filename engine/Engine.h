#pragma once

// What nearly every screen needs of the engine.

#include "Actions.h"
#include "ColorLayer.h"
#include "Director.h"
#include "Layer.h"
#include "Log.h"
#include "NineSlice.h"
#include "Sprite.h"
