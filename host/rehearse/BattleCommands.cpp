// The fight: how it stands, and a hand that plays it with real touches.

#include "BattleUI.h"
#include "Clock.h"
#include "CommonTip.h"
#include "Condition.h"
#include "Director.h"
#include "HeadlessPlayer.h"
#include "Shell.h"
#include "Sight.h"
#include "Stage.h"
#include "Store.h"
#include "Vocabulary.h"
#include "ZRResolution.h"

#include <malloc.h>

using namespace engine;

namespace rehearsal {

namespace {

constexpr float kPull = 130;
constexpr float kPullSeconds = 0.3f;
// By the game's calendar, which playFight uses to give up on a fight that doesn't end.
constexpr int kMostSeconds = 3600;

// In the coordinates of the battle's screen; inWindow() turns them into points to tap.
constexpr Vec2 kAidButton{570, 126};
constexpr Vec2 kNextWaveButton{320, 500};

/// By the numbers of `E_PveBattle_State`.
constexpr const char* kStates[] = {"none",       "start",        "arrival", "arrived",  "change",  "ready",
                                   "cutin",      "flight",       "landed",  "counting", "warning", "monsters",
                                   "recovering", "betweenwaves", "defeat",  "victory",  "over"};

// Every look at the fight goes through here, so a script without one gets a failure. That a fight
// exists doesn't mean that it is on the screen; isOnScreen() tells that.
PveBattle& fight()
{
    if (!ShellLink::get().getPveBattle())
        throw Failure("there has been no fight");
    return battle();
}

bool isShown(E_Popup popup)
{
    return ShellLink::get().isPopupShown(popup);
}

bool isOnScreen()
{
    return ShellLink::get().getSceneState() == kSceneStateBattle;
}

/// A point of the field in the window.
Vec2 inWindow(Vec2 point)
{
    if (!isOnScreen())
        throw Failure("no fight is on the screen");
    return gameManager()->getScreen(kSceneStateBattle)->toWorldSpace(point);
}

/// Where the finger comes down: on the hero if the tutorial asks for it, else clear of every button.
Vec2 grip()
{
    if (isShown(kPopupGuide))
        return toVec(fight().GetAttackHero()->GetPosition());

    // Moves up in steps of 125 until no fallen hero lies there: with one at (320, 330), the finger
    // comes down at (320, 455). The lambda holds `spot` by reference and so tests each new place.
    Vec2 spot{320, 330};
    const auto liesThere = [&](const Hero* hero) {
        return hero->HasFallen() && IsPointInRect(hero->GetPosition(), 60, toPoint(spot));
    };
    while (std::ranges::any_of(fight().GetHeroes(), liesThere))
        spot.y += 125;
    return spot;
}

// Leaves the finger down, so that a script can look at the aim; letGo() launches.
void pullBack(std::optional<float> degrees)
{
    // The launch drops the fraction of the angle, so the hand aims at the middle of its degree.
    const float angle = degrees.value_or(HeadlessPlayer::sensibleAngle(*fight().GetAttackHero()));
    const Vec2 start = inWindow(grip());
    director().touches().begin(start);
    playFrames();
    // The pull goes against the launch, hence the minus. Half a degree is added away from zero, so
    // 45 becomes 45.5 and -45 becomes -45.5; dropping the fraction gives the wanted degree even if
    // the drag is slightly off.
    slideTo(start - directionOf(angle + std::copysign(0.5f, angle)) * kPull, kPullSeconds);
}

void letGo()
{
    director().touches().end(director().touches().touch().location);
    playFrames();
}

// Other states pass by themselves within these 60 s or the script fails with the name of the state
// it hangs in.
void awaitTurn()
{
    if (!playUntil([] { return fight().GetState() == kPveStateHeroAtkReady; }, 60))
        throw Failure(fmt::format("the player's turn doesn't come; the fight is at {}", kStates[fight().GetState()]));
}

// Without a number, pullBack() chooses the angle itself.
void aim(Words& words)
{
    awaitTurn();
    pullBack(words.nextIsNumber() ? std::optional(words.number()) : std::nullopt);
}

void fling(Words& words)
{
    aim(words);
    letGo();
    // Still being ready after the release shows that the drag didn't count as a launch.
    if (fight().GetState() == kPveStateHeroAtkReady)
        throw Failure("the drag has launched nobody");
}

/// The aid hero goes in the last wave, or when the tutorial shows it; a unique skill as soon as it is ready.
void armWhatIsReady()
{
    const PveBattle& now = fight();
    // Nothing more is tapped while isDoUniqueSkl() holds.
    if (battleUI().isDoUniqueSkl())
        return;
    // One tap at most in each call, and the aid hero comes before the skill. It needs a slot and
    // must not have been used yet.
    if (now.GetAidPos() != kNoSlot && now.GetUseAidHeroNum() == 0 && (now.IsLastBatch() || isShown(kPopupGuide)))
        tap(inWindow(kAidButton));
    else if (now.GetAttackHero()->GetSklRound() == 0)
        tap(inWindow({65 + 127 * now.GetAttackerIdx(), 118}));
}

/// Does what the fight waits for, or lets a frame pass.
void playOn(bool plainly)
{
    // Stops at once, with the texts on the screen, instead of playing on beneath the tip until the
    // deadline.
    if (popups()->getCommonTip()->isVisible())
        throw Failure("a tip covers the fight:" + describe(look(Seen::Texts)));

    // The order matters: a dialogue or the question for the next wave is answered before any
    // launch is tried.
    if (popups()->isTalking()) {
        tap(inWindow(kDesignSize.middle()));
        playSeconds(0.2f);
    } else if (fight().IsNextBatchWait()) {
        tap(inWindow(kNextWaveButton));
        // The question is confirmed by the same command that scripts use, so it fails if that text
        // isn't on the screen.
        Words sure("@40007");
        Command::named("tap")(sure);
    } else if (fight().GetState() == kPveStateHeroAtkReady && !fight().IsAutoBattle()) {
        if (!plainly)
            armWhatIsReady();
        // The turn has come already, so this needs no awaitTurn(); the empty argument asks for a
        // sensible angle.
        pullBack({});
        letGo();
    } else {
        playFrames();
    }
}

bool isOver()
{
    // The screen is checked first, because fight() throws when there is none. A plot that is still
    // shown after the fight has to be played through.
    return !isOnScreen() || (fight().GetState() == kPveStateSendOverMsgToSrv && !isShown(kPopupPlot));
}

void playFight(Words& words)
{
    const bool plainly = words.take("plainly");
    const bool hasGoal = words.take("until");
    // Kept because examine() consumes the words and the goal is checked again before each step.
    const Words goal = words;
    if (!playUntil(isOnScreen, 30))
        throw Failure("no fight comes on the screen");

    const int64_t deadline = Clock::epochSeconds() + kMostSeconds;
    while (!(hasGoal ? examine(words = goal).holds : isOver())) {
        // Reached only with a goal, since without one the loop ends here by itself. The failure
        // tells what held instead.
        if (isOver())
            throw Failure("the fight is over; " + examine(words = goal).instead);
        if (Clock::epochSeconds() > deadline)
            throw Failure(fmt::format("the fight doesn't end; it is at {}", kStates[fight().GetState()]));
        playOn(plainly);
    }
}

// The first in the order of the slots, not the one that fell first.
void tapFallenHero(Words&)
{
    const auto& heroes = fight().GetHeroes();
    const auto fallen = std::ranges::find_if(heroes, &Hero::HasFallen);
    if (fallen == heroes.end())
        throw Failure("nobody has fallen");
    tap(inWindow(toVec((*fallen)->GetPosition())));
}

void openOfflineFight(Words& words)
{
    if (words.nextIsNumber())
        Store::setInt("MapID", words.integer());
    if (!gameManager()->initBattleTest())
        throw Failure("the tables lack something for this fight");
}

// Bytes in use by malloc, in whole kilobytes. Signed, so that a shrinking heap gives a negative
// growth.
int64_t allocatedKilobytes()
{
    return static_cast<int64_t>(mallinfo2().uordblks / 1024);
}

const Opener offlineFight("fight [STAGE]", "the offline fight", openOfflineFight);

const Command commands[] = {
    {"aim [DEGREES]", "await the player's turn and pull back, at a sensible target unless told; `up` lets go", aim},
    {"fling [DEGREES]", "aim and let go", fling},
    {"fight [plainly] [until CONDITION]",
     "play the fight to its end by hand, through dialogues and fallen heroes; plainly: without skills and aid",
     playFight},
    {"tap-fallen", "tap the first fallen hero where it lies", tapFallenHero},
    {"fell SLOT", "take all health from that hero",
     [](Words& words) {
         // Slots count from 0.
         Hero& hero = *fight().GetHeroes().at(words.integer());
         hero.AlterHp(-hero.GetHp());
         // The health bar is brought up to date by hand, as this change comes from outside the
         // fight's own course.
         battleUI().updateHeroHpUI(hero.GetIdx());
     }},
};

const Value values[] = {
    {"fight", "arrival ready cutin flight warning monsters betweenwaves defeat victory over ...",
     [] { return kStates[fight().GetState()]; }},
    {"stage", "of the fight", [] { return fight().GetBaseID(); }},
    {"wave", "from 1", [] { return fight().GetBatch() + 1; }},
    {"bosswave", "whether this wave has a boss", [] { return fight().IsBossBatch(); }},
    {"turn", "from 1, through all waves", [] { return fight().GetRound(); }},
    {"attacker", "its slot", [] { return fight().GetAttackerIdx(); }},
    {"skillrounds", "until the attacker's unique skill is ready",
     [] { return fight().GetAttackHero()->GetSklRound(); }},
    {"combo", "of the last launch", [] { return fight().GetCombo(); }},
    {"teamhealth", "", [] { return fight().GetHp(); }},
    {"heroes-alive", "", [] { return fight().GetLiveHeroNum(); }},
    {"monsters-alive", "", [] { return fight().GetLiveMonsterNum(); }},
    {"fightstars", "of a victory", [] { return fight().getScore(); }},
    {"heapgrowth", "the kilobytes more that are allocated than when this was first asked",
     [] {
         // Taken at the first question, which therefore answers about 0. Ask once before the part
         // that is to be measured.
         static const int64_t first = allocatedKilobytes();
         return allocatedKilobytes() - first;
     }},
};

} // namespace

} // namespace rehearsal
