#include "Guide.h"

#include "CommonRules.h"
#include "GuidePointer.h"
#include "Log.h"
#include "Player.h"
#include "PlayerRecords.h"
#include "PveBattle.h"
#include "RenderTexture.h"
#include "Shell.h"
#include "SpeechBox.h"
#include "StaticDB.h"
#include "Toolkit.h"
#include "battle_events.h"
#include "battle_screen.h"

namespace {

constexpr uint16_t kTextWick = 40670;

constexpr uint16_t kGuideHero = 126;
/// A finger that comes down on a new page earlier than this was on its way to something else.
constexpr PlayedTime kTimeToNotice{14};
constexpr Color kLineColor{255, 190, 90};
constexpr Rgba kDimming{0, 0, 0, 128};

enum Anchor { kAnchorMiddle, kAnchorTop, kAnchorBottom };

int32_t bitOf(int guide)
{
    return 1 << (guide - 1);
}

bool isInBattle()
{
    return gameManager()->getSceneState() == kSceneStateBattle;
}

Vec2 pointOf(T_GuidePage::Point point)
{
    return {point.x, point.y};
}

} // namespace

CGuide::CGuide() = default;
CGuide::~CGuide() = default;

bool CGuide::init()
{
    const Page page(this);
    m_Dim = page.add(page.middle(), RenderTexture::create(contentSize()));
    m_ClickArea = Sprite::create("new_ui/GuideClickArea.png");
    m_ClickArea->setBlend(Blend::Erase);
    m_Pointer = page.add({}, GuidePointer::create());

    m_Speech = page.add({}, SpeechBox::create());
    SetHeroDisplay(m_Speech->speaker(), kGuideHero);
    m_Speech->name()->setString(textOf(kTextWick));
    m_Speech->name()->setColor(kMint);
    m_Speech->line()->setColor(kLineColor);

    setTouchPriority(kPopupPriority);
    setTouchEnabled(true);
    return true;
}

void CGuide::onHide()
{
    m_Pointer->putAway();
}

bool CGuide::isSpeaking() const
{
    return isVisible() && m_Speech->isVisible();
}

/// A hole lets touches through, and so does the whole screen while the finger shows a drag.
bool CGuide::onTouchBegan(const Touch& touch)
{
    if (!isSpeaking())
        return m_Dim->isVisible() && !m_ClickArea->boundingBox().contains(toNodeSpace(touch.location));
    if (director().playedTime() - m_PageTime < kTimeToNotice)
        return true;

    playClick();
    _setCurGuideInfo();
    return true;
}

// Which guides are finished

int CGuide::getCurGuidePrg() const
{
    return m_Guide ? m_Guide->ID : 0;
}

bool CGuide::isGuideFinished(int guide) const
{
    return guide < 1 || guide > kLastGuide || (CPlayer::Instance()->getGuidePrg() & bitOf(guide));
}

void CGuide::requGuideFinished(int guide)
{
    if (isGuideFinished(guide))
        return;

    const int32_t progress = CPlayer::Instance()->getGuidePrg() | bitOf(guide);
    CPlayer::Instance()->setGuidePrg(progress);
    SendLink::get().SendMsg(MSG_REQUEST_PLAYER_GUIDE{.progress = static_cast<uint32_t>(progress)});
    logInfo("newguide = {}", guide);
}

// The course of a guide

void CGuide::startGuide(int guide)
{
    const T_Guide* pages = CStaticDB::Instance()->getGuideInfo(static_cast<uint16_t>(guide));
    if (!pages)
        return;
    if (isInBattle() && battle().IsAutoBattle())
        BattleMenuEvents::get().CloseAutoBattle();

    m_Guide = pages;
    m_Page = 0;
    m_InGuide = true;
    setGuideNext();
    if (guide != kGuideFirstHero && guide != kGuideNaming) // these two are finished by the server's answer
        requGuideFinished(guide);
}

void CGuide::setGuideNext()
{
    m_Line = 0;
    m_PageTime = director().playedTime();
    m_InGuide = m_Guide && m_Page < m_Guide->Pages.size();
    setShow(m_InGuide);
    if (m_InGuide)
        _setCurGuideInfo();
}

/// The page's next line, or after its last one what the page asks for.
void CGuide::_setCurGuideInfo()
{
    const T_GuidePage& page = m_Guide->Pages[m_Page];
    if (m_Line < page.DialogIDs.size())
        return _setDialog(page.DialogIDs[m_Line++]);

    switch (page.Action) {
    case kGuideClick: return _setClick(page);
    case kGuideSlide: return _setSlide(page);
    case kGuidePause: return setShow(false);
    default: addCurOperationPrg(); return setGuideNext();
    }
}

void CGuide::_setDialog(uint16_t line)
{
    if (!m_Speech->isVisible())
        noteChange(); // the second half of a double tap on the button in the hole must not skip the line
    SetNodeZRPosition(m_Speech, {}, kKeepCenter, isInBattle() ? kKeepCenter : kKeepBottom);
    m_Speech->setVisible(true);
    m_Speech->line()->setString(textOf(line));
    m_Dim->setVisible(true);
    m_Dim->render(kDimming, nullptr);
    m_Pointer->putAway();
}

void CGuide::_setClick(const T_GuidePage& page)
{
    const Size percent(page.Width, page.Height);
    m_ClickArea->setPosition(pointOf(page.Pos) + shiftFor(page));
    m_ClickArea->setScale(percent.width / 100, percent.height / 100);

    m_Speech->setVisible(false);
    m_Dim->setVisible(true);
    m_Dim->render(kDimming, m_ClickArea.get());
    m_Pointer->pointAt(m_ClickArea->position(), percent, page.ArrowDir);
}

/// The finger pulls straight back over the hero whose turn it is, unless it is to aim at a friend.
void CGuide::_setSlide(const T_GuidePage& page)
{
    Vec2 from = pointOf(page.Pos);
    Vec2 to = pointOf(page.EndPos);
    if (const Hero* hero = isInBattle() ? battle().GetAttackHero() : nullptr;
        hero && m_Guide->ID != kGuideFriendSkill) {
        from = toVec(hero->GetPosition()) + Vec2(0, 120);
        to = toVec(hero->GetPosition()) - Vec2(0, 120);
    }

    m_Speech->setVisible(false);
    m_Dim->setVisible(false);
    m_Pointer->showDrag(from + shiftFor(page), to + shiftFor(page));
}

/// How far a page's points move in a window that is larger than 640 x 960.
Vec2 CGuide::shiftFor(const T_GuidePage& page) const
{
    float share = page.Align == kAnchorTop ? 1 : page.Align == kAnchorBottom ? 0 : 0.5f;
    // These two point at buildings on a strip that has been scrolled by a share of its way, and that way is shorter.
    if (page.Align == kAnchorBottom && page.Action == kGuideClick && m_Page == 0)
        share = m_Guide->ID == kGuideWorldBoss ? 0.7f : m_Guide->ID == kGuideTower ? 0.5f : 0;
    return {GetAdaptiveAddWide() / 2, GetAdaptiveAddHeight() * share};
}
