/*
 * Plays whole battles without a screen and checks that they end, that they can be repeated, and
 * that stages and talents have the weight they should. A battle is filled from a record and its
 * content, started, and then driven by a HeadlessPlayer until it is over or a time limit cuts it
 * off. Random contents look for hangs, first with intact table rows and then with damaged ones;
 * story stages are measured with teams that suit them. Battles read shared tables, so a test that
 * changes rows does it before it sets up the fight concerned.
 */
#include "Arena.h"
#include "BattleRules.h"
#include "CommonRules.h"
#include "FightAccount.h"
#include "HeadlessPlayer.h"

#include <random>

namespace {

/// The ids for which `find` has a row.
template <class Row>
std::vector<uint16_t> idsOf(const Row* (CStaticDB::*find)(uint16_t) const)
{
    std::vector<uint16_t> ids;
    for (uint16_t id = 1; id < 10000; ++id) {
        if ((CStaticDB::Instance()->*find)(id))
            ids.push_back(id);
    }
    return ids;
}

/// Fights of any heroes against any monsters among any props, with launches to anywhere.
class RandomFights : public testing::TestWithParam<uint32_t> {
protected:
    uint32_t below(size_t limit) { return static_cast<uint32_t>(random() % limit); }
    uint16_t anyOf(const std::vector<uint16_t>& ids) { return ids[below(ids.size())]; }

    MSG_RESP_DUNGEON_INFO anyContent()
    {
        MSG_RESP_DUNGEON_INFO content;
        // One or two waves. Each holds 1 to kMonsterSlots monsters, whose ids are slot + 1 and so
        // are unique within a wave but come again in the next.
        for (uint32_t wave = 0, waves = 1 + below(2); wave < waves; ++wave) {
            for (uint32_t slot = 0, count = 1 + below(kMonsterSlots); slot < count; ++slot)
                content.monsters[wave][slot] = {
                    .baseId = anyOf(monsters), .x = 60 + below(520), .y = 300 + below(520), .id = slot + 1};
            for (uint32_t slot = 0, count = below(kPropSlots + 1); slot < count; ++slot) {
                const uint16_t id = below(20) == 0 ? 9999 : anyOf(props);
                // The product is 0 whenever either factor is, which makes 8 of 14 equally likely
                // pairs. The other 6 spread over the kinds 1 to 6.
                const auto masterKind = static_cast<uint8_t>(below(2) * below(7));
                content.props[wave][slot] = {slot + 1,         id,         below(4) == 0 ? below(6) : below(640),
                                             200 + below(760), masterKind, below(9)};
            }
        }
        return content;
    }

    /// Strong monsters end the fight against a weak team, a strong team the fight against weak monsters.
    void play(PveBattle& battle, int mostSeconds, bool mustEnd)
    {
        std::vector<OfflineHero> team(1 + below(kHeroSlots + 1));
        for (OfflineHero& hero : team)
            hero = {anyOf(heroes), static_cast<uint8_t>(1 + below(80))};
        const MSG_RESP_DUNGEON_INFO content = anyContent();
        battle.SetAidPos(0);
        // ASSERT and FAIL leave only this function, not the test, which is why the loops that call
        // it ask HasFailure() before each further fight.
        ASSERT_TRUE(battle.InitDungeonData(makeEnterRecord(101 + below(8), team, random())));
        ASSERT_TRUE(battle.InitMonsterData(content));
        battle.InitPropData(content);
        battle.Start();

        constexpr int kLongestRoundSeconds = 900;
        HeadlessPlayer player(battle, random(), HeadlessPlayer::Aim::Random);
        uint32_t round = 0;
        int roundBegan = 0;
        while (player.playFrame() && player.result().seconds < mostSeconds) {
            if (std::exchange(round, battle.GetRound()) == round) {
                if (player.result().seconds - roundBegan > kLongestRoundSeconds)
                    FAIL() << "a round doesn't end, in state " << +battle.GetState();
                continue;
            }
            roundBegan = player.result().seconds;
            // nearestInside gives back the same point only for a hero who stands within the
            // bounds. Damaged tables are let off this check, along with the one for an end.
            for (const Hero* hero : battle.GetLivingHeroes())
                ASSERT_TRUE(!mustEnd || kHeroBounds.nearestInside(hero->GetPosition()) == hero->GetPosition());
        }
        EXPECT_TRUE(player.result().over || !mustEnd);
    }

    /// Small numbers mean something in most columns; now and then comes any other.
    template <class... Fields>
    void scramble(Fields&... fields)
    {
        ((fields = below(3) != 0 ? fields : static_cast<Fields>(below(8) == 0 ? random() : below(16))), ...);
    }

    // Overwrites the rows in place, through const_cast, so that a battle meets the damage wherever
    // it looks a row up. The id lists stay right, because no row's own ID is touched.
    void scrambleTables()
    {
        for (uint16_t id : idsOf(&CStaticDB::getSkillInfo)) {
            auto& row = const_cast<T_SkillInfo&>(*tables->getSkillInfo(id));
            // Of 24 fields about 16 keep their value, 7 get a number from 0 to 15, and 1 gets any
            // number, cut to the width of its column.
            scramble(row.Round, row.Type, row.Range, row.AtkAttribute, row.Count, row.UniqueType, row.LaunchTarget,
                     row.LaunchRound, row.HitEffect, row.HitRound, row.EffectParam1, row.EffectParam2, row.PropID);
            row.Times = below(4);
            row.Interval = below(2) * 100;
            row.Width = below(5) * 400;
        }
        for (uint16_t id : props) {
            auto& row = const_cast<T_PropInfo&>(*tables->getPropInfo(id));
            scramble(row.Type, row.Spe, row.Round, row.Param1, row.Param2, row.AppearRound, row.AppearInterval,
                     row.ExistRound, row.Hp, row.IsBlock, row.IsOnce, row.Width, row.Height, row.TalentType);
        }
        for (uint16_t id : idsOf(&CStaticDB::getTalentInfo)) {
            auto& row = const_cast<T_TalentInfo&>(*tables->getTalentInfo(id));
            scramble(row.TriggerType, row.TriggerParam, row.EffectParam, row.Round, row.Value1, row.Value2);
        }
        for (uint16_t id : heroes) {
            auto& row = const_cast<T_HeroInfo&>(*tables->getHeroInfo(id));
            scramble(row.AtkType, row.Attribute, row.PassiveType, row.Attack, row.Speed, row.ActiveSklID,
                     row.PassiveSklID);
        }
        for (uint16_t id : monsters) {
            auto& row = const_cast<T_MonsterInfo&>(*tables->getMonsterInfo(id));
            scramble(row.Quality, row.Attribute, row.Hp, row.OjRadius, row.Skills[0].SkillID, row.Skills[0].Attack);
        }
    }

    // Stands before the id lists because members are built in order of declaration, and idsOf
    // reads the tables while the fixture is being built.
    RealTables tables;
    std::mt19937 random{GetParam()};
    const std::vector<uint16_t> heroes = idsOf(&CStaticDB::getHeroInfo);
    const std::vector<uint16_t> monsters = idsOf(&CStaticDB::getMonsterInfo);
    const std::vector<uint16_t> props = idsOf(&CStaticDB::getPropInfo);
};

TEST_P(RandomFights, AllEnd)
{
    // One battle object serves all the fights of a seed, so each setup also has to cope with what
    // the fight before left behind.
    PveBattle battle;
    for (int fight = 0; fight < 250 && !HasFailure(); ++fight)
        play(battle, 100'000, true);
}

// Such tables can make a fight that nobody can win, but no round may hang and nothing may be read out of bounds.
TEST_P(RandomFights, GoOnWithDamagedTables)
{
    scrambleTables();
    PveBattle battle;
    for (int fight = 0; fight < 25 && !HasFailure(); ++fight)
        play(battle, 1000, false);
}

INSTANTIATE_TEST_SUITE_P(Seeds, RandomFights, testing::Values(1, 2, 3, 4));

class WholeFights : public testing::Test {
protected:
    // The seed goes both into the record of the fight and into the player. The battle stays as the
    // fight left it, so callers can still ask it for its last wave.
    FightResult play(uint16_t stage, std::span<const OfflineHero> team, uint32_t seed)
    {
        EXPECT_TRUE(setUpOfflineFight(battle, stage, team, seed));
        battle.Start();
        return HeadlessPlayer(battle, seed).playToEnd();
    }

    RealTables tables;
    PveBattle battle;
};

TEST_F(WholeFights, ComeOutTheSameWhateverWasFoughtBefore)
{
    const auto recount = [&] {
        const FightAccount account(battle);
        play(kOfflineDungeonId, std::array<OfflineHero, 5>{{{26}, {93}, {36}, {95}, {122}}}, 7);
        return account.text();
    };
    const std::string first = recount();
    // Without this, two accounts that both stopped early would pass as equal.
    EXPECT_THAT(first, testing::AllOf(testing::HasSubstr("Wave 6 of 6"), testing::HasSubstr("Victory")));

    setUpOfflineFight(battle, 908, suitedTeam(908), 3);
    battle.Start();
    HeadlessPlayer(battle, 3).playToEnd(40); // and break it off
    EXPECT_EQ(recount(), first);
}

TEST_F(WholeFights, TheFirstIslandIsWonByTheFirstHeroesAndTheFifthIsNot)
{
    for (uint16_t stage = 101; stage <= 108; ++stage) {
        for (uint32_t seed = 1; seed <= 3; ++seed) {
            const FightResult result = play(stage, suitedTeam(101), seed);
            EXPECT_GT(result.stars, 0) << stage;
            // GetMaxBatch() is the index of the last wave, counted from 0, so with three waves it
            // is 2 and the limit is 15 launches.
            EXPECT_LE(result.launches, 5 * (battle.GetMaxBatch() + 1)) << stage;
        }
    }
    // The counterpart: the same team must fail here, or the wins above could also come from
    // monsters that are too weak everywhere.
    EXPECT_EQ(play(508, suitedTeam(101), 1).stars, 0);
}

TEST_F(WholeFights, EveryIslandSuitsItsTeam)
{
    constexpr int kRuns = 24;
    for (uint16_t stage = 208; stage <= 1108; stage += 100) {
        int wins = 0;
        int bossLaunches = 0;
        for (uint32_t seed = 1; seed <= kRuns; ++seed) {
            const FightResult result = play(stage, suitedTeam(stage), seed);
            wins += result.stars > 0;
            bossLaunches += result.stars > 0 ? result.launchesByWave[battle.GetMaxBatch()] : 0;
        }
        // At least 8 of 24. It has to be an ASSERT, because without a win the next line would
        // divide by zero.
        ASSERT_GE(wins, kRuns / 3) << stage;
        EXPECT_NEAR(static_cast<double>(bossLaunches) / wins, 7, 3.5) << stage;
    }
}

class Talents : public WholeFights {
protected:
    /// Every talent of a hero who fights, with one such hero.
    std::map<uint16_t, const T_HeroInfo*> owners()
    {
        std::map<uint16_t, const T_HeroInfo*> owners;
        // emplace keeps the first entry, so a talent that several heroes have is tried with the
        // one who comes first in the table.
        for (const T_HeroInfo& hero : tables->getHeroInfos())
            for (const uint16_t id : hero.TalentIDs)
                if (!isGoldHero(hero.ID) && !isCashHero(hero.ID))
                    owners.emplace(id, &hero);
        return owners;
    }

    /// A fight with that hero in all four places. Traps would hide that a talent is of no use against monsters.
    std::string account(const T_DungeonInfo& stage, const T_HeroInfo& hero, bool withProps)
    {
        std::vector<OfflineHero> team = suitedTeam(stage.ID);
        for (OfflineHero& member : team)
            member.baseId = hero.ID;
        MSG_RESP_DUNGEON_INFO content = makeDungeonContent(stage, ObjectIds::Offline, *tables.operator->());
        if (!withProps)
            content.props = {};

        const FightAccount account(battle);
        EXPECT_TRUE(battle.InitDungeonData(makeEnterRecord(stage.ID, team, 1)) && battle.InitMonsterData(content));
        battle.InitPropData(content);
        battle.Start();
        HeadlessPlayer(battle, 1).playToEnd(600);
        return account.text();
    }

    // Plays each story stage twice, with the hero's own talents and without this one, until two
    // accounts differ. Both fights of a pair have the same team, seed and content, so a difference
    // can be put down to the talent.
    bool changesAFight(uint16_t id, const T_HeroInfo& hero)
    {
        const uint8_t effect = tables->getTalentInfo(id)->EffectType;
        const bool isAboutProps = effect == kTalentIgnoreProps || effect == kTalentPropAttack;
        auto& talents = const_cast<T_HeroInfo&>(hero).TalentIDs;
        // A copy, not a reference: the row itself is changed below and must get its full list back
        // before the next stage or talent uses it.
        const auto all = talents;
        auto others = all;
        std::erase(others, id);
        return std::ranges::any_of(tables->getDungeonInfos(), [&](const T_DungeonInfo& stage) {
            if (stage.FightingType != kFightingStory || stage.ID < 101 || stage.ID > 1108)
                return false;
            const std::string with = account(stage, hero, isAboutProps);
            talents = others;
            const std::string without = account(stage, hero, isAboutProps);
            talents = all;
            return with != without;
        });
    }
};

TEST_F(Talents, EachDoesSomethingOfItsOwn)
{
    std::map<std::array<int, 7>, uint16_t> byEffect;
    for (const auto& [id, hero] : owners()) {
        const T_TalentInfo& t = *tables->getTalentInfo(id);
        // emplace doesn't replace an entry: if the seven values are taken, twin is the talent that
        // had them first.
        const auto [twin, isNew] = byEffect.emplace(
            std::array<int, 7>{t.TriggerType, t.TriggerParam, t.EffectType, t.EffectParam, t.Round, t.Value1, t.Value2},
            id);
        EXPECT_TRUE(isNew) << "talent " << id << " equals " << twin->second;
        EXPECT_TRUE(changesAFight(id, *hero))
            << "talent " << id << " of hero " << hero->ID << " changes no story fight";
    }
}

/// The numbers are what these rows have always given, in every kind of build. If they change, so does every fight
/// that a server has on record.
TEST_F(Arena, AFightComesOutTheSameInEveryBuild)
{
    armMonsters(kSkillTypeReboundLaser);
    monsterSkill.Times = 3;
    friendSkill.Type = kSkillTypeSpread;
    // Assigns a whole new row: fields that aren't named fall back to their defaults, and only the
    // ID is carried over.
    uniqueSkill = {.ID = uniqueSkill.ID,
                   .Round = 3,
                   .Type = kSkillTypeTrack,
                   .Times = 3,
                   .Width = 900,
                   .Interval = 100,
                   .UniqueType = kUniqueFireOnTouch,
                   .EffectParam1 = 70};
    for (uint8_t slot = 0; slot < kHeroSlots; ++slot) {
        heroRow(slot).AtkType = heroRow(slot).Attribute = slot + 1;
        heroRow(slot).Hp = 4000;
        heroRow(slot).PassiveSklID = friendSkill.ID;
    }
    prop.IsBlock = 1;
    addProp(prop, {320, 450});
    addMonster(kCommon, {150, 650});
    addMonster(kElite, {490, 650});
    addMonster(kBoss, {320, 800});
    begin();
    const FightResult result = HeadlessPlayer(battle, 5, HeadlessPlayer::Aim::Random).playToEnd();

    // Order counts: bytes 1, 2 give 1 * 31 + 2 = 33, while 2, 1 give 63. Where one message ends
    // and the next begins doesn't. Unsigned 32-bit arithmetic wraps, so the sum comes out alike on
    // every platform.
    uint32_t digest = 0;
    for (const MessageBytes& message : sent.messages) {
        for (uint8_t byte : message)
            digest = digest * 31 + byte;
    }
    EXPECT_EQ(result.launches, 15);
    EXPECT_EQ(digest, 3835471930u);
}

} // namespace
