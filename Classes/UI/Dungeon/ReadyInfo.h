#pragma once

#include "BattleRecords.h"
#include "HubScreen.h"
#include "dungeon_events.h"

/// Holds the stage and the helper between their choice and the fight, and asks the server to begin it. It is a child
/// of the main menu that is never shown.
class CReadyInfo : public HubScreen, public ReadyInfoEvents {
public:
    static CReadyInfo* create() { return engine::makeWithInit<CReadyInfo>(); }

    void setRealSelId(uint16_t stage) { m_Stage = stage; }
    /// Takes this helper along.
    void refreshReinInfo(const MSG_AID_DB& helper);
    /// The slot of the formation that the helper's hero takes, or `kNoAid`.
    void setReplaceIdx(uint8_t slot) { m_AidSlot = slot; }

    /// Sends the request that suits the player's fighting type. Without a connection nothing changes.
    void OnFighterBtnClicked();
    /// The same without a helper, for the fights that offer none.
    void fightAlone(uint16_t stage);
    void entryRefused() override;

private:
    void sendFighterMsg();
    void sendEliteMsg();
    void sendWroldBossMsg();
    /// Adds the helper to a request to enter, and sends it.
    template <class Request>
    bool enter(Request request);
    void useUpHelper();

    uint16_t m_Stage = 0;
    MSG_AID_DB m_Helper;
    uint8_t m_AidSlot = kNoAid;
};
