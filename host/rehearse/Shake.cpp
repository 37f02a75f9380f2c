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

#include <numeric>

using namespace engine;

namespace rehearsal {

namespace {

/// A game that stands so long in one place, whatever is tapped, has no way on.
constexpr int kMostStepsInOnePlace = 400;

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

/// Where the widgets stand that listen, the one drawn in front last.
void collectWidgets(const Node& node, std::vector<Vec2>& places)
{
    if (!node.isVisible())
        return;
    if (node.liftsParent())
        places.clear(); // a shield, which covers all that was drawn before it
    else if (dynamic_cast<const CZRLayer*>(&node) && node.isTouchEnabled())
        if (const Vec2 place = node.toWorldSpace({}); Rect{{1, 1}, director().windowSize()}.contains(place))
            places.push_back(place);
    for (const Node* child : node.children())
        collectWidgets(*child, places);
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
            {600, &Shaker::tapWidget},    {120, &Shaker::tapAnywhere}, {40, &Shaker::tapTwice},
            {90, &Shaker::dragAround},    {15, &Shaker::pressBack},    {10, &Shaker::type},
            {6, &Shaker::goAway},         {3, &Shaker::meetMidnight},  {20, &Shaker::beRefused},
            {8, &Shaker::loseConnection}, {2, &Shaker::beKilled}};

        int lot = m_Random.below(std::accumulate(std::begin(kDeeds), std::end(kDeeds), 0,
                                                 [](int sum, const Deed& deed) { return sum + deed.weight; }));
        const Deed* deed = kDeeds;
        for (; lot >= deed->weight; ++deed)
            lot -= deed->weight;

        if (holds("screen battle") && holds("fight ready") && m_Random.below(2) == 0)
            dragAround();
        else
            (this->*deed->happen)();
        playFrames(m_Random.below(holds("screen battle") ? 120 : 30));
        if (director().hasEnded())
            beKilled();
        checkAgreement();
        checkWayOn();
    }

private:
    Vec2 anywhere()
    {
        const Size window = director().windowSize();
        return {m_Random.unit() * window.width, m_Random.unit() * window.height};
    }

    Vec2 anyWidget()
    {
        std::vector<Vec2> places;
        collectWidgets(*director().runningScene(), places);
        // The bottom bar is always there, and would never let a screen be tried to its end.
        if (m_Random.below(3) > 0)
            std::erase_if(places, [](Vec2 place) { return place.y < 100; });
        return places.empty() ? anywhere() : places[m_Random.below(static_cast<int>(places.size()))];
    }

    void tapWidget() { tap(anyWidget()); }
    void tapAnywhere() { tap(anywhere()); }
    void pressBack() { play("key back"); }
    void type() { play(fmt::format("type Pip{}", m_Random.below(100))); }
    void goAway() { play(fmt::format("background {}", m_Random.below(4000))); }
    void meetMidnight() { play(fmt::format("skip {}", server::secondsToMidnight() - 1)); }

    void tapTwice()
    {
        const Vec2 place = anyWidget();
        tap(place);
        tap(place);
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
        std::string place = valueOf("screen") + valueOf("tip") + valueOf("busy");
        if (holds("screen mainmenu"))
            place += valueOf("layer") + valueOf("guide");
        if (holds("screen battle"))
            place += valueOf("turn");
        for (int popup = 1; popup <= kPopupLast; ++popup)
            place += ShellLink::get().isPopupShown(static_cast<E_Popup>(popup)) ? '+' : '-';

        m_StepsInPlace = std::exchange(m_Place, place) == place ? m_StepsInPlace + 1 : 0;
        if (m_StepsInPlace > kMostStepsInOnePlace)
            throw Failure("there is no way on from here:" + describe(look(Seen::Texts)));
    }

    Random m_Random;
    std::string m_Place;
    int m_StepsInPlace = 0;
};

void shake(Words& words)
{
    Shaker shaker(words.integer());
    for (int step = 1, steps = words.integer(); step <= steps; ++step) {
        try {
            shaker.step();
        } catch (const Failure& failure) {
            throw Failure(fmt::format("step {}: {}", step, failure.what()));
        }
    }
}

const Command command("shake SEED STEPS", "play at random, through refusals, midnights, lost connections and kills",
                      shake);

} // namespace

} // namespace rehearsal
