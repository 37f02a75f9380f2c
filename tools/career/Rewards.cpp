/*
 * Sends what a player asks for between fights: the daily round, rewards, eggs and stamina. Nearly
 * everything goes through `tryTo`, which drops what the server wouldn't grant, so the functions
 * can ask on the off chance and check for themselves only what they want to hold back. Loops over
 * mail, items and friends use copies, because a granted request may change the originals.
 */
#include "Habits.h"
#include "MadeUpPlayers.h"
#include "ShopRules.h"

namespace {

/// Kept back for stamina and hero slots.
constexpr int32_t kSpareDiamonds = 100;
constexpr size_t kGiftsADay = 5;

void cutPeach(Seat& seat)
{
    constexpr int kSecondsOfCutting = 30;
    if (!seat.tryTo(MSG_REQUEST_ENTER_CUT_PEACH{}))
        return;
    // The cutting takes time of its own, on top of what the two requests take.
    seat.wait(kSecondsOfCutting);
    seat.tryTo(MSG_REQUEST_UPDATE_CUT_PEACH_RESULT{.cuts = {30, 30, 20}});
}

void greetFriends(Seat& seat)
{
    // The gifts below go by this copy too, so an applicant accepted now is not among those who get
    // one in this round.
    const server::FriendState friends = seat.account().friends;
    for (int64_t applicant : friends.applicants)
        seat.tryTo(MSG_REQUEST_FRIEND_AGREE{.userId = applicant});
    // The number of days picks the name, so each day tries another player until there are five
    // friends.
    if (friends.friends.size() < kGiftsADay && !seat.account().name.empty())
        seat.tryTo(MSG_REQUEST_FRIEND_ADD{.name = server::madeUpPlayers()[seat.account().daysInAll].name});
    for (int64_t user : friends.friends)
        seat.tryTo(MSG_REQUEST_FRIEND_GIFT{.userId = user});
}

void claimTasks(Seat& seat)
{
    // Whether a task is open is checked when its turn comes, so one that an earlier claim has
    // opened can still be claimed in the same pass.
    for (const auto tasks : {seat.tables().getThreadTaskInfos(), seat.tables().getDailyTaskInfos()})
        for (const T_TaskInfo& task : tasks)
            if (server::isTaskOpen(seat.account(), task))
                seat.tryTo(MSG_REQUEST_COMPLETE_TASK{.taskId = task.ID});
}

void claimAchievements(Seat& seat)
{
    constexpr uint16_t kLastMark = 19;
    // Climbs the stages of a mark until the table has no more. Stages already done are passed
    // over, and the first refusal ends the mark: with 1 and 2 done and 3 refused, 4 isn't tried.
    for (uint16_t mark = 1; mark <= kLastMark; ++mark)
        for (uint8_t stage = 1; const auto* achievement = seat.tables().getAchievementInfoByMark(mark, stage); ++stage)
            if (!seat.account().tasks.achievementsDone.contains(achievement->ID) &&
                !seat.tryTo(MSG_REQUEST_ACHIEVEMENT_COMPLETE{.achievementId = achievement->ID}))
                break;
}

} // namespace

void doDailyRound(Seat& seat)
{
    seat.tryTo(MSG_REQUEST_MONTHSIGNING{});
    seat.tryTo(MSG_REQUEST_LASTSLOGIN_REWARD{.day = seat.account().daysInARow});
    seat.tryTo(MSG_REQUEST_ONLINE_REWARD_INFO{});
    seat.tryTo(MSG_REQUEST_RANDOM{.price = MSG_REQUEST_RANDOM::kFree, .count = 1});
    greetFriends(seat);
    cutPeach(seat);
}

void claimRewards(Seat& seat)
{
    claimTasks(seat);
    claimAchievements(seat);
    seat.tryTo(MSG_REQUEST_OBTAIN_ONLINE_REWARD{});
    for (const T_WorldInfo& world : seat.tables().getWorldInfos())
        if (world.Type == kWorldStory)
            seat.tryTo(MSG_REQUEST_DUNGEON_STAR_REWARD{.worldId = uint8_t(world.ID)});
    for (const auto& [id, mail] : std::map(seat.account().mail.box))
        if (mail.hasAttachmentsWaiting())
            seat.tryTo(MSG_REQUEST_MAIL_RECEIVE{.mailId = id});
    // Copied after the mail is emptied, so that what came with it is used as well. Honey cakes are
    // kept for `findStamina`.
    for (const auto& [id, count] : std::map(seat.account().items))
        if (count > 0 && id != kHoneyCake && seat.tables().getItemInfo(id)->Flag)
            seat.tryTo(MSG_REQUEST_ITEM_USE{.itemId = id});
}

void openEggs(Seat& seat)
{
    seat.tryTo(MSG_REQUEST_RANDOM{.price = MSG_REQUEST_RANDOM::kFriendShip, .count = 1});
    // At a price of 30 this needs 130 diamonds, so that 100 are left afterwards.
    if (seat.account().credit >= seat.prices().getTwistedDiaOnce() + kSpareDiamonds)
        seat.tryTo(MSG_REQUEST_RANDOM{.price = MSG_REQUEST_RANDOM::kCredit, .count = 1});
}

bool findStamina(Seat& seat)
{
    constexpr uint16_t kStaminaOffer = 1;
    const auto& gifts = seat.account().friends.gifts;
    // Stops at the first source that is granted, with the one that costs diamonds last and not on
    // the first day. One call uses one source; `Day::play` calls again if that wasn't enough.
    return seat.tryTo(MSG_REQUEST_ITEM_USE{.itemId = kHoneyCake}) ||
           (!gifts.empty() && seat.tryTo(MSG_REQUEST_FRIEND_RECEIVE_GIFT{.giftId = gifts.begin()->first})) ||
           (seat.account().daysInAll > 1 && seat.tryTo(MSG_REQUEST_SHOP_BUY{.entryId = kStaminaOffer}));
}
