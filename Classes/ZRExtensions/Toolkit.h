#pragma once

// What the source file of a screen includes: the engine and the everyday toolkit. Headers include what they name
// instead, so that the `using` below stays out of them.

#include "Armature.h"
#include "Engine.h"
#include "HubFrame.h"
#include "HubScreen.h"
#include "Motions.h"
#include "Page.h"
#include "ParticleSystem.h"
#include "PopupScreen.h"
#include "ProgressBar.h"
#include "RewardIcons.h"
#include "ScreenHelpers.h"
#include "SpriteFrames.h"
#include "Texts.h"
#include "ZRTableView.h"

using namespace engine;
