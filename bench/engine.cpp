// What the engine costs a frame, each case beside a bare loop that does the same with SDL alone.
//
//     bench_engine            Google Benchmark's table
//     bench_engine --peers    lines of name, "vornhollow", value and unit, with tabs between them
//
// Times are processor time of the main thread. Mesa's no-op driver is used unless GALLIUM_NOOP says otherwise.

#include "Engine.h"
#include "BitmapLabel.h"
#include "Clock.h"
#include "Display.h"
#include "Files.h"
#include "ParticleSystem.h"
#include "Random.h"
#include "Texture.h"

#include <SDL.h>
#include <benchmark/benchmark.h>

#include <filesystem>
#include <set>

using namespace engine;

namespace {

constexpr Size kWindow{640, 960};

/// A picture on the screen, as both sides of a comparison get it.
struct Item {
    Picture picture;
    Vec2 position;
    float rotation;
    Rgba tint;
};

std::vector<Item> scatter(std::span<const Picture> pictures, int64_t count)
{
    // The fixed seed gives a case and its bare loop the same items, as long as both ask for the
    // same pictures and count.
    Random random(1);
    // From 128 to 255, so a tint takes away at most about half of a channel.
    const auto shade = [&] { return static_cast<uint8_t>(128 + random.below(128)); };
    std::vector<Item> items;
    while (std::ssize(items) < count)
        items.push_back({pictures[random.below(static_cast<int>(pictures.size()))],
                         {random.between(0, kWindow.width), random.between(0, kWindow.height)},
                         random.between(0, 360),
                         {shade(), shade(), shade()}});
    return items;
}

std::vector<Item> smallSprites(const benchmark::State& state)
{
    // Made on the first call and kept, so that later cases share the same 32 pictures and making
    // them falls outside the timed loops.
    static const std::vector<Picture> pictures = [] {
        std::vector<Picture> squares;
        for (uint8_t shade = 0; shade < 32; ++shade)
            squares.push_back(addPixels(32, 32, std::vector<Rgba>(32 * 32, {shade})));
        return squares;
    }();
    // The second argument limits how many different pictures occur, the first is the number of
    // sprites.
    return scatter(std::span(pictures).first(state.range(1)), state.range(0));
}

/// 650 pictures from 300 files of the package, each of which occurs.
std::vector<Item> stillScreen()
{
    constexpr size_t kFiles = 300;
    // A set sorts the names. A directory is listed in no fixed order, and the first 300 should be
    // the same files on both sides.
    std::set<std::string> names;
    for (const auto& entry : std::filesystem::directory_iterator(Files::searchFolders().front() + "new_ui"))
        if (entry.path().extension() == ".png")
            names.insert("new_ui/" + entry.path().filename().string());
    std::vector<Picture> pictures;
    for (auto name = names.begin(); name != names.end() && pictures.size() < kFiles; ++name)
        pictures.push_back(findPicture(*name));

    std::vector<Item> items = scatter(pictures, 650);
    // Puts each picture at an even index, over the random one: picture 1 goes to item 2 and
    // picture 299 to item 598, which is still below 650. Random choice alone could leave some
    // files out.
    for (size_t index = 0; index < pictures.size(); ++index)
        items[2 * index].picture = pictures[index];
    return items;
}

// Translates two opposite corners from the texture's own coordinates to those of the surface it
// lies on. The size stays that of the picture, since it sets the corners on the screen.
Picture onItsSurface(const Picture& picture)
{
    const Texture::Place& place = picture.texture->use();
    const Vec2 first = place({picture.left, picture.top});
    const Vec2 last = place({picture.right, picture.bottom});
    return {picture.texture, first.x, first.y, last.x, last.y, picture.size};
}

/// Computes the corners and hands them to SDL in one call, as if all pictures lay on one texture.
class BareLoop {
public:
    // The vertex count comes from the member m_Items, as the argument has been moved from by then.
    // This relies on m_Items being declared before m_Vertices.
    explicit BareLoop(std::vector<Item> items) : m_Items(std::move(items)), m_Vertices(4 * m_Items.size())
    {
        for (Item& item : m_Items)
            item.picture = onItsSurface(item.picture);
        // Two triangles share the corners 0 and 2, so quad 1 yields 4, 5, 6, 4, 6, 7. Sixteen bits
        // reach as far as 16384 items; the largest case has 10000 and ends at index 39999.
        for (size_t quad = 0; quad < m_Items.size(); ++quad)
            for (const size_t corner : {0, 1, 2, 0, 2, 3})
                m_Indices.push_back(static_cast<uint16_t>(4 * quad + corner));
    }

    // Adds a degree to each item and writes its four vertices in the order the indices expect:
    // clockwise on the screen from the top left corner of the unturned picture.
    void turn()
    {
        SDL_Vertex* quad = m_Vertices.data();
        for (Item& item : m_Items) {
            item.rotation += 1;
            const float sine = std::sin(toRadians(item.rotation));
            const float cosine = std::cos(toRadians(item.rotation));
            const Picture& picture = item.picture;
            const Vec2 half = picture.size.middle();
            // Turns an offset from the picture's middle by the item's angle and then adds the
            // item's position. At 90 degrees the offset (16, -16) becomes (16, 16).
            const auto corner = [&](float x, float y, SDL_FPoint onTexture) {
                return SDL_Vertex{{item.position.x + x * cosine - y * sine, item.position.y + x * sine + y * cosine},
                                  {item.tint.r, item.tint.g, item.tint.b, item.tint.a},
                                  onTexture};
            };
            *quad++ = corner(-half.x, -half.y, {picture.left, picture.top});
            *quad++ = corner(half.x, -half.y, {picture.right, picture.top});
            *quad++ = corner(half.x, half.y, {picture.right, picture.bottom});
            *quad++ = corner(-half.x, half.y, {picture.left, picture.bottom});
        }
    }

    // Sends the vertices as turn left them, so turn must have run at least once.
    void draw()
    {
        SDL_Renderer* device = Display::current()->device();
        const SDL_Vertex& first = m_Vertices.front();
        SDL_RenderClear(device);
        // The surface of the first item serves for the whole call. Position, colour and texture
        // place are interleaved in one array, hence the stride of a whole SDL_Vertex for each of
        // the three.
        SDL_RenderGeometryRaw(device, m_Items.front().picture.texture->use().surface->handle(), &first.position.x,
                              sizeof first, &first.color, sizeof first, &first.tex_coord.x, sizeof first,
                              static_cast<int>(m_Vertices.size()), m_Indices.data(), static_cast<int>(m_Indices.size()),
                              sizeof(uint16_t));
        SDL_RenderPresent(device);
    }

private:
    std::vector<Item> m_Items;
    std::vector<SDL_Vertex> m_Vertices;
    std::vector<uint16_t> m_Indices;
};

// Gives a case an empty scene, so that the nodes of the case before don't add to its frames.
Scene& freshScene()
{
    director().reset();
    director().runScene(Scene::create());
    return *director().runningScene();
}

/// In groups of `groupSize`: the first of each is the parent of the others, as a button is of its parts.
std::vector<Sprite*> stage(const std::vector<Item>& items, size_t groupSize)
{
    Scene& scene = freshScene();
    std::vector<Sprite*> sprites;
    for (const Item& item : items) {
        // In groups of 5, the sprite with index 7 is number 2 of its group, and counting 2 back
        // from the end of the 7 sprites made so far finds index 5, the parent. Number 0 goes
        // straight into the scene.
        const size_t inGroup = sprites.size() % groupSize;
        Node* parent = inGroup ? sprites.end()[-static_cast<ptrdiff_t>(inGroup)] : static_cast<Node*>(&scene);
        Sprite* sprite = sprites.emplace_back(Sprite::create(item.picture));
        // Items hold places on the screen, but a child is placed relative to its parent. The
        // parent comes earlier in the list, so it already has its position and its place in the
        // scene.
        sprite->setPosition(parent->toNodeSpace(item.position));
        sprite->setColor({item.tint.r, item.tint.g, item.tint.b});
        parent->addChild(sprite);
    }
    return sprites;
}

/// Measures whole frames, with `change` before each.
template <class Change>
void playFrames(benchmark::State& state, Change change)
{
    int drawCalls = 0;
    for (auto _ : state) {
        change();
        director().step();
        drawCalls = director().draw();
    }
    // The count of the last frame, not a sum over all of them.
    state.counters["draw_calls"] = drawCalls;
}

void playFrames(benchmark::State& state)
{
    playFrames(state, [] {});
}

void turning_sprites(benchmark::State& state)
{
    const std::vector<Item> items = smallSprites(state);
    const std::vector<Sprite*> sprites = stage(items, 1);
    // stage leaves the rotation out, so it is set here, before the timed loop, to start from the
    // same angles as the bare loop.
    for (size_t index = 0; index < items.size(); ++index)
        sprites[index]->setRotation(items[index].rotation);
    playFrames(state, [&] {
        for (Sprite* sprite : sprites)
            sprite->setRotation(sprite->rotation() + 1);
    });
}

void turning_sprites_bare(benchmark::State& state)
{
    BareLoop loop(smallSprites(state));
    for (auto _ : state) {
        loop.turn();
        loop.draw();
    }
}

void still_screen(benchmark::State& state)
{
    // The 650 items become 130 parents with four children each.
    stage(stillScreen(), 5);
    playFrames(state);
}

void still_screen_bare(benchmark::State& state)
{
    BareLoop loop(stillScreen());
    // Fills the vertices once, since nothing moves afterwards and only drawing is to be timed.
    loop.turn();
    for (auto _ : state)
        loop.draw();
}

void running_actions(benchmark::State& state)
{
    Scene& scene = freshScene();
    for (int index = 0; index < state.range(0); ++index) {
        Node* node = Node::create();
        // The two moves cancel out, so a node returns to its start after each second however long
        // the case runs.
        node->run(forever(sequence(moveBy(0.5f, {40, 0}), moveBy(0.5f, {-40, 0}))));
        scene.addChild(node);
    }
    // No drawing here: the nodes show nothing, and the bare side only computes positions too.
    for (auto _ : state)
        director().step();
}

void running_actions_bare(benchmark::State& state)
{
    struct Mover {
        float time = 0;
        Vec2 position;
    };
    std::vector<Mover> movers(state.range(0));
    for (auto _ : state) {
        for (Mover& mover : movers) {
            // Follows the same path as the two moves: a time of 0.25 gives 20, 0.5 gives 40 and
            // 0.75 gives 20 again. Once the time has reached 1, it starts over at 0.
            mover.time = mover.time < 1 ? mover.time + kFrameSeconds : 0;
            mover.position.x = 80 * std::min(mover.time, 1 - mover.time);
        }
        // Nothing else reads the positions, so without this the compiler could drop the work.
        benchmark::DoNotOptimize(movers.data());
    }
}

void stopped_particles(benchmark::State& state)
{
    Scene& scene = freshScene();
    for (int index = 0; index < state.range(0); ++index) {
        ParticleSystem* system = ParticleSystem::create("Particle/LaunchBlue.plist");
        scene.addChild(system);
        // Stopped before the first frame is stepped, while it remains a child of the scene.
        system->stop();
    }
    playFrames(state);
}

/// The empty frame.
void stopped_particles_bare(benchmark::State& state)
{
    SDL_Renderer* device = Display::current()->device();
    for (auto _ : state) {
        SDL_RenderClear(device);
        SDL_RenderPresent(device);
    }
}

void living_particles(benchmark::State& state)
{
    Scene& scene = freshScene();
    ParticleSystem* system = ParticleSystem::create("Particle/LaunchBlue.plist");
    // Replaces what the plist says before the first step, so that the case's argument sets the
    // count.
    system->recipe().count = static_cast<int>(state.range(0));
    system->recipe().duration = -1;
    system->setPosition(kWindow.middle());
    scene.addChild(system);
    playFrames(state);
}

void rolling_numbers(benchmark::State& state)
{
    Scene& scene = freshScene();
    std::vector<Label*> labels;
    while (std::ssize(labels) < state.range(0)) {
        scene.addChild(labels.emplace_back(BitmapLabel::create({}, "myfont/gamefont_num.fnt")));
        labels.back()->setPosition(kWindow.middle());
    }
    int number = 0;
    playFrames(state, [&] {
        // The remainder is taken first, so the text runs from 100000 to 999999 and keeps six
        // digits. The number is shared by the labels, so a label gets a different text in each
        // frame.
        for (Label* label : labels)
            label->setText(std::to_string(100000 + ++number % 900000));
    });
}

// Makes all six pairs of the two lists. Both sides use it, so each engine result has a bare one
// with the same arguments beside it.
void spriteCases(benchmark::internal::Benchmark* cases)
{
    cases->ArgNames({"sprites", "pictures"})->ArgsProduct({{500, 2000, 10000}, {1, 32}});
}

BENCHMARK(turning_sprites)->Apply(spriteCases);
BENCHMARK(turning_sprites_bare)->Apply(spriteCases);
BENCHMARK(still_screen);
BENCHMARK(still_screen_bare);
BENCHMARK(running_actions)->Arg(1000);
BENCHMARK(running_actions_bare)->Arg(1000);
BENCHMARK(stopped_particles)->Arg(50);
BENCHMARK(stopped_particles_bare);
BENCHMARK(living_particles)->Arg(2000);
BENCHMARK(rolling_numbers)->Arg(100);

class PeerReporter : public benchmark::BenchmarkReporter {
    // The library runs the cases only if this answers true.
    bool ReportContext(const Context&) override { return true; }

    void ReportRuns(const std::vector<Run>& runs) override
    {
        for (const Run& run : runs) {
            // The time comes in the unit of the run. The fixed \"ms\" holds because main makes
            // milliseconds the default and no case here sets another.
            fmt::print("{}\tvornhollow\t{:.4f}\tms\n", run.benchmark_name(), run.GetAdjustedCPUTime());
            for (const auto& [name, counter] : run.counters)
                fmt::print("{}/{}\tvornhollow\t{}\tcalls\n", run.benchmark_name(), name, counter.value);
        }
    }
};

} // namespace

int main(int argc, char** argv)
{
    // The last argument keeps a value that is already set. This has to come before the view is
    // opened, as the driver reads it when it is loaded.
    setenv("GALLIUM_NOOP", "1", 0);
    benchmark::SetDefaultTimeUnit(benchmark::kMillisecond);
    benchmark::Initialize(&argc, argv);
    // Initialize has removed the library's own flags from argv by now, so others such as a filter
    // can stand beside --peers. The library doesn't know --peers itself, hence no check for
    // unknown arguments in that case.
    const bool forPeers = argc == 2 && argv[1] == std::string_view("--peers");
    if (!forPeers && benchmark::ReportUnrecognizedArguments(argc, argv))
        return 1;

    Display::goOffscreen();
    Clock::useFrameTime();
    if (!director().openView("bench", kWindow))
        return 1;

    PeerReporter peers;
    // With a null pointer the library uses its own reporter, which prints the table.
    benchmark::RunSpecifiedBenchmarks(forPeers ? &peers : nullptr);
    director().reset();
}
