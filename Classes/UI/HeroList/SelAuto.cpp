/*
 * Edits a copy of the grades that the hero list ticks by itself. Showing the popup takes the copy,
 * taps on the rows change it, and OK writes it back and has the list select anew. Cancel just
 * closes, so the list keeps its old grades.
 */
#include "SelAuto.h"

#include "CommonTexts.h"
#include "Fittings.h"
#include "HeroList.h"
#include "MainMenu.h"
#include "Shell.h"
#include "StarRow.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextAutoSelect = 40211;

} // namespace

bool CSelAuto::init()
{
    const PopupFrame frame(this);
    addPopupTitle(frame.picture({320, 500}, "new_ui/PromptFrame_BG.png"), textOf(kTextAutoSelect));
    for (int index = 0; index < std::ssize(m_Hooks); ++index) {
        const Vec2 place = Vec2(index % 3 * 175, index / 3 * -64) + Vec2(145, 545);
        const auto row = frame.button(place, "new_03/SelAutoBg.png", &CSelAuto::OnStarBgClick).tag(index + 1);
        row.add({-14, 1}, StarRow::create(23, 0.62f))->setStars(index + 1);
        m_Hooks[index] = row.picture({61, 2}, "new_03/Hook.png").scale(0.6f);
    }
    frame.button({190, 375}, "new_ui/btn_5.png", textOf(kTextCancel), &CSelAuto::close);
    frame.button({450, 375}, "new_ui/btn_6.png", textOf(kTextOk), &CSelAuto::OnSureClick);
    return true;
}

void CSelAuto::onShow(unsigned)
{
    const StarGrades* grades = mainMenu()->getHeroList()->autoStars();
    m_Pending = grades ? *grades : StarGrades();
    showHooks();
}

void CSelAuto::showHooks()
{
    for (uint8_t stars = 1; stars <= m_Hooks.size(); ++stars)
        m_Hooks[stars - 1]->setVisible(m_Pending.contains(stars));
}

void CSelAuto::OnStarBgClick(const Node* row)
{
    const auto stars = static_cast<uint8_t>(row->tag());
    // A grade that could not be erased was not chosen, so it is added. Without grades for the
    // present purpose a tap changes nothing.
    if (mainMenu()->getHeroList()->autoStars() && m_Pending.erase(stars) == 0)
        m_Pending.insert(stars);
    showHooks();
}

void CSelAuto::OnSureClick()
{
    CHeroList* list = mainMenu()->getHeroList();
    if (StarGrades* grades = list->autoStars())
        *grades = m_Pending;
    // An empty choice is stored too, but leaves the present ticks alone. Otherwise the old ticks
    // go first, as HeroSelection::autoSelect() adds to what is there.
    if (!m_Pending.empty()) {
        list->delSel();
        list->autoSel();
    }
    close();
}
