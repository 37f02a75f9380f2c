#pragma once

#include "OfflineFight.h"
#include "battle_types.h"

#include <array>
#include <functional>
#include <vector>

class Hero;

struct FightResult {
    bool over = false;
    uint8_t stars = 0; ///< 0 for a defeat
    int launches = 0;
    std::array<int, kMaxBatches> launchesByWave = {};
    int bestCombo = 0;
    int seconds = 0; ///< on screen at ordinary speed, without the time to aim
};

/// Plays a fight in place of the battle layer and a person: gives it time, launches, and goes on to the next wave.
/// It uses every unique skill as soon as it is ready, the aid hero once, and buys no revive.
///
///     setUpOfflineFight(battle, 101, suitedTeam(101));
///     battle.Start();
///     const FightResult result = HeadlessPlayer(battle, seed).playToEnd();
class HeadlessPlayer {
public:
    enum class Aim {
        Sensible, ///< as an ordinary player does: straight at what looks best, and a few degrees off
        Random,
    };

    HeadlessPlayer(PveBattle& battle, uint32_t seed, Aim aim = Aim::Sensible);

    /// Makes a good player of a sensible one, who tries eight angles ahead and launches the best, a few degrees off.
    /// To try one, the fight so far is played again: `setUp` must give another battle the start that this one had.
    HeadlessPlayer& lookAhead(std::function<void(PveBattle&)> setUp);

    /// One frame. False once the fight is over.
    bool playFrame();
    /// Gives up after that many seconds of the fight.
    const FightResult& playToEnd(int mostSeconds = 7200);
    const FightResult& result() const { return m_Result; }

    /// Straight at what looks best for that hero, in degrees.
    static int sensibleAngle(const Hero& hero);

private:
    void launch();
    int chooseAngle();
    int bestAngleAhead();
    float outcomeOf(int angle) const;
    uint32_t randomBelow(uint32_t limit);

    PveBattle& m_Battle;
    Aim m_Aim;
    uint64_t m_Random;
    std::function<void(PveBattle&)> m_SetUp;
    /// Of the launches so far; when a fight is played again, of those to come too.
    std::vector<int> m_Angles;
    int m_Ms = 0;
    FightResult m_Result;
};

/// The first four heroes as they are meant to be when the player gets to that story or elite stage; at level 1 for
/// any other.
std::vector<OfflineHero> suitedTeam(uint16_t dungeonId);
