#pragma once

#include "PopupScreen.h"

class CZRLabelFont;
class CZRTableView;
class VipHeader;

/// A page of privileges for each VIP level. It opens on the player's own.
class GameVip : public PopupScreen {
public:
    static GameVip* create() { return engine::makeWithInit<GameVip>(); }
    bool init() override;

private:
    void onShow(unsigned) override;
    void _changeVipInfo(int level);
    void OnBtnArrowClick(int step);
    void OnVIPPrivilegeClick();

    VipHeader* m_Vip = nullptr;
    CZRLabelFont* m_PageLabel = nullptr;
    CZRTableView* m_List = nullptr;
    int m_Page = 0;
};
