/*
 * Shows the privileges of one VIP level at a time, as a list under the player's own VIP header.
 * Opening it starts at the player's level, and the arrows step from the page shown last. Both ways
 * end in _changeVipInfo(), which keeps the page number, its label and the list in step.
 */
#include "GameVip.h"

#include "CommonTexts.h"
#include "Fittings.h"
#include "Shell.h"
#include "Toolkit.h"
#include "VipHeader.h"
#include "VipManager.h"
#include "VipPrivileges.h"

namespace {

/// For the levels 0 to 10, in a ring.
constexpr int kPages = 11;

} // namespace

bool GameVip::init()
{
    const PopupFrame frame(this);
    const Page board = frame.picture({320, 500}, "new_ui/PlayerInfoBG.png");
    addPopupTitle(board, word("VIP"));
    m_Vip = frame.add({320, 760}, VipHeader::create());
    frame.button({530, 706}, "new_ui/btn_6.png", textOf(kTextTopUp), &GameVip::OnVIPPrivilegeClick);

    frame.panel({320, 396}, "new_ui/RechargeCellBG.png", {580, 542});
    frame.picture({320, 625}, "new_ui/VipArrowBG.png");
    frame.button({100, 625}, "new_ui/Left_Btn.png", [this] { OnBtnArrowClick(-1); }).range(1.5f);
    frame.button({540, 625}, "new_ui/Left_Btn.png", [this] { OnBtnArrowClick(1); }).range(1.5f).rotation(180);
    frame.picture({230, 625}, "new_ui/icon_vip.png");
    m_PageLabel = frame.text({300, 625}, 64, "0").color(kGold);
    frame.picture({395, 625}, "new_ui/PrivilegeIcon.png");
    frame.picture({320, 585}, "new_ui/VipLine.png").scale(0.95f, 1);
    m_List = frame.list({50, 140}, {540, 435}, {540, 50});
    addCloseButton(board, &GameVip::close);
    return true;
}

void GameVip::onShow(unsigned)
{
    // Without data of the player's own the page stays as it was.
    if (const T_VipInfo* own = m_Vip->refresh())
        _changeVipInfo(own->level);
}

void GameVip::_changeVipInfo(int level)
{
    // Set before the lookup, so that a level without data shows its number over an empty list and
    // the arrows go on from there.
    m_Page = level;
    m_PageLabel->setNumber(level);
    m_List->clear();
    const T_VipInfo* info = CVipManager::Instance()->GetVipInfo(uint8_t(level));
    if (!info)
        return;

    for (const Privilege& privilege : privilegesOf(*info)) {
        const Page cell = Page(this).newCell(m_List);
        cell.picture({22, 25}, "new_ui/icon_star.png").scale(0.55f);
        CZRLabelFont* line = cell.text({45, 25}, 39, privilege.text).leftEnd().fit(485);
        // The digits are positions of characters in the text, which lets the numbers stand out in
        // gold within one label. A position without a character is passed over.
        for (const int digit : privilege.digits)
            if (Sprite* character = line->getChildOfBMFont(digit))
                character->setColor(kGold);
    }
}

void GameVip::OnBtnArrowClick(int step)
{
    // Adding the number of pages keeps the remainder from going negative: from 0 a step back gives
    // 10 % 11, which is 10, and from 10 a step on gives 22 % 11, which is 0.
    _changeVipInfo((m_Page + step + kPages) % kPages);
}

void GameVip::OnVIPPrivilegeClick()
{
    close();
    popups()->openPopup(kPopupGameRecharge);
}
