/*
 * Runs the login screen as a series of questions, of which ask() shows one at a time on a shared
 * panel. A device login goes from the mode, by way of a typed id if wanted, to the list of
 * servers; an account login goes through the PlatformManager, and addSrvList() brings its servers.
 * Choosing a server stores its key and starts the scene kSceneStateDownXML. With a publisher's
 * login the panel stays hidden at first, and a pulsing icon invites a touch instead.
 */
#include "ModeSel.h"

#include "AudioManager.h"
#include "CommonTexts.h"
#include "Login.h"
#include "MidAddressManager.h"
#include "PlatformManager.h"
#include "Shell.h"
#include "Toolkit.h"
#include "ZREditBox.h"

namespace {

constexpr uint16_t kTextNoPracticeFight = 41800;

// The values serve as button tags and come back in OnBgBtnClicked().
enum Mode { kModeDevice, kModeTypedId, kModeAccount, kModeBattle };

/// The panel stands low, and the heroes step up behind it, so that it hides neither them nor the game's name.
constexpr Vec2 kPanelShift{0, -230};
constexpr Vec2 kHeroesOverPanel{320, 628};
constexpr float kHeroesScaleOverPanel = 0.62f;

std::string deviceIdPrompt()
{
    return word("点击输入设备ID");
}

/// The servers that a device can log in to, in the order of their addresses in Config.xml.
AddressTable::Pieces deviceServers()
{
    AddressTable::Pieces names;
    // Keys count from 1, so the four names get 1 to 4. The key of the chosen row ends up in
    // setUrlid(), so a name put in the middle would shift those after it.
    for (unsigned key = 1; const char* name : {"Halvory_测试1服", "Halvory_测试2服", "Zorrin服务器", "内网服务器"})
        names[key++] = word(name);
    return names;
}

void playModeClick()
{
    AudioManager::Instance()->PlayAudioEffect(kSoundRipple);
}

void logInWithAccount()
{
    // Without servers an account login could not go on, so the list is fetched again and the
    // player has to press once more.
    if (CMidAddressManager::Instance()->getMidListNums() == 0) {
        logInfo("Download midsrv.xml Fail!");
        floatTip(kTextUnreachable);
        CMidAddressManager::Instance()->Init();
        return;
    }
    gameManager()->setLoginWay(kLoginWayAccount);
    PlatformManager::Instance()->Login();
}

} // namespace

bool CModeSel::init()
{
    if (!CZRUpdateLayer::init())
        return false;

    CLogin::addValley(this);
    const Page page(this);
    // Hidden and half faded until setUpdate() plays the opening and brings the heroes to full
    // opacity.
    m_Opening = page.animation({320, 480}, "Js_kaitou").hidden();
    m_Heroes = page.picture({320, 480}, "new_02/LoginHero.png").opacity(100);

    const auto panel = page.group(kPanelShift);
    m_Panel = panel;
    panel.picture({320, 480}, "new_ui/FrienUi_BG.png");
    m_Title = panel.text({320, 660}, 46).color(kGold).fit(480);
    createModeButtons(panel);
    createDeviceIdForm(panel);
    m_Servers = panel.list({75, 264}, {490, 360}, {490, 80});

    // Leaving early here keeps m_EnterIcon null, which SetEnterBtnVisible() takes as the sign that
    // there is no icon to switch.
    if (PlatformManager::Instance()->GetLoginType() != kLoginTypePublisher) {
        ask(Question::Mode);
        return true;
    }
    m_EnterIcon = page.picture({320, 110}, "new_ui/BeginGameIcon.png").hidden();
    gameManager()->setLoginWay(kLoginWayAccount);
    ask(Question::None);
    return true;
}

void CModeSel::createModeButtons(const Page& page)
{
    const auto modes = page.group();
    m_Modes = modes;
    const auto button = [&](Mode mode, float y, std::string_view picture) {
        return modes.button({320, y}, picture, &CModeSel::OnBgBtnClicked).tag(mode);
    };
    button(kModeDevice, 565, "new_ui/btn_Play.png").caption(word("正常模式登陆"), 49, {0, 3});
    button(kModeTypedId, 462, "new_ui/btn_13.png").caption(word("自定义设备ID登陆"), 41, {0, 2});
    button(kModeAccount, 387, "new_ui/btn_13.png").caption(word("Halvory通行证登陆"), 41, {0, 2});
    button(kModeBattle, 312, "new_ui/btn_13.png").caption(word("战斗模式"), 41, {0, 2});
}

void CModeSel::createDeviceIdForm(const Page& page)
{
    const auto form = page.group();
    m_DeviceIdForm = form;
    form.text({320, 550}, 42, word("请自定义设备ID:")).fit(480);
    form.button({220, 345}, "new_ui/btn_5.png", word("取  消"), &CModeSel::OnCancelBtnClick);
    form.button({420, 345}, "new_ui/btn_6.png", word("确  定"), &CModeSel::OnSureBtnClick);

    m_DeviceId = addEditField(form, {320, 470});
    m_DeviceId->setDefaultText(deviceIdPrompt());
}

void CModeSel::_createViewServer(unsigned key, const std::string& name)
{
    const auto row =
        Page(this).cell(m_Servers, key).rowButton({245, 40}, "new_ui/btn_13.png", &CModeSel::_OnServerBtnClicked);
    // _OnServerBtnClicked() reads the key back from this tag.
    row.tag(static_cast<int>(key));
    row.picture({-155, 2}, "new_03/RadioBG.png").scale(0.85f);
    row.picture({-155, 2}, "new_03/Radio.png").scale(0.85f);
    row.text({10, 2}, 41, name).fit(280);
}

// Sets every part anew from the question alone, so it can be called from any state and in any
// order. Question::None hides the panel and puts the heroes back in the middle at full size.
void CModeSel::ask(Question question)
{
    const bool asks = question != Question::None;
    m_Panel->setVisible(asks);
    m_Heroes->setPosition(asks ? kHeroesOverPanel : kDesignSize.middle());
    m_Heroes->setScale(asks ? kHeroesScaleOverPanel : 1);

    // The typed id keeps the title of the mode question, since only the server list has one of its
    // own.
    m_Title->setString(question == Question::Server ? word("请选择服务器") : word("请选择登陆模式"));
    m_Modes->setVisible(question == Question::Mode);
    m_DeviceIdForm->setVisible(question == Question::DeviceId);
    // The field is switched apart from its form, so that it takes input only while its question is
    // asked.
    m_DeviceId->SetEditEnable(question == Question::DeviceId);
    m_Servers->setVisible(question == Question::Server);
}

void CModeSel::setUpdate(bool show, unsigned)
{
    if (!show)
        return m_DeviceId->SetEditEnable(false);
    m_Opening->setVisible(true);
    m_Opening->play("Js_kaitou");
    // The icon waits for the end of the one-second fade.
    m_Heroes->run(sequence(fadeTo(1, 255), call(this, &CModeSel::SetEnterBtnVisible, true)));
}

void CModeSel::SetEnterBtnVisible(bool visible)
{
    if (!m_EnterIcon)
        return;
    visible = visible && !m_Panel->isVisible(); // a quick host may have logged in while the heroes faded in
    // Touch goes on and off together with the icon, so that a touch meant for the panel does not
    // start a login.
    setTouchEnabled(visible);
    m_EnterIcon->setVisible(visible);
    // An earlier pulse is ended first; otherwise a second call would run two of them on the same
    // icon.
    m_EnterIcon->stopAllActions();
    if (visible)
        m_EnterIcon->run(pulse(1.5f, 1.1f, 1));
}

bool CModeSel::onTouchBegan(const Touch&)
{
    // Not the slow repeats but a new request decides now whether the player gets in or gets a message.
    if (CMidAddressManager::Instance()->getMidListNums() == 0)
        CMidAddressManager::Instance()->Init();
    PlatformManager::Instance()->Login();
    return true;
}

// For an account the names come in one string, parted by '#'. For a device the argument is ignored
// and the fixed list is used.
void CModeSel::addSrvList(const std::string& names)
{
    AddressTable::Pieces servers;
    if (gameManager()->getLoginWay() == kLoginWayAccount)
        AddressTable::getShearURL(names, '#', servers);
    else
        servers = deviceServers();
    if (servers.empty())
        logInfo("config url is empty!");

    // Rows of an earlier call are dropped first, as the player may cancel, choose another mode and
    // come here again.
    m_Servers->updateContent({});
    for (const auto& [key, name] : servers)
        _createViewServer(key, name);
    ask(Question::Server);
}

void CModeSel::OnBgBtnClicked(Node* sender)
{
    playModeClick();
    switch (sender->tag()) {
    case kModeDevice: return logInAsDevice(kLoginWayMac, PlatformManager::Instance()->GetLoginIdentity());
    case kModeTypedId: return ask(Question::DeviceId);
    case kModeAccount: return logInWithAccount();
    case kModeBattle:
        if (!gameManager()->initBattleTest())
            openTip(kTextNoPracticeFight);
    }
}

void CModeSel::OnSureBtnClick()
{
    playModeClick();
    const std::string id = m_DeviceId->GetText();
    // Text equal to the prompt counts as no entry, so the prompt can't become a device id.
    if (id.empty() || id == deviceIdPrompt())
        floatTip(word("请输入设备ID"));
    else if (id.find(' ') != std::string::npos)
        floatTip(word("输入内容含非法字符"));
    else
        logInAsDevice(kLoginWayDeviceID, id);
}

void CModeSel::OnCancelBtnClick()
{
    playModeClick();
    ask(Question::Mode);
}

// The login way has to be set before addSrvList(), which reads it to decide between the device
// servers and the names it is given.
void CModeSel::logInAsDevice(E_Login_Way way, const std::string& id)
{
    gameManager()->setLoginWay(way);
    gameManager()->setDeviceID(id);
    addSrvList({});
}

void CModeSel::_OnServerBtnClicked(Node* sender)
{
    playModeClick();
    // The key is stored before the scene changes, so that it is already there when the next scene
    // begins.
    gameManager()->setUrlid(static_cast<unsigned>(sender->tag()));
    gameManager()->runScene(kSceneStateDownXML);
}
