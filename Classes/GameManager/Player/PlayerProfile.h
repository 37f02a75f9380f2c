#pragma once

#include <cstdint>
#include <string>
#include <string_view>

/// Who the player is and what there is to spend. Setters of what the hub displays refresh it. A part of `CPlayer`.
class PlayerProfile {
public:
    int64_t getUserID() const { return m_Identity.userId; }
    void setUserID(int64_t id) { m_Identity.userId = id; }
    uint8_t getDBSrvID() const { return m_Identity.databaseServer; }
    void setDBSrvID(uint8_t id) { m_Identity.databaseServer = id; }
    const std::string& getName() const { return m_Identity.name; }
    void setName(std::string_view name);
    /// The name that was proposed to the server and waits for its answer.
    const std::string& getTempName() const { return m_Identity.proposedName; }
    void setTempName(std::string_view name);
    void initTempName() { m_Identity.proposedName.clear(); }

    uint8_t getLvl() const { return m_Progress.level; }
    void setLvl(uint8_t level);
    int32_t getExp() const { return m_Progress.exp; }
    void setExp(int32_t exp);
    /// Bit n - 1 is set when guide n is finished.
    int32_t getGuidePrg() const { return m_Progress.guides; }
    void setGuidePrg(int32_t guides) { m_Progress.guides = guides; }
    /// Whether the first hero has been chosen.
    bool isFinishInitSel() const { return m_Progress.firstHeroChosen; }
    void setFinishInitSel(bool chosen) { m_Progress.firstHeroChosen = chosen; }

    int32_t getGold() const { return m_Purse.gold; }
    void setGold(int32_t gold);
    /// Credit is what the player knows as diamonds.
    int32_t getCredit() const { return m_Purse.credit; }
    void setCredit(int32_t credit);
    void addCredit(int32_t amount);
    /// All credit ever bought: it decides the VIP level.
    int32_t getChargeCredit() const { return m_Purse.chargedCredit; }
    void setChargeCredit(int32_t credit) { m_Purse.chargedCredit = credit; }
    int32_t getFriendShip() const { return m_Purse.friendship; }
    void setFriendShip(int32_t points) { m_Purse.friendship = points; }
    void addFriendShip(int32_t amount);
    int32_t getSoul() const { return m_Purse.soul; }
    void setSoul(int32_t points) { m_Purse.soul = points; }
    int32_t getGodJade() const { return m_Purse.godJade; }
    void setGodJade(int32_t jade) { m_Purse.godJade = jade; }

    /// Stamina. Only the server adds points; the two clocks are for display.
    int32_t getManual() const { return m_Stamina.points; }
    void setManual(int32_t points);
    int32_t getManualRecoverTime() const { return m_Stamina.secondsToNext; }
    void setManualRecoverTime(int32_t seconds) { m_Stamina.secondsToNext = seconds; }
    int32_t getMauRecFullTime() const { return m_Stamina.secondsToFull; }
    void setMauRecFullTime(int32_t seconds) { m_Stamina.secondsToFull = seconds; }
    /// Works out the seconds until stamina reaches its limit, VIP bonus included; 0 when nothing is missing.
    void renewMauRecFullTime();

    /// 0 without a month card.
    uint8_t getMonthCardType() const { return m_MonthCard.type; }
    void setMonthCardType(uint8_t type) { m_MonthCard.type = type; }
    int64_t getMonthCardEnd() const { return m_MonthCard.end; }
    void setMonthCardEnd(int64_t time) { m_MonthCard.end = time; }
    int64_t getMonthCardRecv() const { return m_MonthCard.lastReceived; }
    void setMonthCardRecv(int64_t time) { m_MonthCard.lastReceived = time; }

    /// The `E_Fighting_Type` of the fight that is being started or fought.
    uint8_t getFightingType() const { return m_FightingType; }
    void setFightingType(uint8_t type) { m_FightingType = type; }

private:
    struct {
        int64_t userId = 10000001;
        uint8_t databaseServer = 0;
        std::string name;
        std::string proposedName;
    } m_Identity;

    struct {
        uint8_t level = 0;
        int32_t exp = 0;
        int32_t guides = 0;
        bool firstHeroChosen = false;
    } m_Progress;

    struct {
        int32_t gold = 0;
        int32_t credit = 0;
        int32_t chargedCredit = 0;
        int32_t friendship = 10000;
        int32_t soul = 0;
        int32_t godJade = 0;
    } m_Purse;

    struct {
        int32_t points = 0;
        int32_t secondsToNext = 0;
        int32_t secondsToFull = 0;
    } m_Stamina;

    struct {
        uint8_t type = 0;
        int64_t end = 0;
        int64_t lastReceived = 0;
    } m_MonthCard;

    uint8_t m_FightingType = 1;
};
