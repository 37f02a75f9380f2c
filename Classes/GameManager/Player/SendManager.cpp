/*
 * Sends a combo to the server only when it exceeds the player's stored best; the result is true
 * either way.
 */
#include "SendManager.h"

#include "Player.h"
#include "SendLink.h"

bool CSendManager::SendToServer(E_Send_Type type, int value)
{
    if (type == kSendTypeCombo && value > CPlayer::Instance()->getAchieveValue(kMarkBestCombo))
        SendLink::get().SendMsg(
            MSG_REQUEST_ACHIEVEMENT_UPDATE{.mark = kMarkBestCombo, .value = static_cast<uint32_t>(value)});
    return true;
}
