#pragma once

#include "CommonRules.h"
#include "WireRows.h"

#include <map>
#include <set>
#include <span>

/// The heroes that the player owns, by their unique ids, and the atlas of all kinds ever owned.
/// A part of `CPlayer`.
class PlayerHeroes {
public:
    using HeroIds = std::span<const le<uint32_t>>;

    /// Null for a hero that the player doesn't own. Keep the id, not the pointer: every login fills the store anew.
    const MSG_HERO_DB* getHeroInfo(uint32_t hero) const;
    const std::map<uint32_t, MSG_HERO_DB>& getHeroInfos() const { return m_Heroes; }
    int getHeroInfoNums() const { return static_cast<int>(m_Heroes.size()); }
    void addHeroInfo(const MSG_HERO_DB& hero);
    void delHeroInfo(uint32_t hero) { m_Heroes.erase(hero); }
    /// A page of the login, ordinary or extra: its kinds enter the atlas.
    void initAddHeroInfos(std::span<const MSG_HERO_DB> heroes);
    void initAddExtHeroInfos(std::span<const MSG_HERO_DB> heroes) { initAddHeroInfos(heroes); }
    /// A hero that is new or has changed in play.
    void updateHeroDB(const MSG_HERO_DB& hero);

    /// Kinds that are only there to be sold.
    static bool IsGoldHero(uint16_t baseId) { return isGoldHero(baseId); }
    static bool IsCashHero(uint16_t baseId) { return isCashHero(baseId); }
    /// How many other heroes of this one's family the player owns.
    uint8_t getCommonHeroNum(uint32_t hero) const;

    /// The places for heroes that were bought; `CPlayer::getHeroGrids` counts all.
    int getHeroCashGrid() const { return m_BoughtSlots; }
    void setHeroCashGrid(int slots) { m_BoughtSlots = slots; }

    void addHeroAtlasInfo(uint16_t baseId) { m_Atlas.insert(baseId); }
    void initAddHeroGraphs(std::span<const le<uint16_t>> baseIds);
    const std::set<uint16_t>& getHeroAtlas() const { return m_Atlas; }
    int getHeroAtlasNums() const { return static_cast<int>(m_Atlas.size()); }

    // The server's answers to what the hero screens asked. Each tells the screens and lowers the busy overlay.

    /// 0 slots: refused.
    void addHeroGrid(uint8_t slots);
    /// No heroes: refused.
    void sellHero(HeroIds sold);
    /// Hero 0: refused.
    void intensifyHero(uint32_t hero, uint8_t level, uint32_t exp, HeroIds eaten);
    /// Replaces the hero named by `setTempEvolutionID`; the answer about any other is passed over. Id 0: refused.
    void evolutionHero(const MSG_HERO_DB& evolved);
    /// An id of 0 stands for a hero that was not refined.
    void SacrificeHero(HeroIds refined);

    void setTempEvolutionID(uint32_t hero) { m_Evolving = hero; }
    void setHeroToTopInfo(uint32_t hero, uint8_t stage, uint8_t step);
    void setHeroFosterInfo(uint32_t hero, uint16_t hp, uint16_t attack, uint16_t speed);

protected:
    void forgetHeroes();

private:
    std::map<uint32_t, MSG_HERO_DB> m_Heroes;
    std::set<uint16_t> m_Atlas;
    int m_BoughtSlots = 0;
    uint32_t m_Evolving = 0;
};
