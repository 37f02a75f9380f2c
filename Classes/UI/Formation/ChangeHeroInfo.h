#pragma once

#include "PopupScreen.h"
#include "hero_events.h"

/// Shows the hero of a main slot above the one who is to take its place, and asks whether to change them.
class CChangeHeroInfo : public PopupScreen, public ChangeHeroInfoEvents {
public:
    static CChangeHeroInfo* create() { return engine::makeWithInit<CChangeHeroInfo>(); }
    bool init() override;

    void setChangeID(uint32_t hero) override { m_ChangeID = hero; }

private:
    void onShow(unsigned) override;
    void OnCancleBtnClicked() { setShow(false); }
    void OnChangeBtnClicked();

    uint32_t m_ChangeID = 0;
    engine::Node* m_TargetCard = nullptr;
    engine::Node* m_ChangeCard = nullptr;
};
