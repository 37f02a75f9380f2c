#pragma once

// What the screens share on which rewards are claimed.

#include "CommonTexts.h"
#include "Player.h"
#include "VipManager.h"

constexpr uint16_t kTextClaimed = 40365;

/// Level 0 without privileges while the VIP levels are unknown.
inline T_VipInfo playersVipLevel()
{
    const T_VipInfo* level = CVipManager::Instance()->GetPlayerVipInfo(CPlayer::Instance());
    return level ? *level : T_VipInfo{};
}
