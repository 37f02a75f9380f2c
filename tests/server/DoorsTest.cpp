/*
 * Knocks at the server's web, middle, login and game ports and checks who gets in, what is served
 * and what is reported. Server and test take turns: nothing happens on the server's side until it
 * is polled, and time passes only when the clock is moved. Most tests send through a RawClient,
 * then look at the messages it has heard and at the problems in the log. Options set on the
 * running server change its behaviour from the next request on, and stay until they are set again.
 */
#include "BuildSettings.h"
#include "Http.h"
#include "Random.h"
#include "ServerTest.h"
#include "TemporaryFolder.h"
#include "Topic.h"
#include "Xml.h"

#include <filesystem>
#include <fstream>
#include <regex>

using namespace testing;

namespace {

class Doors : public ServerTest {
protected:
    // The server has to be polled while the request is under way, or it would never answer. The
    // last poll hands the answer to the callback, which writes into a local variable and so must
    // have run before the return. Without an answer the response keeps its defaults.
    engine::HttpResponse post(const std::string& url)
    {
        engine::HttpResponse response;
        engine::Http::send({.url = url, .body = "function=DownXML"}, nullptr, [&](auto& answer) { response = answer; });
        engine::Http::settle([&] { server->poll(); });
        engine::Http::poll();
        return response;
    }
};

} // namespace

TEST_F(Doors, TheAddressFileLeadsToAConfigurationThatNamesTheLoginServer)
{
    // Both characters have a meaning in XML, so the text comes back whole only if the page escapes
    // it.
    server->options().set("notice", "Tea & <cake>");
    const auto addresses = engine::XmlDocument::parse(server::addressFile(server->address()), "addresses");
    const std::string_view first = addresses.root().child("address").getString("file");
    // Only what stands before the '#' is the address of the page. Without one, find gives npos and
    // the whole text is used.
    const auto page = engine::XmlDocument::parse(post(std::string(first.substr(0, first.find('#')))).body, "page");

    const auto game = page.root().child("Game");
    EXPECT_EQ(game.child("notice").text(), "Tea & <cake>");
    EXPECT_EQ(game.child("isMaintain").text(), "0");
    EXPECT_EQ(game.child("LoginServer").child("Server").child("PORT").text(),
              std::to_string(server->options().loginPort));
}

TEST_F(Doors, OnlyListedPatchesAreServedHoweverLarge)
{
    TemporaryFolder folder;
    // Too much to count on one write taking it all, so the answer has to survive being sent in
    // pieces.
    const std::string archive(5'000'000, 'z');
    const std::string address = server->address() + "/patch_3.zip";
    EXPECT_EQ(post(server->address() + "/patch_list.txt").body, "#\n");
    EXPECT_EQ(post(address).status, 404);

    ASSERT_TRUE(server->options().set("patch", "3 " + folder.write("a.zip", archive)));
    EXPECT_THAT(post(server->address() + "/patch_list.txt").body, HasSubstr("\n0.4.0.3 " + address + " "));
    // Compared outside the matcher, so that a failure doesn't print five million characters.
    EXPECT_TRUE(post(address).body == archive);
    // A file that is offered as a patch still can't be had by its path on the disk.
    EXPECT_EQ(post(server->address() + folder.path("a.zip")).status, 404);

    for (const auto& [name, value] :
         {std::pair{"cut-page", "/patch_3.zip"}, {"fail-page", "/patch_3.zip"}, {"away", "1"}}) {
        // Takes back the misbehaviour of the round before, so that each one has to spoil the
        // download by itself.
        server->options().set("behave", "");
        ASSERT_TRUE(server->options().set(name, value));
        EXPECT_FALSE(post(address).succeeded) << name;
    }
}

TEST_F(Doors, APublisherAccountKeepsItsNumber)
{
    server->options().set("servers", "North,South");
    RawClient middle(*server, server->options().middlePort);
    const auto logInAs = [&](const char* name, const char* token) {
        return middle.ask<MSG_RESP_MID_LOGIN_HV>(MSG_REQUEST_MID_LOGIN_HV{.userName = name, .token = token});
    };
    // The logins below use the same connection, so this request mustn't end it.
    middle.send(MSG_REQUEST_MAIL_MAXINDEX{});

    const auto first = logInAs("ann@valley", "t");
    EXPECT_EQ(first.code, kLoginAccepted);
    EXPECT_EQ(first.count, 2);
    EXPECT_EQ(first.names[1].view(), "South");
    EXPECT_NE(logInAs("bob@valley", "t").accountId.str(), first.accountId.str());
    EXPECT_EQ(logInAs("ann@valley", "t").accountId.str(), first.accountId.str());
    // A known name doesn't make up for an empty token.
    EXPECT_NE(logInAs("ann@valley", "").code, kLoginAccepted);
}

TEST_F(Doors, ATicketOpensItsOwnAccountOnce)
{
    const auto ticket = ticketFor("phone");
    // A ticket issued to one device, shown with the user id of another.
    auto forOther = ticket;
    forOther.userId = ticketFor("tablet").userId;

    RawClient client(*server, server->options().gamePort);
    client.ask<MSG_RESP_ENTER_GAME_ERROR>(forOther);
    // The refusal before must neither use the ticket up nor close the connection, since the same
    // client now gets in with it. The next line shows it a second time and is refused.
    client.ask<MSG_RESP_PLAYER_DATA_FLAG>(ticket);
    RawClient(*server, server->options().gamePort).ask<MSG_RESP_ENTER_GAME_ERROR>(ticket);
}

TEST_F(Doors, ASecondLoginEndsTheFirst)
{
    RawClient& first = logIn();
    RawClient& other = logIn("", "tablet");
    // The same device as the first login; the tablet has an account of its own and stays
    // connected. The two references are used after this, so a further login mustn't move the
    // clients before it.
    logIn();
    first.listen();
    other.listen();
    EXPECT_FALSE(first.isConnected());
    EXPECT_TRUE(other.isConnected());
}

TEST_F(Doors, ManyHeroesComeInPages)
{
    // Line breaks and semicolons both separate entries, and a '#' hides the rest of its line.
    std::string prepared = "tutorial done\nlevel 10 # and a comment\nvip 5;item 30010 7;stages 101 103 2";
    for (int i = 0; i < 100; ++i)
        prepared += "\nhero 32 5";
    RawClient& client = logIn(prepared);

    EXPECT_THAT(client.rows<MSG_RESP_PLAYER_DATA_HERO>(), SizeIs(100));
    // One message can't hold a hundred heroes; only the second page is marked as the last.
    EXPECT_THAT(client.all<MSG_RESP_PLAYER_DATA_HERO>(), ElementsAre(Field(&MSG_RESP_PLAYER_DATA_HERO::lastPage, 0),
                                                                     Field(&MSG_RESP_PLAYER_DATA_HERO::lastPage, 1)));
    EXPECT_THAT(client.rows<MSG_RESP_PLAYER_DATA_DUNGEON>(), SizeIs(7));
    // Level 10 gives 70, as level 1 gives 61 in other tests, and vip 5 adds 25.
    EXPECT_EQ(client.last<MSG_RESP_PLAYER_DATA_BASE>().manual, 70 + 25);
    EXPECT_EQ(client.last<MSG_RESP_PLAYER_DATA_BASE>().formations[0][3], 4u);
}

TEST_F(Doors, ASenselessPreparedAccountIsNamedAndNotMade)
{
    // Misspelt words, numbers just or far out of range, and a hero that the tables don't have. All
    // rounds use the same device, so an account left behind by one would be found by the next.
    for (const char* line :
         {"levle 3", "level 0", "level 300", "hero 9999", "hero 32 250", "gold -1", "guides 32", "vip 99"}) {
        EXPECT_THAT(logIn(line).all<MSG_RESP_ENTER_GAME_ERROR>(), SizeIs(1));
        EXPECT_THAT(log.takeProblems(), ElementsAre(HasSubstr(line)));
    }
}

TEST_F(Doors, MalformedRequestsAreReportedWithTheirBytesAndNotAnswered)
{
    // The first case is framed correctly, with 5 bytes for a stated length of 5, but its type has
    // another length. The last must stay last: a length of 3 is shorter than the header of four
    // bytes, so nobody can tell where the next message begins, and the connection ends.
    const std::pair<MessageBytes, const char*> cases[] = {
        {{5, 0, 0xca, 0x2a, 0xee}, "the length is wrong: 05 00 ca 2a ee"},
        {{4, 0, 0xff, 0xff}, "doesn't take this type"},
        {encode(MSG_REQUEST_FORMATION_HERO{.formation = 4, .heroes = {1}}), "no such formation"},
        {encode(MSG_REQUEST_PLAYER_GUIDE{.progress = 2}), "a finished guide is missing"},
        {encode(MSG_REQUEST_PLAYER_NAME{.name = "a b"}), "forbidden character"},
        {encode(MSG_REQUEST_ENTER_DUNGEON{.dungeonId = 999}), "no such stage"},
        {encode(MSG_REQUEST_LEAVE_DUNGEON{.dungeonId = 101, .score = 3}), "no fight is going on"},
        {{3, 0, 1, 0}, "a header of length 3"},
    };
    RawClient& client = logIn("tutorial done");
    // Drops the login's messages, so that whatever is heard later would be an answer.
    client.heard.clear();
    for (const auto& [bytes, reason] : cases) {
        client.sendBytes(bytes);
        EXPECT_THAT(log.takeProblems(), ElementsAre(HasSubstr(reason)));
    }
    EXPECT_THAT(client.heard, IsEmpty());
    EXPECT_FALSE(client.isConnected());
}

TEST_F(Doors, EveryRequestThatTheClientCanSendHasOneFunction)
{
    // Multisets, so that a number declared twice or served twice shows up as well as a missing
    // one.
    std::multiset<int> declared;
    // Finds a request only if its name, base and number stand on one line of the header.
    const std::regex request(R"(struct MSG_\w+ : (?:Bare)?Request<(\d+)>)");
    const std::string records = engine::BuildSettings::sourceFolder() + std::string("Classes/Net/Records");
    for (const auto& header : std::filesystem::directory_iterator(records)) {
        std::ifstream lines(header.path());
        std::smatch match;
        for (std::string line; std::getline(lines, line);)
            if (std::regex_search(line, match, request))
                declared.insert(std::stoi(match[1]));
    }

    // These three are handled before anyone is logged in and belong to no topic.
    std::multiset<int> served = {MSG_REQUEST_MID_LOGIN_HV::kType, MSG_REQUEST_DEVICE_LOGIN::kType,
                                 MSG_REQUEST_ENTER_GAME::kType};
    for (const server::Topic& topic : server::topics())
        for (const server::Route& route : topic.routes)
            served.insert(route.type);
    EXPECT_THAT(served, ContainerEq(declared));
}

TEST_F(Doors, NonsenseOfTheRightLengthLeavesTheAccountSound)
{
    std::vector<uint16_t> types;
    // Ends when the number wraps: 65535 + 1 is 0. Type 0 is left out.
    for (uint16_t type = 1; type != 0; ++type)
        if (server::findRoute(type))
            types.push_back(type);

    // Small numbers are the ones that get past the first checks.
    constexpr uint8_t kBytes[] = {0, 0, 0, 0, 0, 0, 1, 1, 2, 3, 101, 255};
    // A fixed seed, so that a failure comes again with the same 3000 requests.
    engine::Random random(7);
    RawClient& client = logIn("stages 101 101 3;guides 1");
    for (int count = 0; count < 3000; ++count) {
        // Sixty times in all, so that part of the nonsense meets a fight that is going on.
        if (count % 50 == 0)
            client.send(MSG_REQUEST_ENTER_DUNGEON{.dungeonId = 101});
        const uint16_t type = types[random.below(int(types.size()))];
        // The exact length of its type gets the request past the framing and into its handler. The
        // header is written last, over the random bytes.
        MessageBytes request(server::findRoute(type)->length);
        std::ranges::generate(request, [&] { return kBytes[random.below(std::size(kBytes))]; });
        const MessageHeader header{uint16_t(request.size()), type};
        std::memcpy(request.data(), &header, sizeof header);
        client.sendBytes(request);
    }
    EXPECT_THAT(log.takeProblems(), Each(HasSubstr("malformed")));

    // A new login shows the account as it was left after all of this.
    const auto base = logIn().last<MSG_RESP_PLAYER_DATA_BASE>();
    EXPECT_GE(base.level, 1);
    EXPECT_GE(std::min({base.gold.get(), base.credit.get(), base.manual.get()}), 0);
}

TEST_F(Doors, ALoginAtTheWrongDoorLeavesNoSecretInTheLog)
{
    RawClient(*server, server->options().gamePort).send(MSG_REQUEST_DEVICE_LOGIN{.deviceId = "secret"});
    // The header alone is logged, low bytes first: c4 00 is a length of 196 and eb 03 is type
    // 1003. The device id would come right after it, and EndsWith rules that out.
    EXPECT_THAT(log.takeProblems(), ElementsAre(EndsWith(": c4 00 eb 03")));
}

TEST_F(Doors, WhoeverSendsNonsenseBeforeLoggingInIsCutOff)
{
    for (const uint16_t port :
         {server->options().middlePort, server->options().loginPort, server->options().gamePort}) {
        RawClient stranger(*server, port);
        // Two messages in one go. A single problem in the log means that the second wasn't looked
        // at any more.
        stranger.sendBytes({4, 0, 1, 0, 4, 0, 1, 0});
        stranger.listen();
        EXPECT_FALSE(stranger.isConnected());
        EXPECT_THAT(log.takeProblems(), SizeIs(1));
    }
}

TEST_F(Doors, AFloodOfRequestsHoldsNoPollUpAndIsAnsweredInTheEnd)
{
    constexpr int kRequests = 200;
    CNetClient flood;
    flood.SetHost("127.0.0.1", server->options().middlePort);
    ASSERT_TRUE(flood.Connect());
    // All requests are waiting before the server gets its first turn.
    for (int count = 0; count < kRequests; ++count)
        flood.SendMsg(encode(MSG_REQUEST_MID_LOGIN_HV{}));

    int answers = 0;
    const auto poll = [&] {
        server->poll();
        while (flood.PickMsg())
            ++answers;
        return answers;
    };
    // One poll may take only a part of them, or a single sender could hold up everybody else.
    EXPECT_LT(poll(), kRequests);
    // The limit on polls ends the test even if an answer gets lost.
    for (int polls = 0; polls < kRequests && answers < kRequests; ++polls)
        poll();
    EXPECT_EQ(answers, kRequests);
}

TEST_F(Doors, OnlyASeedBringsTheSameLuckAgain)
{
    // Every draw comes from a server of its own, so only the seed can make two of them agree.
    const auto firstDraw = [](std::optional<uint32_t> seed) {
        return server::LocalServer::start({.seed = seed})->realm().random.next();
    };
    EXPECT_EQ(firstDraw(7), firstDraw(7));
    EXPECT_NE(firstDraw({}), firstDraw({}));
}

TEST_F(Doors, ItIsUnpleasantOnRequest)
{
    RawClient& client = logIn("tutorial done");
    // Clears the login's messages and keeps their number, which the cut further down needs.
    const size_t loginMessages = std::exchange(client.heard, {}).size();
    // One misbehaviour at a time, and one request to try it on.
    const auto misbehave = [&](const char* name, const std::string& value) {
        server->options().set("behave", "");
        ASSERT_TRUE(server->options().set(name, value));
        client.heard.clear();
        client.send(MSG_REQUEST_AID_PLAYER{});
    };

    misbehave("drop", "10257");
    EXPECT_THAT(client.heard, IsEmpty());

    misbehave("refuse", "10257");
    EXPECT_THAT(client.all<MSG_RESP_AID_PLAYER>(), ElementsAre(Field(&MSG_RESP_AID_PLAYER::result, 0)));

    // The answer is held back by the clock, not by polls, so it is missing until one second has
    // passed.
    for (const char* name : {"delay", "trickle"}) {
        misbehave(name, "1");
        EXPECT_THAT(client.heard, IsEmpty());
        engine::Clock::advance(1);
        client.listen();
        EXPECT_THAT(client.heard, SizeIs(1));
    }

    // The count runs over the whole connection, so the login's messages are part of it. What
    // arrives of a cut message is never heard as one.
    misbehave("cut", std::to_string(loginMessages + 4));
    client.listen();
    EXPECT_THAT(client.heard, IsEmpty());
    EXPECT_FALSE(client.isConnected());

    server->options().set("behave", "");
    // Counts for the new connection from its start, so the login breaks off after three messages.
    server->options().set("close-after", "3");
    EXPECT_THAT(logIn().heard, SizeIs(3));
}

TEST_F(Doors, ATakenPortOrAUselessAccountFileIsReported)
{
    TemporaryFolder folder;
    // The fixture's own server holds this port. A failed start gives back nothing and says why in
    // the log.
    EXPECT_FALSE(server::LocalServer::start({.webPort = server->options().webPort}));
    EXPECT_FALSE(server::LocalServer::start({.accountFile = folder.write("accounts.db", std::string(999, 'x'))}));
    EXPECT_THAT(log.takeProblems(), ElementsAre(HasSubstr("can't listen"), HasSubstr("can't keep accounts")));
}
