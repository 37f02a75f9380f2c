#pragma once

// The numbers of a hero that grow, and the line on which the growth screens show one.

#include "Node.h"
#include "RollingNumbers.h"

#include <array>
#include <string>

enum Stat { kStatHp, kStatAttack, kStatSpeed, kStatFriendSkill, kStatPower, kStatCount };

/// Those that advance and training raise.
constexpr std::array<Stat, 3> kBodyStats = {kStatHp, kStatAttack, kStatSpeed};

/// By `Stat`; the speed is in hundredths.
using HeroStats = std::array<int, kStatCount>;

/// What an owned hero has at that level, with the bonds of the formation in use.
HeroStats ownedStats(uint32_t hero, uint8_t level);
/// Without training and bonds.
HeroStats bareStats(uint16_t baseId, uint8_t level, uint16_t advance = 0);
HeroStats difference(const HeroStats& before, HeroStats after);

std::string statName(Stat stat);
/// "12" or "1.25".
std::string statText(Stat stat, int value);
/// The same with its sign.
std::string changeText(Stat stat, int change);

// A label has one roll at a time.
void rollNumber(CZRLabelFont* label, int from, int to, E_NumJump_Type kind = kNumJumpPlain);
void stopRolling(const CZRLabelFont* label);

/// A stat's icon, name and value in a trough, and at its right end what the stat gains.
class StatLine : public engine::Node {
public:
    /// `gainWidth` is the room that the value leaves at the right end.
    static StatLine* create(Stat stat, float width, float gainWidth = 0);

    void setValue(int value);
    /// As a bonus, with its sign.
    void setBonus(int bonus);
    void rollValue(int from, int to);
    void rollGain(int gain);
    void clearGain();

private:
    Stat m_Stat = kStatHp;
    CZRLabelFont* m_Value = nullptr;
    CZRLabelFont* m_Gain = nullptr;
};
