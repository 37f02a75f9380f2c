// Starting and killing the program, and the world round it: its server and its host.

#include "Clock.h"
#include "DesktopGame.h"
#include "Files.h"
#include "HostBridge.h"
#include "Program.h"
#include "Stage.h"
#include "Store.h"
#include "Vocabulary.h"

#include <algorithm>

using namespace engine;

namespace rehearsal {

namespace {

/// A rehearsal plays the same way each time.
constexpr uint32_t kSeed = 1;

// The game is given a pointer to the server, so it has to be gone before the server is destroyed
// or replaced.
std::unique_ptr<server::LocalServer> theServer;
std::unique_ptr<DesktopGame> theGame;

// The options come by value because `restart-server` passes those of the old server, which the
// reset below destroys. The old server ends before the new one starts, so the two never have the
// same account file open at once.
void startServer(server::ServerOptions options)
{
    theServer.reset();
    theServer = server::LocalServer::start(std::move(options));
    if (!theServer)
        throw Failure("the local server doesn't start");
}

DesktopGame& game()
{
    // Also the case after `start empty`, which makes a scene but no game; `background` and
    // `hostevents` fail there.
    if (!theGame)
        throw Failure("the game isn't started");
    return *theGame;
}

void kill()
{
    // The game goes first, while the director still stands. The store is read anew last, when no
    // game is left to change it.
    theGame.reset();
    director().reset();
    Store::reload();
}

void startGame()
{
    // Without this, the old game would still exist while the new one is being made, since the
    // assignment destroys it only afterwards.
    kill();
    // This starts the server too, if nothing has done so yet.
    theGame = std::make_unique<DesktopGame>(&localServer());
    if (!theGame->application().applicationDidFinishLaunching())
        throw Failure("the game doesn't start; --log shows why");
}

void startEmpty()
{
    kill();
    // Without a game, the view has to be opened here, in the stored size or else 640 by 960. The
    // empty scene gives the frames something to run.
    if (!director().openView("rehearsal", {Store::getInt("Width", 640), Store::getInt("Height", 960)}))
        throw Failure("nothing can be drawn on this machine");
    director().runScene(Scene::create());
}

void setServerOption(Words& words)
{
    const std::string name = words.word();
    const std::string value = words.empty() ? "" : words.word();
    if (!localServer().options().set(name, value))
        throw Failure("the server knows these options:\n" + server::ServerOptions::help());
}

void goAway(Words& words)
{
    // The order is that of a real absence: the game hears that it leaves, time passes, and it
    // hears that it is back. With 60 SECONDS the clock moves on by 60, and this span is left out
    // before the game returns, so that it doesn't count as play.
    game().application().applicationDidEnterBackground();
    const Clock::Moment left = Clock::now();
    Clock::advance(words.number());
    Clock::leaveOut(Clock::now() - left); // as the main loop does
    game().application().applicationWillEnterForeground();
    playFrames();
}

// `restart-server` kills the game first, as it holds a pointer to the server. The new server gets
// the present options, with offered patches and replaced pages.
const Command commands[] = {
    {"size WIDTH HEIGHT", "the window of the next start; 640 960 otherwise",
     [](Words& words) {
         Store::setInt("Width", words.integer());
         Store::setInt("Height", words.integer());
     }},
    {"start [empty]", "start the game anew with what it has stored, or only an empty scene",
     [](Words& words) {
         words.take("empty") ? startEmpty() : startGame();
         playFrames();
     }},
    {"kill", "end the game without warning; the server goes on", [](Words&) { kill(); }},
    {"background SECONDS", "leave the foreground for that long", goAway},
    {"server OPTION [WORD]", "set an option of the local server; `server --help` lists them", setServerOption},
    {"hangup", "the server closes every connection", [](Words&) { localServer().closeConnections(); }},
    {"restart-server", "kill the game and start the server anew from its account file",
     [](Words&) {
         kill();
         startServer(localServer().options());
     }},
    {"host EVENT [DATA]", "the host sends an event",
     [](Words& words) {
         const std::string name = words.word();
         ReEventMsg(name, words.empty() ? "" : words.word());
         playFrames();
     }},
};

const Value hostEvents("hostevents NAME", "how often the game has sent this event to its host", [](Words& words) {
    return std::ranges::count(game().host().received(), words.word(), &HostEvent::name);
});

} // namespace

// The first call starts the server with the fixed seed; later calls return the same one. A restart
// destroys it, so don't keep the reference across one.
server::LocalServer& localServer()
{
    if (!theServer)
        startServer({.accountFile = Files::writableFolder() + "accounts.db", .seed = kSeed});
    return *theServer;
}

void endProgram()
{
    // The game ends before the server that it points to.
    kill();
    theServer.reset();
}

} // namespace rehearsal
