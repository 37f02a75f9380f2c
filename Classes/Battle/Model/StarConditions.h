#pragma once

#include "DungeonRows.h"

class PveBattle;

/// The two conditions of a stage. A victory gives three stars, less one for each that isn't met.
/// The player is told how a condition has turned out until they have all three stars of the stage.
class StarConditions {
public:
    explicit StarConditions(const PveBattle& battle) : m_Battle(battle) {}

    /// All begin as met but a combo, which has to be reached, unless `comboGranted`.
    void start(uint16_t dungeonId, bool comboGranted);
    void SetFinishCondision(uint8_t position, bool met) { m_Conditions[position].met = met; }
    bool isMet(uint8_t position) const { return m_Conditions[position].met; }
    uint8_t score() const { return 1 + isMet(0) + isMet(1); }

    /// Those about the team that is brought along.
    void checkAtStart();
    /// Something has happened that conditions of this kind are about.
    void check(E_Star_Type kind);
    void checkAtVictory();

private:
    struct Condition {
        uint8_t kind = 0;
        uint16_t value = 0;
        bool met = false;
    };

    bool _holds(const Condition& condition) const;
    bool _report(const Condition& condition) const;

    const PveBattle& m_Battle;
    std::array<Condition, 2> m_Conditions;
};
