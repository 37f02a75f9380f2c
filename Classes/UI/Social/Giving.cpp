/*
 * Lists the gifts that the friends manager holds, one row per gift id, and sends the player's
 * claims to it. Each showing builds the list anew; in between, checkGiftCell adds what is missing
 * and delGiftCell takes rows away. A gift gets no row until its sender's record is known.
 */
#include "Giving.h"

#include "CommonTexts.h"
#include "FriendRules.h"
#include "FriendsManager.h"
#include "PlayerCard.h"
#include "RowsById.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextAmount = 40420;
constexpr uint16_t kTextLeftToday = 40422;
constexpr uint16_t kTextNoGifts = 41402;

} // namespace

bool CGiving::init()
{
    const Page page(this);
    m_Gifts = page.add({}, RowsById::create(114, kTextNoGifts));
    m_Remaining = page.text({30, RowsById::kFooter}, 37).leftEnd().fit(355);
    page.button({510, RowsById::kFooter}, "new_ui/FriendsAll_Btn.png", textOf(40421), &CGiving::OnReceiveSentBtnClick)
        .scale(0.9f);
    return true;
}

void CGiving::setUpdate(bool show, unsigned)
{
    if (!show)
        return;
    m_Gifts->clear(); // the gifts have grown older
    checkGiftCell();
    refreshResidualInfo();
}

void CGiving::refreshResidualInfo()
{
    const int collected = CFriendsManager::Instance()->GetReceiveGiftNum();
    // Held at 0, so that a count above kGiftsPerDay doesn't read as a negative rest.
    m_Remaining->setString(formatText(kTextLeftToday, std::max(kGiftsPerDay - collected, 0)));
}

// A hidden page is skipped, because setUpdate fills the list at the next showing.
void CGiving::checkGiftCell()
{
    if (!isVisible())
        return;
    for (const auto& [id, gift] : CFriendsManager::Instance()->GetGiftInfos())
        if (!m_Gifts->find(id))
            addGiftCell(gift);
}

void CGiving::addGiftCell(const T_FriendGift& gift)
{
    // No card can be drawn without the sender's record. The friends screen calls checkGiftCell
    // again after each friend it adds, which gives the gift another chance.
    const MSG_RESP_PLAYER_BASEINFO* sender = CFriendsManager::Instance()->GetFriendsBaseInfo(gift.senderId);
    if (!sender)
        return;

    const int32_t id = gift.id;
    const Page row = m_Gifts->fill(id);
    row.picture({}, kPlayerRowPicture);
    addPlayerCard(row, *sender);
    row.text({75, -24}, 34, ageText(gift.time)).color(kAgeColor).fit(130);
    row.button({222, 16}, "new_ui/btn_6.png", textOf(kTextClaim), [this, id] { OnReceiveBtnClick(id); }).scale(0.9f);
    row.text({222, -30}, 34, formatText(kTextAmount, gift.amount.get())).color(kMint).fit(130);
}

void CGiving::delGiftCell(int gift)
{
    m_Gifts->remove(gift);
}

void CGiving::OnReceiveBtnClick(int32_t gift)
{
    playClick();
    CFriendsManager::Instance()->RequestReceiveGift(gift);
}

void CGiving::OnReceiveSentBtnClick()
{
    playClick();
    CFriendsManager::Instance()->RequestAllReceiveGift();
}
