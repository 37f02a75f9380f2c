/*
 * Covers what players do with one another: friend requests, gifts, helpers, the arena's ranking
 * and mail. A player logs in by name, and `ids` keeps the user id that belongs to it, so that
 * requests can name others and tests can reach the session behind a client. Friendship is tried
 * with both sides online, where the other client hears a push, and with one side away, where the
 * change must wait until the next login. A push reaches the other client when it listens, so a
 * test has to let it do so before looking.
 */
#include "Calendar.h"
#include "FriendRules.h"
#include "MadeUpPlayers.h"
#include "Mail.h"
#include "PlayerPower.h"
#include "ServerTest.h"
#include "Session.h"
#include "ShopRules.h"
#include "UniqueSkills.h"

using namespace testing;

namespace {

using Applicants = MSG_RESP_UPDATE_WAIT;
using FriendNews = MSG_RESP_UPDATE;
using Gifts = MSG_RESP_PLAYER_DATA_FRIEND_GIFT;
using FriendList = MSG_RESP_PLAYER_DATA_FRIEND;

class Social : public ServerTest {
protected:
    /// Below the level at which made-up players apply.
    RawClient& logInAs(const std::string& name, const std::string& lines = "")
    {
        // The name serves as the device too, so logging in again by the same name opens the same
        // account, and `lines` count just the first time.
        RawClient& client = logIn("name " + name + "; tutorial done;" + lines, name.c_str());
        ids[name] = client.last<MSG_RESP_PLAYER_DATA_BASE>().userId;
        return client;
    }

    static int apply(RawClient& client, const std::string& name)
    {
        return client.ask<MSG_RESP_FRIEND_ADD>(MSG_REQUEST_FRIEND_ADD{.name = name}).result;
    }

    static bool give(RawClient& client, int64_t userId)
    {
        return client.ask<MSG_RESP_FRIEND_GIFT>(MSG_REQUEST_FRIEND_GIFT{.userId = userId}).result;
    }

    static bool collect(RawClient& client, int gift)
    {
        return client.ask<MSG_RESP_FRIEND_RECEIVE_GIFT>(MSG_REQUEST_FRIEND_RECEIVE_GIFT{.giftId = uint8_t(gift)})
            .result;
    }

    static std::vector<MSG_MAIL_DB> mailbox(RawClient& client)
    {
        client.ask<MSG_RESP_MAIL_DATA>(MSG_REQUEST_MAIL_DATA{});
        return client.rows<MSG_RESP_MAIL_DATA>();
    }

    /// The changes of a list that the client has heard of: an id for who came, its negative for who went.
    template <class Update>
    static std::vector<int64_t> changes(RawClient& client)
    {
        // The push may come from somebody else's request, so this client has to fetch it first.
        // `heard` isn't cleared, so earlier changes still in it are reported too.
        client.listen();
        std::vector<int64_t> ids;
        for (const Update& update : client.all<Update>())
            ids.push_back(update.change == kFriendAdded ? update.userId.get() : -update.userId);
        return ids;
    }

    // Throws unless the player has logged in by name and is in the game.
    server::Session& sessionOf(const std::string& name) { return *server->realm().playing.at(ids.at(name)); }

    void post(const std::string& name, const std::string& title, const std::vector<T_OnlineReward>& rewards = {})
    {
        // The comma drops sendMail's result and makes the lambda answer true, so the attempt
        // counts as a success.
        sessionOf(name).attempt([&] { return server::sendMail(sessionOf(name), title, "", rewards), true; });
    }

    void logEverybodyOut()
    {
        // Closes the sockets, which the server notices in its next turn. References from earlier
        // logins are dead after this.
        clients.clear();
        server->poll();
        ASSERT_THAT(server->realm().playing, IsEmpty());
    }

    void passADay(RawClient& client)
    {
        engine::Clock::setEpochSeconds(engine::Clock::epochSeconds() + server::kSecondsPerDay);
        // Emptied between the new date and the server's turn, so `heard` holds what the change of
        // day pushes.
        client.heard.clear();
        client.listen();
    }

    std::map<std::string, int64_t> ids;
};

} // namespace

TEST_F(Social, TwoPlayersWhoAreOnlineHearOfEachStep)
{
    RawClient& ann = logInAs("Ann");
    RawClient& bob = logInAs("Bob", "stamina 10");
    EXPECT_FALSE(give(ann, ids["Bob"])) << "no friends yet";

    EXPECT_EQ(apply(ann, "Bob"), kRequestPassedOn);
    EXPECT_EQ(apply(ann, "Bob"), kRequestPassedOn);
    // The second application was answered like the first but added no second entry.
    EXPECT_THAT(changes<Applicants>(bob), ElementsAre(ids["Ann"]));

    ann.heard.clear();
    bob.heard.clear();
    bob.send(MSG_REQUEST_FRIEND_REJECT{.userId = ids["Ann"]});
    ann.listen();
    EXPECT_THAT(ann.heard, IsEmpty());
    EXPECT_THAT(bob.heard, IsEmpty());
    // The rejection took the application away, so there is nothing left to agree to.
    EXPECT_EQ(bob.ask<MSG_RESP_PLAYER_BASEINFO>(MSG_REQUEST_FRIEND_AGREE{.userId = ids["Ann"]}).result, kNoSuchPlayer);

    apply(ann, "Bob");
    bob.send(MSG_REQUEST_FRIEND_AGREE{.userId = ids["Ann"]});
    EXPECT_THAT(changes<FriendNews>(ann), ElementsAre(ids["Bob"]));
    EXPECT_THAT(changes<FriendNews>(bob), ElementsAre(ids["Ann"]));
    EXPECT_EQ(apply(bob, "Ann"), kFriendsAlready);

    EXPECT_TRUE(give(ann, ids["Bob"]));
    // The giver is paid 10 friendship points; further down, the gift lifts Bob's stamina from 10
    // to 15.
    EXPECT_EQ(ann.pushed(Value::kFriendShip), 10);
    EXPECT_FALSE(give(ann, ids["Bob"])) << "once a day";
    bob.listen();
    const T_FriendGift gift = bob.rows<Gifts>().at(0);
    EXPECT_EQ(gift.senderId, ids["Ann"]);
    EXPECT_FALSE(collect(ann, gift.id)) << "it is Bob's";
    EXPECT_TRUE(collect(bob, gift.id));
    EXPECT_EQ(bob.pushed(Value::kManual), 15);
    EXPECT_FALSE(collect(bob, gift.id));

    ann.send(MSG_REQUEST_FRIEND_DEL{.userId = ids["Bob"]});
    EXPECT_THAT(changes<FriendNews>(bob), ElementsAre(-ids["Ann"]));
    EXPECT_FALSE(give(bob, ids["Ann"]));
}

TEST_F(Social, APlayerWhoIsAwayFindsEachStepAtTheLogin)
{
    const auto alone = [&](const std::string& name) -> RawClient& {
        // Everyone else is out of the game at each step, so it has to reach an absent player's
        // account. This also ends the references that earlier calls returned.
        logEverybodyOut();
        return logInAs(name);
    };
    alone("Bob");
    apply(alone("Ann"), "Bob");
    apply(alone("Cid"), "Bob");

    RawClient& bob = alone("Bob");
    EXPECT_THAT(bob.rows<FriendList>(), ElementsAre(ids["Ann"], ids["Cid"]));
    bob.send(MSG_REQUEST_FRIEND_AGREE{.userId = ids["Ann"]});
    bob.send(MSG_REQUEST_FRIEND_REJECT{.userId = ids["Cid"]});
    EXPECT_TRUE(give(bob, ids["Ann"]));
    EXPECT_EQ(alone("Cid").last<FriendList>().friendCount, 0);

    RawClient& ann = alone("Ann");
    EXPECT_EQ(ann.last<FriendList>().friends[0], ids["Bob"]);
    EXPECT_THAT(ann.rows<Gifts>(), SizeIs(1));

    RawClient& bobAgain = alone("Bob");
    // The rows of the friend list are the applicants, and both have been dealt with; friends stand
    // in a field of their own.
    EXPECT_THAT(bobAgain.rows<FriendList>(), IsEmpty());
    EXPECT_THAT(bobAgain.rows<MSG_RESP_PLAYER_DATA_FRIEND_GIVING>(), ElementsAre(ids["Ann"]));
    bobAgain.send(MSG_REQUEST_FRIEND_DEL{.userId = ids["Ann"]});

    RawClient& annAgain = alone("Ann");
    EXPECT_EQ(annAgain.last<FriendList>().friendCount, 0);
    // Ending the friendship took Bob's waiting gift along.
    EXPECT_THAT(annAgain.rows<Gifts>(), IsEmpty());
}

TEST_F(Social, NobodyActsOnWhatIsSomebodyElses)
{
    RawClient& ann = logInAs("Ann");
    RawClient& bob = logInAs("Bob");
    RawClient& eve = logInAs("Eve");
    apply(ann, "Bob");
    post("Bob", "Private", {{T_OnlineReward::kGold, 7}});
    const int64_t mail = mailbox(bob).back().id;

    // From here on the ids are real but the sender has no claim to them, so a refusal can't be put
    // down to a wrong id.
    ann.send(MSG_REQUEST_FRIEND_AGREE{.userId = ids["Bob"]}); // her own application
    eve.send(MSG_REQUEST_FRIEND_AGREE{.userId = ids["Ann"]});
    eve.send(MSG_REQUEST_FRIEND_REJECT{.userId = ids["Ann"]});
    eve.send(MSG_REQUEST_MAIL_READ{.mailId = mail});
    eve.send(MSG_REQUEST_MAIL_RECEIVE{.mailId = mail});
    eve.send(MSG_REQUEST_MAIL_DEL{.mailId = mail});

    // send() leaves `heard` as it is, so a payout for one of her earlier requests would still
    // show.
    EXPECT_EQ(eve.pushed(Value::kGold), -1);
    EXPECT_EQ(mailbox(bob).back().state, MSG_MAIL_DB::kUnread);
    EXPECT_THAT(sessionOf("Bob").account.friends.applicants, ElementsAre(ids["Ann"]));
    for (const auto& [name, id] : ids)
        EXPECT_THAT(sessionOf(name).account.friends.friends, IsEmpty()) << name;
}

TEST_F(Social, RequestsThatCrossMakeFriendsUnlessAListIsFull)
{
    RawClient& ann = logInAs("Ann");
    RawClient& bob = logInAs("Bob");
    EXPECT_EQ(apply(ann, "Ann"), kRequestFailed);
    EXPECT_EQ(apply(ann, "Nobody"), kRequestFailed);
    EXPECT_EQ(apply(ann, ""), kRequestFailed);

    apply(ann, "Bob");
    auto& annsFriends = sessionOf("Ann").account.friends.friends;
    // Ids counting down from -1 fill the list to its limit; -1 is taken out further down to make
    // room for one.
    for (int64_t stranger = -1; annsFriends.size() < kMostFriends; --stranger)
        annsFriends.insert(stranger);
    EXPECT_EQ(apply(ann, "Marigold"), kFriendListFull);
    // Ann's application still waits with Bob, so this one would cross it and make them friends at
    // once if her list had room.
    EXPECT_EQ(apply(bob, "Ann"), kFriendListFull);
    EXPECT_EQ(bob.ask<MSG_RESP_PLAYER_BASEINFO>(MSG_REQUEST_FRIEND_AGREE{.userId = ids["Ann"]}).result, kNoSuchPlayer);
    EXPECT_THAT(sessionOf("Bob").account.friends.friends, IsEmpty());

    sessionOf("Ann").account.friends.friends.erase(-1);
    EXPECT_EQ(apply(bob, "Ann"), kRequestPassedOn);
    EXPECT_THAT(changes<FriendNews>(bob), ElementsAre(ids["Ann"]));
    // The crossing also used up Ann's application, which leaves Bob's list; its arrival isn't
    // reported, since apply() cleared `heard`.
    EXPECT_THAT(changes<Applicants>(bob), ElementsAre(-ids["Ann"]));
}

TEST_F(Social, GiftsKeepToTheirLimitsWhileTheirIdsGoRound)
{
    RawClient& ann = logInAs("Ann", "friends 40");
    const int kept = ann.rows<Gifts>().at(0).id;
    for (int day = 0; day < 10; ++day) {
        passADay(ann);
        server::Account& account = sessionOf("Ann").account;
        // A copy, so that collecting can change the account's own gifts while the loop runs over
        // these.
        const auto gifts = account.friends.gifts;
        // The list stands at 60 on each new day, with `kept` still in it. An id travels as one
        // byte, so ids come round again, and they have to pass over the one in use as well as 0.
        ASSERT_THAT(gifts, AllOf(SizeIs(60), Contains(Key(kept)), Not(Contains(Key(0)))));

        account.stamina = kStaminaCeiling;
        EXPECT_FALSE(collect(ann, kept));
        account.stamina = 0;
        int collected = 0;
        for (const auto& [id, gift] : gifts)
            collected += id != kept && collect(ann, id);
        EXPECT_EQ(collected, kGiftsPerDay);
    }
}

TEST_F(Social, MadeUpPlayersHaveWholeTeamsAndReservedNames)
{
    RawClient& client = logIn();
    for (const server::MadeUpPlayer& player : server::madeUpPlayers()) {
        const auto info = client.ask<MSG_RESP_PLAYER_BASEINFO>(
            MSG_REQUEST_PLAYER_BASEINFO{.purpose = kPurposeSearch, .name = player.name});
        EXPECT_EQ(info.userId, player.userId()) << player.name;
        EXPECT_GT(info.towerHighestLevel, 0);
        for (const MSG_HERO_DB& hero : info.heroes)
            EXPECT_TRUE(server->realm().tables.getHeroInfo(hero.baseId)) << player.name;
        // A result other than 0 is a refusal: the name of a made-up player can't be taken.
        EXPECT_NE(client.ask<MSG_RESP_PLAYER_NAME>(MSG_REQUEST_PLAYER_NAME{.name = player.name}).result, 0);
    }

    const auto about = [&](int64_t userId) {
        return client.ask<MSG_RESP_PLAYER_BASEINFO>(
            MSG_REQUEST_PLAYER_BASEINFO{.purpose = kPurposeTowerRank, .userId = userId});
    };
    EXPECT_NE(about(server->realm().playing.begin()->first).heroes[0].baseId, 0) << "who has no formation yet";
    const auto nobody = about(77);
    EXPECT_THAT(std::tuple(nobody.userId.get(), nobody.purpose, nobody.result),
                FieldsAre(77, kPurposeTowerRank, kNoSuchPlayer));
}

TEST_F(Social, AMadeUpPlayerHasOneLevelAsHelperAndInTheFriendsScreen)
{
    RawClient& client = logInAs("Ann", "level 2; friends 1");
    const auto offers = [&] {
        client.ask<MSG_RESP_AID_PLAYER>(MSG_REQUEST_AID_PLAYER{});
        return client.rows<MSG_RESP_AID_PLAYER>();
    };
    const auto expectOneLevel = [&](const MSG_AID_DB& offer, const MSG_RESP_PLAYER_BASEINFO& shown) {
        EXPECT_THAT(std::tuple(shown.level, shown.heroes[0].level, shown.heroes[0].baseId.get()),
                    FieldsAre(offer.level, offer.level, offer.baseId.get()))
            << offer.name.str();
    };

    for (const int level : {2, 30, 60}) {
        sessionOf("Ann").attempt([&] { return sessionOf("Ann").account.level = level, true; });
        engine::Clock::setEpochSeconds(engine::Clock::epochSeconds() + 121);
        client.heard.clear();
        for (const MSG_AID_DB& offer : offers()) {
            // A hero's stars cap its level, so when the player's level is above that cap, the
            // lower bound is the cap.
            const int highest =
                server->realm().tables.getHeroMaxLvl(server->realm().tables.getHeroStarByBaseId(offer.baseId));
            EXPECT_THAT(offer.level, AllOf(Ge(std::min(level, highest)), Le(level + 3)));
            // ask() empties `heard` and the loop below asks, so the push is still there only if
            // this offer comes first in the list. At level 2 the account's level hasn't changed,
            // so no push is expected.
            if (level > 2 && offer.userId == server::madeUpPlayers()[0].userId())
                expectOneLevel(offer, client.last<MSG_RESP_PLAYER_BASEINFO>()); // the list hears of it unasked
            for (const uint8_t purpose : {kPurposeFriend, kPurposeApplicant, kPurposeSearch})
                expectOneLevel(offer, client.ask<MSG_RESP_PLAYER_BASEINFO>(
                                          MSG_REQUEST_PLAYER_BASEINFO{.purpose = purpose, .userId = offer.userId}));
        }
    }
}

TEST_F(Social, ANewcomersHelpersFly)
{
    RawClient& client = logInAs("Ann", "friends 3");
    const CStaticDB& tables = server->realm().tables;
    for (int offer = 0; offer < 10; ++offer) {
        client.ask<MSG_RESP_AID_PLAYER>(MSG_REQUEST_AID_PLAYER{});
        const std::vector<MSG_AID_DB> helpers = client.rows<MSG_RESP_AID_PLAYER>();
        EXPECT_THAT(helpers, SizeIs(5));
        for (const MSG_AID_DB& helper : helpers)
            EXPECT_FALSE(fight::staysInPlace(*tables.getSkillInfo(tables.getHeroInfo(helper.baseId)->ActiveSklID)))
                << helper.name.str();
        engine::Clock::setEpochSeconds(engine::Clock::epochSeconds() + 121);
    }
}

TEST_F(Social, ARealFriendLendsTheirOwnHeroBeforeAnyStranger)
{
    // Both are logged in before apply() runs, and the deque of clients keeps Ann's reference valid
    // when Bob's is added. Bob's own application later crosses hers while she is away, which makes
    // them friends.
    apply(logInAs("Ann", "hero 33 44"), logInAs("Bob").last<MSG_RESP_PLAYER_DATA_BASE>().name.str());
    logEverybodyOut();
    RawClient& bob = logInAs("Bob");
    apply(bob, "Ann");

    bob.ask<MSG_RESP_AID_PLAYER>(MSG_REQUEST_AID_PLAYER{});
    EXPECT_THAT(bob.rows<MSG_RESP_AID_PLAYER>(), SizeIs(5));
    const auto entered = bob.ask<MSG_RESP_ENTER_DUNGEON>(
        MSG_REQUEST_ENTER_DUNGEON{.dungeonId = 101, .aidPosition = 1, .aidUserId = ids["Ann"]});
    EXPECT_EQ(entered.aidHero.baseId, 33);
    EXPECT_EQ(entered.aidHero.level, 44);
    bob.send(MSG_REQUEST_LEAVE_DUNGEON{.dungeonId = 101, .score = 1});
    EXPECT_EQ(bob.pushed(Value::kFriendShip), server->realm().prices.getAidFriend());
}

TEST_F(Social, TheArenaRanksEverybodyOnceByPower)
{
    RawClient& ann = logInAs("Ann");
    const auto page = [&](uint32_t number) {
        return ann.ask<MSG_RESP_LEADER_BOARD>(MSG_REQUEST_BATTLE_RANK{.page = number});
    };

    std::vector<int64_t> ranking;
    std::vector<uint32_t> powers;
    // The condition asks for the page and the body reads its rows from `heard`, so no other
    // request may come in between. An empty page ends the ranking.
    for (uint32_t number = 0; page(number).count > 0; ++number) {
        for (const int64_t userId : ann.rows<MSG_RESP_LEADER_BOARD>()) {
            ranking.push_back(userId);
            powers.push_back(arenaPower(server->realm().tables, server::profileOf(server->realm(), userId)->heroes));
        }
    }
    EXPECT_THAT(std::set(ranking.begin(), ranking.end()), SizeIs(41));
    EXPECT_TRUE(std::ranges::is_sorted(powers, std::greater()));

    // kNoData in place of a page number brings the page that holds the player. Ranks count from 1,
    // hence the - 1 below.
    const auto own = page(MSG_RESP_LEADER_BOARD::kNoData);
    EXPECT_EQ(ranking.at(own.ownRank - 1), ids["Ann"]);
    EXPECT_THAT(ann.rows<MSG_RESP_LEADER_BOARD>(), Contains(ids["Ann"]));
    EXPECT_EQ(own.ownValue, 4u);
}

TEST_F(Social, AttachmentsAreTakenOnce)
{
    RawClient& ann = logInAs("Ann", "diamonds 0");
    const int64_t welcome = mailbox(ann).at(0).id;
    ann.send(MSG_REQUEST_MAIL_RECEIVE{.mailId = welcome});
    ann.send(MSG_REQUEST_MAIL_READ{.mailId = welcome});
    // Tried again after reading, as reading must not make a taken mail whole again; a second
    // payout would push 200.
    ann.send(MSG_REQUEST_MAIL_RECEIVE{.mailId = welcome});
    EXPECT_EQ(ann.pushed(Value::kCredit), 100);
    EXPECT_EQ(mailbox(ann).at(0).state, MSG_MAIL_DB::kTaken);

    ann.send(MSG_REQUEST_MAIL_DEL{.mailId = welcome});
    logEverybodyOut();
    EXPECT_THAT(mailbox(logInAs("Ann")), IsEmpty());
}

TEST_F(Social, ManyRewardsAreSpreadOverMailsThatHoldThemWhole)
{
    RawClient& ann = logInAs("Ann");
    std::vector<T_OnlineReward> rewards = {{T_OnlineReward::kGold, 1}, {T_OnlineReward::kGold, 2}};
    for (uint16_t id = 1; id <= 5; ++id)
        rewards.push_back({T_OnlineReward::kHero, 1, id});
    for (uint16_t id = 30001; id <= 30004; ++id)
        rewards.push_back({T_OnlineReward::kItem, 1'000'000, id});
    post("Ann", "Sweep", rewards);

    ann.listen();
    std::vector<std::string> texts;
    for (const MSG_MAIL_DB& mail : ann.rows<MSG_RESP_MAIL_DATA>())
        texts.push_back(mail.attachments.str());
    // Gold is merged into one entry, 1 + 2 = 3. The first mail stops at five rewards; the second
    // stops at four, as a fifth would bring its text from 53 to 69 characters. `_` is the welcome
    // mail.
    EXPECT_THAT(texts, ElementsAre(_, "1,3,0#3,1,1#3,1,2#3,1,3#3,1,4",
                                   "3,1,5#4,1000000,30001#4,1000000,30002#4,1000000,30003", "4,1000000,30004"));
}

TEST_F(Social, AFullMailboxDropsTheOldestMailWithoutWaitingAttachments)
{
    RawClient& ann = logInAs("Ann");
    for (int number = 1; number <= 52; ++number)
        post("Ann", std::to_string(number));
    ann.listen();
    const auto mails = mailbox(ann);
    // 53 mails for 50 places, so three have to go. The welcome mail is the oldest but its
    // attachments wait, so 1, 2 and 3 go instead.
    ASSERT_THAT(mails, SizeIs(50));
    EXPECT_THAT(mails[0].title.str(), StartsWith("Welcome"));
    EXPECT_EQ(mails[1].title.str(), "4");
}
