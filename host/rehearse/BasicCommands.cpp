// The commands that any scene understands.

#include "Audio.h"
#include "Clock.h"
#include "Condition.h"
#include "Director.h"
#include "Sight.h"
#include "Stage.h"
#include "Store.h"
#include "Vocabulary.h"

#include <algorithm>
#include <ctime>

using namespace engine;

namespace rehearsal {

namespace {

/// X Y, or the middle of a picture or a text; of several, the n-th from the front.
Vec2 spot(Words& words)
{
    if (words.nextIsNumber())
        return words.point();

    const Seen kind = words.take("picture") ? Seen::Pictures : Seen::Texts;
    const std::string what = words.text();
    // Scripts count from 1. "number 0" wraps to the largest size_t and so fails below like any
    // other index that is too high.
    const size_t index = words.take("number") ? words.integer() - 1 : 0;
    const auto found = lookFor(kind, what);
    if (index >= found.size())
        throw Failure(
            fmt::format("\"{}\" is there {} times; on the screen:{}", what, found.size(), describe(look(kind))));
    return found[index].middle;
}

/// Whoever names another thing than the last has seen it, and doesn't hit it with the second half of a double tap.
void tapSpot(Words& words)
{
    constexpr std::chrono::milliseconds kTimeToSee{400};
    constexpr float kSameSpot = 40;
    // These outlast the call, to compare one tap with the next. The start value makes lastTime +
    // kTimeToSee the clock's zero, so that the first tap needn't wait.
    static Words lastTarget("");
    static Clock::Moment lastTime{-kTimeToSee};

    // Copied before spot() consumes the words, for the comparison and for a second reading.
    const Words target = words;
    Vec2 point = spot(words);
    // What is left of the 400 ms: 0.3 s if the last tap was 0.1 s ago, and negative once they are
    // over.
    const std::chrono::duration<float> early = lastTime + kTimeToSee - Clock::now();
    const bool isSameSpot = point.distanceTo(director().touches().touch().location) < kSameSpot;
    // Taps by coordinates and repeated taps on the same target don't wait, so a script can still
    // tap quickly on purpose.
    if (early.count() > 0 && isSameSpot && !target.nextIsNumber() && target != lastTarget) {
        playSeconds(early.count());
        // The thing may have moved or gone during the wait, so it is looked up again.
        point = spot(words = target);
    }
    tap(point);
    lastTarget = target;
    lastTime = Clock::now();
}

// Enter arrives as a typed line break, the other two as released keys. The frames at the end let
// the game react before the next command.
void pressKey(Words& words)
{
    if (words.take("back"))
        director().releaseKey(Key::Back);
    else if (words.take("backspace"))
        director().releaseKey(Key::Backspace);
    else if (words.take("enter"))
        director().typeText("\n");
    else
        throw Failure("the keys are back, backspace and enter");
    playFrames();
}

void await(Words& words)
{
    // Thirty seconds unless the script names a number first.
    const float seconds = words.number(30);
    const Words condition = words;
    Finding finding{};
    // examine() consumes its words, so each try starts from the saved copy. The last finding is
    // kept to tell what was there instead.
    const auto holds = [&] { return (finding = examine(words = condition)).holds; };
    if (!playUntil(holds, seconds))
        throw Failure(fmt::format("not after {} s; {}", seconds, finding.instead));
}

// The two lists are matched before the named values; for a value, the remaining words are its
// arguments.
void print(Words& words)
{
    const std::string name = words.word();
    if (name == "texts" || name == "pictures")
        fmt::print("{}:{}\n", name, describe(look(name == "texts" ? Seen::Texts : Seen::Pictures)));
    else
        fmt::print("{}: {}\n", name, Value::named(name)(words));
}

// Processor time of this thread alone: sleeping, waiting and other threads don't count. 2 s and
// 5,000,000 ns give 2005 ms.
double threadMilliseconds()
{
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

void measure(Words& words)
{
    const std::string name = words.word();
    // At least one frame, as the total is divided by this.
    const int frames = std::max(words.integer(40), 1);
    double total = 0, longest = 0;
    int mostCalls = 0;
    for (int frame = 0; frame < frames; ++frame) {
        const double start = threadMilliseconds();
        playFrames();
        // draw() returns its number of draw calls, and lies inside the measured span together with
        // the game's own work.
        mostCalls = std::max(mostCalls, director().draw());
        const double took = threadMilliseconds() - start;
        total += took;
        longest = std::max(longest, took);
    }
    fmt::print("{}: {:.2f} ms a frame, {:.2f} ms at most, {} draw calls at most\n", name, total / frames, longest,
               mostCalls);
}

// The first word is just a label for the output; the second names the command, which reads the
// rest. The time includes looking the command up and drawing once afterwards.
void timeCommand(Words& words)
{
    const std::string name = words.word();
    const double start = threadMilliseconds();
    Command::named(words.word())(words);
    director().draw();
    fmt::print("{}: {:.2f} ms\n", name, threadMilliseconds() - start);
}

// The node itself counts, so a leaf gives 1.
int countNodes(const Node& node)
{
    int count = 1;
    for (const Node* child : node.children())
        count += countNodes(*child);
    return count;
}

int nodesInScene()
{
    return director().runningScene() ? countNodes(*director().runningScene()) : 0;
}

const Command commands[] = {
    {"wait SECONDS", "let time pass", [](Words& words) { playSeconds(words.number()); }},
    {"frames N", "likewise; a second has 40", [](Words& words) { playFrames(words.integer()); }},
    {"tap SPOT", "after a moment if it is another thing than the last on that spot", tapSpot},
    {"double-tap SPOT [SECONDS]", "two taps on the same point, with that time between them",
     [](Words& words) {
         // Found once, so both taps hit the same point even if the first one moves the thing.
         // tap() is used directly, without the waiting of tapSpot.
         const Vec2 point = spot(words);
         tap(point);
         playSeconds(words.number(0.1f));
         tap(point);
     }},
    {"press SPOT [SECONDS]", "a long press",
     [](Words& words) {
         const Vec2 point = spot(words);
         // A drag without a distance keeps the finger in place for that time.
         drag(point, point, words.number(0.8f));
     }},
    {"drag SPOT SPOT [SECONDS]", "",
     [](Words& words) {
         // Both ends are found before the finger goes down. They are separate statements because
         // the order of evaluating arguments is open, and the words must be read in sequence.
         const Vec2 from = spot(words);
         const Vec2 to = spot(words);
         drag(from, to, words.number(0.3f));
     }},
    {"down SPOT", "put the finger down and leave it there",
     [](Words& words) {
         director().touches().begin(spot(words));
         playFrames();
     }},
    {"move SPOT [SECONDS]", "move the finger that is down",
     [](Words& words) {
         const Vec2 goal = spot(words);
         slideTo(goal, words.number(0.3f));
     }},
    {"up", "lift it",
     [](Words&) {
         // Lifted where it was last, so that the release adds no movement.
         director().touches().end(director().touches().touch().location);
         playFrames();
     }},
    {"type TEXT", "into the field that has the keyboard",
     [](Words& words) {
         director().typeText(words.text());
         playFrames();
     }},
    {"key back|backspace|enter", "", pressKey},
    {"expect CONDITION", "fail unless it holds now",
     [](Words& words) {
         if (const Finding finding = examine(words); !finding.holds)
             throw Failure(finding.instead);
     }},
    {"await [SECONDS] CONDITION", "play until it holds; fail after 30 s or that long", await},
    {"allow TEXT", "problems in the log that contain it are no failure",
     [](Words& words) { allowProblem(words.text()); }},
    {"shot NAME", "save a picture; # in the name counts up",
     [](Words& words) {
         // Counted per name for the whole run: "menu#" gives menu01, then menu02. The first #
         // alone is replaced.
         static std::map<std::string, int> counts;
         std::string name = words.word();
         if (const size_t sign = name.find('#'); sign != name.npos)
             name.replace(sign, 1, fmt::format("{:02}", ++counts[name]));
         fmt::print("{}\n", savePicture(name));
     }},
    {"print VALUE|texts|pictures", "", print},
    {"time NAME COMMAND...", "print the processor time of a command and of drawing its result", timeCommand},
    {"measure NAME [FRAMES]", "draw every frame, print its processor time (use GALLIUM_NOOP=1)", measure},
    {"set KEY WORD", "set a stored value",
     [](Words& words) {
         // Read on a line of its own, so that the key surely comes before the word.
         const std::string key = words.word();
         Store::setString(key, words.word());
     }},
    {"skip SECONDS", "turn the calendar on without playing",
     [](Words& words) { Clock::setEpochSeconds(Clock::epochSeconds() + words.integer()); }},
    {"open NAME ...", "open one of the things listed below",
     [](Words& words) {
         Opener::named(words.word())(words);
         playFrames();
     }},
};

const Value values[] = {
    {"stored KEY", "a stored value", [](Words& words) { return Store::getString(words.word()); }},
    {"ended", "whether the program has ended itself", [] { return director().hasEnded(); }},
    {"timescale", "", [] { return director().timeScale(); }},
    {"music", "the file that plays", [] { return Audio::currentMusic(); }},
    {"sound", "the file of the last effect", [] { return Audio::lastEffect(); }},
    {"drawcalls", "of this frame", [] { return director().draw(); }},
    {"nodes", "in the scene", nodesInScene},
    {"nodegrowth", "how many more than when this was first asked",
     [] {
         // Set by the first question, which therefore answers 0; later answers can be negative.
         static const int first = nodesInScene();
         return nodesInScene() - first;
     }},
};

} // namespace

} // namespace rehearsal
