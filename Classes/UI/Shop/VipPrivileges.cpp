/*
 * Turns a VIP level's record into lines of text, and notes which characters are digits of the
 * values so that they can be told apart from the rest.
 */
#include "VipPrivileges.h"

#include "Texts.h"
#include "Utf8.h"
#include "WireRows.h"

namespace {

Privilege describe(uint16_t textId, int first, int second)
{
    // For "Buy %d, get %d" with 12 and 3, the first value starts after "Buy " and has digits 4 and
    // 5; the second starts after "Buy 12, get " and has digit 12.
    const std::string_view format = textOf(textId);
    Privilege line{formatString(format, first, second)};
    size_t blank = format.find("%d");
    for (const int value : {first, second}) {
        if (blank == format.npos)
            break;
        // The text before the blank is formatted too, because a first value of several digits
        // shifts the second.
        const auto start = int(engine::Utf8::length(formatString(format.substr(0, blank), first)));
        for (size_t digit = 0; digit < std::to_string(value).size(); ++digit)
            line.digits.push_back(start + int(digit));
        blank = format.find("%d", blank + 1);
    }
    return line;
}

} // namespace

std::vector<Privilege> privilegesOf(const T_VipInfo& level)
{
    std::vector<Privilege> lines;
    const auto add = [&](uint16_t textId, uint8_t value) {
        // A privilege worth zero gets no line.
        if (value != 0)
            lines.push_back(describe(textId, value, 0));
    };
    add(40435, level.manualBonus);
    add(40436, level.shopBuyTimes);
    add(40438, level.taskRefreshTimes);
    add(40439, level.finishTaskAtOnce);
    add(40440, level.obtainMoneyTimes);
    add(40441, level.shown1);
    add(40442, level.shown2);
    add(40443, level.extraDungeonTimes);
    add(40444, level.mysteryRefreshTimes);
    add(40445, level.creditFoster);
    // This line has two values, and the second alone decides whether it appears.
    if (level.shown4 != 0)
        lines.push_back(describe(40446, level.shown3, level.shown4));
    add(40447, level.shown5);
    return lines;
}
