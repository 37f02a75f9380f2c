#include "CopyMain.h"

#include "CopyMap_Active.h"
#include "CopyMap_Elite.h"
#include "CopyMap_Normal.h"
#include "CountBadge.h"
#include "TabBar.h"
#include "Toolkit.h"

bool CCopyMain::init()
{
    const Page page(this);
    m_Tabs = {page.add({}, CopyMap_Normal::create()), page.add({}, CopyMap_Elite::create()),
              page.add({}, CopyMap_Active::create())};

    const std::string captions[] = {textOf(40396), textOf(40398), textOf(40397)};
    m_TabBar = page.area(kKeepTop).add({173, 775}, TabBar::create(captions, {}));
    m_TabBar->setChangeHandler([this](int index) { setCopyType(E_Copy_Type(kCopyTypeStory + index)); });

    const Page eventTab(this, m_TabBar->tab(kCopyTypeActive - kCopyTypeStory));
    m_ActiveNums = eventTab.picture({48, 25}, kRedDot).text({17, 18}, 51, "99").fit(26);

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

void CCopyMain::RefreshActiveNums()
{
    m_ActiveNums->setNumber(CopyMapActiveEvents::get().getCopyActiveTimes());
}
