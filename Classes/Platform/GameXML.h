#pragma once

#include "Singleton.h"

#include <array>
#include <cstdint>
#include <map>

/// Prices and daily limits. What game.xml doesn't say is 0.
struct St_GameXML {
    // In diamonds
    uint16_t TwistedDiaOnce = 0;
    uint16_t TwistedDiaMul = 0;
    uint16_t UnlockGrid = 0;
    uint16_t DungeonLeaderShip = 0;
    uint16_t ResetDailyTask = 0;
    uint16_t FinishTask = 0;
    uint16_t RefreshAid = 0;
    uint16_t FosterHero = 0;
    uint16_t ClimbTowerReset = 0;
    uint16_t ClimbTowerBuyPlayTimes = 0;
    uint16_t WorldBossBuyPlayTimes = 0;

    // In friendship points
    uint16_t TwistedFreOnce = 0;
    uint16_t TwistedFreMul = 0;
    uint16_t AidFriend = 0;
    uint16_t UnAidFriend = 0;

    // In gold
    std::array<uint16_t, 5> DevourHero{};
    uint16_t FosterHeroGold = 0;

    // The item that training a hero uses up, and how many of it
    uint16_t HeroFosterItemID = 0;
    uint16_t HeroFosterItem = 0;

    // Times a day
    uint16_t EliteDungeonPlayTimes = 0;
    uint8_t ClimbTowerResetFree = 0;
    uint8_t ClimbTowerResetTimes = 0;
    uint8_t ClimbTowerPlayTimes = 0;
};

struct St_MonthCard {
    uint8_t Type = 0;
    uint16_t NameID = 0;
    int32_t Credit = 0;
    uint16_t Days = 0;
};

/// The game's settings files, game.xml and monthcard.xml, read once at the start.
class CGameXML : public Singleton<CGameXML> {
public:
    bool init();

    const St_GameXML* getGameXML() const { return &m_Settings; }
    /// Null when there is no such card.
    const St_MonthCard* getMonthCardInfo(uint8_t type) const;

    uint16_t getTwistedDiaOnce() const { return m_Settings.TwistedDiaOnce; }
    uint16_t getTwistedDiaMul() const { return m_Settings.TwistedDiaMul; }
    uint16_t getUnlockGrid() const { return m_Settings.UnlockGrid; }
    uint16_t getResetDailyTask() const { return m_Settings.ResetDailyTask; }
    uint16_t getFinishTask() const { return m_Settings.FinishTask; }
    uint16_t getTwistedFreOnce() const { return m_Settings.TwistedFreOnce; }
    uint16_t getAidFriend() const { return m_Settings.AidFriend; }
    uint16_t getUnAidFriend() const { return m_Settings.UnAidFriend; }
    uint16_t getFosterHero() const { return m_Settings.FosterHero; }
    uint16_t getHeroFosterItemID() const { return m_Settings.HeroFosterItemID; }
    uint16_t getHeroFosterItem() const { return m_Settings.HeroFosterItem; }
    uint16_t getFosterHeroGold() const { return m_Settings.FosterHeroGold; }
    uint16_t getEliteDungeonPlayTimes() const { return m_Settings.EliteDungeonPlayTimes; }

private:
    void _initGameXML();
    void _initMonthCard();

    St_GameXML m_Settings;
    std::map<uint8_t, St_MonthCard> m_MonthCards;
};
