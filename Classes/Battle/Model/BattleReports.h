#pragma once

// What the server is told. It decides nothing during a fight: it checks the result, hands out drops, and keeps an
// interrupted fight.

#include <cstdint>

class Creature;
class PveBattle;
struct HpAlters;

namespace fight {

void sendLaunch(const PveBattle& battle, int16_t angle, bool unique);
/// Nothing is sent if nothing has changed.
void sendRoundReport(const Creature& reporter, const HpAlters& alters);
/// All that is needed to go on from the wave that is about to begin.
void sendKeptFight(const PveBattle& battle);
void sendLeave(const PveBattle& battle);

} // namespace fight
