#pragma once

#include "Node.h"
#include "Winnings.h"

#include <functional>

class CZRButton;
class CZRTableView;
template <class T>
class Placed;

/// The heroes and items of a victory, five in a row, which appear one after the other. Holding an item tells of it.
class WinningsList : public engine::Node {
public:
    /// What the tables don't know is left out. `onHero` is called with the base id of a hero that is tapped.
    static WinningsList* create(const Winnings& winnings, std::function<void(uint16_t)> onHero);

    bool isEmpty() const { return m_Entries == 0; }
    /// The seconds until the last entry has appeared.
    float fillTime() const;

private:
    void _addHero(uint16_t baseId);
    void _addItem(const Winnings::Pile& pile);
    Placed<CZRButton> _addEntry();

    std::function<void(uint16_t)> m_OnHero;
    CZRTableView* m_GetTable = nullptr;
    int m_Entries = 0;
};
