// Achievements, and the rewards for coming day after day.

#include "TaskRecords.h"
#include "Topic.h"

namespace server {

namespace {

/// As far as the world's stages are cleared without a gap.
int32_t sumOverWorld(const Session& session, int32_t worldId, int32_t mostPerStage)
{
    // Stages with 3, 2, 0 and 3 stars give 2 with at most 1 per stage, which counts stages, and 5
    // with at most 3, which counts stars. The last stage adds nothing because the loop ends at the
    // gap. An unknown world gives 0.
    int32_t sum = 0;
    if (const T_WorldInfo* world = session.tables.getWorldInfo(static_cast<uint16_t>(worldId))) {
        for (uint16_t stage : world->DungeonIDs) {
            const int32_t stars = starsOf(session.account, stage);
            if (stars == 0)
                break;
            sum += std::min(stars, mostPerStage);
        }
    }
    return sum;
}

// The marks listed here are worked out from the account at each call, so they can't fall out of
// step with it; the others are counters read through markOf. CondParam matters for the two world
// marks alone, where it is the number of the world.
int64_t progressTowards(const Session& session, const T_AchievementInfo& achievement)
{
    const Account& account = session.account;
    const auto mark = static_cast<uint16_t>(achievement.Mark);
    switch (mark) {
    case kMarkPlayerLevel: return account.level;
    case kMarkChargedCredit: return account.chargedCredit;
    case kMarkWorldStages: return sumOverWorld(session, achievement.CondParam, 1);
    case kMarkWorldStars: return sumOverWorld(session, achievement.CondParam, kStarsPerStage);
    case kMarkFriends: return std::ssize(account.friends.friends);
    case kMarkLoginDays: return account.daysInAll;
    case kMarkAtlas: return std::ssize(account.atlas);
    default: return markOf(account, Mark{mark});
    }
}

// Achievements with the same Mark form a chain in the order of SubMark: number 3 can be claimed
// only once number 2 is done, and one without a predecessor is open from the start. One that is
// already done is refused too, which keeps claimAchievement from paying twice.
bool isNextOfItsChain(const Session& session, const T_AchievementInfo& achievement)
{
    const std::set<uint16_t>& done = session.account.tasks.achievementsDone;
    const T_AchievementInfo* before =
        session.tables.getAchievementInfoByMark(static_cast<uint16_t>(achievement.Mark), achievement.SubMark - 1);
    return !done.contains(achievement.ID) && (!before || done.contains(before->ID));
}

bool claimAchievement(Session& session, const MSG_REQUEST_ACHIEVEMENT_COMPLETE& request)
{
    const T_AchievementInfo* achievement = session.tables.getAchievementInfo(request.achievementId);
    require(achievement, "there is no such achievement");
    // Both refusals come before anything is granted, so they leave the account as it was.
    if (!isNextOfItsChain(session, *achievement) || progressTowards(session, *achievement) < achievement->CondValue)
        return false;

    const auto [kind, count, id] = achievement->reward();
    grant(session.account, {kind, count, id});
    session.account.tasks.achievementsDone.insert(achievement->ID);
    session.reply(MSG_RESP_ACHIEVEMENT_COMPLETE{.achievementId = achievement->ID});
    return true;
}

void recordCombo(Session& session, const MSG_REQUEST_ACHIEVEMENT_UPDATE& request)
{
    // Other marks are counted or derived on the server, so a client can't raise them through this
    // request. The upper bound keeps the cast to a signed number below from turning negative.
    require(request.mark == static_cast<uint32_t>(Mark::BestCombo) && request.value <= INT32_MAX,
            "only combos are the client's to count");
    raiseMark(session.account, Mark::BestCombo, static_cast<int32_t>(request.value));
}

bool claimLoginReward(Session& session, const MSG_REQUEST_LASTSLOGIN_REWARD& request)
{
    // Checked at full width before the day is narrowed to 8 bits, where 257 would pass for day 1.
    require(request.day >= 1 && request.day <= kLoginRewardDays, "a row of logins has no such day");
    const auto day = static_cast<uint8_t>(request.day);
    Account& account = session.account;
    const T_DailyReward* reward = session.tables.getDailyInfo(day);
    // Each day has its own bit, so day 3 is the value 8 and bit 0 stays unused; the shift binds
    // more tightly than the `&`. A day can be claimed late, as long as the row of logins has
    // reached it and is not broken.
    if (!reward || day > account.daysInARow || account.tasks.loginRewardsTaken & 1 << day)
        return false;

    for (const T_RewardInfos& gift : reward->rewards())
        grant(account, {gift.kind, gift.count});
    account.tasks.loginRewardsTaken |= 1 << day;
    session.reply(MSG_RESP_LASTS_LOGIN_REWARD{.result = 1});
    return true;
}

/// A row of logins begins anew after a gap, and after its last day.
void renewLoginRewards(Session& session, int64_t /*lastDay*/)
{
    Account& account = session.account;
    // This has to come before the check for 1: a row that has gone past its last day is set to 1
    // here, and the next step then clears its claimed days as for any new row.
    if (account.daysInARow > kLoginRewardDays)
        account.daysInARow = 1;
    if (account.daysInARow == 1)
        account.tasks.loginRewardsTaken = 0;
}

void fillLoginRewards(const Session& session, MSG_RESP_PLAYER_DATA_BASE& base)
{
    base.loginRewardsTaken = session.account.tasks.loginRewardsTaken;
}

// Sends the stored counters and the finished achievements in pages. Marks that progressTowards
// works out from the account are not computed here.
void sendAchievements(Session& session)
{
    const TaskState& state = session.account.tasks;
    session.sendPages<MSG_RESP_PLAYER_DATA_ACHIEVEMENT>(
        rowsFrom(state.achievementValues,
                 [](uint16_t mark, int32_t value) { return AchievementRow{.mark = mark, .value = value}; }));
    session.sendPages<MSG_RESP_PLAYER_DATA_ACHIEVEMENTFINISHED>(
        {state.achievementsDone.begin(), state.achievementsDone.end()});
}

// Compares the counters with those in session.known, the client's side of the state, and sends one
// message for each mark handed to `push`.
void pushMarks(Session& session)
{
    const auto push = [&](uint16_t mark, int32_t value) {
        session.send(MSG_RESP_ACHIEVEMENT_UPDATE{.mark = mark, .value = value});
    };
    eachChange(session.account.tasks.achievementValues, session.known.tasks.achievementValues, push);
}

} // namespace

// The routes pair each handler with its response message; recordCombo has none because it sends no
// reply. The other hooks renew the login rewards, fill the base data, and send the marks at login
// and when they change.
Topic achievementTopic()
{
    Topic topic;
    topic.routes = {
        route(claimAchievement, MSG_RESP_ACHIEVEMENT_COMPLETE{}),
        route(recordCombo),
        route(claimLoginReward, MSG_RESP_LASTS_LOGIN_REWARD{}),
    };
    topic.beginDay = renewLoginRewards;
    topic.fillBaseData = fillLoginRewards;
    topic.sendAtLogin = sendAchievements;
    topic.pushChanges = pushMarks;
    return topic;
}

} // namespace server
