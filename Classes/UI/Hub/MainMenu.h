#pragma once

#include "ZRUpdateLayer.h"
#include "hub_events.h"

#include <array>

class BottomBar;
class CMoneyActionMg;
class PlayerPanel;
class TopBar;
struct ChildScreenRow;

/// The frame of all that happens outside a fight: two bars, and between them one child screen at a time. The child
/// screens are listed in ChildScreens.cpp; each is made when it is first needed, and then kept.
///
/// The overridden operations are explained in `MainMenuEvents`.
class CMainMenu : public CZRUpdateLayer, public MainMenuEvents {
public:
    static CMainMenu* create() { return engine::makeWithInit<CMainMenu>(); }
    bool init() override;
    bool onTouchBegan(const engine::Touch& touch) override;

    // Switching

    /// Nothing happens for a screen that the game doesn't have.
    void setLayerState(E_MainMenuLayer id) override;
    E_MainMenuLayer getLayerState() const override { return m_Current; }
    E_MainMenuLayer getLayerBefore() const { return m_Before; }
    void setLayerShow() override;
    void closeLayerChgShield() override;
    void actionMainBtn(Button button) override;
    /// Comes with every switch; the hero list also changes its name in place.
    void _setTitle();

    // The child screens

    void createChildLayer(E_MainMenuLayer id) override;
    bool isCreateChildLy(E_MainMenuLayer id) const override { return id < m_Children.size() && m_Children[id].created; }
    /// Makes the screen if need be, and doesn't show it. Null while the game has no such screen.
    CZRUpdateLayer* getChildLayer(E_MainMenuLayer id);

    // Templates only so that a screen's header is needed where its getter is called, and not here.
    // clang-format off
    template <class T = class CTeamDisplay> T* getTeamDisplay() { return child<T>(kMainLayerTeamDisplay); }
    template <class T = class CShopMain> T* getShopMain() { return child<T>(kMainLayerShopMain); }
    template <class T = class CAchiAndRewardMain> T* getAchiAndRewardMain() { return child<T>(kMainLayerAchiAndRewardMain); }
    template <class T = class CMailMain> T* getMailMain() { return child<T>(kMainLayerMailMain); }
    template <class T = class CHeroAtlas> T* getHeroAtlas() { return child<T>(kMainLayerHeroAtlas); }
    template <class T = class CHeroMenu> T* getHeroMenu() { return child<T>(kMainLayerHeroMenu); }
    template <class T = class CHeroList> T* getHeroList() { return child<T>(kMainLayerHeroList); }
    template <class T = class CHeroInfo> T* getHeroInfo() { return child<T>(kMainLayerHeroInfo); }
    template <class T = class CHeroIntensify> T* getHeroIntensify() { return child<T>(kMainLayerHeroIntensify); }
    template <class T = class CHeroEvolution> T* getHeroEvolution() { return child<T>(kMainLayerHeroEvolution); }
    template <class T = class CHeroFoster> T* getHeroFoster() { return child<T>(kMainLayerHeroFoster); }
    template <class T = class HeroRefing> T* getHeroRefing() { return child<T>(kMainLayerHeroRefing); }
    template <class T = class CHeroAdvance> T* getHeroAdvance() { return child<T>(kMainLayerHeroAdvance); }
    template <class T = class CTask> T* getTask() { return child<T>(kMainLayerTask); }
    template <class T = class CIntercourseMenu> T* getIntercourseMenu() { return child<T>(kMainLayerIntercourseMenu); }
    template <class T = class CFriends> T* getFriends() { return child<T>(kMainLayerFriends); }
    template <class T = class CFighterMenu> T* getFighterMenu() { return child<T>(kMainLayerFighterMenu); }
    template <class T = class CCopyMain> T* getCopyMain() { return child<T>(kMainLayerCopyMain); }
    template <class T = class CDungeon_Normal> T* getDungeonNormal() { return child<T>(kMainLayerDungeonNormal); }
    template <class T = class CReadyInfo> T* getReadyInfo() { return child<T>(kMainLayerReadyInfo); }
    template <class T = class CReinSel> T* getReinSel() { return child<T>(kMainLayerReinSel); }
    template <class T = class CDungeon_Active> T* getDungeonActive() { return child<T>(kMainLayerDungeonActive); }
    template <class T = class CWorld_Boss> T* getworldBoss() { return child<T>(kMainLayerWorldBoss); }
    template <class T = class ItemMain> T* getItem() { return child<T>(kMainLayerItemMain); }
    template <class T = class CBossHarmRank> T* getWroldBossHarmRank() { return child<T>(kMainLayerBossHarmRank); }
    template <class T = class RankMain> T* getRankMain() { return child<T>(kMainLayerRankMain); }
    template <class T = class CActivitiesMain> T* getActivitiesMain() { return child<T>(kMainLayerActivitiesMain); }
    template <class T = class CClimbTower> T* getClimbTower() { return child<T>(kMainLayerClimbTower); }
    // clang-format on

    // What the bars show

    void refreshName() override;
    void refreshLvl() override;
    void refreshExp() override;
    void refreshGold(int32_t before, int32_t now) override;
    void refreshCredit(int32_t before, int32_t now) override;
    void refreshManual() override;
    void refreshManualRecoverTime() override;
    void refreshAfterLogin() override;
    void setFriendsTip() override;
    /// Shows a dot on the home button while the home screen shows any.
    void setPageTipShow();
    Point getCurrencyPos(Counter counter) const override;
    void currencyAciton(Counter counter) override;

    /// Asks the server for the mailbox.
    static void RequestEmail();

private:
    struct Child {
        CZRUpdateLayer* screen = nullptr;
        /// Set already while the screen is being made.
        bool created = false;
    };

    template <class T>
    T* child(E_MainMenuLayer id)
    {
        return static_cast<T*>(getChildLayer(id));
    }

    void showFrame(const ChildScreenRow& row);
    void fillBars();
    void resetConnectLayer();
    void OnInfoBtnClicked(const engine::Node* sender);

    std::array<Child, kMainLayerClimbTower + 1> m_Children;
    E_MainMenuLayer m_Current = kMainLayerNone;
    E_MainMenuLayer m_Before = kMainLayerNone;

    engine::Node* m_Cloth = nullptr;
    engine::Node* m_Panel = nullptr;
    TopBar* m_TopBar = nullptr;
    BottomBar* m_BottomBar = nullptr;
    CMoneyActionMg* m_MoneyActions = nullptr;
    PlayerPanel* m_PlayerPanel = nullptr;
};
