/*
 * Offers to send a friend request to the helper given by setReinInfo, which must be called before
 * the popup is shown. onShow fills the frame from that record, or leaves at once if the helper's
 * hero isn't in the tables. All exits here go through leave, because it also lets the dungeon
 * screen go on with its guide.
 */
#include "AddYrjpFriend.h"

#include "CommonTexts.h"
#include "Fittings.h"
#include "FriendRules.h"
#include "FriendsManager.h"
#include "HeroPortrait.h"
#include "OneLine.h"
#include "PlayerPower.h"
#include "Shell.h"
#include "StaticDB.h"
#include "Toolkit.h"
#include "dungeon_events.h"
#include "hub_events.h"

namespace {

constexpr uint16_t kTextLevel = 40386;
constexpr uint16_t kTextQuestion = 40508;
constexpr uint16_t kTextTitle = 41404;

constexpr int kGuideFriendOffer = 11;

} // namespace

bool AddYrjpFriend::init()
{
    const PopupFrame frame(this, kPopupPriority, {320, 469});
    addPopupTitle(frame.picture({320, 500}, "new_ui/PromptFrame_BG.png"), textOf(kTextTitle));

    frame.picture({190, 560}, "new_03/CommonBg_3.png");
    m_Name = frame.text({190, 560}, 5).fit(230);
    frame.picture({465, 560}, "new_03/FighterBg.png");
    frame.picture({380, 560}, "new_03/FightIcon.png");
    m_Power = frame.text({480, 560}, 40).color(kGold).fit(160);

    // Starts without a hero; _updateFriendInfo sets the helper's each time the popup is shown.
    m_Portrait = frame.add({140, 465}, HeroPortrait::create(0, {}));
    frame.picture({140, 380}, "new_03/PlayerLvBG.png");
    m_Level = frame.text({140, 380}, 40).fit(110);

    frame.text({400, 475}, 40, textOf(kTextQuestion)).fit(360);
    frame.button({310, 385}, "new_ui/btn_5.png", textOf(kTextCancel), &AddYrjpFriend::_OnCancelBtnClicked);
    frame.button({490, 385}, "new_ui/btn_6.png", textOf(kTextOk), &AddYrjpFriend::OnSureBtnClicked);
    return true;
}

void AddYrjpFriend::onShow(unsigned)
{
    // Checked before anything is drawn. It calls leave and not just setShow, so the reward guide
    // opens even when the offer is skipped.
    if (!CStaticDB::Instance()->getHeroInfo(m_Helper.baseId))
        return leave();
    _updateFriendInfo();
    popups()->openGuide(kGuideFriendOffer);
}

void AddYrjpFriend::_updateFriendInfo()
{
    m_Portrait->setHero(m_Helper.baseId);
    // The name was chosen by another player, so it is made to fit one line before it is shown.
    m_Name->setString(asOneLine(m_Helper.name.view()));
    m_Level->setString(fmt::format("{}{}", textOf(kTextLevel), m_Helper.level));
    m_Power->setNumber(powerOf(*CStaticDB::Instance(), lentHero(m_Helper)));
}

void AddYrjpFriend::OnSureBtnClicked()
{
    playGuidedClick();
    // The request names the helper by name, not by an id. The popup closes afterwards whether or
    // not the request went out.
    sendAndWait(MSG_REQUEST_FRIEND_ADD{.name = nameField(m_Helper.name.view())});
    leave();
}

void AddYrjpFriend::_OnCancelBtnClicked()
{
    playClick();
    leave();
}

void AddYrjpFriend::leave()
{
    setShow(false);
    // The reward guide belongs to the normal dungeon layer, so it opens only if the popup was
    // shown over that one.
    if (MainMenuEvents::get().getLayerState() == kMainLayerDungeonNormal)
        DungeonNormalEvents::get().openRewardGuide();
}
