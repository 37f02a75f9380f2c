/*
 * Builds the two halves of a page, to which the derived pages add their own contents, and sets the
 * claim button to one of three states. addTray has to run before showClaim, because it makes that
 * button.
 */
#include "PatronPage.h"

#include "Claims.h"
#include "Shell.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextClaimNow = 40569;

} // namespace

Page PatronPage::addPoster()
{
    const Page area = Page(this).area();
    area.picture({320, 661}, "new_ui/ActiviesResumeBg.png");
    area.picture({320, 661}, "new_ui/ActiviesResumeArrow.png");
    const auto topUp = area.button({320, 490}, "new_ui/btn_15.png", [] {
        playClick();
        popups()->openPopup(kPopupGameRecharge);
    });
    topUp.picture({}, "new_ui/TextIcon_22.png");
    return area;
}

// Places are relative to the tray's picture, also for what callers add. The button calls the
// derived page's override.
Page PatronPage::addTray(std::string_view heading)
{
    const auto tray = Page(this).area(kKeepBottom).picture({320, 216}, "new_ui/ActivitiesInfosButBg.png");
    tray.panel({320, 273}, "new_ui/PlayerInfoLvBG.png", {600, 206});
    tray.picture({320, 344}, "new_ui/StripBg_1.png").scale(1, 0.85f);
    tray.picture({115, 344}, heading);
    m_ClaimButton =
        tray.button({540, 136}, "new_ui/btn_6.png", textOf(kTextClaimNow), &PatronPage::OnReceiveBtnClicked);
    return tray;
}

void PatronPage::showClaim(Claim claim)
{
    // A player who isn't entitled sees no button; after the claim it stays visible but can't be
    // used.
    m_ClaimButton->setVisible(claim != Claim::NotEntitled);
    m_ClaimButton->caption()->setString(textOf(claim == Claim::Taken ? kTextClaimed : kTextClaimNow));
    m_ClaimButton->setUsable(claim == Claim::Open);
}
