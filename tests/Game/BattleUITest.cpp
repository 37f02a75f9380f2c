/*
 * Runs the battle screen inside the shell and checks what it shows and sends. begin() sets up an
 * offline fight and lets it run until a hero may launch; a test then moves the finger, changes the
 * battle or calls the view, and lets frames pass, because effects take time to appear and to go.
 * What is on screen is found by searching the node tree for a text or a picture.
 */
#include "BattleUI.h"

#include "AllRecords.h"
#include "AngleSel.h"
#include "OfflineFight.h"
#include "Player.h"
#include "StaticDB.h"
#include "Texts.h"
#include "VipManager.h"
#include "ZRLabelFont.h"

#include "ShellTest.h"
#include "battle_events.h"
#include "story_events.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Looks for the exact text in the node and everything below it. Visibility isn't asked, so a
// hidden label counts as well.
bool showsText(const Node& node, const std::string& text)
{
    const auto* label = dynamic_cast<const CZRLabelFont*>(&node);
    return (label && label->getText() == text) ||
           std::ranges::any_of(node.children(), [&](const RefPtr<Node>& child) { return showsText(*child, text); });
}

int count(const Node& node, std::string_view picture)
{
    const auto* sprite = dynamic_cast<const Sprite*>(&node);
    int found = sprite && sprite->pictureName() == picture ? 1 : 0;
    for (const Node* child : node.children())
        found += count(*child, picture);
    return found;
}

/// A fight as the server would have begun it.
class BattleUITest : public ShellTest {
protected:
    BattleUITest()
    {
        load();
        // Neither guides nor dialogues hold it up.
        CPlayer::Instance()->setGuidePrg(~0);
        plots.emplace();
    }

    static void begin(uint16_t stage = kOfflineDungeonId, std::span<const OfflineHero> team = kOfflineTeam)
    {
        battle().SetAidPos(team.size() > kHeroSlots ? 0 : kNoSlot);
        ASSERT_TRUE(setUpOfflineFight(battle(), stage, team));
        battle().Start();
        // hasLaunched() takes any state but this one for a launch, so its answer means something
        // only once this state has been reached.
        ASSERT_TRUE(playUntil([] { return battle().GetState() == kPveStateHeroAtkReady; }));
    }

    // One second is 40 calls of frames(), so the default allows 2400. done is asked before each of
    // them and once more at the end, so it may also watch something on the way.
    static bool playUntil(const std::function<bool()>& done, int seconds = 60)
    {
        for (int left = seconds * 40; left > 0 && !done(); --left)
            frames();
        return done();
    }

    static bool hasLaunched() { return battle().GetState() != kPveStateHeroAtkReady; }

    // Optional so that the constructor can build it after load(); a plain member would be there
    // before the constructor's body runs.
    std::optional<PlotEvents> plots;

    static void fell(uint8_t slot) { battle().GetHero(slot)->AlterHp(-1'000'000); }
};

TEST_F(BattleUITest, OnlyAPullOnTheFieldThatIsLongEnoughLaunches)
{
    struct Case {
        std::vector<Vec2> way;
        bool launches;
    };
    // The limits lie between neighbouring cases: a pull that ends 58 away is too short, 194 - 135
    // = 59 is enough; a start at 193.9 is below the field, 194 is on it. The case that launches
    // must come last, because the battle has left the ready state after it.
    const Case cases[] = {
        {{{320, 500}, {320, 442}, {262, 500}}, false},             // too short
        {{{320, 500}, {320, 300}}, false},                         // a single move only prepares the arrow
        {{{320, 500}, {320, 400}, {320, 300}, {320, 480}}, false}, // taken back
        {{{190, 193.9f}, {190, 100}, {190, 50}}, false},           // begun below the field
        {{{190, 194}, {190, 100}, {190, 135}}, true},
    };
    begin();
    for (const Case& test : cases) {
        finger().begin(test.way.front());
        for (Vec2 point : std::span(test.way).subspan(1))
            finger().move(point);
        finger().end(test.way.back());
        EXPECT_EQ(hasLaunched(), test.launches) << "case " << &test - cases;
        EXPECT_FALSE(battleUI().getAngleSel()->isVisible());
    }
    EXPECT_NEAR(battle().GetAttackHero()->GetDirection().y, 1, 1e-3);
}

TEST_F(BattleUITest, AnAutomaticDragThatAHitchSwallowsIsMadeAgain)
{
    begin();
    battle().SetAutoBattle(true);
    battleUI().StartAutoBattle();
    // Two frames at thirty times the speed stand for the hitch.
    director().setTimeScale(30);
    frames(2);
    director().setTimeScale(1);
    // If the first drag had got through, the second try would not be tested.
    ASSERT_FALSE(hasLaunched());
    EXPECT_TRUE(playUntil(hasLaunched, 3));
}

TEST_F(BattleUITest, DropsFlyOnceWithTheLaterOfDeathAndReply)
{
    const std::string_view chest = "new_ui/battleIcon_3.png";
    begin();
    const int atRest = count(battleUI(), chest);
    BattleDrops& drops = battleUI().drops();

    drops.insertBattleDrop(7, {{.x = 300, .y = 600, .count = 3, .height = 40, .kind = T_BattleDrop::kItem}});
    EXPECT_EQ(count(battleUI(), chest), atRest);
    drops.noticeDeath(7);
    EXPECT_EQ(count(battleUI(), chest), atRest + 3);
    // The death has been used up by the drop that was waiting for it, so no id remains for a later
    // reply.
    EXPECT_EQ(drops.getMonsterDieID(7), 0u);

    drops.noticeDeath(8);
    // Here the death comes first: the id is kept until a reply asks for it, and asking clears it.
    EXPECT_EQ(drops.getMonsterDieID(8), 8u);
    EXPECT_EQ(drops.getMonsterDieID(8), 0u);

    // What a server may send: no range at all, and a huge count.
    drops.callDropAction({.x = 300, .y = 600, .count = 65535, .height = 0, .kind = T_BattleDrop::kItem});
    // 3 from the first drop and 20 from this one, so the huge count is capped at 20.
    EXPECT_EQ(count(battleUI(), chest), atRest + 23);
    wait(3);
    EXPECT_EQ(count(battleUI(), chest), atRest);
}

TEST_F(BattleUITest, ASweepShowsThreeStarsAfterAnyFight)
{
    ASSERT_EQ(battle().getScore(), 0);
    BattleResultEvents& result = BattleResultEvents::get();
    result.setCleanOut(true);
    result.setEvaluateIcon(kFightingStory);
    gameManager()->setPopupShow(kPopupBattleResult, true);
    wait(4);
    EXPECT_EQ(count(*popups()->getPopup(kPopupBattleResult), "new_ui/icon_star.png"), 3);
}

TEST_F(BattleUITest, AReviveNeedsAVipLevelAndThePriceAndIsAskedForTheOfferedHero)
{
    begin();
    fell(1);
    fell(2);
    HeroRevival& revival = battleUI().revival();
    revival.offerRevive(2);
    EXPECT_EQ(shownTip(), 0) << "without a VIP level";

    T_VipInfo level;
    level.creditRevives = 1;
    CVipManager::Instance()->RespVipInfoAll({&level, 1});
    revival.offerRevive(2);
    ASSERT_EQ(shownTip(), kTipHeroRevive);
    revival.sendHeroReviveMsg();
    EXPECT_THAT(sent->all<MSG_REQUEST_RESURGENCE>(), IsEmpty()) << "without diamonds";

    CPlayer::Instance()->setCredit(100);
    revival.offerRevive(2);
    revival.offerRevive(0); // it lives
    revival.sendHeroReviveMsg();
    const auto requests = sent->all<MSG_REQUEST_RESURGENCE>();
    ASSERT_EQ(requests.size(), 1u);
    EXPECT_EQ(requests[0].heroId, battle().GetHero(2)->GetID());
    EXPECT_EQ(requests[0].withGold, 0);

    // Carries out the revival that was asked for, and with it uses up the one that creditRevives
    // allows.
    battle().CallHeroRevive();
    EXPECT_FALSE(battle().GetHero(2)->IsDead());
    // Otherwise a tip that is still open would hide that the next offer shows none.
    gameManager()->closeCommonTip();
    revival.offerRevive(1);
    EXPECT_EQ(shownTip(), 0) << "beyond the limit";
}

TEST_F(BattleUITest, ARevivalThatAnswersTheQuestionForTheNextWaveClosesIt)
{
    begin();
    BattleView::get().setNextBatchBtnVisible(true);
    gameManager()->openCommonTip("Ready?", "", kTipNextBatch);
    BattleView::get().setNextBatchBtnVisible(false);
    EXPECT_EQ(shownTip(), 0);
}

TEST_F(BattleUITest, APraiseTakesThePlaceOfTheLower)
{
    begin();
    const auto shown = [] {
        std::vector<std::string_view> names;
        for (const Node* child : battleUI().children()) {
            const auto* word = dynamic_cast<const Sprite*>(child);
            // A word counts as shown while its scale is above 0; the tilt of -10 tells praises
            // from the screen's other sprites.
            if (word && word->scaleX() > 0 && word->rotation() == -10)
                names.push_back(word->pictureName());
        }
        return names;
    };
    const std::pair<uint16_t, std::string_view> praises[] = {
        {6, "GreateIcon.png"}, {15, "ExcellentIcon.png"}, {31, "AmazingIcon.png"}};
    for (const auto& [combo, word] : praises) {
        BattleView::get().showCombo(combo);
        wait(0.7f);
        EXPECT_THAT(shown(), ElementsAre(word));
    }
    wait(2);
    EXPECT_THAT(shown(), IsEmpty());
}

TEST_F(BattleUITest, ACutInTakesTheSkillTipFromItsTitle)
{
    constexpr uint16_t kAttackTip = 5002;
    begin();
    BattleView::get().showSkillTip(kAttackTip);
    ASSERT_TRUE(showsText(battleUI(), textOf(kAttackTip)));
    battleUI().setState(kBTUIStateHeroUniqueSklEftWait);
    EXPECT_FALSE(showsText(battleUI(), textOf(kAttackTip)));
}

TEST_F(BattleUITest, AHealthNumberEndsOnTheLatestHealthWhenAHealOvertakesAHit)
{
    begin();
    Hero& hero = *battle().GetHero(0);
    // The heal follows one call of frames() after the hit, while the number is still on its way.
    // From 1000 of 1000 the label must end on 999/1000, not on 100/1000.
    for (const int change : {-900, 899}) {
        hero.AlterHp(change);
        battleUI().updateHeroHpUI(0);
        frames();
    }
    frames(100);

    const std::string health = std::to_string(hero.GetHp()) + '/' + std::to_string(hero.GetMaxHp());
    EXPECT_TRUE(showsText(*battleUI().getBattleMenu(), health));
}

TEST_F(BattleUITest, TheAutomaticTurnWinsAFightOverGroundWithoutGaps)
{
    constexpr OfflineHero kStrongTeam[] = {{26, 30}, {93, 30}, {36, 30}, {95, 30}, {32, 30}};
    begin(kOfflineDungeonId, kStrongTeam);
    battle().SetAutoBattle(true);
    battleUI().StartAutoBattle();

    bool covered = true;
    const auto isWon = [&] {
        // Looked at in every step of the fight: the lower piece reaches down to 0 or below, the
        // two touch exactly, and the upper one reaches 960 or more. After one bad step covered
        // stays false.
        const auto& ground = battleUI().getMapMg()->children();
        const Rect lower = ground[0]->boundingBox(), upper = ground[1]->boundingBox();
        covered &= lower.bottom() <= 0 && lower.top() == upper.bottom() && upper.top() >= 960;
        return battle().GetState() == kPveStateVictory;
    };
    EXPECT_TRUE(playUntil(isWon, 900));
    EXPECT_TRUE(covered);
    EXPECT_THAT(log.problems, IsEmpty());
}

/// Names of pictures are made from attributes and art levels, so only playing finds those that the package lacks.
TEST_F(BattleUITest, EveryHeroShowsItsSkillsInSomeStageWithoutAProblem)
{
    const auto heroes = CStaticDB::Instance()->getHeroInfos();
    const auto stages = CStaticDB::Instance()->getDungeonInfos().subspan(4); // the tutorial lets heroes sit out
    for (size_t first = 0; first < heroes.size(); first += kHeroSlots) {
        std::vector<OfflineHero> team;
        // The last team is filled up from the front: of 10 heroes in teams of 4, it takes those at
        // 8, 9, 0 and 1.
        for (size_t slot = 0; slot < kHeroSlots; ++slot)
            team.push_back({heroes[(first + slot) % heroes.size()].ID, 40});
        // Spreads the teams over the whole list: with 40 stages and 10 heroes, first = 8 gives the
        // stage at 32.
        begin(stages[first * stages.size() / heroes.size()].ID, team);
        for (Hero* hero : battle().GetHeroes())
            hero->SetSklRound(0);

        director().setTimeScale(3);
        battle().SetAutoBattle(true);
        battleUI().StartAutoBattle();
        playUntil([] { return battle().GetRound() > kHeroSlots || battle().GetState() >= kPveStateFailure; }, 30);
        battle().SetAutoBattle(false);
    }
    EXPECT_THAT(log.problems, IsEmpty());
}

} // namespace
