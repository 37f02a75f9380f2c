// The hub, the tutorial and the story.

#include "Guide.h"
#include "MainMenu.h"
#include "Player.h"
#include "Shell.h"
#include "Stage.h"
#include "Vocabulary.h"
#include "hub_events.h"
#include "story_events.h"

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

bool isTalking()
{
    const CGuide* guide = popups()->getGuide();
    return (guide && guide->isSpeaking()) || popups()->isShown(kPopupPlot) || popups()->isShown(kPopupStoryResume);
}

void tapThroughLines(Words&)
{
    while (isTalking()) {
        tap({320, 480});
        playSeconds(0.25f);
    }
}

const Command talk("talk", "tap through the lines of a guide, a dialogue or a summary", tapThroughLines);

const Opener openers[] = {
    {"layer N", "a child screen of the hub; N is a number of E_MainMenuLayer",
     [](Words& words) { hub().setLayerState(static_cast<E_MainMenuLayer>(words.integer())); }},
    {"guide N", "a guide, finished or not", [](Words& words) { GuideEvents::get().startGuide(words.integer()); }},
};

const Value values[] = {
    {"layer", "the number of the hub's child screen", [] { return int{hub().getLayerState()}; }},
    {"guide", "the number of the guide that is running, or 0", runningGuide},
    {"talking", "whether a guide, a dialogue or a summary waits for a tap", isTalking},
    {"reported N", "whether the player's progress has guide N as finished",
     [](Words& words) { return (CPlayer::Instance()->getGuidePrg() >> (words.integer() - 1) & 1) != 0; }},
};

} // namespace

} // namespace rehearsal
