#pragma once

#include "HubScreen.h"
#include "growth_events.h"

class CZRButton;
class FormCard;
struct GrowthPrice;

/// A hero beside its next form, and the price of the change. `setUpdate(true, hero)` names the hero.
class CHeroEvolution : public HubScreen, public HeroEvolutionEvents {
public:
    static CHeroEvolution* create() { return engine::makeWithInit<CHeroEvolution>(); }
    bool init() override;

    uint32_t getTargetID() const override { return m_Target; }
    void refreshEvolutionInfo() override;

private:
    void onShow(unsigned hero) override;
    void showPrice(const GrowthPrice& price);

    void _onEvolutionBtnClicked();
    void _onItemLackBtnClick(uint16_t item);
    void _onBackBtnClicked();

    uint32_t m_Target = 0;

    FormCard* m_Present = nullptr;
    FormCard* m_Evolved = nullptr;
    engine::Node* m_Price = nullptr;
    CZRButton* m_EvolveBtn = nullptr;
};
