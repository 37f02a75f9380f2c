/*
 * Builds the settings page as a grid of picture buttons and sends a click on one of them to its
 * page, popup or platform call. The option's number ties the steps together: init() uses it for
 * the picture and the caption and stores it as the button's tag, and the click handler reads that
 * tag back. The account button takes its caption and its action from the same function, so that
 * the two agree on what the host offers.
 */
#include "SettingMain.h"

#include "DownXML.h"
#include "GameQuestion.h"
#include "HostBridge.h"
#include "PlatformManager.h"
#include "Shell.h"
#include "ShopRecords.h"
#include "Store.h"
#include "Toolkit.h"
#include "hub_events.h"

namespace {

/// As their pictures are numbered.
enum Option { kAtlas, kNews, kSound, kHelp, kQuestionnaire, kAccount, kOptions };

constexpr Color kCaptionColor{254, 222, 163};
constexpr uint16_t kTextHeroBook = 40495;
constexpr uint16_t kTextNews = 40502;
constexpr uint16_t kTextSound = 40503;
constexpr uint16_t kTextQuestions = 40734;
constexpr uint16_t kTextHelp = 40736;
constexpr uint16_t kTextAnsweredAlready = 40741;
constexpr uint16_t kTextNoNews = 40743;

struct AccountAction {
    uint16_t caption;
    void (PlatformManager::*act)();
};

/// The most that the host offers.
AccountAction accountAction()
{
    // The order decides: with both flags at "1" the manager view wins over the logout, and with
    // neither the button closes the game.
    if (g_strHasManager == "1")
        return {40763, &PlatformManager::OpenManagerView};
    if (g_strHasLogout == "1")
        return {40676, &PlatformManager::Logout};
    return {40115, &PlatformManager::CloseGame};
}

void openNews()
{
    const std::string notice = DownXMLEvents::get().getGameNotice();
    notice.empty() ? floatTip(kTextNoNews) : gameManager()->openNotice(notice, kNoticeAnnouncement);
}

void openSound()
{
    SettingSoundEvents::get().setEnterBattle(false);
    popups()->openPopup(kPopupSettingSound);
}

/// The reply with a new token opens the page itself.
void openHelp()
{
    if (PlatformManager::Instance()->IsReGetMSToken())
        sendAndWait(MSG_REQUEST_CSA_TOKEN{});
    else
        PlatformManager::Instance()->OpenMoveServerUI();
}

} // namespace

bool CSettingMain::init()
{
    const HubFrame frame(this);
    // Indexed by Option, so the order must follow the enum. An entry forgotten here would silently
    // become caption 0.
    const uint16_t captions[kOptions] = {kTextHeroBook, kTextNews,      kTextSound,
                                         kTextHelp,     kTextQuestions, accountAction().caption};
    const bool hasHelp = gameManager()->getDownXML()->getGameInfo()->ad_mobile_support;

    // Counts the buttons drawn, not the options, so that a hidden help button leaves no gap. With
    // help the questionnaire has place 4, at x 320 and y 455; without it place 3, at x 150 and y
    // 455.
    int place = 0;
    for (int option = 0; option < kOptions; ++option) {
        if (option == kHelp && !hasHelp)
            continue;
        const Vec2 at(150 + 170 * (place % 3), 640 - 185 * (place / 3));
        frame.top.button(at, fmt::format("new_ui/SetIcons_{}.png", option), &CSettingMain::OnOptionPetBtnClicked)
            .tag(option)
            .range(1.42f) // down to the caption
            .caption(textOf(captions[option]), 39, {0, -80}, kCaptionColor);
        ++place;
    }

    const std::string version = fmt::format("Ver: {}:{}", g_strVer, Store::getString("SmallVersion", "0"));
    frame.bottom.text({600, 180}, 35, version).rightEnd().color(kGold);
    frame.backTo(kMainLayerTeamDisplay);
    return true;
}

void CSettingMain::OnOptionPetBtnClicked(const Node* sender)
{
    playClick();
    switch (sender->tag()) {
    case kAtlas: return turnTo(kMainLayerHeroAtlas);
    case kNews: return openNews();
    case kSound: return openSound();
    case kHelp: return openHelp();
    case kQuestionnaire:
        return GameQuestion::isAnswered() ? floatTip(kTextAnsweredAlready) : popups()->openPopup(kPopupGameQuestion);
    default: return (PlatformManager::Instance()->*accountAction().act)();
    }
}
