#pragma once

// The three web pages that are read before the login: how they are asked for, and what they say.

#include "Http.h"

#include <map>
#include <string_view>

/// Where a middle server or a login server listens.
struct ServerAddress {
    std::string ip;
    int port = 0;

    bool operator==(const ServerAddress&) const = default;
};

/// One of them by chance. There must be one.
const ServerAddress& pickServer(const std::vector<ServerAddress>& servers);

/// The POST with which the configuration and the patch list are asked for.
engine::HttpRequest pageRequest(std::string url, std::string body);

// The list of middle servers

/// Empty when the text names none.
std::vector<ServerAddress> readMidAddresses(std::string_view xml);

// The server's configuration

struct St_GameInfo {
    std::string Name;
    bool isMaintain = false;
    std::string maintaim_msg;
    /// The newest client.
    std::string version;
    /// The oldest client that may still play.
    std::string version_prompt;
    std::string update_url;
    std::string update_msg;
    /// The announcement in the hub.
    std::string notice;
    bool ios_mobile_support = false;
    bool ad_mobile_support = false;
    std::vector<ServerAddress> LoginServer;
};

/// The page that an entry of the address table stands for: its host and its file, without the folders between them.
/// Empty when it lacks one of the two.
std::string configurationUrl(std::string_view address);
/// Nothing when the text is no configuration. Of several games the last counts, with the login servers of all.
std::optional<St_GameInfo> readGameInfo(std::string_view xml);

// The patch list

/// The addresses of archives by their patch numbers, which is the order in which they are installed.
using PatchQueue = std::map<int64_t, std::string>;

/// The patches for the version `build` that come after number `installed`. A line of the list is
/// "BUILD.NUMBER ADDRESS x y"; only lines that are ended count.
PatchQueue readPatchList(std::string_view list, std::string_view build, int64_t installed);
