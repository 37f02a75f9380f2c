/*
 * Offers one button for each sort key and hands the chosen key to the hero list. Each time the
 * popup is shown, it marks the key that the list uses in its present state. Taps only move the
 * mark; the list is sorted by another key once OK is pressed.
 */
#include "SortMenu.h"

#include "CommonTexts.h"
#include "Fittings.h"
#include "HeroList.h"
#include "HeroListModes.h"
#include "MainMenu.h"
#include "Shell.h"
#include "Toolkit.h"

namespace {

std::string_view keyPicture(bool chosen)
{
    return chosen ? "new_ui/FriendsItems_FrameOn.png" : "new_ui/FriendsItems_Frame.png";
}

} // namespace

bool CSortMenu::init()
{
    const PopupFrame frame(this);
    addPopupTitlePicture(frame.picture({320, 500}, "new_ui/announcement_BG.png"), "new_ui/sorting_title.png");
    frame.picture({320, 518}, "new_ui/SortBtn_BG.png");
    for (int key = 0; key < std::ssize(m_Keys); ++key) {
        const Vec2 place = Vec2(key % 4 * 127, key / 4 * -116) + Vec2(129.5f, 576);
        m_Keys[key] = frame.button(place, keyPicture(false), &CSortMenu::OnSortMenuClick)
                          .caption(sortKeyName(E_HeroSortKey(key)), 39)
                          .tag(key);
    }
    frame.button({190, 330}, "new_ui/btn_5.png", textOf(40013), &CSortMenu::close);
    frame.button({450, 330}, "new_ui/btn_6.png", textOf(kTextOk), &CSortMenu::OnSureClick);
    return true;
}

void CSortMenu::onShow(unsigned)
{
    setSelBtn(mainMenu()->getHeroList()->getSortOfState());
}

void CSortMenu::setSelBtn(E_HeroSortKey key)
{
    // The list may hold the weakest-first form that OnSureClick() stores. The buttons are tagged
    // with the plain keys, so the key is brought back to that form before it is compared.
    m_SelIndex = strongestFirst(key);
    for (CZRButton* button : m_Keys)
        button->setNormalStateTexName(keyPicture(button->tag() == m_SelIndex));
}

void CSortMenu::OnSortMenuClick(const Node* sender)
{
    playClick();
    setSelBtn(E_HeroSortKey(sender->tag()));
}

void CSortMenu::OnSureClick()
{
    CHeroList* list = mainMenu()->getHeroList();
    // Where ticking costs the player the heroes, the weakest come first, so that the ones most
    // easily spared are at the top.
    const bool heroesAreGivenUp = heroListMode(list->getHeroListState()).ticking != Ticking::Nothing;
    list->setSortID(heroesAreGivenUp ? weakestFirst(m_SelIndex) : m_SelIndex);
    close();
}
