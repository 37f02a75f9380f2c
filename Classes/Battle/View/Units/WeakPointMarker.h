#pragma once

#include "Node.h"

/// The target on the weak point of an elite or a boss, with four pointers that close in on it.
class WeakPointMarker : public engine::Node {
public:
    static WeakPointMarker* create() { return engine::makeWithInit<WeakPointMarker>(); }
    bool init() override;
};
