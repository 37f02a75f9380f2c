#include "CopyMain.h"

#include "CopyMap_Normal.h"
#include "CountBadge.h"
#include "TabBar.h"
#include "Toolkit.h"

bool CCopyMain::init()
{
    const Page page(this);
    m_Tabs = {page.add({}, CopyMap_Normal::create())};

    const std::string captions[] = {textOf(40396), textOf(40398), textOf(40397)};
    m_TabBar = page.area(kKeepTop).add({173, 775}, TabBar::create(captions, {}));
    m_TabBar->setChangeHandler([this](int index) { setCopyType(E_Copy_Type(kCopyTypeStory + index)); });

    const Page eventTab(this, m_TabBar->tab(kCopyTypeActive - kCopyTypeStory));
    m_ActiveNums = eventTab.picture({48, 25}, kRedDot).shown(tab(kCopyTypeActive)).text({17, 18}, 51, "99");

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
    if (tab(type))
        m_CopyType = type;
    else
        openNotOpenTip();

    m_TabBar->select(m_CopyType - kCopyTypeStory);
    for (CZRUpdateLayer* other : m_Tabs)
        if (other)
            other->setVisible(other == tab(m_CopyType));
    // The events keep themselves up to date.
    if (m_CopyType != kCopyTypeActive)
        tab(m_CopyType)->setUpdate(true, 0);
}

void CCopyMain::RefreshActiveNums()
{
    m_ActiveNums->setNumber(CopyMapActiveEvents::get().getCopyActiveTimes());
}
