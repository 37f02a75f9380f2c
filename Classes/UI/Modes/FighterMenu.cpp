/*
 * Builds a list with one row button for each caption and sends the taps of all rows to a single
 * handler. The handler tells the rows apart by the tag that init gave them, which is the row's
 * index in the captions.
 */
#include "FighterMenu.h"

#include "CommonTexts.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextArena = 40391;
constexpr uint16_t kTextAdventure = 40392;
constexpr uint16_t kTextClimbingTower = 40393;
constexpr uint16_t kTextWorldBoss = 40394;

constexpr uint16_t kCaptions[] = {kTextArena, kTextAdventure, kTextClimbingTower, kTextWorldBoss, kTextEvents};
// An index into kCaptions that is compared with a row's tag, so reordering the captions means
// changing it too.
constexpr int kDungeonsEntry = 1;

} // namespace

bool CFighterMenu::init()
{
    const Page page = Page(this).area();
    CZRTableView* list = page.list({20, 140}, {600, 605}, {600, 120});
    for (int entry = 0; entry < std::ssize(kCaptions); ++entry) {
        const char* picture = entry % 2 == 1 ? "new_03/IntercourseFriendBG.png" : "new_03/IntercourseUnionBG.png";
        const auto button = page.newCell(list).rowButton({300, 60}, picture, &CFighterMenu::OnFighterBgBtnClicked);
        button.caption(textOf(kCaptions[entry]), 46).tag(entry);
    }
    return true;
}

void CFighterMenu::OnFighterBgBtnClicked(Node* entry)
{
    playClick();
    if (entry->tag() == kDungeonsEntry)
        turnTo(kMainLayerCopyMain);
}
