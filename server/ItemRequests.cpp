// Using items, and fusing items and fragments.

#include "AllRecords.h"
#include "Items.h"
#include "Luck.h"
#include "Topic.h"

namespace server {

namespace {

using Gift = T_OnlineReward;

/// Two different ones of four.
std::vector<Gift> openMoonChest(engine::Random& random)
{
    constexpr uint16_t kFirstHeart = 8;
    constexpr uint16_t kLastHeart = 12;
    // The item is drawn even if its gift is thrown out below, so each chest asks the random source
    // three times: here, and once for each of the two gifts removed.
    std::vector<Gift> gifts = {{Gift::kGold, 20'000},
                               {Gift::kCredit, 60},
                               {Gift::kItem, 1, uint16_t(anyBetween(random, kFirstHeart, kLastHeart))},
                               {Gift::kSoul, 200}};
    // Removing instead of picking keeps the two that remain different. If below gives 1 and then
    // 1, the credit goes first, then the item, and gold and soul are left.
    while (gifts.size() > 2)
        gifts.erase(gifts.begin() + random.below(int(gifts.size())));
    return gifts;
}

/// What an item gives, as its description says. Nothing for one that can't be used now.
std::vector<Gift> giftsOf(Session& session, uint16_t item)
{
    const auto heroOfGrade = [&](int stars) -> std::vector<Gift> {
        // Without room no hero is drawn at all, and the empty list tells useItem to refuse.
        if (!hasRoomForHeroes(session.account, session.tables))
            return {};
        return {{Gift::kHero, 1, anyHeroOfGrade(session.realm.random, session.tables, stars).ID}};
    };

    switch (item) {
    case kHoneyCake:
        // Only a player at the ceiling or above is refused; one point below it the gift is still
        // the full 50.
        if (session.account.stamina >= kStaminaCeiling)
            return {};
        return {{Gift::kManual, 50}};
    case kCoinPurse: return {{Gift::kGold, 5000}};
    case kGemPurse: return {{Gift::kCredit, 20}};
    case kBundleOfLetters: return {{Gift::kFriendShip, 200}};
    case kSoulJar: return {{Gift::kSoul, 100}};
    case kBlueGiftEgg: return heroOfGrade(3);
    case kVioletGiftEgg: return heroOfGrade(4);
    // Chest and key lead to the same draw, so either may be the one that is used.
    case kMoonChest:
    case kMoonKey: return openMoonChest(session.realm.random);
    default: return {};
    }
}

// Takes the item, and its counterpart if it has one, then works out the gifts, grants them and
// lists them in the reply.
bool useItem(Session& session, const MSG_REQUEST_ITEM_USE& request)
{
    const T_ItemInfo* item = session.tables.getItemInfo(request.itemId);
    // An unknown id, an item without the flag or any count but 1 throws Malformed instead of
    // answering false.
    require(item && item->Flag && request.count == 1, "this isn't one usable item");

    Account& account = session.account;
    const uint16_t counterpart = counterpartOf(item->ID);
    if (!takeItem(account, item->ID, 1) || (counterpart != 0 && !takeItem(account, counterpart, 1)))
        return false;
    const std::vector<Gift> gifts = giftsOf(session, item->ID);
    if (gifts.empty())
        return false;

    // All gifts go into the first group, with groupSizes[0] as both the count and the next free
    // index. The moon chest fills two entries, the other items one.
    MSG_RESP_ITEM_USE reply{.itemId = item->ID, .groupCount = 1};
    for (const Gift& gift : gifts) {
        grant(account, gift);
        reply.groups[0][reply.groupSizes[0]++] = gift;
    }
    session.reply(reply);
    return true;
}

/// An item names the rule that makes it, a fragment the rule that makes its hero.
Gift resultOf(const CStaticDB& tables, const T_FusionInfo& rule, int count)
{
    const auto items = tables.getItemInfos();
    // The search goes from the rule back to the item that names it, and the first match counts.
    // For a hero's fusion that item is the fragment, and its NameID holds the kind of hero.
    const auto item = std::ranges::find(items, rule.ID, &T_ItemInfo::FusionID);
    require(item != items.end(), "no item has this fusion");
    return rule.Type == kFusionOfHero ? Gift{Gift::kHero, count, item->NameID} : Gift{Gift::kItem, count, item->ID};
}

bool fuse(Session& session, const MSG_REQUEST_FUSION& request)
{
    const T_FusionInfo* rule = session.tables.getFusionInfo(request.fusionId);
    require(rule && request.count > 0, "there is no such fusion");

    Account& account = session.account;
    // The product is worked out in 64 bits so that a large count can't wrap into a small price:
    // 50,000 times 50,000 is 2.5 billion, more than INT32_MAX, and is refused. A rule with another
    // cost type takes no gold.
    const int64_t cost = rule->CostType == kFusionCostsGold ? int64_t{rule->Cost} * request.count : 0;
    if (cost > INT32_MAX || !pay(account.gold, int32_t(cost)))
        return false;
    for (const T_FusionInfo::Material& material : rule->Materials)
        if (!takeItem(account, material.ItemID, material.Num * request.count))
            return false;
    // Room is needed for as many heroes as are fused at once; items need no such check.
    if (rule->Type == kFusionOfHero && !hasRoomForHeroes(account, session.tables, request.count))
        return false;

    grant(account, resultOf(session.tables, *rule, request.count));
    session.reply(MSG_RESP_FUSION{.fusionId = rule->ID});
    return true;
}

} // namespace

// Items need only routes; the topic's other hooks stay unset.
Topic itemTopic()
{
    Topic topic;
    topic.routes = {
        route(useItem, MSG_RESP_ITEM_USE{}),
        route(fuse, MSG_RESP_FUSION{}),
    };
    return topic;
}

} // namespace server
