#pragma once

#include <cstdint>
#include <vector>

/// What a fight or a sweep has dropped, in the order of its coming.
struct Winnings {
    struct Pile {
        uint16_t item = 0;
        int count = 0;
    };

    void addItem(uint16_t item);
    /// Of all piles together.
    int pieces() const;

    int gold = 0;
    std::vector<uint16_t> heroes;
    std::vector<Pile> items;
};
