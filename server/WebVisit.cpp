/*
 * Answers a single HTTP request out of the server's options and then ends the connection. Each
 * poll reads what has arrived; once a request is complete, its path picks a page and the whole
 * reply is built in m_Answer, which is then sent in pieces as soon as its delay has passed. A
 * filled m_Answer is also the sign that the request has been read, so the path is looked up once.
 * The options can spoil a reply on purpose: replace it, fail it, cut it short or hold it back.
 */
#include "WebVisit.h"

#include "BuildSettings.h"
#include "Files.h"
#include "Listener.h"
#include "Numbers.h"

#include <cctype>

namespace server {

namespace {

constexpr size_t kLongestRequest = 16 << 10;
constexpr size_t kPieceSize = 64 << 10;

// Covers what matters between tags. Quotes stay as they are, so the result doesn't belong inside
// an attribute.
std::string escaped(std::string_view text)
{
    std::string safe;
    for (char letter : text)
        safe += letter == '&' ? "&amp;" : letter == '<' ? "&lt;" : letter == '>' ? "&gt;" : std::string(1, letter);
    return safe;
}

std::string configuration(const ServerOptions& options)
{
    // The first placeholder is a bool printed as a number: 1 with a maintenance text, 0 with an
    // empty one. Arguments are matched by position, so a new element needs its argument at the
    // same place in the list.
    return fmt::format(R"(<?xml version="1.0" encoding="UTF-8"?>
<Config>
  <Game Name="Local">
    <isMaintain>{:d}</isMaintain>
    <maintaim_msg>{}</maintaim_msg>
    <version>{}</version>
    <version_prompt>{}</version_prompt>
    <update_url>{}/update</update_url>
    <update_msg>A new version of the game is ready.</update_msg>
    <notice>{}</notice>
    <ios_mobile_support>0</ios_mobile_support>
    <ad_mobile_support>{:d}</ad_mobile_support>
    <LoginServer><Server><IP>{}</IP><PORT>{}</PORT></Server></LoginServer>
  </Game>
</Config>
)",
                       !options.maintenance.empty(), escaped(options.maintenance), escaped(options.newestVersion),
                       escaped(options.oldestVersion), webAddress(options), escaped(options.notice), options.support,
                       kLoopback, options.loginPort);
}

std::string patchPath(int number)
{
    // The list and the lookup in page share this, so the addresses that are listed match the paths
    // that are served.
    return fmt::format("/patch_{}.zip", number);
}

/// Never empty: a client takes that for a failure.
std::string patchList(const ServerOptions& options)
{
    // Stands there even without patches.
    std::string list = "#\n";
    for (const auto& [number, file] : options.patches)
        list += fmt::format("{}.{} {}{} - -\n", engine::BuildSettings::version(), number, webAddress(options),
                            patchPath(number));
    return list;
}

std::optional<std::string> page(const std::string& path, const ServerOptions& options)
{
    // Comes first, so that a replacement wins over the built-in page of the same path.
    if (options.mischief.replacedPages.contains(path))
        return options.mischief.replacedPages.at(path);
    if (path == "/config.xml")
        return configuration(options);
    if (path == "/mid.xml")
        return fmt::format(R"(<Config><Servers><List IP="{}" Port="{}"/></Servers></Config>)", kLoopback,
                           options.middlePort);
    if (path == "/patch_list.txt")
        return patchList(options);
    if (options.pages.contains(path))
        return options.pages.at(path)();
    for (const auto& [number, file] : options.patches)
        if (path == patchPath(number))
            return engine::Files::read(file);
    return std::nullopt;
}

size_t announcedLength(std::string_view head)
{
    // The line break in front keeps the name from matching inside a longer one, such as
    // X-Content-Length.
    constexpr std::string_view kName = "\r\ncontent-length:";
    std::string lower(head);
    for (char& letter : lower)
        letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
    // Lowering the letters keeps the length, so a position in the copy fits the head too. Without
    // the header the length is 0.
    const size_t found = lower.find(kName);
    return found == std::string::npos ? 0
                                      : static_cast<size_t>(engine::leadingInteger(head.substr(found + kName.size())));
}

} // namespace

std::string webAddress(const ServerOptions& options)
{
    return fmt::format("http://{}:{}", kLoopback, options.webPort);
}

std::string configurationAddress(const ServerOptions& options)
{
    return fmt::format("{}/config.xml", webAddress(options));
}

WebVisit::WebVisit(std::unique_ptr<net::CSocket> socket, const ServerOptions& options)
    : m_Socket(std::move(socket)), m_Options(options)
{
}

void WebVisit::poll()
{
    m_Socket->Recv();
    if (m_Answer.empty())
        if (const auto path = requestedPath())
            answer(*path);
    // Without a delay this sends in the same poll that built the answer.
    if (!m_Answer.empty() && engine::Clock::now() >= m_Due)
        send();
}

/// Nothing until the whole request is there: closing on unread bytes would cut the answer off.
std::optional<std::string> WebVisit::requestedPath()
{
    constexpr std::string_view kEndOfHead = "\r\n\r\n";
    const std::string_view request(reinterpret_cast<const char*>(m_Socket->received().data()),
                                   m_Socket->received().size());
    if (request.size() > kLongestRequest)
        close();

    const size_t headSize = request.find(kEndOfHead);
    if (headSize == std::string::npos)
        return std::nullopt;
    const std::string_view head = request.substr(0, headSize);
    // The subtraction can't wrap around, as the four bytes that end the head have been found. A
    // head of 100 bytes that announces 20 is complete at 124.
    if (request.size() - headSize - kEndOfHead.size() < announcedLength(head))
        return std::nullopt;

    // From GET /mid.xml?a=1 HTTP/1.1 this takes /mid.xml. Without a space npos + 1 is 0, and the
    // path starts at the front. The result is a copy, since the view points into the socket's
    // buffer.
    const std::string_view fromPath = head.substr(head.find(' ') + 1);
    return std::string(fromPath.substr(0, fromPath.find_first_of(" ?")));
}

void WebVisit::answer(const std::string& path)
{
    const Mischief& mischief = m_Options.mischief;
    // A page set to fail isn't looked up at all, so failing wins over a replacement.
    const bool fails = mischief.failingPages.contains(path);
    const std::optional<std::string> found = fails ? std::nullopt : page(path, m_Options);
    const char* status = found ? "200 OK" : fails ? "500 Internal Server Error" : "404 Not Found";
    const std::string body = found.value_or(status);

    m_Answer = fmt::format("HTTP/1.1 {}\r\nContent-Length: {}\r\nConnection: close\r\n\r\n", status, body.size());
    // The header still announces the full size, so the client can tell that something is missing:
    // of 101 bytes it gets 50.
    m_Answer.append(body, 0, mischief.cutPages.contains(path) ? body.size() / 2 : body.size());
    m_Due = engine::Clock::now() + engine::Clock::lasting(mischief.delay);
}

void WebVisit::send()
{
    m_Socket->flush();
    // The next piece goes out only when the socket has nothing left to send, so a slow client
    // doesn't get the whole file queued there. At the end of the text substr gives an empty piece.
    // That comes up only after the last bytes have left, and closes the connection.
    while (!m_Socket->hasUnsent()) {
        const std::string_view piece = std::string_view(m_Answer).substr(m_Sent, kPieceSize);
        m_Sent += piece.size();
        if (piece.empty() || !m_Socket->Send({reinterpret_cast<const uint8_t*>(piece.data()), piece.size()}))
            return close();
    }
}

} // namespace server
