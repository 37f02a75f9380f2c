#pragma once

#include <string>
#include <vector>

struct T_VipInfo;

/// One line of a VIP level's page.
struct Privilege {
    std::string text;
    /// Which of its characters are the digits of its values.
    std::vector<int> digits;
};

std::vector<Privilege> privilegesOf(const T_VipInfo& level);
