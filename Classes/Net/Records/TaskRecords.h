/*
 * Lays out the messages for tasks, achievements, login and online rewards, the peach game, the
 * signing calendar and the questionnaire. Progress and finished entries arrive in separate lists,
 * and single updates follow as values change. A reward is asked for with its own request, whose
 * reply tells by a result, a state or an id whether it was granted. These codes don't agree from
 * reply to reply, so each must be read by its own record.
 */
#pragma once

// What there is to earn: tasks, achievements, rewards for coming and staying, and the activities.

#include "Message.h"
#include "WireRows.h"

/// The task whose reward is the first hero.
constexpr uint16_t kStarterHeroTask = 10000;
/// The tasks screen has no more rows.
constexpr int kMostDailyTasks = 10;
// With bit n for day n, as in `loginRewardsTaken`, seven days fill bits 1 to 7, which together
// make 254.
constexpr int kLoginRewardDays = 7;

/// The chains of achievements that the program knows by number; the server counts all others.
enum E_Achievement_Mark : uint16_t {
    // These numbers travel in `AchievementRow` and the update messages, so they must not be
    // renumbered to close the gaps. Mark 4, for example, is a chain that has no name here.
    kMarkPlayerLevel = 1,
    kMarkChargedCredit = 2,
    kMarkWorldStages = 3,
    kMarkWorldStars = 5,
    kMarkFriends = 6,
    kMarkLoginDays = 7,
    kMarkBestCombo = 17,
    kMarkAtlas = 18,
    kMarkQuestionnaire = 19,
};

struct MSG_RESP_PLAYER_DATA_TASK : Reply<10209> {
    using Row = MSG_TASK_DB;
    Unread<1> unread;
    uint8_t count = 0;
};
static_assert(sizeof(MSG_RESP_PLAYER_DATA_TASK) == 6);

struct MSG_RESP_PLAYER_DATA_TASK_FINISHED : Reply<10210> {
    using Row = le<uint16_t>;
    Unread<1> unread;
    uint8_t count = 0;
};
static_assert(sizeof(MSG_RESP_PLAYER_DATA_TASK_FINISHED) == 6);

struct MSG_RESP_PLAYER_DATA_DAILY_TASK : Reply<10214> {
    using Row = MSG_DAILYTASK_DB;
    uint8_t refreshTimes = 0;
    uint8_t count = 0;
};
static_assert(sizeof(MSG_RESP_PLAYER_DATA_DAILY_TASK) == 6);

struct MSG_REQUEST_ACCEPT_TASK : Request<10801> {
    le<uint16_t> taskId;
};
static_assert(sizeof(MSG_REQUEST_ACCEPT_TASK) == 10);

struct MSG_RESP_ACCEPT_TASK : Reply<10802> {
    // Because 0 means a refusal, no task can have the id 0.
    le<uint16_t> taskId; ///< 0 refused.
};
static_assert(sizeof(MSG_RESP_ACCEPT_TASK) == 6);

struct MSG_REQUEST_COMPLETE_TASK : Request<10803> {
    le<uint16_t> taskId;
    // Matters for `kStarterHeroTask`, whose reward is the choice of a hero. It is sent with other
    // tasks too, since the record has a fixed length.
    uint8_t starterIndex = 0; ///< Which of the three first heroes.
    uint8_t withCredit = 0;   ///< Finishes a daily task at once.
};
static_assert(sizeof(MSG_REQUEST_COMPLETE_TASK) == 12);

struct MSG_RESP_COMPLETE_TASK : Reply<10804> {
    le<uint16_t> taskId; ///< 0 refused.
};
static_assert(sizeof(MSG_RESP_COMPLETE_TASK) == 6);

struct MSG_REQUEST_REFRESH_DAILY_TASK : Request<10805> {};

struct MSG_RESP_REFRESH_DAILY_TASK : Reply<10806> {
    uint8_t result = 0; ///< 0 refused.
};
static_assert(sizeof(MSG_RESP_REFRESH_DAILY_TASK) == 5);

struct MSG_RESP_UPDATE_TASK : Reply<10808> {
    le<uint16_t> taskId;
    le<int32_t> value;
};
static_assert(sizeof(MSG_RESP_UPDATE_TASK) == 10);

struct AchievementRow {
    le<uint16_t> mark;
    // Holds `value` at offset 4. Without it the row would shrink to 6 bytes and each row after the
    // first would be read from the wrong place.
    Unread<2> unread;
    le<int32_t> value;
};
static_assert(sizeof(AchievementRow) == 8);

struct MSG_RESP_PLAYER_DATA_ACHIEVEMENT : Reply<10207> {
    using Row = AchievementRow;
    Unread<1> unread;
    uint8_t count = 0;
};
static_assert(sizeof(MSG_RESP_PLAYER_DATA_ACHIEVEMENT) == 6);

// Lists achievement ids, whereas the rows of `MSG_RESP_PLAYER_DATA_ACHIEVEMENT` go by mark, the
// number of a whole chain. The two must not be compared with each other.
struct MSG_RESP_PLAYER_DATA_ACHIEVEMENTFINISHED : Reply<10208> {
    using Row = le<uint16_t>;
    Unread<1> unread;
    uint8_t count = 0;
};
static_assert(sizeof(MSG_RESP_PLAYER_DATA_ACHIEVEMENTFINISHED) == 6);

struct MSG_REQUEST_ACHIEVEMENT_COMPLETE : Request<10601> {
    le<uint16_t> achievementId;
};
static_assert(sizeof(MSG_REQUEST_ACHIEVEMENT_COMPLETE) == 10);

struct MSG_RESP_ACHIEVEMENT_COMPLETE : Reply<10602> {
    le<uint16_t> achievementId;
};
static_assert(sizeof(MSG_RESP_ACHIEVEMENT_COMPLETE) == 6);

struct MSG_REQUEST_ACHIEVEMENT_UPDATE : BareRequest<10603> {
    // Four bytes, although a row of the achievement list has only two for the same number. The
    // reply below is four bytes wide as well, but signed.
    le<uint32_t> mark;
    le<uint32_t> value;
};
static_assert(sizeof(MSG_REQUEST_ACHIEVEMENT_UPDATE) == 12);

struct MSG_RESP_ACHIEVEMENT_UPDATE : Reply<10604> {
    le<int32_t> mark;
    le<int32_t> value;
};
static_assert(sizeof(MSG_RESP_ACHIEVEMENT_UPDATE) == 12);

struct MSG_REQUEST_LASTSLOGIN_REWARD : Request<10255> {
    le<uint32_t> day;
};
static_assert(sizeof(MSG_REQUEST_LASTSLOGIN_REWARD) == 12);

struct MSG_RESP_LASTS_LOGIN_REWARD : Reply<10256> {
    uint8_t result = 0; ///< 0 refused.
};
static_assert(sizeof(MSG_RESP_LASTS_LOGIN_REWARD) == 5);

struct MSG_REQUEST_ONLINE_REWARD_INFO : Request<12300> {};

struct MSG_RESP_ONLINE_REWARD_INFO : Reply<12301> {
    using Row = T_OnlineReward;
    // Not interchangeable with the `State` of `MSG_RESP_OBTAIN_ONLINE_REWARD`, though the two
    // records have the same layout. 1 is a reward ready to be taken here and a next reward to wait
    // for there; only 2 means the same in both.
    enum State : uint8_t { kCounting, kReady, kNoneLeft };
    uint8_t state = 0;
    le<int32_t> seconds;
    uint8_t count = 0;
};
static_assert(sizeof(MSG_RESP_ONLINE_REWARD_INFO) == 10);

struct MSG_REQUEST_OBTAIN_ONLINE_REWARD : Request<12302> {};

/// Its seconds and rows are those of the next reward.
struct MSG_RESP_OBTAIN_ONLINE_REWARD : Reply<12303> {
    using Row = T_OnlineReward;
    enum State : uint8_t { kRefused, kNextFollows, kNoneLeft };
    uint8_t state = 0;
    le<int32_t> seconds;
    uint8_t count = 0;
};
static_assert(sizeof(MSG_RESP_OBTAIN_ONLINE_REWARD) == 10);

struct MSG_REQUEST_CUT_PEACH_INFO : Request<12306> {};

struct MSG_RESP_CUT_PEACH_INFO : Reply<12307> {
    uint8_t playedToday = 0;
    le<int32_t> goldPerCut;
    le<int32_t> open;
    // Two opening times spread over four arrays: the first runs from
    // `startHours[0]`:`startMinutes[0]` to `endHours[0]`:`endMinutes[0]`, and index 1 gives the
    // second.
    std::array<uint8_t, 2> startHours{};
    std::array<uint8_t, 2> startMinutes{};
    std::array<uint8_t, 2> endHours{};
    std::array<uint8_t, 2> endMinutes{};
};
static_assert(sizeof(MSG_RESP_CUT_PEACH_INFO) == 21);

struct MSG_REQUEST_ENTER_CUT_PEACH : Request<12308> {};

struct MSG_RESP_ENTER_CUT_PEACH : Reply<12309> {
    uint8_t result = 0; ///< 0 refused.
};
static_assert(sizeof(MSG_RESP_ENTER_CUT_PEACH) == 5);

struct MSG_REQUEST_UPDATE_CUT_PEACH_RESULT : Request<12310> {
    std::array<le<uint16_t>, 3> cuts{};
};
static_assert(sizeof(MSG_REQUEST_UPDATE_CUT_PEACH_RESULT) == 14);

// Its type doesn't follow that of its request, 12310, because 12311 to 12314 belong to the VIP
// reward messages.
struct MSG_RESP_UPDATE_CUT_PEACH_RESULT : Reply<12315> {
    uint8_t result = 0; ///< 1 shows the values.
    // The second value comes first on the wire. Putting the two in their natural order would swap
    // them without changing the size, so the static_assert wouldn't notice.
    le<int32_t> secondValue;
    le<int32_t> firstValue;
};
static_assert(sizeof(MSG_RESP_UPDATE_CUT_PEACH_RESULT) == 13);

struct MSG_REQUEST_MONTHSIGNING_INFO : Request<12320> {};

/// The month's calendar with the reward of each day.
struct MSG_RESP_MONTHSIGNING_INFO : Reply<12321> {
    uint8_t days = 0; ///< 0 without a calendar.
    // The four arrays run in parallel, one entry to a day, and keep 35 places whatever `days`
    // says. Entries from `days` on are not part of the calendar.
    std::array<uint8_t, 35> kinds{};
    std::array<uint8_t, 35> vipLevels{};
    std::array<le<uint16_t>, 35> amounts{};
    std::array<le<uint16_t>, 35> ids{};
    Unread<8> unread;
    // Signing on days 1 and 3 gives 1 + 4 = 5. The 32 bits are enough for a month, though not for
    // all 35 places of the arrays.
    le<uint32_t> signedDays; ///< Bit d - 1 stands for day d.
};
static_assert(sizeof(MSG_RESP_MONTHSIGNING_INFO) == 227);

struct MSG_REQUEST_MONTHSIGNING : Request<12322> {};

struct MSG_RESP_MONSIGNING : Reply<12323> {
    // Here 0 is the success, as opposed to most results in these records, where 0 is a refusal.
    uint8_t result = 0; ///< 0 signed.
    uint8_t kind = 0;
    le<uint16_t> id;
    le<uint16_t> amount;
};
static_assert(sizeof(MSG_RESP_MONSIGNING) == 10);

struct MSG_REQUEST_UPLOAD_QUESTIONNAIRE : Request<12401> {
    uint8_t questionCount = 0;
    // Belongs to `answers` entry by entry: two options chosen in question 1 make `optionCounts[0]`
    // 2, with their letters in `answers[0]`. Only the first `questionCount` entries count.
    std::array<uint8_t, 20> optionCounts{};  ///< How many options were chosen, from question 1 on.
    std::array<FixedText<16>, 20> answers{}; ///< The letters of those options.
};
static_assert(sizeof(MSG_REQUEST_UPLOAD_QUESTIONNAIRE) == 349);

struct MSG_RESP_UPLOAD_QUESTIONAIRE : Reply<12402> {
    // Starts at 1, so a `result` of 0 is neither accepted nor refused.
    enum Result : uint8_t { kAccepted = 1, kRefused };
    uint8_t result = 0;
};
static_assert(sizeof(MSG_RESP_UPLOAD_QUESTIONAIRE) == 5);
