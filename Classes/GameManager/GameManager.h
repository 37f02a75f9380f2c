#pragma once

#include "AddressTable.h"
#include "GameSettings.h"
#include "MessageCallbacks.h"
#include "ShellLink.h"
#include "Singleton.h"
#include "StagedLoad.h"
#include "ZRUpdateLayer.h"

#include <array>
#include <memory>

class CBattleUI;
class CCurlResDown;
class CDownXML;
class CInitSelPet;
class CLogin;
class CMainMenu;
class CModeSel;
class CStateCenter;
class CTipLayerCenter;
class CZRScreenMask;
class PveBattle;

/// Holds the game together: starts it, builds its one scene, switches between the screens in it, and keeps the little
/// state that many of them share. After a change of account a new one starts from the logo.
///
/// The rooms below reach it as `ShellLink`, where the overridden operations are explained.
class CGameManager : public Singleton<CGameManager>,
                     public ShellLink,
                     public AddressTable,
                     public GameSettings,
                     public MessageCallbacks {
public:
    CGameManager();
    /// Takes the other managers with it.
    ~CGameManager() override;

    // Start and end

    /// Asks the host about the device, adapts to the view and runs `init` on the instance.
    static bool launch();
    /// Reads what the first screens need, builds the scene and shows the logo.
    bool init();
    /// One unit of the staged load; the loading screen calls it until it answers true.
    bool Load(float& progress) { return m_Load.Load(progress); }
    /// Starts a fight without a server: the stage of the setting "MapID". False if the tables lack something for it.
    bool initBattleTest();
    void reLogin() override;
    /// While this is set a restart is under way, and no further one is begun.
    void setChangeUser(bool changing) { m_ChangeUser = changing; }
    void closeGame() override;

    // Screens. Each is null until it has been made, and while the game has no such screen.

    bool runScene(E_Scene_State state) override;
    E_Scene_State getSceneState() const override { return m_SceneState; }
    CZRUpdateLayer* getScreen(E_Scene_State state) const { return m_Screens.at(state); }

    // Templates only so that a screen's header is needed where its getter is called, and not here.
    // clang-format off
    template <class T = CModeSel> T* getModeSel() const { return static_cast<T*>(getScreen(kSceneStateModeSel)); }
    template <class T = CDownXML> T* getDownXML() const { return static_cast<T*>(getScreen(kSceneStateDownXML)); }
    template <class T = CCurlResDown> T* getCurlResDown() const { return static_cast<T*>(getScreen(kSceneStateResDown)); }
    template <class T = CLogin> T* getLogin() const { return static_cast<T*>(getScreen(kSceneStateLogin)); }
    template <class T = CInitSelPet> T* getInitSelpet() const { return static_cast<T*>(getScreen(kSceneStateInitSelPet)); }
    template <class T = CMainMenu> T* getMainMenu() const { return static_cast<T*>(getScreen(kSceneStateMainMenu)); }
    template <class T = CBattleUI> T* getBattleUI() const { return static_cast<T*>(getScreen(kSceneStateBattle)); }
    // clang-format on

    CStateCenter* getStateCenter() const { return m_StateCenter; }
    CTipLayerCenter* getTipLayerCenter() const { return m_TipLayerCenter; }

    void createInitSelPet() override;
    void createBattleLayer() override;
    /// Leaves no screen current.
    void removeBattleUI();

    // The fight

    /// Null before the staged load.
    PveBattle* getPveBattle() override { return m_Battle.get(); }
    bool isBattleTest() const override { return m_BattleTest; }
    bool isDisplayTest() const override { return true; }
    float getHitWaitTime() const override { return getHitSlowWaitTime() + getHitQuickWaitTime(); }

    // Connection and login

    uint32_t getSeqID() override { return m_SeqID++; }
    uint32_t getTestSeqID() const { return m_SeqID; }
    void resetSeqID() { m_SeqID = 1; }

    /// Puts away whatever waited for the server, and remembers from where the game will come back.
    void noteConnectionLost();
    bool isOffline() const override;
    E_Connect_State getConnectState() const override { return m_ConnectState; }
    bool IsEnterGame() const { return m_EnteredGame; }
    void SetEnterGame(bool entered) override { m_EnteredGame = entered; }

    E_Login_Way getLoginWay() const override { return m_LoginWay; }
    void setLoginWay(E_Login_Way way) { m_LoginWay = way; }
    std::string getDeviceID() const override { return m_DeviceID; }
    void setDeviceID(const std::string& id) override { m_DeviceID = id; }
    /// The database server that the login has named.
    void setUrlid(unsigned index) override { AddressTable::setUrlid(index); }
    void setAddressInfo(unsigned id, std::string_view text) override { AddressTable::setAddressInfo(id, text); }
    const std::string& getPlayerLoginInfo() const { return m_LoginInfo; }
    void linkPlayerLoginInfo(const std::string& line) override { m_LoginInfo += line + '\n'; }

    /// When the game last left the foreground, in seconds since the epoch.
    uint32_t getTime() const { return m_LeaveTime; }
    void setTime(uint32_t time) { m_LeaveTime = time; }

    // What several screens share

    bool IsRefreshEmail() const { return m_RefreshEmail; }
    void setRefreshEmail(bool refresh) override { m_RefreshEmail = refresh; }
    unsigned getReadEmailNums() const override { return m_ReadEmailNums; }
    void setReadEmailNums(unsigned count) override { m_ReadEmailNums = count; }

    // Handed on to the state centre and the pop-up centre. During a restart there are none, and nothing happens.

    void openCommonTip(const std::string& text, const std::string& title, E_Tip_Type kind) override;
    void closeCommonTip() override;
    void setScreenTip(const std::string& text, TipColor color = TipColor::Green) override;
    void setScreenTipById(int textId) override;
    void openNotice(const std::string& text, E_Notice_Mode mode) override;
    void openRewards(E_Reward_Type source, const std::string& title, const std::string& caption,
                     std::span<const T_RewardInfos> rewards) override;
    void setPopupShow(E_Popup id, bool show) override;
    bool isPopupShown(E_Popup id) const override;
    void openCartoon(uint8_t number) override;
    void registerWaitControl(E_Wait_Holder holder = kWaitRequest) override;
    void unregisterWaitControl(E_Wait_Holder holder = kWaitRequest) override;
    void openItemBubble(uint16_t item, float x, float y) override;
    void closeItemBubble() override;
    void openGuide(int guide) override;
    void finishGuide(int guide) override;
    void noticeGuideContinue() override;
    void abandonGuide() override;
    void setConnectStart(bool started) override;
    bool getConnectStart() const override;

private:
    static void restart();

    // GameManager_Scene.cpp
    void _initScene();
    void _createSceneLayer(E_Scene_State state);
    void removeScreen(E_Scene_State state);
    void leaveScreen();
    void enterScreen(E_Scene_State state);

    // GameManager_Load.cpp
    void registerLoadSteps();
    bool _load_Static(int& done);
    bool _load_Plist(int& done);
    bool createUILayer(int& done);
    bool _loadInitUIPlist();
    static void loadForFirstScreens();
    static void _preloadTextureCache();

    engine::WeakPtr<engine::Scene> m_Scene;
    std::array<engine::WeakPtr<CZRUpdateLayer>, kSceneStateModeSel + 1> m_Screens;
    E_Scene_State m_SceneState = kSceneStateNone;

    engine::WeakPtr<CStateCenter> m_StateCenter;
    engine::WeakPtr<CTipLayerCenter> m_TipLayerCenter;
    engine::WeakPtr<CZRScreenMask> m_ScreenMask;
    bool m_ChangeUser = false;

    StagedLoad m_Load;
    int m_StaticCalls = 0;
    size_t m_SheetGroupsLoaded = 0;
    int m_LayerUnitsDone = 0;

    std::unique_ptr<PveBattle> m_Battle;
    bool m_BattleTest = false;

    uint32_t m_SeqID = 1;
    E_Connect_State m_ConnectState = kConnectFirst;
    bool m_EnteredGame = false;
    E_Login_Way m_LoginWay = kLoginWayMac;
    std::string m_DeviceID;
    std::string m_LoginInfo = "PlayerLoginInfo:";
    uint32_t m_LeaveTime = 0;

    bool m_RefreshEmail = false;
    unsigned m_ReadEmailNums = 0;
};
