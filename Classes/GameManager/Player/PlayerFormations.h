#pragma once

#include <array>
#include <cstdint>

/// The four line-ups. Each has ten "junior" places: the four main slots, whose heroes fight, and six fetter slots,
/// whose heroes only complete bonds. Places hold unique ids of heroes, 0 when empty; a formation or place that
/// doesn't exist reads as empty and takes nothing. A part of `CPlayer`.
class PlayerFormations {
public:
    static constexpr int kFormations = 4;
    static constexpr int kMainSlots = 4;
    static constexpr int kJuniorSlots = 10;
    /// Stands for the formation in use where a hero's stats are asked for.
    static constexpr uint8_t kCurFormation = 255;

    uint8_t getCurHeroFormation() const { return m_InUse; }
    void setCurHeroFormation(uint8_t formation);

    uint32_t getHeroFormation(int formation, int slot) const;
    /// Whether the hero stands in a main slot: of any formation, of the one in use, of this one.
    bool isInFormation(uint32_t hero) const;
    bool isInCurFormation(uint32_t hero) const { return isInTargetFormation(hero, m_InUse); }
    bool isInTargetFormation(uint32_t hero, uint8_t formation) const;

    uint32_t getJuniorID(uint8_t formation, uint8_t index) const;
    void setJuniorFormaiton(uint8_t formation, uint8_t index, uint32_t hero);
    /// Whether the hero stands in a fetter slot of any formation.
    bool isInJuniorFormation(uint32_t hero) const;
    /// Whether the hero stands in any of the ten places of this formation.
    bool isInJuniorFormation(uint8_t formation, uint32_t hero) const;

    /// The main slots that were proposed to the server; `refreshFormation` makes them real when it agrees.
    void setTempCurHeroFormation(uint8_t formation) { m_Proposal.formation = formation; }
    bool setTmpHeroFormation(int slot, uint32_t hero);
    void refreshFormation();

protected:
    void forgetFormations() { m_Places = {}; }

private:
    bool standsIn(uint32_t hero, int formation, int firstPlace, int endPlace) const;

    std::array<std::array<uint32_t, kJuniorSlots>, kFormations> m_Places = {};
    uint8_t m_InUse = 0;

    struct {
        uint8_t formation = 0;
        std::array<uint32_t, kMainSlots> heroes = {};
    } m_Proposal;
};
