#pragma once

#include "HubScreen.h"

/// The settings: the ways to the hero book, the news, the sound switches, help, the questionnaire and the account.
class CSettingMain : public HubScreen {
public:
    static CSettingMain* create() { return engine::makeWithInit<CSettingMain>(); }
    bool init() override;

private:
    void OnOptionPetBtnClicked(const engine::Node* sender);
};
