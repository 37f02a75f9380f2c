/*
 * Builds a row of tab buttons and restyles them all when the selection moves. Each button's tag is
 * its index, and both `select` and `onTabClicked` go by it, so the tags must stay as `create` set
 * them. A tap on another tab runs through `select` before it reaches the owner's handler.
 */
#include "TabBar.h"

#include "Page.h"
#include "ScreenHelpers.h"

using namespace engine;

namespace {

constexpr std::string_view kSelectedTab = "new_ui/btn_21.png";
constexpr std::string_view kOtherTab = "new_ui/btn_22.png";

} // namespace

TabBar* TabBar::create(std::span<const std::string> captions, const Style& style)
{
    auto* bar = make<TabBar>();
    bar->m_Style = style;
    for (const std::string& caption : captions) {
        const int index = static_cast<int>(bar->m_Tabs.size());
        bar->m_Tabs.push_back(Page(bar)
                                  .button(Vec2(index, 0) * style.spacing, kOtherTab, &TabBar::onTabClicked)
                                  .caption(caption, style.font, style.captionOffset)
                                  .tag(index));
    }
    // Needs the style and the tabs in place, since it applies the one to the other.
    bar->select(0);
    return bar;
}

void TabBar::select(int index)
{
    m_Selected = index;
    for (CZRButton* tab : m_Tabs) {
        const bool selected = tab->tag() == index;
        tab->setNormalStateTexName(selected ? kSelectedTab : kOtherTab);
        tab->setPositionY(selected ? m_Style.lift : 0);
        tab->setZOrder(selected ? 1 : 0);
        tab->caption()->setColor(selected ? m_Style.selectedColor : m_Style.otherColor);
        tab->caption()->setFontSize(selected ? 26 : 24);
    }
}

void TabBar::onTabClicked(Node* tab)
{
    // A tap on the selected tab may still click, but it changes nothing and doesn't reach the
    // handler.
    const bool selected = tab->tag() == m_Selected;
    if (!selected || !m_Style.mutesSelected)
        playClick();
    if (selected)
        return;
    select(tab->tag());
    if (m_OnChange)
        m_OnChange(m_Selected);
}
