/*
 * Checks the rules for a new name from both sides: which names are refused and with which text,
 * and that names drawn at random pass.
 */
#include "InitName.h"
#include "StaticDB.h"
#include "Texts.h"

#include "RealTables.h"

#include <gtest/gtest.h>

TEST(InitName, ObjectsToWhatAServerWouldNotTake)
{
    RealTables tables;
    // The longest name has 18 bytes of UTF-8: 18 letters, or 6 of these characters at 3 bytes
    // each. A wrong character is reported before excess length.
    const std::pair<std::string, std::optional<uint16_t>> cases[] = {
        {"Wren", {}},
        {std::string(18, 'a'), {}},
        {std::string(19, 'a'), 40168},
        {"一二三四五六", {}},
        {"一二三四五六七", 40168},
        {"two words", 40167},
        {std::string(30, 'a') + "'", 40167},
        {"", 40186},
        {textOf(40186), 40185},
    };
    for (const auto& [name, objection] : cases)
        EXPECT_EQ(CInitName::objectionTo(name), objection) << name;
}

TEST(InitName, ProposesOnlyNamesThatItAccepts)
{
    RealTables tables;
    for (int roll = 0; roll < 5000; ++roll) {
        std::string name;
        tables->GetOneRandName(name);
        ASSERT_FALSE(CInitName::objectionTo(name)) << name;
    }
}
