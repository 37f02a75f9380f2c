/*
 * Implements the PlayerLink interface on top of CPlayer, so that code which knows only the
 * interface can read the player's state. Most answers are passed straight on to the player, while
 * VIP row, goods price and combo reports go through their managers. It stores nothing but a
 * reference, so every answer reflects the present state.
 */
#pragma once

#include "HeroRows.h"
#include "Player.h"
#include "PlayerLink.h"
#include "SendManager.h"
#include "StoreManager.h"
#include "VipManager.h"

/// Answers for the player model what the lower rooms ask of it.
class PlayerAnswers : public PlayerLink {
public:
    // CPlayer owns this object through a unique_ptr, so the reference stays valid for as long as
    // the object exists.
    explicit PlayerAnswers(CPlayer& player) : m_Player(player) {}

    uint8_t getLvl() const override { return m_Player.getLvl(); }
    const T_VipInfo* getVipInfo() const override { return CVipManager::Instance()->GetPlayerVipInfo(&m_Player); }

    uint16_t getHeroBaseID(uint32_t uniqueId) const override
    {
        const MSG_HERO_DB* hero = m_Player.getHeroInfo(uniqueId);
        // A hero that the player doesn't own gives 0, so callers need no null check.
        return hero ? hero->baseId.get() : 0;
    }

    bool IsFormationHeroByFetterID(uint8_t formation, uint8_t fetterId) const override
    {
        return m_Player.IsFormationHeroByFetterID(formation, fetterId);
    }

    bool isOpenSound() const override { return m_Player.isOpenSound(); }
    bool isOpenAudioEffect() const override { return m_Player.isOpenAudioEffect(); }
    std::string getName() const override { return m_Player.getName(); }
    uint8_t getGoodsId() const override { return m_Player.getGoodsId(); }

    std::optional<float> getGoodsPrice(uint8_t id) const override
    {
        const T_GoodsInfo* goods = StoreManager::Instance()->getGoodsInfo(id);
        // An unknown id gives an empty optional, which keeps it apart from goods whose price is 0.
        return goods ? std::optional(goods->CurPrice) : std::nullopt;
    }

    int32_t getGold() const override { return m_Player.getGold(); }
    int32_t getCredit() const override { return m_Player.getCredit(); }
    uint8_t getFightingType() const override { return m_Player.getFightingType(); }
    uint8_t getDungeonScore(uint16_t dungeon) const override { return m_Player.getDungeonScore(dungeon); }
    // Sends a message to the server and leaves the player model as it is.
    void reportCombo(int combo) override { CSendManager::Instance()->SendToServer(kSendTypeCombo, combo); }

    void getFetterBonus(uint32_t uniqueId, T_Fetter_DB& bonus) const override
    {
        // Overwrites the caller's record instead of adding to it. The formation is the one current
        // at the time of the call, so the same hero can get another bonus after a switch.
        bonus = m_Player.getFetterUpgradeValue(uniqueId, m_Player.getCurHeroFormation());
    }

    const T_Keep_Dungeon_Stage_DB* getKeepDungeonStageInfo() const override
    {
        // The pointer leads into the player's own record, so a later save or clear shows through
        // it.
        return m_Player.getKeepDungeonStageInfo();
    }
    const T_Keep_Dungeon_Hero_DB* getDungeonHeroDB(int slot) const override { return m_Player.getDungeonHeroDB(slot); }
    uint8_t getLastReplacePos() const override { return m_Player.getLastReplacePos(); }
    void clearKeepDungeonInfo() override { m_Player.clearKeepDungeonInfo(); }

private:
    CPlayer& m_Player;
};
