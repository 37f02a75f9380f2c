/*
 * Puts friends, search, requests and gifts behind four tabs, and turns taps into requests to the
 * friends manager. The lists change when the manager calls back through the events interface, not
 * when a request is sent. Player records that come through refreshFriendsInfo are sorted by
 * purpose, and those of friends and applicants pass only if their id is already listed. The first
 * showing after a login asks for everybody's data; later showings reuse the rows. Both lists are
 * keyed by user id, which the buttons' handlers also carry.
 */
#include "Friends.h"

#include "CommonTexts.h"
#include "CountBadge.h"
#include "FriendFunction.h"
#include "FriendsManager.h"
#include "Giving.h"
#include "Player.h"
#include "PlayerCard.h"
#include "RowsById.h"
#include "Shell.h"
#include "StaticDB.h"
#include "TabBar.h"
#include "Toolkit.h"
#include "ZREditBox.h"

namespace {

constexpr uint16_t kTextTypeAName = 40131;
constexpr uint16_t kTextSearchPrompt = 40187;
constexpr uint16_t kTextFriends = 40383;
constexpr uint16_t kTextAdd = 40384;
constexpr uint16_t kTextRequests = 40385;
constexpr uint16_t kTextThatIsYou = 40563;
constexpr uint16_t kTextGifts = 40633;
constexpr uint16_t kTextFriendCount = 40694;
constexpr uint16_t kTextNoFriends = 41400;
constexpr uint16_t kTextNoRequests = 41401;

/// Of the give button in a friend's row, and of the apply button in the search result.
constexpr int kButtonTag = 10;
constexpr Vec2 kButtonPlace{218, 0};

CFriendsManager& manager()
{
    return *CFriendsManager::Instance();
}

} // namespace

bool CFriends::init()
{
    const HubFrame frame(this);
    addTabs(frame.top);
    addSearchPage(frame.top);

    m_Friends = frame.bottom.add({}, RowsById::create(114, kTextNoFriends));
    const Page friends(this, m_Friends);
    // The caption ends at 545 and the number starts at 555, so the gap between them stays 10
    // however wide either gets.
    friends.text({545, RowsById::kFooter}, 40, textOf(kTextFriendCount)).rightEnd();
    m_FriendCount = friends.text({555, RowsById::kFooter}, 59, "0").leftEnd().color(kGold).fit(60);

    m_Requests = frame.bottom.add({}, RowsById::create(114, kTextNoRequests, RowsById::kNoFooter));
    m_Giving = frame.bottom.add({}, CGiving::create());

    // Has to follow the building of every page, because showTab touches each of them as well as
    // the tab bar and the edit box.
    showTab(kFriendsInfoList);
    refreshFriendWaitTipInfo();
    refreshFriendGivingTipInfo();
    return true;
}

void CFriends::addTabs(const Page& top)
{
    // The order must match E_FRIENDS_INFO_TYPE: tabs are looked up by those values, and a tab's
    // number is cast back to one.
    const std::string captions[] = {textOf(kTextFriends), textOf(kTextAdd), textOf(kTextRequests), textOf(kTextGifts)};
    m_Tabs = top.add({102, 775}, TabBar::create(captions, {}));
    // Unlike other tabs, these also answer while they are selected.
    for (int tab = 0; tab < std::ssize(captions); ++tab)
        Placed(this, m_Tabs->tab(tab)).on(kLayerEventUpInside, [this](Node* sender) { OnMenuClick(sender); });

    m_RequestBadge = Page(this, m_Tabs->tab(kFriendsInfoWait)).add({55, 25}, CountBadge::create());
    m_GiftBadge = Page(this, m_Tabs->tab(kFriendsInfoGiving)).add({55, 25}, CountBadge::create());
}

void CFriends::addSearchPage(const Page& top)
{
    const auto page = top.group();
    page.picture({240, 700}, "new_ui/FriendSearch_bg.png");
    m_EditBox = page.add({40, 685}, ZREditBox::create(395, 30, 5, 0, 25));
    m_EditBox->SetDefaultTextColor(kGrey);
    m_EditBox->SetInputTextColor(kMint);
    m_EditBox->SetCursorColor(kWhite);
    m_EditBox->setDefaultText(textOf(kTextSearchPrompt));
    m_EditBox->setInputMaxLength(32);
    // Lines up with the apply button of the result below: 320 + 218 = 538, and the result's group
    // also starts at x 320.
    page.button(Vec2(320 + kButtonPlace.x, 700), "new_ui/btn_5.png", textOf(40395), &CFriends::OnSearchBtnClicked);
    m_SearchResult = page.group({320, 600});
    m_SearchPage = page;
}

void CFriends::onShow(unsigned)
{
    // Selects the tab that is already selected, since onHide has switched off the edit box and the
    // gift page and one of them may be needed again.
    showTab(static_cast<E_FRIENDS_INFO_TYPE>(m_Tabs->selected()));
    // Lets the requests below run once per login; refreshAfterLogin lowers the flag again.
    if (std::exchange(m_HasAsked, true))
        return;

    manager().RequestAllFriendsBaseInfo();
    SetFriendNum(uint8_t(manager().GetFriendsUserIDNum()));
    // A list is told to await rows only if the manager counts somebody for it, as no row would
    // come for an empty one.
    if (manager().GetFriendsUserIDNum() > 0)
        m_Friends->awaitRows();
    if (manager().GetFriendsWaitUserIDNum() > 0)
        m_Requests->awaitRows();
}

void CFriends::onHide()
{
    m_EditBox->SetEditEnable(false);
    m_Giving->setShow(false); // so that it fills itself anew
    initSearchInfo();
}

/// The new manager knows nobody yet.
void CFriends::refreshAfterLogin()
{
    m_Friends->clear();
    m_Requests->clear();
    SetFriendNum(0);
    refreshFriendWaitTipInfo();
    refreshFriendGivingTipInfo();
    // Has to be lowered before onShow runs, or that would return early and never ask the new
    // manager.
    m_HasAsked = false;
    // Runs even on a visible screen: it closes the gift page and drops the search result, so that
    // onShow starts from the same state as after a real hiding.
    onHide();
    if (isVisible())
        onShow(0);
}

// The tabs

void CFriends::OnMenuClick(const Node* tab)
{
    playClick();
    showTab(static_cast<E_FRIENDS_INFO_TYPE>(tab->tag()));
}

void CFriends::showTab(E_FRIENDS_INFO_TYPE tab)
{
    // Exactly one page is visible afterwards. The edit box is switched along with the search page,
    // so that it takes no input under another tab.
    m_Tabs->select(tab);
    m_Friends->setVisible(tab == kFriendsInfoList);
    m_SearchPage->setVisible(tab == kFriendsInfoSearch);
    m_EditBox->SetEditEnable(tab == kFriendsInfoSearch);
    m_Requests->setVisible(tab == kFriendsInfoWait);
    m_Giving->setShow(tab == kFriendsInfoGiving);
    // A search result doesn't outlive a change of tab, nor a second tap on the search tab itself.
    initSearchInfo();
}

void CFriends::refreshFriendWaitTipInfo()
{
    m_RequestBadge->setCount(manager().GetFriendsWaitUserIDNum());
}

void CFriends::refreshFriendGivingTipInfo()
{
    m_GiftBadge->setCount(manager().GetGiftNum());
}

void CFriends::refreshFriendsInfo(uint8_t purpose, const MSG_RESP_PLAYER_BASEINFO& player)
{
    // The player card draws its portrait and power from the first hero. A record whose first hero
    // isn't in the static data is therefore dropped, whatever its purpose.
    if (!CStaticDB::Instance()->getHeroInfo(player.heroes[0].baseId))
        return;
    if (purpose == kPurposeSearch)
        showSearchResult(player);
    else if (purpose == kPurposeFriend && m_Friends->find(player.userId))
        addFriendsCell(player);
    else if (purpose == kPurposeApplicant && m_Requests->find(player.userId))
        addFriendsWaitCell(player);
}

// The friends

void CFriends::addFriendsCell(const MSG_RESP_PLAYER_BASEINFO& player)
{
    // The handlers keep the id by value, because they run long after the caller's record may be
    // gone.
    const int64_t user = player.userId;
    const Page row = m_Friends->fill(user);
    row.rowButton({}, kPlayerRowPicture, [this, user] { OnFunctionBtnClick(user); });
    addPlayerCard(row, player);
    // The tag is how showGiveButton finds this button later. It starts hidden if the manager
    // already counts the user as given to.
    row.button(kButtonPlace, "new_ui/btn_6.png", textOf(kTextGive), [this, user] { OnManualClick(user); })
        .tag(kButtonTag)
        .shown(!manager().IsGivingUserID(user));

    // Their gifts can have rows now.
    m_Giving->checkGiftCell();
}

// Also closes the popup of actions if it is about this user, so that it doesn't offer actions on a
// friendship that has ended.
void CFriends::delFriendsCell(int64_t user)
{
    m_Friends->remove(user);
    popups()->getFriendFunction()->closeIfAbout(user);
}

void CFriends::SetFriendNum(uint8_t count)
{
    m_FriendCount->setNumber(count);
}

// A user without a row is passed over. A row that is found must carry the tagged button, which
// addFriendsCell gives it.
void CFriends::showGiveButton(int64_t user, bool show)
{
    if (const Node* row = m_Friends->find(user))
        row->childByTag(kButtonTag)->setVisible(show);
}

void CFriends::closeGivingBtn(int64_t user)
{
    showGiveButton(user, false);
}

// Works both ways: unlike closeGivingBtn, it also brings a button back when the manager no longer
// counts that user as given to.
void CFriends::refreshGivingBtns()
{
    for (const int64_t user : m_Friends->ids())
        showGiveButton(user, !manager().IsGivingUserID(user));
}

void CFriends::OnManualClick(int64_t user)
{
    playClick();
    manager().RequestGiving(user);
    // Hidden at once, without waiting for a reply, so that a second tap can't ask for the same
    // gift again.
    closeGivingBtn(user);
}

void CFriends::OnFunctionBtnClick(int64_t user)
{
    playClick();
    CFriendFunction* actions = popups()->getFriendFunction();
    // Set before the popup shows, because showing it runs setManualBtnState, which should find the
    // new target in place.
    actions->setTargetID(user);
    actions->setShow(true);
}

// The search

void CFriends::OnSearchBtnClicked()
{
    playClick();
    // A text equal to the prompt counts as nothing typed, since the box has the prompt as its
    // default text. The player's own name is turned away here without a request.
    const std::string& name = m_EditBox->GetText();
    if (name == textOf(kTextSearchPrompt))
        openTip(kTextSearchPrompt);
    else if (name.empty())
        openTip(kTextTypeAName);
    else if (name == CPlayer::Instance()->getName())
        openTip(kTextThatIsYou);
    else
        manager().RequestFriendsBaseInfo(0, name, kPurposeSearch);
}

void CFriends::showSearchResult(const MSG_RESP_PLAYER_BASEINFO& player)
{
    // Without this a second result would be drawn over the first, and two buttons would share the
    // tag.
    initSearchInfo();
    const Page row(this, m_SearchResult);
    row.picture({}, kPlayerRowPicture);
    addPlayerCard(row, player);
    row.button(kButtonPlace, "new_ui/btn_6.png", textOf(kTextAdd),
               [this, name = player.name.str()] { OnApplyClick(name); })
        .tag(kButtonTag);
}

void CFriends::initSearchInfo()
{
    m_SearchResult->removeAllChildren();
}

// Does nothing while there is no result, as the group then has no child with the tag.
void CFriends::setApplyBtnShow(bool show)
{
    if (Node* button = m_SearchResult->childByTag(kButtonTag))
        button->setVisible(show);
}

void CFriends::OnApplyClick(const std::string& name)
{
    playClick();
    manager().RequestFriendsApply(name);
}

// The requests

void CFriends::addFriendsWaitCell(const MSG_RESP_PLAYER_BASEINFO& player)
{
    const int64_t user = player.userId;
    const Page row = m_Requests->fill(user);
    row.picture({}, kPlayerRowPicture);
    addPlayerCard(row, player);
    row.button({115, -22}, "new_ui/btn_5.png", textOf(40400), [this, user] { OnAgreeClick(user, false); }).scale(0.8f);
    row.button({233, -22}, "new_ui/btn_6.png", textOf(40399), [this, user] { OnAgreeClick(user, true); }).scale(0.8f);
}

void CFriends::delFriendsWaitCell(int64_t user)
{
    m_Requests->remove(user);
}

// Neither answer removes the row here. It stays until delFriendsWaitCell is called for the user.
void CFriends::OnAgreeClick(int64_t user, bool agrees)
{
    playClick();
    if (agrees)
        manager().RequestFriendsAgree(user);
    else
        manager().RequestFriendsReject(user);
}
