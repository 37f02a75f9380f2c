#pragma once

#include "PopupScreen.h"
#include "item_events.h"

class CZRTableView;
class VipHeader;
struct T_GoodsInfo;

/// The packs of diamonds under the player's VIP level. Top-up is closed: whenever this is opened, it says so and hides.
class GameRecharge : public PopupScreen, public GameRechargeEvents {
public:
    static GameRecharge* create() { return engine::makeWithInit<GameRecharge>(); }
    bool init() override;
    void refresh() override;

private:
    void onShow(unsigned) override;
    void _createRechargeCell(const T_GoodsInfo& goods);
    void OnBuyRechargeClick(uint16_t goods);
    void _OnVIPPrivilegeClick();

    VipHeader* m_Vip = nullptr;
    CZRTableView* m_List = nullptr;
};
