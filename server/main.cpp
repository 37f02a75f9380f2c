// The local server as a program of its own.

#include "Files.h"
#include "LocalServer.h"
#include "Log.h"

#include <csignal>
#include <span>
#include <unistd.h>

namespace {

/// Where the game's Config.xml looks for it.
constexpr uint16_t kUsualWebPort = 8080;
constexpr useconds_t kMicrosecondsBetweenPolls = 2000;

// A signal handler may write this type while the loop below reads it.
volatile std::sig_atomic_t g_Stopping = 0;

/// An option's value is all the words up to the next option.
bool readOptions(std::span<char*> words, server::ServerOptions& options)
{
    const auto isOption = [](std::string_view word) { return word.starts_with("--"); };
    for (auto word = words.begin(); word != words.end();) {
        // Splits --name two words into the name and the value "two words". An option directly
        // followed by another gets an empty value.
        const std::string_view name = *word++;
        std::string value;
        for (; word != words.end() && !isOption(*word); ++word)
            value += (value.empty() ? "" : " ") + std::string(*word);
        // The test for the dashes comes first, as substr(2) would throw on a word of one letter.
        if (!isOption(name) || !options.set(name.substr(2), value))
            return false;
    }
    return true;
}

} // namespace

int main(int count, char** words)
{
    server::ServerOptions options;
    options.webPort = kUsualWebPort;
    // The first word is the program's name. A wrong option ends with 2, a failed start further
    // down with 1.
    if (!readOptions({words + 1, words + count}, options)) {
        fmt::print(stderr, "A server for playing and testing on this machine.\n\n{}", server::ServerOptions::help());
        return 2;
    }
    // Filled in after the options are read, so a given file wins.
    if (options.accountFile.empty())
        options.accountFile = engine::Files::writableFolder() + "accounts.db";

    const auto server = server::LocalServer::start(options);
    if (!server)
        return 1;
    engine::logInfo("Serving at {}, with the accounts in {}", server->address(), options.accountFile);

    // The handler only sets the flag, so the loop finishes its poll and the server is destroyed in
    // the normal way when main returns.
    for (int signal : {SIGINT, SIGTERM})
        std::signal(signal, [](int) { g_Stopping = 1; });
    while (!g_Stopping) {
        server->poll();
        usleep(kMicrosecondsBetweenPolls);
    }
    return 0;
}
