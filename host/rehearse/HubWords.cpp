// The hub, the tutorial and the story.

#include "MainMenu.h"
#include "Player.h"
#include "Shell.h"
#include "Vocabulary.h"

namespace rehearsal {

namespace {

CMainMenu& hub()
{
    if (!MainMenuEvents::exists())
        throw Failure("the main menu has not been made");
    return *gameManager()->getMainMenu();
}

int runningGuide()
{
    const GuideEvents& guide = GuideEvents::get();
    return guide.isInGuide() ? guide.getCurGuidePrg() : 0;
}

const Opener openers[] = {
    {"layer N", "a child screen of the hub; N is a number of E_MainMenuLayer",
     [](Words& words) { hub().setLayerState(static_cast<E_MainMenuLayer>(words.integer())); }},
    {"guide N", "a guide, finished or not", [](Words& words) { GuideEvents::get().startGuide(words.integer()); }},
};

const Value values[] = {
    {"layer", "the number of the hub's child screen", [] { return int{hub().getLayerState()}; }},
    {"guide", "the number of the guide that is running, or 0", runningGuide},
    {"reported N", "whether the player's progress has guide N as finished",
     [](Words& words) { return (CPlayer::Instance()->getGuidePrg() >> (words.integer() - 1) & 1) != 0; }},
};

} // namespace

} // namespace rehearsal
