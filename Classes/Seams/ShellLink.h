#pragma once

#include "Seam.h"

/// What the rooms without a screen tell the shell: tips, overlays, story, guide, refreshing the hub.
class ShellLink : public Seam<ShellLink> {
public:
};
