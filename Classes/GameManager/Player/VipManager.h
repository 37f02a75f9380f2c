#pragma once

#include "Singleton.h"
#include "WireRows.h"

#include <map>
#include <span>

class CPlayer;

/// The VIP levels and their privileges, which the server sends after each login.
class CVipManager : public Singleton<CVipManager> {
public:
    void RequestVipInfoAll();
    /// Replaces the table; pointers into the old one end here.
    void RespVipInfoAll(std::span<const T_VipInfo> levels);

    /// The level that the player's charged credit has reached; null means no privileges at all.
    const T_VipInfo* GetPlayerVipInfo(const CPlayer* player) const;
    const T_VipInfo* GetVipInfo(uint8_t level) const;
    uint32_t GetVipInfoNum() const { return static_cast<uint32_t>(m_Levels.size()); }
    uint8_t GetVipMaxLvl() const { return m_HighestLevel; }

private:
    std::map<uint8_t, T_VipInfo> m_Levels;
    uint8_t m_HighestLevel = 0;
};
