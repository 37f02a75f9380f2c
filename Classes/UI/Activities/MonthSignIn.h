#pragma once

#include "PopupScreen.h"
#include "activity_events.h"

class CZRLabelFont;
class CZRTableView;
class Page;

/// The month's calendar of rewards, of which the player takes the next one once a day.
class CMonthSignIn : public PopupScreen, public MonthSignInEvents {
public:
    static CMonthSignIn* create() { return engine::makeWithInit<CMonthSignIn>(); }
    bool init() override;

    void checkMonthSign() override;
    void refresh() override;
    void respMonSign(const MSG_RESP_MONSIGNING& reply) override;

private:
    void onShow(unsigned) override;
    void onHide() override;
    void createMonthSign();
    void addDay(const Page& row, int slot);
    void leaveUnsigned();
    void OnCloseBtnClicked();
    void OnRewardBgBtnClicked();

    CZRTableView* m_Calendar = nullptr;
    CZRLabelFont* m_SignedDays = nullptr;
    CZRLabelFont* m_Status = nullptr;
    /// Whether it came by itself, with the home screen's checks waiting behind it.
    bool m_Greets = false;
};
