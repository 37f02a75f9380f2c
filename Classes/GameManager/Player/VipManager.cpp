/*
 * Requests the VIP table, stores the reply by level number and finds the level a player has
 * reached.
 */
#include "VipManager.h"

#include "Player.h"
#include "PlayerHelpers.h"
#include "SendLink.h"
#include "ShopRecords.h"
#include "item_events.h"

void CVipManager::RequestVipInfoAll()
{
    SendLink::get().SendMsg(MSG_REQUEST_VIP_INFO_ALL{});
}

void CVipManager::RespVipInfoAll(std::span<const T_VipInfo> levels)
{
    m_Levels.clear();
    for (const T_VipInfo& level : levels) {
        m_Levels[level.level] = level;
        m_HighestLevel = std::max(m_HighestLevel, level.level);
    }
    if (ShellLink::get().isPopupShown(kPopupGameRecharge))
        GameRechargeEvents::get().refresh();
}

const T_VipInfo* CVipManager::GetPlayerVipInfo(const CPlayer* player) const
{
    if (!player)
        return nullptr;

    // The map runs from the lowest level up and the walk stops at the first one out of reach, so
    // required credit must not fall as levels rise. With 10, 100 and 500, a credit of 300 gives
    // the second.
    const T_VipInfo* reached = nullptr;
    for (const auto& [number, level] : m_Levels) {
        if (player->getChargeCredit() < level.chargeCredit)
            break;
        reached = &level;
    }
    return reached;
}

const T_VipInfo* CVipManager::GetVipInfo(uint8_t level) const
{
    return findIn(m_Levels, level);
}
