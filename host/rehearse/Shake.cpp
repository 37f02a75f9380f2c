// Random play: a restless finger, an unlucky connection, and a check that the game holds together.

#include "Calendar.h"
#include "Condition.h"
#include "Director.h"
#include "Program.h"
#include "Random.h"
#include "Shell.h"
#include "Sight.h"
#include "Stage.h"
#include "Topic.h"
#include "Vocabulary.h"
#include "ZRLayer.h"

#include <fmt/format.h>

#include <numeric>
#include <set>

using namespace engine;

namespace rehearsal {

namespace {

/// A game that stays so long on one screen, in one guide or in one turn, whatever is tapped, has no way on.
constexpr int kMostStepsWithoutProgress = 600;
/// From here on it gets no kill or lost connection, which would free it.
constexpr int kStepsUntilSuspicion = 50;
constexpr float kBottomBarHeight = 100;

/// The screens, child screens, pop-ups, tips and guides that random play has come by.
std::set<std::string> met;

void play(const std::string& line)
{
    Words words(line);
    Command::named(words.word())(words);
}

bool holds(const std::string& condition)
{
    Words words(condition);
    return examine(words).holds;
}

std::string valueOf(const std::string& name)
{
    Words none("");
    return Value::named(name)(none);
}

/// What the player has before them, from the back to the front.
std::vector<std::string> whatIsShown()
{
    std::vector<std::string> shown{valueOf("screen")};
    const auto add = [&](const std::string& name) {
        if (const std::string number = valueOf(name); number != "0")
            shown.push_back(name + number);
    };
    if (holds("screen mainmenu"))
        add("layer");
    for (int popup = 1; popup <= kPopupLast; ++popup)
        if (ShellLink::get().isPopupShown(static_cast<E_Popup>(popup)))
            shown.push_back(fmt::format("popup{}", popup));
    add("guide");
    add("tip");
    return shown;
}

std::string place()
{
    return fmt::format("{}", fmt::join(whatIsShown(), " "));
}

/// Where the widgets stand that listen, the one drawn in front last.
void collectWidgets(const Node& node, Rect visible, std::vector<Vec2>& spots)
{
    if (!node.isVisible())
        return;
    if (node.liftsParent())
        spots.clear(); // a shield, which covers all that was drawn before it
    else if (dynamic_cast<const CZRLayer*>(&node) && node.isTouchEnabled())
        if (const Vec2 spot = node.toWorldSpace({}); visible.contains(spot))
            spots.push_back(spot);
    if (node.clipsChildren())
        visible = visible.overlap({node.toWorldSpace(node.clipArea().origin), node.clipArea().size});
    for (const Node* child : node.children())
        collectWidgets(*child, visible, spots);
}

class Shaker {
public:
    explicit Shaker(uint32_t seed) { m_Random.seed(seed); }

    void step()
    {
        struct Deed {
            int weight;
            void (Shaker::*happen)();
        };
        static constexpr Deed kDeeds[] = {
            {640, &Shaker::tapWidget}, {80, &Shaker::tapAnywhere},  {40, &Shaker::tapTwice},
            {20, &Shaker::holdWidget}, {60, &Shaker::dragAround},   {10, &Shaker::pressBack},
            {10, &Shaker::type},       {6, &Shaker::goAway},        {3, &Shaker::meetMidnight},
            {20, &Shaker::beRefused},  {30, &Shaker::outrunServer}, {5, &Shaker::loseConnection},
            {2, &Shaker::beKilled}};

        int lot = m_Random.below(std::accumulate(std::begin(kDeeds), std::end(kDeeds), 0,
                                                 [](int sum, const Deed& deed) { return sum + deed.weight; }));
        const Deed* deed = kDeeds;
        for (; lot >= deed->weight; ++deed)
            lot -= deed->weight;
        if (isSuspicious() && (deed->happen == &Shaker::beKilled || deed->happen == &Shaker::loseConnection))
            deed = kDeeds;

        if (place() == "battle" && m_Random.below(3) > 0)
            playTurn();
        else
            (this->*deed->happen)();
        playFrames(m_Random.below(30));
        if (director().hasEnded())
            beKilled();
        checkAnswered();
        checkAgreement();
        checkWayOn();
    }

    const std::string& lastPlace() const { return m_Place; }
    /// There may be no way on from here, and only more steps can tell.
    bool isSuspicious() const { return m_StepsWithoutProgress > kStepsUntilSuspicion; }

private:
    Vec2 anywhere()
    {
        const Size window = director().windowSize();
        return {m_Random.unit() * window.width, m_Random.unit() * window.height};
    }

    /// The finger is curious: of a few widgets it takes the one that it has tried least in this place.
    Vec2 anyWidget()
    {
        std::vector<Vec2> spots;
        collectWidgets(*director().runningScene(), {{1, 1}, director().windowSize()}, spots);
        // The bottom bar is always there, and would never let a screen be tried to its end.
        const auto isInBar = [](Vec2 spot) { return spot.y < kBottomBarHeight; };
        if (m_Random.below(5) > 0 && !std::ranges::all_of(spots, isInBar))
            std::erase_if(spots, isInBar);
        if (spots.empty())
            return anywhere();

        const auto tries = [&tries = m_Tries[place()]](Vec2 spot) -> int& {
            return tries[{static_cast<int>(spot.x / 20), static_cast<int>(spot.y / 20)}];
        };
        const auto draw = [&] { return spots[m_Random.below(static_cast<int>(spots.size()))]; };
        const Vec2 spot = std::ranges::min({draw(), draw()}, {}, tries);
        ++tries(spot);
        return spot;
    }

    /// Well aimed, so that fights are also won.
    void playTurn()
    {
        if (holds("fight ready")) {
            play("aim");
            play("up");
        }
        playUntil([] { return place() != "battle" || holds("fight ready or fight betweenwaves"); }, 15);
        if (holds("fight betweenwaves"))
            tapWidget();
    }

    void tapWidget() { tap(anyWidget()); }
    void tapAnywhere() { tap(anywhere()); }
    void type() { play(fmt::format("type Pip{}", m_Random.below(100))); }
    void goAway() { play(fmt::format("background {}", m_Random.below(4000))); }
    void meetMidnight() { play(fmt::format("skip {}", server::secondsToMidnight() - 1)); }

    void pressBack()
    {
        play("key back");
        // To quit would free it too.
        if (isSuspicious() && holds("text @40189")) {
            playSeconds(0.4f);
            play("tap @40315");
        }
    }

    void tapTwice()
    {
        const Vec2 spot = anyWidget();
        tap(spot);
        tap(spot);
    }

    void holdWidget()
    {
        const Vec2 spot = anyWidget();
        drag(spot, spot, 1);
    }

    void dragAround()
    {
        const Vec2 from = anywhere();
        drag(from, anywhere(), 0.2f);
    }

    void beRefused()
    {
        auto& refused = localServer().options().mischief.refused;
        for (const server::Topic& topic : server::topics())
            for (const server::Route& route : topic.routes)
                if (route.refusal)
                    refused.insert(route.type);
        tapWidget();
        playFrames(4);
        refused.clear();
    }

    /// Goes on tapping while the answers are still under way.
    void outrunServer()
    {
        play("server delay 1");
        for (int taps = 0; taps < 4 && !director().hasEnded(); ++taps) {
            tapWidget();
            playFrames(m_Random.below(10));
        }
        play("server behave");
    }

    /// Between a request and its answer, if the tap makes one.
    void loseConnection()
    {
        play("server delay 1");
        tapWidget();
        playFrames(2);
        play("hangup");
        play("server behave");
    }

    void beKilled()
    {
        if (!director().hasEnded())
            tapWidget();
        for (const char* line : {"start", "await screen modesel", "tap Play", "tap \"Home Valley\""})
            play(line);
    }

    static void checkAnswered()
    {
        if (!playUntil([] { return holds("no busy or no connected or no tip 0"); }, 3))
            throw Failure("the game waits for an answer that doesn't come");
    }

    /// In a fight the client counts its drops before they are won.
    void checkAgreement()
    {
        const auto agrees = [] {
            return !holds("screen mainmenu and connected and no busy") || ShellLink::get().isOffline() ||
                   localServer().realm().playing.empty() || valueOf("difference") == "none";
        };
        if (!playUntil(agrees, 2))
            throw Failure("the client has " + valueOf("difference"));
    }

    void checkWayOn()
    {
        for (const std::string& shown : whatIsShown())
            met.insert(shown);
        m_Place = place();

        const std::string progress = valueOf("screen") + valueOf("guide") +
                                     (holds("screen mainmenu") ? valueOf("layer")
                                      : holds("screen battle") ? valueOf("turn")
                                                               : "");
        m_StepsWithoutProgress = std::exchange(m_Progress, progress) == progress ? m_StepsWithoutProgress + 1 : 0;
        if (m_StepsWithoutProgress > kMostStepsWithoutProgress)
            throw Failure("there is no way on from here:" + describe(look(Seen::Texts)));
    }

    Random m_Random;
    /// By place and by square of the window.
    std::map<std::string, std::map<std::pair<int, int>, int>> m_Tries;
    std::string m_Place;
    std::string m_Progress;
    int m_StepsWithoutProgress = 0;
};

void shake(Words& words)
{
    Shaker shaker(words.integer());
    for (int step = 1, steps = words.integer(); step <= steps || shaker.isSuspicious(); ++step) {
        try {
            shaker.step();
        } catch (const Failure& failure) {
            throw Failure(fmt::format("step {}, from {}: {}", step, shaker.lastPlace(), failure.what()));
        }
    }
}

const Command
    command("shake SEED STEPS",
            "play at random, through refusals, midnights, lost connections and kills; longer if it seems stuck", shake);
const Value shaken("shaken", "the screens, pop-ups, tips and guides that random play has met",
                   [] { return fmt::format("{}", fmt::join(met, " ")); });

} // namespace

} // namespace rehearsal
