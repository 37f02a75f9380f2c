/*
 * Turns the number of a reward's kind, as its source counts it, into a `Reward`, and that into a
 * picture, a name and a filled icon. `SetRewardIconInfo` runs the whole path: `rewardOf` reads the
 * number, then `showReward` asks `rewardPicture` and `rewardName`. Heroes and items are looked up
 * by id, while plain amounts come from `kAmounts`.
 */
#include "RewardIcons.h"

#include "Fragments.h"
#include "Icons.h"
#include "StaticDB.h"
#include "Texts.h"
#include "ZRLabelFont.h"

using namespace engine;

namespace {

/// A reward that is only an amount.
struct Amount {
    Reward reward;
    std::string_view picture;
    uint16_t nameId;
};

constexpr Amount kAmounts[] = {
    {Reward::Gold, "new_ui/Icon_Golds.png", 40419},
    {Reward::Diamonds, "new_ui/Icon_Diamonds.png", 40093},
    {Reward::Friendship, "new_03/FriendShipIcon.png", 40647},
    {Reward::Stamina, "new_ui/Icons_Stamina.png", 40415},
    {Reward::SoulStones, "new_ui/MonsterSoulStone.png", 40719},
    {Reward::Experience, "new_ui/Icons_Exp.png", 40465},
};

/// A head fills more of its picture than a coin does.
constexpr float kHeadScale = 0.9f;

// Null for `Nothing`, `Hero` and `Item`, which have no entry in the table.
const Amount* amountOf(Reward reward)
{
    const Amount* found = std::ranges::find(kAmounts, reward, &Amount::reward);
    return found == std::end(kAmounts) ? nullptr : found;
}

Reward among(std::initializer_list<Reward> byKind, uint8_t kind)
{
    // Kinds count from 1: of {Gold, Diamonds}, 2 gives Diamonds, while 0 and 3 give Nothing.
    return kind >= 1 && kind <= byKind.size() ? byKind.begin()[kind - 1] : Reward::Nothing;
}

template <class Row>
std::string nameOf(const Row* row)
{
    return row ? textOf(row->NameID) : std::string();
}

} // namespace

Reward rewardOf(E_Reward_Type source, uint8_t kind)
{
    using enum Reward;
    // The same number differs by source: 2 is diamonds for an achievement but gold for a daily
    // task. The order within each list is therefore part of the data's meaning.
    switch (source) {
    case kRewardAchievement: return among({Gold, Diamonds, Hero, Item}, kind);
    case kRewardDailyTask:
    case kRewardMainTask: return among({Experience, Gold, Diamonds, Hero, Item}, kind);
    case kRewardDailyLogin: return among({Gold, Diamonds}, kind);
    case kRewardClimbTower:
    case kRewardBossRankMail:
    case kRewardOnline:
    case kRewardBagItem:
    case kRewardMonthSignIn:
    case kRewardVip: return among({Gold, Diamonds, Hero, Item, Friendship, Stamina, SoulStones}, kind);
    default: return Nothing;
    }
}

std::string rewardPicture(Reward reward, uint16_t id)
{
    if (reward == Reward::Hero || reward == Reward::Item)
        return iconName(reward == Reward::Hero ? Icon::HeroHead : Icon::Item, id);
    const Amount* amount = amountOf(reward);
    return std::string(amount ? amount->picture : "");
}

std::string rewardName(Reward reward, uint16_t id)
{
    if (reward == Reward::Hero)
        return nameOf(CStaticDB::Instance()->getHeroInfo(id));
    if (reward == Reward::Item)
        return nameOf(CStaticDB::Instance()->getItemInfo(id));
    const Amount* amount = amountOf(reward);
    return amount ? textOf(amount->nameId) : std::string();
}

void showReward(Sprite* icon, CZRLabelFont* label, Reward reward, uint16_t id, bool marksFragments)
{
    if (!icon)
        return;

    const std::string picture = rewardPicture(reward, id);
    const bool marked = marksFragments && reward == Reward::Item && heroOfFragment(id) != 0;
    // Scale and mark are set again on each call, because an icon that showed a hero or a fragment
    // may now be given gold.
    icon->setScale(marked || reward == Reward::Hero ? kHeadScale : 1);
    if (Node* mark = icon->childByTag(kFragmentMarkTag))
        mark->setVisible(marked);

    // Without a picture name the icon keeps its former picture.
    if (!picture.empty())
        icon->setPicture(picture);
    // `Nothing` leaves the old text in the label, whereas a hero or item that the tables lack
    // writes an empty name.
    if (label && reward != Reward::Nothing)
        label->setString(rewardName(reward, id));
}

void SetRewardIconInfo(E_Reward_Type source, Sprite* icon, CZRLabelFont* label, uint8_t kind, uint16_t id)
{
    // Rewards from boss rank mail go without the fragment mark, so their fragments are also drawn
    // at full size.
    showReward(icon, label, rewardOf(source, kind), id, source != kRewardBossRankMail);
}
