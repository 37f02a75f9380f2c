// The hub, the tutorial and the story.

#include "Director.h"
#include "Guide.h"
#include "MainMenu.h"
#include "Player.h"
#include "Shell.h"
#include "Sprite.h"
#include "Stage.h"
#include "Vocabulary.h"
#include "ZRButton.h"
#include "hub_events.h"
#include "story_events.h"

#include <fmt/ranges.h>

#include <filesystem>
#include <set>

using namespace engine;

namespace rehearsal {

namespace {

CMainMenu& hub()
{
    // Checked before the menu is dereferenced, so a script that comes too early gets a message
    // instead of a crash.
    if (!MainMenuEvents::exists())
        throw Failure("the main menu has not been made");
    return *gameManager()->getMainMenu();
}

int runningGuide()
{
    const GuideEvents& guide = GuideEvents::get();
    // The progress number counts only while a guide runs; otherwise it is ignored and 0 stands for
    // none.
    return guide.isInGuide() ? guide.getCurGuidePrg() : 0;
}

void tapThroughLines(Words&)
{
    // Each tap may bring up another line, so this goes on until nothing is talking. The quarter of
    // a second lets the game act on a tap before it is asked again. If nothing talks, no tap is
    // made.
    while (popups()->isTalking()) {
        tap({320, 480});
        playSeconds(0.25f);
    }
}

void collectTouched(const Node& node, std::set<const CZRButton*>& touched)
{
    // A button is touched at many points of the grid; the set keeps it once. The search goes on
    // below a touched button, since its children may be buttons too.
    if (const auto* button = dynamic_cast<const CZRButton*>(&node); button && button->getTouch())
        touched.insert(button);
    for (const Node* child : node.children())
        collectTouched(*child, touched);
}

/// Feels over the whole hole with a finger that never clicks.
std::string buttonsInHole()
{
    // In a window of 640 by 960 this makes 160 * 240 = 38400 points. A button narrower than the
    // step can fall between them.
    constexpr float kStep = 4;
    std::set<const CZRButton*> touched;
    const Size window = director().windowSize();
    for (float x = 0; x < window.width; x += kStep)
        for (float y = 0; y < window.height; y += kStep) {
            const Vec2 place{x, y};
            // The guide is asked first, and a point whose touch it takes for itself is outside the
            // hole.
            if (popups()->getGuide()->onTouchBegan({place, place, place}))
                continue;
            // The buttons show that they are touched only while the finger is down, so they are
            // collected between the two calls. Cancelling, unlike lifting the finger, clicks
            // nothing and clears the way for the next point.
            director().touches().begin(place);
            collectTouched(*director().runningScene(), touched);
            director().touches().cancel();
        }

    // Sorts the names, since the order of the pointers in `touched` can change from run to run.
    // Two buttons with the same picture are both listed.
    std::multiset<std::string> pictures;
    for (const CZRButton* button : touched)
        pictures.insert(std::filesystem::path(button->image()->pictureName()).stem());
    return fmt::format("{}", fmt::join(pictures, " "));
}

const Command talk("talk", "tap through the lines of a guide, a dialogue or a summary", tapThroughLines);

const Opener openers[] = {
    {"layer N", "a child screen of the hub; N is a number of E_MainMenuLayer",
     [](Words& words) { hub().setLayerState(static_cast<E_MainMenuLayer>(words.integer())); }},
    {"guide N", "a guide, finished or not", [](Words& words) { GuideEvents::get().startGuide(words.integer()); }},
};

// In `reported`, guide N has bit N - 1 of the progress: a progress of 5, binary 101, has guides 1
// and 3 as finished, but not 2. So N starts at 1.
const Value values[] = {
    {"layer", "the number of the hub's child screen", [] { return int{hub().getLayerState()}; }},
    {"guide", "the number of the guide that is running, or 0", runningGuide},
    {"inhole", "the pictures of the buttons that the guide leaves in reach while it points at one", buttonsInHole},
    {"talking", "whether a guide, a dialogue or a summary waits for a tap", [] { return popups()->isTalking(); }},
    {"reported N", "whether the player's progress has guide N as finished",
     [](Words& words) { return (CPlayer::Instance()->getGuidePrg() >> (words.integer() - 1) & 1) != 0; }},
};

} // namespace

} // namespace rehearsal
