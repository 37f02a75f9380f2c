#pragma once

#include "Seat.h"

/// One sitting of an hour: the story first, and when that is too hard, whatever makes the heroes stronger.
class Day {
public:
    explicit Day(server::Realm& realm, bool tellsWins) : m_Seat(realm), m_TellsWins(tellsWins) {}

    void play();

    /// Null once the story is finished.
    const T_DungeonInfo* nextStoryStage() const;
    /// Level, stage, team, purses and fights, in one line.
    std::string summary() const;

private:
    void playFirstEvening();
    bool playAnything();
    bool playStory();
    bool playBoss();
    bool playTower();
    bool playElite();
    bool playEvent(uint16_t world);
    bool replayStory();
    bool play(const T_DungeonInfo* stage);
    bool dares(const T_DungeonInfo& stage) const;
    /// The last stage of a world that the team dares and the server offers.
    const T_DungeonInfo* hardestOf(uint16_t world);
    std::string team() const;

    Seat m_Seat;
    bool m_TellsWins;
    std::map<E_Fighting_Type, int> m_Fights;
    // By stage
    std::map<uint16_t, int> m_Losses;
    std::map<uint16_t, uint32_t> m_PowerToDare;
    bool m_RanOutOfStamina = false;
};
