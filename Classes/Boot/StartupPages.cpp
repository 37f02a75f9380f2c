/*
 * Turns the text of the startup pages into plain values and builds the requests for them. The two
 * XML readers share the same steps: cut the text to a limit, parse it, skip to the first element
 * of the wanted name and collect servers through addServer(). The patch list is plain text and is
 * read line by line. Nothing is kept between calls, so each result depends only on the arguments,
 * apart from the random choice in pickServer().
 */
#include "StartupPages.h"

#include "Numbers.h"
#include "Random.h"
#include "Utilities.h"
#include "Xml.h"

#include <algorithm>

using namespace engine;

namespace {

// What lies beyond is not read.
constexpr size_t kLongestXml = 10239;
constexpr size_t kLongestPatchList = 10240;

/// The first child of that name and all that follow it, whatever their names.
std::vector<XmlElement> childrenFrom(XmlElement parent, std::string_view name)
{
    std::vector<XmlElement> children = parent.children();
    // The children A, List, B become List, B. Without a match find() returns the end, and the
    // result is empty.
    children.erase(children.begin(), std::ranges::find(children, name, &XmlElement::name));
    return children;
}

/// An entry without a host or with an impossible port is passed over.
void addServer(std::vector<ServerAddress>& servers, std::string_view ip, std::string_view portText)
{
    // Ports from 1 to 65535 pass; the wide type lets a larger number be compared before it is
    // narrowed to int.
    const int64_t port = leadingInteger(portText);
    if (!ip.empty() && port > 0 && port <= UINT16_MAX)
        servers.push_back({std::string(ip), static_cast<int>(port)});
}

// A missing element leaves the flag as it was, so a value read from an earlier game survives.
void readFlag(XmlElement element, bool& flag)
{
    if (element)
        flag = leadingInteger(element.text()) != 0;
}

// Runs once for each game on the same info: the texts are overwritten, while the login servers are
// added to those already there.
void readGame(XmlElement game, St_GameInfo& info)
{
    info.Name = game.getString("Name");
    info.isMaintain = leadingInteger(game.child("isMaintain").text()) != 0;
    info.maintaim_msg = game.child("maintaim_msg").text();
    info.version = game.child("version").text();
    info.version_prompt = game.child("version_prompt").text();
    info.update_url = game.child("update_url").text();
    info.update_msg = game.child("update_msg").text();
    info.notice = game.child("notice").text();
    readFlag(game.child("ios_mobile_support"), info.ios_mobile_support);
    readFlag(game.child("ad_mobile_support"), info.ad_mobile_support);
    for (const XmlElement server : game.child("LoginServer").children())
        addServer(info.LoginServer, server.child("IP").text(), server.child("PORT").text());
}

} // namespace

const ServerAddress& pickServer(const std::vector<ServerAddress>& servers)
{
    return servers.at(Random::shared().below(static_cast<int>(servers.size())));
}

HttpRequest pageRequest(std::string url, std::string body)
{
    return {
        .url = std::move(url), .body = std::move(body), .headers = {"Content-Type: application/json; charset=utf-8"}};
}

std::vector<ServerAddress> readMidAddresses(std::string_view xml)
{
    const auto document = XmlDocument::parse(xml.substr(0, kLongestXml), "the list of middle servers");
    const std::vector<XmlElement> groups = document.root().children();
    std::vector<ServerAddress> servers;
    // Only the first child of the root is searched for servers.
    if (!groups.empty())
        for (const XmlElement entry : childrenFrom(groups.front(), "List"))
            addServer(servers, entry.getString("IP"), entry.getString("Port"));
    return servers;
}

std::string configurationUrl(std::string_view address)
{
    constexpr std::string_view kScheme = "http://";
    if (address.starts_with(kScheme))
        address.remove_prefix(kScheme.size());
    const size_t hostEnd = address.find('/');
    if (hostEnd == 0 || hostEnd == std::string_view::npos)
        return {};
    // "host/a/b/c.xml" gives the scheme, "host" and "/c.xml": the first slash ends the host and
    // the last one begins the file.
    return std::string(kScheme).append(address.substr(0, hostEnd)).append(address.substr(address.rfind('/')));
}

std::optional<St_GameInfo> readGameInfo(std::string_view xml)
{
    const auto document = XmlDocument::parse(xml.substr(0, kLongestXml), "the server's configuration");
    const std::vector<XmlElement> games = childrenFrom(document.root(), "Game");
    if (games.empty())
        return std::nullopt;

    St_GameInfo info;
    for (const XmlElement game : games)
        readGame(game, info);
    return info;
}

PatchQueue readPatchList(std::string_view list, std::string_view build, int64_t installed)
{
    // The cut comes before the search for the last line end, so a line that the limit splits is
    // dropped as a whole. A text without any line end leaves nothing, as npos + 1 is 0.
    list = list.substr(0, kLongestPatchList);
    std::vector<std::string> lines;
    GetSubStr(list.substr(0, list.rfind('\n') + 1), '\n', lines);

    PatchQueue queue;
    for (const std::string& line : lines) {
        // A hash sign begins a directive, and a field counts only when a blank ends it.
        std::vector<std::string> fields;
        if (GetSubStr(std::string_view(line).substr(0, line.find('#')), ' ', fields) < 2)
            continue;
        const std::string_view name = fields[0];
        // The last dot parts build and number, because the build may hold dots itself: "1.2.7" is
        // patch 7 of build "1.2".
        const size_t dot = name.rfind('.');
        if (dot == std::string_view::npos || name.substr(0, dot) != build)
            continue;
        // With 5 installed, patch 7 is queued and patch 5 is not. A number listed twice keeps the
        // later line's address. "1.2.7 ADDRESS x y" has three ended fields and keeps its address;
        // with fewer than three the patch is queued with an empty one.
        if (const int64_t number = leadingInteger(name.substr(dot + 1)); number > installed)
            queue[number] = fields.size() > 2 ? fields[1] : "";
    }
    return queue;
}
