/*
 * Records what a connection reports to its shell, so that a test can read it back from public
 * members. Events with an order go into lists, while states keep just their latest value. Two
 * members also work the other way: a test can set `battle` and `connectStart`, and the connection
 * gets them through the getters.
 */
#pragma once

#include "ShellLink.h"

#include <map>
#include <set>
#include <string>
#include <vector>

/// As much of a shell as a connection needs. It keeps what it is told.
class ConnectedShell : public ShellLink {
public:
    void openCommonTip(const std::string& text, const std::string&, E_Tip_Type kind) override
    {
        tips.push_back(text);
        // Losing the net also ends the started state, until setConnectStart() or the test turns it
        // on again.
        if (kind == kTipNetLost) {
            ++lostTips;
            connectStart = false;
        }
    }
    void setScreenTip(const std::string& text, TipColor) override { tips.push_back(text); }
    void setPopupShow(E_Popup popup, bool show) override { popups[popup] = show; }
    // A set, so a holder registered twice is gone after one unregister.
    void registerWaitControl(E_Wait_Holder holder) override { waits.insert(holder); }
    void unregisterWaitControl(E_Wait_Holder holder) override { waits.erase(holder); }
    void openGuide(int guide) override { openedGuides.push_back(guide); }
    void finishGuide(int guide) override { finishedGuides.push_back(guide); }
    bool runScene(E_Scene_State state) override
    {
        scenes.push_back(state);
        return true;
    }
    // Counts up before answering, so the first number is 1.
    uint32_t getSeqID() override { return ++sequence; }
    void setConnectStart(bool on) override { connectStart = on; }
    bool getConnectStart() const override { return connectStart; }
    void setDeviceID(const std::string& id) override { deviceId = id; }
    void setAddressInfo(unsigned id, std::string_view address) override { addresses[id] = address; }
    void setReadEmailNums(unsigned count) override { unreadMail = count; }
    PveBattle* getPveBattle() override { return battle; }

    /// Of the common tip and of the screen tips alike.
    std::vector<std::string> tips;
    int lostTips = 0;
    std::map<E_Popup, bool> popups;
    std::set<E_Wait_Holder> waits;
    std::vector<int> openedGuides;
    std::vector<int> finishedGuides;
    std::vector<E_Scene_State> scenes;
    uint32_t sequence = 0;
    bool connectStart = true;
    std::string deviceId;
    std::map<unsigned, std::string> addresses;
    unsigned unreadMail = 0;
    PveBattle* battle = nullptr;
};
