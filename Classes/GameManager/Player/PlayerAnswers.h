#pragma once

#include "Player.h"
#include "PlayerLink.h"
#include "StoreManager.h"
#include "VipManager.h"

/// Answers for the player model what the lower rooms ask of it.
class PlayerAnswers : public PlayerLink {
public:
    explicit PlayerAnswers(CPlayer& player) : m_Player(player) {}

    uint8_t getLvl() const override { return m_Player.getLvl(); }
    const T_VipInfo* getVipInfo() const override { return CVipManager::Instance()->GetPlayerVipInfo(&m_Player); }

    uint16_t getHeroBaseID(uint32_t uniqueId) const override
    {
        const MSG_HERO_DB* hero = m_Player.getHeroInfo(uniqueId);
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
        return goods ? std::optional(goods->CurPrice) : std::nullopt;
    }

private:
    CPlayer& m_Player;
};
