/*
 * Shows a long text in a scrolling view, with one or two buttons depending on the mode. openNotice
 * stores the mode, which OnSureBtnClick later reads to decide between just closing, opening the
 * update page and quitting the game. The text view is rebuilt for each notice, while the frame and
 * the buttons stay.
 */
#include "GameNotice.h"

#include "CommonTexts.h"
#include "Fittings.h"
#include "PlatformManager.h"
#include "ScrollView.h"
#include "Toolkit.h"
#include "ZRLabelTTF.h"
#include "boot_events.h"

namespace {

constexpr uint16_t kTextNews = 40558;

constexpr Size kViewSize{640, 480};
constexpr float kTextWidth = 484;

} // namespace

bool CGameNotice::init()
{
    if (!PopupScreen::init())
        return false;

    const auto frame = PopupFrame(this).picture({320, 480}, "new_ui/PlayerInfoBG.png");
    m_Frame = frame;
    addPopupTitle(frame, textOf(kTextNews));
    frame.picture({314, 683}, "new_ui/NoticeShading.png");
    frame.picture({314, 113}, "new_ui/NoticeShading.png").flipY();
    m_Sure =
        frame.button({200, 60}, "new_ui/btn_6.png", &CGameNotice::OnSureBtnClick).caption(textOf(kTextOk), 37, {2, 1});
    m_Cancel =
        frame.button({440, 60}, "new_ui/btn_5.png", &CGameNotice::OnCancelBtnClick).caption(textOf(40759), 37, {2, 1});
    return true;
}

void CGameNotice::openNotice(const std::string& text, E_Notice_Mode mode)
{
    m_Mode = mode;
    // Only an optional update can be declined; in the other modes OK stands alone in the middle.
    const bool canDecline = mode == kNoticeOptionalUpdate;
    m_Sure->setPositionX(canDecline ? 200 : 320);
    m_Cancel->setVisible(canDecline);
    showText(text);
    setShow(true);
}

void CGameNotice::showText(const std::string& text)
{
    if (m_TextView)
        m_TextView->removeFromParent();

    TextLabel* label = TextLabel::create(text, kRoundedFont, 22);
    // The width is fixed and the height left open, so the text wraps and its measured height below
    // tells how much room it needs.
    label->setBox({kTextWidth, 0});
    label->setHorizontalAlignment(HAlign::Left);
    // The container is never lower than the view. A text 300 high gets 480 and doesn't scroll; one
    // 900 high gets 900 and does.
    const float height = std::max(label->textSize().height, kViewSize.height);

    ScrollView* view = Page(this, m_Frame).add({0, 170}, ScrollView::create(kViewSize));
    view->setDirection(ScrollDirection::Vertical);
    view->setContainerSize({kViewSize.width, height});
    view->scrollToFraction(0);
    view->setTouchEnabled(height > kViewSize.height);
    // Hangs the text from the container's top edge, so a short one starts at the top of the view.
    Page(this, view->container()).add({320, height}, label).anchor({0.5f, 1});
    m_TextView = view;
}

void CGameNotice::OnSureBtnClick()
{
    setShow(false);
    if (m_Mode == kNoticeAnnouncement)
        return;
    // Both kinds of update open the web page before the game closes; maintenance only closes it.
    if (m_Mode != kNoticeMaintenance)
        PlatformManager::Instance()->OpenWeb(DownXMLEvents::get().getUpdateUrl());
    PlatformManager::Instance()->CloseGame();
}

void CGameNotice::OnCancelBtnClick()
{
    setShow(false);
    // Declining an optional update goes on to connect with the game as it is.
    DownXMLEvents::get().startConnect();
}
