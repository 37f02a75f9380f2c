#pragma once

#include "Layer.h"
#include "hub_events.h"

/// A burst of stars at one of the hub's counters, which rolls to its new amount meanwhile. It removes itself.
class CMoneyAction : public engine::Layer {
public:
    using Counter = MainMenuEvents::Counter;

    static CMoneyAction* create(Counter counter, int from, int to);
    CMoneyAction(Counter counter, int from, int to) : m_Counter(counter), m_From(from), m_To(to) {}

protected:
    void onEnter() override;

private:
    void burst();

    Counter m_Counter;
    int m_From;
    int m_To;
};

/// The layer of the hub on which gains of gold and diamonds are celebrated.
class CMoneyActionMg : public engine::Layer {
public:
    static CMoneyActionMg* create() { return engine::make<CMoneyActionMg>(); }

    void addMoney(CMoneyAction::Counter counter, int from, int to)
    {
        addChild(CMoneyAction::create(counter, from, to));
    }
};
