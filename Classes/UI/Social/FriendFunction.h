#pragma once

#include "PopupScreen.h"
#include "social_events.h"

class CZRButton;

/// What the player can do with one friend.
class CFriendFunction : public PopupScreen, public FriendFunctionEvents {
public:
    static CFriendFunction* create() { return engine::makeWithInit<CFriendFunction>(); }
    bool init() override;

    void setTargetID(int64_t user) { m_Target = user; }
    void setManualBtnState() override;
    /// For a friendship that has ended.
    void closeIfAbout(int64_t user);

private:
    void onShow(unsigned) override { setManualBtnState(); }
    void giveStamina();
    void askToRemove();

    int64_t m_Target = 0;
    CZRButton* m_Give = nullptr;
};
