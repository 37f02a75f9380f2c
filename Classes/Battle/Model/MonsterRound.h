#pragma once

#include <cstdint>

class Monster;
class PveBattle;

/// The monsters' answer to a launch: those with a skill due attack one after the other, a second apart.
class MonsterRound {
public:
    /// Begins a round if any monster has a skill due.
    bool begin(PveBattle& battle);
    /// Starts the attack of the next monster, and asks for the turn of the one after it.
    void attackWithNext(PveBattle& battle);
    /// Whether all have had their turn and fired their last shot.
    bool isOver(PveBattle& battle) const;

private:
    uint8_t m_MonsterAtksIdx = 0;
};

namespace fight {

/// One step of a monster: its shots and its dying.
void monsterUpdate(Monster& monster, int ms);

} // namespace fight
