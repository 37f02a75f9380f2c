/*
 * Holds the three maps of the dungeon screen and switches between them. A tab's click and calls
 * from outside both end in setCopyType, which keeps the stored type, the tab bar and the visible
 * map in step.
 */
#include "CopyMain.h"

#include "CommonTexts.h"
#include "CopyMap_Active.h"
#include "CopyMap_Elite.h"
#include "CopyMap_Normal.h"
#include "CountBadge.h"
#include "TabBar.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextElite = 40398;

} // namespace

bool CCopyMain::init()
{
    const Page page(this);
    // The order has to follow E_Copy_Type from kCopyTypeStory on, because both the tab bar's index
    // and tab() are the type minus that first value.
    m_Tabs = {page.add({}, CopyMap_Normal::create()), page.add({}, CopyMap_Elite::create()),
              page.add({}, CopyMap_Active::create())};

    const std::string captions[] = {textOf(kTextStory), textOf(kTextElite), textOf(kTextEvents)};
    m_TabBar = page.area(kKeepTop).add({173, 775}, TabBar::create(captions, {.mutesSelected = true}));
    m_TabBar->setChangeHandler([this](int index) { setCopyType(E_Copy_Type(kCopyTypeStory + index)); });

    const Page eventTab(this, m_TabBar->tab(kCopyTypeActive - kCopyTypeStory));
    m_ActiveNums = eventTab.add({56, 27}, CountBadge::create());

    // Comes last, since it uses the tab bar and all three maps.
    setCopyType(kCopyTypeStory);
    return true;
}

void CCopyMain::onShow(unsigned)
{
    // These guides lead across the story's map.
    if (m_CopyType != kCopyTypeStory && (isGuideShown(kGuideAdventure) || isGuideShown(kGuideSweep)))
        setCopyType(kCopyTypeStory);
}

void CCopyMain::setCopyType(E_Copy_Type type)
{
    m_CopyType = type;
    m_TabBar->select(m_CopyType - kCopyTypeStory);
    for (CZRUpdateLayer* other : m_Tabs)
        other->setVisible(other == tab(m_CopyType));
    // The events keep themselves up to date.
    if (m_CopyType != kCopyTypeActive)
        tab(m_CopyType)->setUpdate(true, 0);
}

CopyMap_Active* CCopyMain::getCopyMapActive() const
{
    // The cast holds because init puts a CopyMap_Active in the third place.
    return static_cast<CopyMap_Active*>(tab(kCopyTypeActive));
}

void CCopyMain::RefreshActiveNums()
{
    m_ActiveNums->setCount(getCopyMapActive()->getCopyActiveTimes());
}
