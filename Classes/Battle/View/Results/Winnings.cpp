/*
 * Keeps one pile per item, in the order of first drops, and adds up their counts on request.
 */
#include "Winnings.h"

void Winnings::addItem(uint16_t item)
{
    for (Pile& pile : items) {
        if (pile.item == item) {
            ++pile.count;
            return;
        }
    }
    items.push_back({item, 1});
}

int Winnings::pieces() const
{
    int sum = 0;
    for (const Pile& pile : items)
        sum += pile.count;
    return sum;
}
