#pragma once

#include "HubScreen.h"
#include "social_events.h"

class CGiving;
class CZRLabelFont;
class CountBadge;
class Page;
class RowsById;
class TabBar;
class ZREditBox;

/// The tabs of the friends screen.
enum E_FRIENDS_INFO_TYPE : uint8_t { kFriendsInfoList, kFriendsInfoSearch, kFriendsInfoWait, kFriendsInfoGiving };

/// The friends screen. It shows what the friends manager tells it, and hands the player's wishes on to the manager.
class CFriends : public HubScreen, public FriendsEvents {
public:
    static CFriends* create() { return engine::makeWithInit<CFriends>(); }
    bool init() override;

    void addFriendsCell(const MSG_RESP_PLAYER_BASEINFO& player) override;
    void addFriendsWaitCell(const MSG_RESP_PLAYER_BASEINFO& player) override;
    void refreshFriendsInfo(uint8_t purpose, const MSG_RESP_PLAYER_BASEINFO& player) override;
    void delFriendsCell(int64_t user) override;
    void delFriendsWaitCell(int64_t user) override;
    void SetFriendNum(uint8_t count) override;
    void initSearchInfo() override;
    void setApplyBtnShow(bool show) override;
    void closeGivingBtn(int64_t user) override;
    void refreshGivingBtns() override;
    void refreshFriendWaitTipInfo() override;
    void refreshFriendGivingTipInfo() override;
    void refreshAfterLogin() override;

private:
    void onShow(unsigned) override;
    void onHide() override;

    void addTabs(const Page& top);
    void addSearchPage(const Page& top);
    void showTab(E_FRIENDS_INFO_TYPE tab);
    void showSearchResult(const MSG_RESP_PLAYER_BASEINFO& player);
    void showGiveButton(int64_t user, bool show);

    void OnMenuClick(const engine::Node* tab);
    void OnFunctionBtnClick(int64_t user);
    void OnManualClick(int64_t user);
    void OnSearchBtnClicked();
    void OnApplyClick(const std::string& name);
    void OnAgreeClick(int64_t user, bool agrees);

    TabBar* m_Tabs = nullptr;
    CountBadge* m_RequestBadge = nullptr;
    CountBadge* m_GiftBadge = nullptr;

    RowsById* m_Friends = nullptr;
    CZRLabelFont* m_FriendCount = nullptr;
    engine::Node* m_SearchPage = nullptr;
    ZREditBox* m_EditBox = nullptr;
    /// Empty while there is none.
    engine::Node* m_SearchResult = nullptr;
    RowsById* m_Requests = nullptr;
    CGiving* m_Giving = nullptr;

    /// Whether the manager has been told to ask about everybody since the login.
    bool m_HasAsked = false;
};
