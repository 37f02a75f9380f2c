/*
 * Checks the store's hero formulas, limits, bonds, sentences, sounds and arena power against
 * numbers worked out by hand. The fixture fills an empty store with four heroes that share their
 * base values; each test then adds the tables it needs and calls the store, or free functions that
 * read the same singleton. The fake player is never passed along: its PlayerLink base makes it
 * reachable, so tests steer results by changing its fields.
 */
#include "AudioManager.h"
#include "Descriptions.h"
#include "LogCapture.h"
#include "OwnTables.h"
#include "PlayerLink.h"
#include "PlayerPower.h"
#include "WireRows.h"

using namespace testing;

namespace {

struct TestPlayer : PlayerLink {
    uint8_t getLvl() const override { return 3; }
    const T_VipInfo* getVipInfo() const override { return vip ? &*vip : nullptr; }
    uint16_t getHeroBaseID(uint32_t uniqueId) const override { return uniqueId == 77 ? 4 : 0; }
    bool IsFormationHeroByFetterID(uint8_t formation, uint8_t fetterId) const override
    {
        return formation == 1 && families.contains(fetterId);
    }

    std::optional<T_VipInfo> vip;
    std::set<uint8_t> families;
};

class Formulas : public OwnTables {
protected:
    Formulas()
    {
        fill(kStaticHero,
             hero("1", "1", "5", "2") + hero("2", "1", "5", "1") + hero("3", "3", "1", "2") + hero("4", "4", "4", "1"));
        fill(kStaticHeroAdvance, "1|0|1:333\n2|0\n2|1\n2|2|1:500;2:2500;3:5000;1:800\n");
    }

    /// Hp 100 + 10 a level, attack 50 + 4, speed 2 + 0.05, friend skill 30 + 3; family 10 + id.
    static std::string hero(const std::string& id, const char* star, const char* atkType, const char* passiveType)
    {
        // Speeds are in hundredths: "200" is 2 and "5" is 0.05 a level. The family is joined as
        // text, so 10 + id holds for one-digit ids only; "10" would give "110".
        return row({{0, id},     {1, id},     {2, star}, {4, atkType}, {6, passiveType}, {8, "100"},    {9, "50"},
                    {10, "200"}, {13, "30"},  {14, "3"}, {17, "10"},   {18, "4"},        {19, "5"},     {25, "1000"},
                    {26, "200"}, {27, "400"}, {28, "7"}, {29, "8"},    {30, "9"},        {31, "1" + id}});
    }

    TestPlayer player;
};

} // namespace

TEST_F(Formulas, StatsAgreeWithCasesWorkedByHand)
{
    EXPECT_EQ(db.getHeroHp(1, 5, 0, 20, 15), 184u);    // (100 + 40 + 20) x 1.15
    EXPECT_EQ(db.getHeroAttack(1, 5, 0, -5, 10), 67u); // (50 + 16 - 5) x 1.1 = 67.1
    EXPECT_EQ(db.getHeroFreSklAttack(1, 4, 25), 48);   // 39 x 1.25 = 48.75
    EXPECT_EQ(db.getHeroSpeed(1, 3, 0, 80, 0), 2.9f);  // the sum is 2.8999999 until it is multiplied and divided
    EXPECT_EQ(db.getHeroHp(99, 5, 0, 20, 15), 0u);
    EXPECT_EQ(db.getHeroFighter(99, 1, 0, 0, 0, 0, 0, 0, 0), 0u);
}

TEST_F(Formulas, AdvancingCountsFromFourStarsAndByTheLastEntry)
{
    // Hero 3 has three stars, so 102 adds nothing. For hero 4 it picks the row "2|2", whose later
    // Hp entry wins: 100 + 1000 x 800 / 10000 = 180, where 1:500 would give 150.
    EXPECT_EQ(db.getHeroHp(3, 1, 102, 0, 0), 100u);
    EXPECT_EQ(db.getHeroHp(4, 1, 102, 0, 0), 180u);
    EXPECT_EQ(db.getHeroHp(4, 1, 0, 0, 0), 133u);
    EXPECT_EQ(db.getHeroHp(4, 1, 103, 0, 0), 100u);
    EXPECT_EQ(db.getHeroAttack(4, 1, 102, 0, 0), 100u);
    EXPECT_FLOAT_EQ(db.getHeroSpeed(4, 1, 102, 0, 50), 6.0f); // (2 + 400 x 0.005) x 1.5

    LogCapture log;
    EXPECT_EQ(db.getHeroHp(4, 1, 10001, 0, 0), 100u);
    EXPECT_THAT(log.problems, SizeIs(1));
}

TEST_F(Formulas, FightingPower)
{
    // The 1020 is 1000 + 20 a level, speed counts 20 times, and the factor is 1.1 to the power of
    // the star.
    EXPECT_EQ(db.getHeroFighter(1, 1, 0, 0, 0, 0, 0, 0, 0),
              255u); // (100 + 40 + 1020) / 5 x 1.1; attack type 5 isn't counted
    EXPECT_EQ(db.getHeroFighter(2, 1, 0, 0, 0, 0, 0, 0, 0), 250u); // 100 / 1.3 in place of 100
    // Hp 330, attack 174, speed 7.15: (330 / 1.3 + 174 + 143 + 1220) / 5 x 1.4641 = 524.4
    EXPECT_EQ(db.getHeroFighter(4, 11, 102, 20, 5, 100.9f, 10, 20, 30), 524u);
}

TEST_F(Formulas, Caps)
{
    // Level 41 is the cap and leaves 40 steps of growth: Hp gains 40 x 10 = 400, then the full
    // 1000 and 7.
    fill(kStaticHeroExp, "41|0|0|0|0|0|0\n");
    EXPECT_EQ(db.getHeroHpMax(4), 100u + 400 + 1000 + 7);
    EXPECT_EQ(db.getHeroAttackMax(4), 50u + 160 + 200 + 8);
    EXPECT_EQ(db.getHeroSpeedMax(4), 8.09f);
}

TEST_F(Formulas, LimitsAddTheVipBonus)
{
    fill(kStaticPlayerLvl, "3|100|60|20|0|0|0\n");
    fill(kStaticDungeon, row({{0, "9"}, {17, "2"}}));
    const auto limits = [&] {
        std::vector<int> all;
        for (int kind = 0; kind <= 5; ++kind)
            all.push_back(db.getPlayerAttLimit(E_Att_Limit_Type(kind), 9));
        return all;
    };
    EXPECT_THAT(limits(), ElementsAre(60, 2, 0, 0, 0, 0));

    // Each byte holds its own offset, so a bonus tells which byte it came from: 60 + 5 was read at
    // offset 5. Moving a field of T_VipInfo changes the expected numbers.
    std::array<uint8_t, sizeof(T_VipInfo)> offsets;
    for (size_t i = 0; i < offsets.size(); ++i)
        offsets[i] = i;
    player.vip = std::bit_cast<T_VipInfo>(offsets);
    EXPECT_THAT(limits(), ElementsAre(60 + 5, 2 + 13, 8, 14, 15, 0));
}

TEST_F(Formulas, OnlyCompleteBondsCount)
{
    fill(kStaticFetters, "14|14:13,1:10,40600|14:12,2:200,1||14:12,2:100,1|12:14,5:7,1\n");
    player.families = {14, 12};
    // Bonds 1 and 2 add 200 + 100 = 300, which a byte holds as 300 - 256 = 44. Bond 3 is listed
    // too, though its kind 5 goes into none of the four sums. The empty field takes no index.
    EXPECT_THAT(db.getFetterUpgradeValue(4, 1), FieldsAre(0, 44, 0, 0, ElementsAre(1, 2, 3)));
    player.families = {14, 13};
    EXPECT_THAT(db.getFetterUpgradeValue(4, 1), FieldsAre(10, 0, 0, 0, ElementsAre(0)));
    EXPECT_THAT(db.getFetterUpgradeValue(4, 0).FetterIdxs, IsEmpty());
    EXPECT_THAT(db.getFetterUpgradeValue(3, 1).FetterIdxs, IsEmpty());
    EXPECT_EQ(db.getFettersInfo(14)->Fetters[0].NameID, "40600");
    EXPECT_EQ(db.getHeroFetterIDByOnlyID(77), 14);
    EXPECT_EQ(db.getHeroStarByOnlyId(78), 0);
}

TEST_F(Formulas, BondsAndStarsAreToldInSentences)
{
    fill(kStaticMapresume, "1|Ash\n2|Elm\n40518|%s, %s and %s: +%d%%\n40272|only "
                           "%s\n40282|wood\n40274|%n%s%d\n40720|all\n40721|%d alive\n");
    // A family is told by its hero's name: 12 belongs to hero 2, so "Elm". No hero has 99, which
    // leaves a gap.
    EXPECT_EQ(GetFetterResume({"", {12, 11, 99}, 2, 8}), "Elm, Ash and : +8%");
    EXPECT_EQ(GetFetterResume({"", {12, 11}, 6, 8}), "");
    EXPECT_EQ(GetFetterResume({"", {12}, 2, 8}), "");
    EXPECT_EQ(GetStageStarCondision(kStarOnlyAttribute, 0x103), "only wood");
    EXPECT_EQ(GetStageStarCondision(kStarHeroesAlive, 4), "all");
    EXPECT_EQ(GetStageStarCondision(kStarHeroesAlive, 3), "3 alive");
    // With printf "%n" would write through an argument, so a text whose placeholders don't match
    // is given back unformatted.
    EXPECT_THAT(GetStageStarCondision(kStarMostStars, 3), StartsWith("%n%s")) << "a bad patch is only text";
    EXPECT_EQ(GetStageStarCondision(13, 3), "");
}

TEST_F(Formulas, StagesChooseTheirMusicAndSkillsTheirSound)
{
    ASSERT_TRUE(AudioManager::Instance()->Init());
    fill(kStaticDungeon, row({{0, "1"}, {18, "5"}}) + row({{0, "2"}, {18, "6"}}) + row({{0, "3"}, {18, "0"}}));
    for (const uint16_t stage : {1, 2, 3, 4}) {
        PlayBattleBgMusic(stage);
        EXPECT_THAT(engine::Audio::currentMusic(), EndsWith("boss.ogg")) << stage;
    }
    PlaySkillAudioEffect(3);
    EXPECT_THAT(engine::Audio::lastEffect(), EndsWith("skill_spread.ogg"));
    PlaySkillAudioEffect(15);
    EXPECT_THAT(engine::Audio::lastEffect(), EndsWith("skill_ray.ogg"));
    // The fixture removes only the store, so the audio singleton must go here.
    AudioManager::RemoveInstance();
}

// Each hero's power is cut before adding: 294 + 596 = 890, where the exact sum would give 891.
TEST_F(Formulas, ArenaPowerAddsUpWholePartsOfTheHeroesThatAreThere)
{
    // (140 + 1200) / 5 x 1.1 = 294.8, and (240 + 2000) / 5 x 1.331 = 596.3
    EXPECT_EQ(arenaPower(db, {{{.level = 10, .baseId = 1}, {}, {.level = 50, .baseId = 3}, {.baseId = 999}}}), 890u);
}
