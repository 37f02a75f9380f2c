#include "Requests.h"
#include "Utf8.h"

namespace server {

namespace {

constexpr uint8_t kNameTaken = 1;

constexpr uint8_t kPriceInCredit = 1;

/// Puts heroes into the places of a formation from `first` on, unless one is not the player's or would stand twice.
bool place(Account& account, uint8_t formation, size_t first, std::span<const le<uint32_t>> heroes)
{
    require(formation < account.formations.size(), "there is no such formation");
    auto places = account.formations[formation];
    std::ranges::copy(heroes, places.begin() + first);
    for (uint32_t hero : heroes)
        if (hero != 0 && (!account.heroes.contains(hero) || std::ranges::count(places, hero) > 1))
            return false;
    account.formations[formation] = places;
    return true;
}

/// The shop numbers the kinds of its goods in a way of its own.
T_OnlineReward goodsOf(const T_ShopInfo& offer)
{
    using Reward = T_OnlineReward;
    constexpr uint8_t kKinds[] = {
        0, Reward::kCredit, Reward::kManual, Reward::kGold, Reward::kFriendShip, Reward::kItem, Reward::kSoul};
    return {offer.GoodsType < std::size(kKinds) ? kKinds[offer.GoodsType] : kKinds[0], offer.GoodsNum, offer.GoodsID};
}

} // namespace

bool choosePlayerName(Session& session, const MSG_REQUEST_PLAYER_NAME& request)
{
    const std::string name = request.name.str();
    require(!name.empty() && name.size() <= kMostNameBytes, "the name is empty or too long");
    require(name.find_first_of(kNotInNames) == std::string::npos, "the name has a forbidden character");

    const bool hasControls = std::ranges::any_of(name, [](unsigned char letter) { return letter < ' '; });
    if (!session.account.name.empty() || hasControls || !engine::Utf8::isValid(name))
        return false;
    if (session.realm.accounts.isNameTaken(name, session.account.userId)) {
        session.reply(MSG_RESP_PLAYER_NAME{.result = kNameTaken});
        return true;
    }
    session.account.name = name;
    session.reply(MSG_RESP_PLAYER_NAME{});
    return true;
}

void finishGuides(Session& session, const MSG_REQUEST_PLAYER_GUIDE& request)
{
    require((session.account.guides & ~request.progress) == 0, "a finished guide is missing");
    session.account.guides = request.progress;
}

bool arrangeFormation(Session& session, const MSG_REQUEST_FORMATION_HERO& request)
{
    const bool isEmpty = std::ranges::all_of(request.heroes, [](uint32_t hero) { return hero == 0; });
    if (isEmpty || !place(session.account, request.formation, 0, request.heroes))
        return false;
    session.reply(MSG_RESP_FORMATION_HERO{.result = 1});
    return true;
}

bool arrangeFetterSlots(Session& session, const MSG_REQUEST_EXTRA_JUNIOR_FORMATION& request)
{
    if (!place(session.account, request.formation, kTeamSize, request.heroes))
        return false;
    session.reply(MSG_RESP_FETTER_FORMATION{.result = 1});
    return true;
}

bool buyHeroSlots(Session& session, const MSG_REQUEST_UNLOCK_HEROGRID& request)
{
    require(request.slots == kHeroSlotsPerPurchase, "slots come in fives");
    Account& account = session.account;
    if (account.boughtHeroSlots >= kMostBoughtHeroSlots || !pay(account.credit, session.realm.prices.getUnlockGrid()))
        return false;
    account.boughtHeroSlots += request.slots;
    session.reply(MSG_RESP_UNLOCK_HEROGRID{.slots = request.slots});
    return true;
}

bool buyFromShop(Session& session, const MSG_REQUEST_SHOP_BUY& request)
{
    const T_ShopInfo* offer = session.tables.getShopInfo(request.entryId);
    require(offer, "the shop has no such offer");

    Account& account = session.account;
    const bool forCredit = offer->PriceType == kPriceInCredit;
    uint8_t& bought = account.today.shopPurchases[offer->ID];
    if (bought >= (forCredit ? vipLevelOf(account).shopBuyTimes : offer->BuyLimit) ||
        !pay(forCredit ? account.credit : account.gold, offer->Price))
        return false;
    ++bought;
    grant(account, goodsOf(*offer));
    session.reply(MSG_RESP_SHOP_BUY{.result = 1});
    return true;
}

void tellVipLevels(Session& session, const MSG_REQUEST_VIP_INFO_ALL&)
{
    session.reply(MSG_RESP_VIP_INFO_ALL{}, vipLevels());
}

} // namespace server
