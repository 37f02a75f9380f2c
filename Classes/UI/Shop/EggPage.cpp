/*
 * Builds the shop page with its three egg cards and switches the diamond egg between a countdown
 * and a free mark. The clock alone holds that state: while it counts, the price and the waiting
 * time show; once it stands still, the free mark does. A click goes to sentTwisted(), which asks
 * this page through getEggFree() whether the draw costs anything. init() builds the cards, and
 * appear() brings them in again at a later visit.
 */
#include "EggPage.h"

#include "CountdownClock.h"
#include "Player.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextFriendshipEgg = 41500;
constexpr uint16_t kTextDiamondEgg = 41501;
constexpr uint16_t kTextTenEggs = 41502;
constexpr uint16_t kTextFriendshipEggHolds = 41503;
constexpr uint16_t kTextDiamondEggHolds = 41504;
constexpr uint16_t kTextTenEggsHold = 41505;
constexpr uint16_t kTextYouHave = 41506;
constexpr uint16_t kTextFreeIn = 40345;
constexpr uint16_t kTextFree = 40260;

constexpr Vec2 kFriendshipEggPlace{171, 567};
constexpr Vec2 kDiamondEggPlace{469, 567};
constexpr Vec2 kTenEggsPlace{320, 275};
/// On the two upper cards.
constexpr Vec2 kPricePlace{0, -95};
constexpr Vec2 kNotePlace{0, -137};
constexpr Vec2 kTenEggsPricePlace{205, -35};

void bringIn(Node* egg, Vec2 from, const Action& way)
{
    // An entrance that is still running would fight the new one over position and opacity.
    egg->stopAllActions();
    egg->setPosition(from);
    egg->setOpacity(0);
    egg->run(together(way, fadeIn(0.5f)));
}

} // namespace

bool EggPage::init()
{
    const Page page = Page(this).area();
    m_TenEggs = addEgg(page, kTenEggs, "new_ui/egg_DiamondTen.png", kTextTenEggs, kTextTenEggsHold);

    m_FriendshipEgg =
        addEgg(page, kFriendshipEgg, "new_ui/egg_Friend.png", kTextFriendshipEgg, kTextFriendshipEggHolds);
    m_Friendship = Page(this, m_FriendshipEgg).text(kNotePlace, 35).fit(250);

    m_DiamondEgg = addEgg(page, kDiamondEgg, "new_ui/egg_Diamond.png", kTextDiamondEgg, kTextDiamondEggHolds);
    const Page waiting = Page(this, m_DiamondEgg).picture(kNotePlace, "new_ui/egg_titleBG.png");
    waiting.text({84, 17}, 35, textOf(kTextFreeIn)).rightEnd().fit(72);
    m_Clock = waiting.add({90, 17}, CountdownClock::create(52));
    m_Clock->label()->setAnchorPoint({0, 0.5f});
    // Without this the free mark would stay hidden when the time runs out with the page open.
    m_Clock->setEndHandler([this] { showFreeEgg(); });
    m_Waiting = waiting.node();
    // It covers the button with the price.
    const auto freeMark = Page(this, m_DiamondEgg).panel(kPricePlace - Vec2(0, 1), "new_ui/btn_19.png", {160, 48});
    freeMark.text(freeMark.middle() + Vec2(0, 2), 41, textOf(kTextFree)).run(pulse(0.5f, 1.1f, 1));
    m_FreeMark = freeMark;

    eggCountDown();
    return true;
}

CZRButton* EggPage::addEgg(const Page& page, E_Egg_Type type, std::string_view picture, uint16_t name, uint16_t promise)
{
    // A swipe across the card is no click.
    const auto card = page.button({}, picture).on(kLayerEventClick, [this, type] { _OnShopEggClick(type); });
    // The card's middle is the origin, so half the height is its top edge. On a card 300 high the
    // name sits at 120 and the promise at 92.
    const Size size = card->getButtonSize();
    card.text({0, size.height / 2 - 30}, 41, textOf(name)).color(kGold).fit(size.width - 40);
    card.text({0, size.height / 2 - 58}, 34, textOf(promise)).fit(size.width - 40);

    const EggOffer offer = eggOfferOf(type);
    // The group moves the origin, so icon and number keep the same offsets on every card.
    const Page price = card.group(type == kTenEggs ? kTenEggsPricePlace : kPricePlace);
    price.picture({-34, 0}, rewardPicture(offer.icon)).scale(0.7f);
    price.text({20, 0}, 58, std::to_string(offer.price)).fit(72);
    return card;
}

void EggPage::appear()
{
    refreshFriendship();
    const auto swingTo = [](Vec2 place) { return easeElasticInOut(moveTo(0.5f, place), 0.5f); };
    // The two upper eggs swing in from the left and the right, while the third sinks 15 points
    // into its place.
    bringIn(m_FriendshipEgg, {-200, kFriendshipEggPlace.y}, swingTo(kFriendshipEggPlace));
    bringIn(m_DiamondEgg, {800, kDiamondEggPlace.y}, swingTo(kDiamondEggPlace));
    bringIn(m_TenEggs, kTenEggsPlace + Vec2(0, 15), moveTo(0.5f, kTenEggsPlace));
}

bool EggPage::getEggFree() const
{
    return !m_Clock->isCounting();
}

void EggPage::eggCountDown()
{
    // The cooldown is unsigned, and a value above INT32_MAX could turn negative as an int. So
    // 3000000000 is cut to 2147483647.
    m_Clock->start(int(std::min<uint32_t>(CPlayer::Instance()->getFreeRandomCD(), INT32_MAX)));
    // The end handler covers the end of a count; its start has to be shown from here.
    showFreeEgg();
}

void EggPage::showFreeEgg()
{
    // Both follow from the same question, so one of the two shows and the other doesn't.
    m_FreeMark->setVisible(getEggFree());
    m_Waiting->setVisible(!getEggFree());
}

void EggPage::refreshFriendship()
{
    m_Friendship->setString(formatText(kTextYouHave, CPlayer::Instance()->getFriendShip()));
}

void EggPage::_OnShopEggClick(E_Egg_Type type)
{
    sentTwisted(type);
    playGuidedClick();
}
