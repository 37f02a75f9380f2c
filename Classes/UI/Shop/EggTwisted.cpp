/*
 * Plays the hatching of the eggs that were bought and reveals what came out. setEggNum() notes the
 * order, addItemID() collects the results, and onShow() starts a chain of timed steps: the egg
 * arrives, opens, and gives way to the prizes. One egg ends in revealSingle(); several go through
 * revealNext() once per result, after which rare heroes move to the middle. The chain runs as
 * actions on this node, so that a touch or onHide() can break it off at any step. What is revealed
 * hangs from the stage, which onHide() empties for the next hatching.
 */
#include "EggTwisted.h"

#include "AudioManager.h"
#include "EggPrize.h"
#include "RewardSlot.h"
#include "TeamDisplay_Sky.h"
#include "Toolkit.h"

namespace {

enum StageZ { kRaysZ = -1, kPrizeZ, kRareZ };

constexpr uint16_t kTextAgain = 40488;
constexpr uint16_t kTextDetails = 40489;
constexpr uint16_t kTextLeave = 40490;
constexpr uint16_t kTextOffToBattle = 63022;

/// Darkens the sky, so that the light of the hatching shows.
constexpr Color kDusk{170, 105, 235};

// The egg's movements are drawn for these times and places.
constexpr float kArrivalSeconds = 1;
constexpr float kSingleOpensAfter = 0.41666667f;
constexpr float kBatchOpensAfter = 1.1f;
constexpr float kSecondsPerPrize = 0.1f;
constexpr Vec2 kSinglePlace{320, 500};
constexpr Vec2 kBatchEggPlace{320, 260};

constexpr size_t kRevealedWhenTooLateToSkip = 7;
constexpr size_t kMostShowcased = 3;
// Prizes are drawn for 270 points, so this is about 0.44 and leaves 5 points between columns that
// are 125 apart.
constexpr float kScaleInGrid = 120 / EggPrize::kSize;
constexpr float kScaleShowcased = 0.72f;
constexpr float kSecondsToShowcase = 0.3f;
/// So many eggs are a first team: they stand in one row and lead into a fight.
constexpr uint8_t kEggsOfATeam = 4;

Vec2 placeInGrid(size_t index, bool inOneRow)
{
    // In two rows the places fill column by column: 0 and 1 stand at x 75, one above the other,
    // and 9 ends up below at x 575. In one row index 3 stands at x 450.
    if (inOneRow)
        return Vec2(125 * index + 75, 890);
    return Vec2(125 * (index / 2) + 75, index % 2 == 0 ? 890 : 750);
}

void addBanner(const Page& stage, Vec2 at)
{
    stage.picture(at, "new_03/CongratulateIcon.png").scale(0).run(sequence(scaleTo(0.15f, 1.15f), scaleTo(0.1f, 1)));
}

void addName(const Page& stage, Vec2 at, const EggPrize& prize, uint16_t font, float width)
{
    // The plate is stretched to the width of the name: 180 gives about 0.64 across at 0.8 of the
    // height, 320 gives about 1.14 at full height.
    stage.picture(at, "new_03/CommonBg_19.png").scale(width / 280, width < 280 ? 0.8f : 1);
    stage.text(at, font, prize.name()).color(prize.isRare() ? kGold : kWhite).fit(width);
}

} // namespace

bool CEggTwisted::init()
{
    m_Sky = Page(this).add({}, CTeamDisplay_Sky::create());
    m_Sky->coverWindow();
    // Lets the tint reach the children of the sky as well.
    m_Sky->setCascadeColor(true);
    m_Sky->setColor(kDusk);

    const PopupFrame frame(this);
    m_Stage = frame.group();
    m_Egg = frame.animation({}, "Js_egg1");

    const Page buttons = Page(this).area(kKeepBottom).group();
    m_Buttons = buttons.node();
    m_Details = buttons.button({100, 70}, "new_ui/btn_5.png", textOf(kTextDetails), &CEggTwisted::_callHeroInfo);
    const auto again = buttons.button({320, 70}, "new_ui/btn_30.png", &CEggTwisted::_callContinue);
    again.caption(textOf(kTextAgain), 39, {-56, 2});
    m_PriceIcon = again.picture({2, 2});
    m_Price = again.text({57, 2}, 56).fit(70);
    buttons.button({540, 70}, "new_ui/btn_5.png", textOf(kTextLeave), &CEggTwisted::close);

    setStateEnabled(true);
    return true;
}

void CEggTwisted::setEggNum(uint8_t eggs, E_Egg_Type type)
{
    // The type outlives the hatching: the price on the button and the next purchase are taken from
    // it.
    m_Type = type;
    m_EggNum = eggs;
}

/// A late reply may find another one still hatching.
void CEggTwisted::clearEggContainer()
{
    setShow(false);
    m_Results.clear();
}

void CEggTwisted::onShow(unsigned)
{
    // Results beyond the number of eggs ordered are dropped, so 12 for a batch of 10 become 10.
    // Fewer are played as they are, and with none there is nothing to show.
    m_Results.resize(std::min<size_t>(m_Results.size(), m_EggNum));
    if (m_Results.empty())
        return setShow(false);

    // Goes by the eggs ordered, not by the results, so a batch that brought a single result still
    // hatches as a batch.
    const bool isSingle = m_EggNum == 1;
    m_CanSkip = true;
    m_Sky->setShow(true);
    m_Egg->setPosition(isSingle ? kSinglePlace : kBatchEggPlace);
    playEgg("arrive");
    run(sequence(delay(kArrivalSeconds),
                 call(this, isSingle ? &CEggTwisted::_callSingleEggEffect : &CEggTwisted::_callTenEggEffect)));
}

void CEggTwisted::onHide()
{
    // A reveal still waiting would otherwise go on after the prizes are gone.
    stopAllActions();
    // These point to children of the stage, so both are emptied together. The size is also the
    // index of the next result, which thus starts at 0 again.
    m_Prizes.clear();
    m_Stage->removeAllChildren();
    m_Egg->setVisible(false);
    m_Buttons->setVisible(false);
    m_Sky->setShow(false);
}

void CEggTwisted::playEgg(std::string movement)
{
    m_Egg->setVisible(true);
    // For a friendship egg "arrive" becomes "arrive_green".
    m_Egg->play(m_Type == kFriendshipEgg ? movement + "_green" : movement);
}

bool CEggTwisted::onTouchBegan(const Touch&)
{
    if (!m_CanSkip)
        return false;

    // The timed reveals must go first; together with those made below they would run past the last
    // result.
    stopAllActions();
    m_Egg->setVisible(false);
    if (m_EggNum == 1)
        revealSingle();
    // Does nothing after a single egg, whose prize is already in the list. If 4 of 10 results are
    // out, the other 6 follow at once.
    while (m_Prizes.size() < m_Results.size())
        revealNext();
    return false;
}

// One egg

void CEggTwisted::_callSingleEggEffect()
{
    AudioManager::Instance()->PlayAudioEffect(kSoundEggHatch);
    playEgg("effect_CK2");
    run(sequence(delay(kSingleOpensAfter), call(this, &CEggTwisted::revealSingle)));
}

void CEggTwisted::revealSingle()
{
    // From here on a touch must not reveal the same prize a second time.
    m_CanSkip = false;
    const Page stage(this, m_Stage);
    EggPrize* prize = m_Prizes.emplace_back(stage.add(kSinglePlace, EggPrize::create(m_Results.front())));
    prize->popUp(prize->isWholeHero() ? 1 : 0.75f);
    prize->lightStars(m_Stage, {320, 730}, 60);
    stage.animation(kSinglePlace, "Js_Vector2", "Js_Vector4").scale(prize->isRare() ? 1.5f : 0.9f).z(kRaysZ);
    addBanner(stage, {320, 830});
    addName(stage, {320, 310}, *prize, 43, 320);
    // A fragment leads to its hero's details too; any other item has no hero, and so no such
    // button.
    showButtons(prize->hero() != 0);
}

// Several eggs

void CEggTwisted::_callTenEggEffect()
{
    if (m_EggNum != kEggsOfATeam)
        AudioManager::Instance()->PlayAudioEffect(kSoundEggHatchTen);
    playEgg("effect_CK7");
    const Action reveal = sequence(call(this, &CEggTwisted::revealNext), delay(kSecondsPerPrize));
    // Repeats by the number of results, since a batch may bring fewer than were ordered.
    run(sequence(delay(kBatchOpensAfter), repeat(reveal, int(m_Results.size()))));
}

// Needs a result that isn't revealed yet: the number of prizes so far is the index of the next
// one.
void CEggTwisted::revealNext()
{
    const size_t index = m_Prizes.size();
    const Vec2 place = placeInGrid(index, m_EggNum == kEggsOfATeam);
    const Page stage(this, m_Stage);
    stage.picture(place, "new_03/LightBall.png").scale(1.5f).z(kRaysZ);
    EggPrize* prize = m_Prizes.emplace_back(stage.add(place, EggPrize::create(m_Results[index])));
    prize->popUp(kScaleInGrid);
    // Rare heroes are left out, as the showcase lights the stars of those it takes.
    if (prize->isWholeHero() && !prize->isRare())
        prize->showStars();

    const bool isLast = m_Prizes.size() == m_Results.size();
    // The last prize ends the skipping too, for a batch with fewer than seven results.
    if (isLast || m_Prizes.size() == kRevealedWhenTooLateToSkip)
        m_CanSkip = false;
    // Started after the touch has cleared the old actions, so the way into the fight survives a
    // skip.
    if (isLast && m_EggNum == kEggsOfATeam)
        run(sequence(delay(2), call(this, &CEggTwisted::_callOver)));
    else if (isLast)
        _callFiveStarHeroEft();
}

/// The first of the rare heroes leave the grid for the middle.
void CEggTwisted::_callFiveStarHeroEft()
{
    std::vector<EggPrize*> rare;
    std::ranges::copy_if(m_Prizes, std::back_inserter(rare), &EggPrize::isRare);
    // Cuts five rare heroes to the first three revealed. With none the loop is passed over, and
    // the banner and the buttons still come.
    rare.resize(std::min(rare.size(), kMostShowcased));

    for (unsigned index = 0; EggPrize * prize : rare) {
        const Vec2 place = GetDistributionPos(index++, rare.size() % 2, 200, 320, 380);
        // The last prize has only just begun to pop up, and that scaling would work against this
        // one.
        prize->stopAllActions();
        prize->setZOrder(kRareZ);
        prize->run(sequence(together(moveTo(kSecondsToShowcase, place), scaleTo(kSecondsToShowcase, kScaleShowcased)),
                            call(this, &CEggTwisted::_callTenHeroBGEft, prize)));
    }
    addBanner(Page(this, m_Stage), {320, 590});
    showButtons(false);
}

void CEggTwisted::_callTenHeroBGEft(EggPrize* prize)
{
    const Page stage(this, m_Stage);
    // Read on arrival, because rays, stars and name are placed on the stage around it and wouldn't
    // move along.
    const Vec2 place = prize->position();
    stage.animation(place, "Js_Vector2", "Js_Vector4").scale(0.6f).z(kRaysZ);
    prize->lightStars(m_Stage, place - Vec2(0, 115), 31);
    addName(stage, place - Vec2(0, 158), *prize, 39, 180);
}

void CEggTwisted::_callOver()
{
    setShow(false);
    openTip(kTextOffToBattle, kTipEnterDungeon);
}

// The buttons

/// They come a moment late, so that the touch that skips can't press one.
void CEggTwisted::showButtons(bool withDetails)
{
    const EggOffer offer = eggOfferOf(m_Type);
    m_PriceIcon->setPicture(rewardPicture(offer.icon));
    // Makes either currency's icon 36 points wide, whatever the size of its picture.
    m_PriceIcon->setScale(36 / m_PriceIcon->contentSize().width);
    m_Price->setNumber(offer.price);
    m_Details->setVisible(withDetails);
    // Without the details the other two buttons move from 320 and 540 to 228 and 448, into the
    // gap.
    m_Buttons->setPositionX(withDetails ? 0 : -92);
    // Runs on this node, so that hiding the popup in the meantime cancels it.
    run(sequence(delay(kSecondsToShowcase), call([this] { m_Buttons->setVisible(true); })));
}

void CEggTwisted::_callHeroInfo()
{
    // Read before closing, because onHide() empties the list of prizes.
    const uint16_t hero = m_Prizes.front()->hero();
    close();
    turnToPageOfKind(hero);
}

void CEggTwisted::_callContinue()
{
    // Closed first, so that the next hatching starts from an empty stage. If the purchase is
    // refused, the popup stays closed.
    close();
    sentTwisted(m_Type);
}
