/*
 * Makes pop-ups hidden, then shows and hides them by id. Three are made in init, while
 * createContent makes the others one at a time from popupRows, so opening one that hasn't been
 * made yet does nothing. The methods that close many at once go by the closing rule in those same
 * rows. The guide methods hand the tutorial's steps to GuideEvents, and visibility is what tells
 * whether a pop-up is open.
 */
#include "TipLayerCenter.h"

#include "CommonReward.h"
#include "CommonTip.h"
#include "GameNotice.h"
#include "ItemResume.h"
#include "Player.h"
#include "ScreenTable.h"
#include "Toolkit.h"
#include "story_events.h"

namespace {

bool hasTutorial()
{
    return !ShellLink::get().isBattleTest();
}

bool playerHasName()
{
    return !CPlayer::Instance()->getName().empty();
}

} // namespace

CTipLayerCenter::CTipLayerCenter() = default;
CTipLayerCenter::~CTipLayerCenter() = default;

bool CTipLayerCenter::init()
{
    if (!CZRUpdateLayer::init())
        return false;

    // The common tip takes its touches before every other pop-up, so it is drawn over them too.
    addHidden(m_Notice = CGameNotice::create(), 1);
    addHidden(m_CommonTip = CCommonTip::create(), 2);
    addHidden(m_ItemResume = ItemResume::create(), 3);
    return true;
}

// A null pop-up is left out, so its entry in m_Popups stays null: isShown then answers false and
// openPopup does nothing.
void CTipLayerCenter::addHidden(CZRUpdateLayer* popup, int z)
{
    if (!popup)
        return;
    popup->setShow(false);
    addChild(popup, z);
}

// The skeletons have an array of their own, so their id is dealt with before m_Popups is asked. An
// id without a row makes nothing.
void CTipLayerCenter::createContent(E_Popup id)
{
    if (id == kPopupCopyMapSkeletons)
        return createCopyMapSkeletons();
    if (getPopup(id) || (id == kPopupInitName && playerHasName()))
        return;
    for (const PopupRow& row : popupRows())
        if (row.id == id)
            addHidden(m_Popups[id] = row.make(), row.z);
}

// The first entry stands for all eleven, since they are made in one go. The 0 in the names is
// fixed: number 1 gives JS_Copymap_01, and number 11 gives JS_Copymap_011, which lands at index 10
// and so belongs to world 10.
void CTipLayerCenter::createCopyMapSkeletons()
{
    if (m_CopyMapSkeletons.front())
        return;
    for (int number = 1; number <= kCopyMapSkeletons; ++number) {
        registerSkeleton(fmt::format("JsEft/Js_CopyMap/JS_Copymap_0{}.ExportJson", number));
        m_CopyMapSkeletons[number - 1] = Armature::create(fmt::format("JS_Copymap_0{}", number));
    }
}

Armature* CTipLayerCenter::getCopyMapSkeleton(int world)
{
    createCopyMapSkeletons(); // a reply may have the map built before the staged load has come to them
    return world >= 0 && world < kCopyMapSkeletons ? m_CopyMapSkeletons[world].get() : nullptr;
}

bool CTipLayerCenter::isTalking() const
{
    return GuideEvents::get().isSpeaking() || isShown(kPopupPlot) || isShown(kPopupStoryResume);
}

void CTipLayerCenter::openPopup(E_Popup id)
{
    if (CZRUpdateLayer* popup = getPopup(id))
        popup->setShow(true);
}

// Both refusals come before setCommonTip, so a tip that is already open keeps its text, title and
// kind.
void CTipLayerCenter::openCommonTip(const std::string& text, const std::string& title, E_Tip_Type kind)
{
    if (kind == kTipInfo && isShown(kPopupGuide))
        return;
    // The pump stands still behind that tip, so nothing would ever open it again.
    if (showsConnectionLost() && !CCommonTip::isOnlyWayOn(kind))
        return;
    m_CommonTip->setCommonTip(text, title, kind);
    m_CommonTip->setShow(true);
}

void CTipLayerCenter::openItemResume(E_Resume_Kind kind, uint16_t id, Vec2 position)
{
    // setResumeFrame runs first and its answer decides: false hides the bubble, even one that was
    // open for something else.
    m_ItemResume->setShow(m_ItemResume->setResumeFrame(kind, id, position));
}

void CTipLayerCenter::closeItemResum()
{
    m_ItemResume->setShow(false);
}

void CTipLayerCenter::openCartoon(uint8_t number)
{
    CartoonEvents::get().showCartoon(number);
}

void CTipLayerCenter::checkPlayerName()
{
    if (!playerHasName() && getPopup(kPopupInitName))
        openPopup(kPopupInitName);
}

bool CTipLayerCenter::showsConnectionLost() const
{
    return m_CommonTip->asks(kTipNetLost);
}

void CTipLayerCenter::closeAllTip(bool commonTipToo)
{
    for (const PopupRow& row : popupRows())
        if (row.closing != PopupRow::kNever && isShown(row.id))
            getPopup(row.id)->setShow(false);
    m_Notice->setShow(false);
    if (commonTipToo && m_CommonTip->getTipType() != kTipRename)
        m_CommonTip->setShow(false);
}

void CTipLayerCenter::closeForExitDialog()
{
    // Only rows marked kAlways close here, fewer than in closeAllTip. A common reward that leads
    // on stays, and because isShown is asked first, getCommonReward is called only for a pop-up
    // that exists.
    for (const PopupRow& row : popupRows())
        if (row.closing == PopupRow::kAlways && isShown(row.id) &&
            !(row.id == kPopupCommonReward && getCommonReward()->leadsOn()))
            getPopup(row.id)->setShow(false);
    if (!m_Notice->isOnlyWayOn())
        m_Notice->setShow(false);
    // The question about a kept fight comes only once after a login.
    if (const E_Tip_Type tip = m_CommonTip->getTipType(); tip != kTipKeepDungeon && !CCommonTip::isOnlyWayOn(tip))
        m_CommonTip->setShow(false);
}

void CTipLayerCenter::openGuide(int guide)
{
    if (hasTutorial() && !GuideEvents::get().isGuideFinished(guide))
        GuideEvents::get().startGuide(guide);
}

void CTipLayerCenter::noticeGuideContinue()
{
    GuideEvents& guide = GuideEvents::get();
    // A paused guide is hidden but still running, so either sign is enough to move it on.
    if (hasTutorial() && (isShown(kPopupGuide) || guide.isInGuide())) {
        guide.addCurOperationPrg();
        guide.setGuideNext();
    }
}

void CTipLayerCenter::pauseGuide()
{
    if (hasTutorial() && isShown(kPopupGuide))
        getPopup(kPopupGuide)->setShow(false);
}

// With the guide hidden and no longer running, noticeGuideContinue has no effect until one is
// started again.
void CTipLayerCenter::abandonGuide()
{
    pauseGuide();
    GuideEvents::get().setInGuide(false);
}

void CTipLayerCenter::finishGuide(int guide)
{
    if (hasTutorial())
        GuideEvents::get().requGuideFinished(guide);
}
