// The game in a window.

#include "Audio.h"
#include "DesktopGame.h"
#include "FileLock.h"
#include "Files.h"
#include "Log.h"
#include "MainLoop.h"
#include "SettingRules.h"
#include "Showcase.h"
#include "Sight.h"
#include "Store.h"

#include <SDL.h>

#include <cstdlib>
#include <span>

using namespace engine;

namespace {

constexpr const char* kHelp = R"(vornhollow [--folder FOLDER] [--log] [--readable] [--showcase] [KEY=VALUE ...]

  --folder FOLDER   where settings, patches and the local server's accounts are kept
                    [~/.local/share/vornhollow]
  --log             show the whole log, not only the problems
  --readable        tell whoever asks the local server for /screen what stands where, as tests do that play by mouse
  --showcase        show the engine's test scene in place of the game
  KEY=VALUE         change a setting for good; README.md lists them

The mouse is the finger, Escape the back key.
)";

struct Options {
    std::string folder;
    bool wholeLog = false;
    bool readable = false;
    bool showcase = false;
    std::vector<std::pair<std::string, std::string>> settings;
};

// Gives nothing as soon as one word can't be understood, and the caller then prints the help. Word
// 0 is the program itself and is skipped.
std::optional<Options> readOptions(std::span<char*> words)
{
    Options options;
    for (size_t index = 1; index < words.size(); ++index) {
        const std::string word = words[index];
        // As the last word, without a folder after it, --folder matches no branch here and ends in
        // the help.
        if (word == "--folder" && index + 1 < words.size())
            options.folder = words[++index];
        else if (word == "--log")
            options.wholeLog = true;
        else if (word == "--readable")
            options.readable = true;
        else if (word == "--showcase")
            options.showcase = true;
        else if (const size_t sign = word.find('='); sign != word.npos)
            options.settings.emplace_back(word.substr(0, sign), word.substr(sign + 1));
        else
            return {};
    }
    return options;
}

int refuse(std::string_view reason)
{
    fmt::print(stderr, "{}\n", reason);
    return EXIT_FAILURE;
}

void setUpLogAndFolder(const Options& options)
{
    // With --log no listener is set, and the log keeps its usual way out.
    if (!options.wholeLog)
        setLogListener([](LogLevel level, std::string_view line) {
            if (level == LogLevel::Problem)
                fmt::print(stderr, "{}\n", line);
        });

    if (!options.folder.empty()) {
        Files::setWritableFolder(options.folder);
    } else if (char* usual = SDL_GetPrefPath(nullptr, "vornhollow")) {
        Files::setWritableFolder(usual);
        // SDL hands over ownership of the path, so it is freed here once it has been used. If SDL
        // finds no folder it gives null, and the writable folder stays as it was.
        SDL_free(usual);
    }
}

struct ShowcaseApplication : Application {
    bool applicationDidFinishLaunching() override
    {
        // The page's 880 and another 80 above it for the title line.
        if (!director().openView("Vornhollow showcase", {640, 960}))
            return false;
        director().runScene(Showcase::create());
        return true;
    }
};

bool playShowcase()
{
    ShowcaseApplication application;
    return runMainLoop(application);
}

bool playGame(bool readable)
{
    // Declared before the game, which gets a bare pointer to it, so that the server is destroyed
    // after the game. It stays null when the settings name a server, and then --readable changes
    // nothing.
    std::unique_ptr<server::LocalServer> localServer;
    if (Store::getString(DesktopGame::kServerSetting).empty()) {
        // The accounts lie in the writable folder, so setUpLogAndFolder must have run before.
        localServer = server::LocalServer::start({.accountFile = Files::writableFolder() + "accounts.db"});
        if (!localServer)
            return false;
        if (readable)
            localServer->options().pages["/screen"] = [] {
                return describe(look(Seen::Texts)) + describe(look(Seen::Pictures));
            };
    }

    Audio::open();
    DesktopGame game(localServer.get(), [](const std::string& url) { SDL_OpenURL(url.c_str()); });
    return runMainLoop(game.application());
}

} // namespace

int main(int count, char** words)
{
    const auto options = readOptions({words, words + count});
    if (!options) {
        fmt::print("{}", kHelp);
        // Reading fails only on a word after the program's name, so words[1] exists here. Help
        // that was asked for is a success; "--log --help" prints it too but counts as a mistake,
        // as only the first word is looked at.
        return std::string_view(words[1]) == "--help" ? EXIT_SUCCESS : EXIT_FAILURE;
    }
    // All settings are checked before any is stored, so one bad value among several leaves the
    // store untouched.
    for (const auto& [key, value] : options->settings)
        if (const auto objection = objectionToSetting(key, value))
            return refuse(*objection);

    setUpLogAndFolder(*options);
    // Must come after the folder is chosen and before anything is stored in it. The lock is an
    // object of main itself, so it lasts until the game has ended, and a second program on the
    // same folder stops at the test below.
    const FileLock folder(Files::writableFolder());
    if (folder.isHeldByAnother())
        return refuse(fmt::format("Vornhollow is already running on the folder {}.", Files::writableFolder()));

    // Stored in the order given, and before the game starts, since playGame already reads the
    // server's address from the store.
    for (const auto& [key, value] : options->settings)
        Store::setString(key, value);
    return (options->showcase ? playShowcase() : playGame(options->readable)) ? EXIT_SUCCESS : EXIT_FAILURE;
}
