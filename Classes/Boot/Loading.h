#pragma once

#include "Login.h"

class CZRLabelFont;

namespace engine {
class ProgressBar;
}

/// Follows the login: does the staged load behind a bar, and then sends the player to where they belong, which is the
/// tutorial, the choice of the first hero or the hub.
class CLoading : public CLogin {
public:
    static CLoading* create() { return engine::makeWithInit<CLoading>(); }
    bool init() override;
    void setUpdate(bool show, unsigned) override;
    void update(float) override;

private:
    engine::ProgressBar* m_Bar = nullptr;
    CZRLabelFont* m_Percent = nullptr;
};
