#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace server {

/// Ways of being unpleasant on purpose, to see how the client bears it.
struct Mischief {
    /// Hangs up on everybody who connects.
    bool away = false;
    /// Seconds for which every answer is held back.
    double delay = 0;
    /// Messages leave in halves, one half a poll.
    bool trickle = false;
    /// Types of request that get lost.
    std::set<uint16_t> dropped;
    /// Types of request that are refused, whatever they ask.
    std::set<uint16_t> refused;
    /// No account can be saved.
    bool diskFull = false;
    /// Hangs up when a connection has been sent so many messages, or in the middle of this message; 0 for never.
    int closeAfter = 0;
    int cutMessage = 0;

    // By the path of a web page, such as "/config.xml".
    std::set<std::string> failingPages;
    std::set<std::string> cutPages;
    std::map<std::string, std::string> replacedPages;
};

/// Ports, account file and seed count when the server starts; all else may be changed while it runs.
struct ServerOptions {
    /// Sets an option from words, as a command line or a script has them. False when they make no sense.
    bool set(std::string_view name, std::string_view value);
    /// What `set` understands, a line for each option.
    static std::string help();

    /// 0 is any free port. A client needs to know the first only: it is told the others.
    uint16_t webPort = 0;
    uint16_t middlePort = 0;
    uint16_t loginPort = 0;
    uint16_t gamePort = 0;

    /// The full path of an SQLite file. Without one, accounts last as long as the server.
    std::string accountFile;
    /// What every new account starts from; server/README.md has the lines. Empty for a player who has never played.
    std::string preparedAccount;
    /// Of drops, helpers and fights. Players have none, so that each start brings its own luck; whatever must be the
    /// same each time names one.
    std::optional<uint32_t> seed;

    /// What the middle server offers a publisher account; all names lead here.
    std::vector<std::string> serverNames = {"Home Valley"};
    /// The message that players get in place of the game, unless empty.
    std::string maintenance;
    /// The announcement in the hub, unless empty.
    std::string notice;
    /// Whether the settings offer the customer service's page, which only a phone can show.
    bool support = false;
    /// A client below the first is offered an update; below the second too, it must take it.
    std::string newestVersion = "0.4.0";
    std::string oldestVersion = "0.4.0";
    /// The full paths of zip archives, by their patch numbers.
    std::map<int, std::string> patches;
    /// Web pages of the program round the server, by their path.
    std::map<std::string, std::function<std::string()>> pages;

    Mischief mischief;
};

} // namespace server
