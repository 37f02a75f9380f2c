/*
 * Shows a menu of what can be done with one friend, whose user id is m_Target. Giving stamina and
 * removing the friend are passed on to CFriendsManager, while chat and fight only float a tip.
 * Other code can renew the give button or close the menu when that friend's state changes.
 */
#include "FriendFunction.h"

#include "CommonTexts.h"
#include "Fittings.h"
#include "FriendsManager.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextRemoveThisFriend = 40204;
constexpr uint16_t kTextRemoveFriend = 40205;
constexpr uint16_t kTextChat = 40387;
constexpr uint16_t kTextFight = 40388;
constexpr uint16_t kTextClose = 40389;
constexpr uint16_t kTextQuestion = 40454;

} // namespace

bool CFriendFunction::init()
{
    const PopupFrame frame(this);
    const Page board = frame.panel({320, 533}, "new_ui/FrienUi_BG.png", {480, 540});
    addPopupTitlePicture(board, "new_ui/friendsFun_title.png");
    frame.text({320, 712}, 35, textOf(kTextQuestion)).color({251, 243, 211}).fit(420);

    // The buttons share one column and one look; only height, caption and handler differ.
    const auto action = [&](float y, uint16_t caption, const WidgetHandler& onClick) {
        return frame.button({320, y}, "new_ui/ViewFriend_Btn.png", onClick)
            .caption(textOf(caption), 41, {2, 0}, {255, 134, 1});
    };
    action(653, kTextChat, &floatNotOpenTip);
    m_Give = action(573, kTextGive, [this] { giveStamina(); });
    action(493, kTextFight, &floatNotOpenTip);
    action(413, kTextRemoveFriend, [this] { askToRemove(); });
    action(333, kTextClose, [this] { close(); });
    return true;
}

void CFriendFunction::setManualBtnState()
{
    // A hidden menu is left alone, so the button has to be renewed once the menu is visible. It is
    // unusable while a gift to this friend is already noted.
    if (isVisible())
        m_Give->setUsable(!CFriendsManager::Instance()->IsGivingUserID(m_Target), {100, 100, 100});
}

void CFriendFunction::closeIfAbout(int64_t user)
{
    // The menu stays open if the change concerns somebody else.
    if (user == m_Target)
        setShow(false);
}

void CFriendFunction::giveStamina()
{
    playClick();
    CFriendsManager::Instance()->RequestGiving(m_Target);
}

void CFriendFunction::askToRemove()
{
    playClick();
    // Nothing is removed yet: the manager remembers the friend first, and then the player is asked
    // to confirm.
    CFriendsManager::Instance()->SetDelUserID(m_Target);
    openTip(kTextRemoveThisFriend, kTipDelFriend, kTextRemoveFriend);
}
