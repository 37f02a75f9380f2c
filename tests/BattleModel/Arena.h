/*
 * Sets up a whole fight without a real screen, server or player. The fixture fills table rows,
 * describes the heroes and the waves in two records, and hands these to a real battle. The links
 * around the battle note what they are told or answer from plain fields, which a test sets before
 * and reads afterwards. A test first edits rows and adds monsters and props, then calls begin, and
 * from there drives turns with launch, pass or beat. These helpers move time on in fixed steps.
 */
#pragma once

#include "BattleRecords.h"
#include "OfflineFight.h"
#include "PlayerLink.h"
#include "PveBattle.h"
#include "RealTables.h"
#include "SentRequests.h"
#include "ShellLink.h"
#include "battle_view.h"

#include <gmock/gmock.h>

// GoogleTest uses this to show a point in a failed expectation, such as (116, 330), instead of its
// bytes.
inline std::ostream& operator<<(std::ostream& out, T_Point p)
{
    return out << '(' << p.x << ", " << p.y << ')';
}

/// Keeps what the screen is told.
struct WatchedScreen : BattleView {
    struct Beam {
        T_Point start;
        float angle;
        uint16_t length;
    };

    struct WatchedHero : HeroView {
        void setState(E_HeroUI_State now) override { state = now; }
        void noticeByHit(const T_UnitByHit& hit) override { hits.push_back(hit); }
        void revive() override { ++revivals; }

        E_HeroUI_State state = kHeroUIStateNone;
        std::vector<T_UnitByHit> hits;
        int revivals = 0;
    };

    struct WatchedMonster : MonsterView {
        void noticeByHit(const T_UnitByHit& hit) override { hits.push_back(hit); }

        std::vector<T_UnitByHit> hits;
    };

    struct WatchedProp : PropView {
        // A change meant for another kind of prop leaves the opacity alone.
        void SetPropOpacity(uint8_t kind, uint8_t now) override { opacity = kind == type ? now : opacity; }

        uint8_t type = kPropNone;
        uint8_t opacity = 255;
    };

    struct WatchedProps : PropViews {
        // Must come before getPropUI, which answers null for an id it hasn't seen here. The map
        // keeps its elements in place, so pointers given out stay valid as more props arrive.
        void createPropUI(const Prop& prop, T_Point, bool) override { views[prop.GetID()].type = prop.GetInfo()->Type; }
        PropView* getPropUI(uint32_t id) override { return views.contains(id) ? &views[id] : nullptr; }

        std::map<uint32_t, WatchedProp> views;
    };

    // A slot outside the array throws instead of reading past its end.
    HeroView* getHeroUI(uint8_t slot) override { return &heroes.at(slot); }
    MonsterView* getMonsterUI(uint8_t slot) override { return &monsters.at(slot); }
    PropViews* getPropUIMg() override { return &props; }
    void setState(E_BattleUI_State state) override { states.push_back(state); }
    void showHeroReviveBtn(uint8_t slot) override { reviveButtons.insert(slot); }
    void hideHeroReviveBtn(uint8_t slot) override { reviveButtons.erase(slot); }
    // Receives the sum so far, so it replaces the old value and isn't added to it.
    void updateWorldBossHurt(int total) override { bossDamage = total; }
    void callComMonstersFleeAct() override { fled = true; }

    void playRayLaserEffect(const SkillLook&, T_Point position, float angle, uint16_t length) override
    {
        beams.push_back({position, angle, length});
    }

    std::array<WatchedHero, kHeroSlots> heroes;
    std::array<WatchedMonster, kMonsterSlots> monsters;
    WatchedProps props;
    // In order and with repeats. Beginning another fight doesn't empty it.
    std::vector<E_BattleUI_State> states;
    std::set<uint8_t> reviveButtons;
    std::vector<Beam> beams;
    int bossDamage = 0;
    bool fled = false;
};

struct PlayerStandIn : PlayerLink {
    int32_t getGold() const override { return gold; }
    uint8_t getFightingType() const override { return fightingType; }
    // The same stars, whichever stage is asked for.
    uint8_t getDungeonScore(uint16_t) const override { return stars; }
    // Points into kept, so a change made by a test shows through it, and after
    // clearKeepDungeonInfo the same address holds an empty record.
    const T_Keep_Dungeon_Stage_DB* getKeepDungeonStageInfo() const override { return &kept.stage; }
    const T_Keep_Dungeon_Hero_DB* getDungeonHeroDB(int slot) const override { return &kept.heroes.at(slot); }
    void clearKeepDungeonInfo() override { kept = {}; }

    int32_t gold = 0;
    uint8_t fightingType = kFightingStory;
    uint8_t stars = 0;
    MSG_REQUEST_RECORD_DUNGEON kept;
};

struct WatchedShell : ShellLink {
    void setScreenTip(const std::string&, TipColor color) override { tips.push_back(color); }
    void openGuide(int guide) override { guides.push_back(guide); }
    // A guide counts as open from the moment it is noted until the test clears guides.
    bool isPopupShown(E_Popup popup) const override { return popup == kPopupGuide && !guides.empty(); }

    std::vector<TipColor> tips;
    std::vector<int> guides;
};

/// A fight on rows of round numbers, which a test changes before it calls `begin`.
///
/// The heroes have 1000 health and 100 attack, rebound, move 30 points a step at first, and have no attribute. They
/// stand at (116, 330), (252, 265), (388, 330) and (524, 265). A monster has 10000 health and reaches 40 points from
/// its centre, a prop 30. No skill does anything until it is given a type.
class Arena : public testing::Test {
protected:
    static constexpr uint16_t kStage = 101;
    // Rows with these ids must be in the tables already, since edit changes rows and adds none.
    static constexpr uint16_t kCommon = 101, kElite = 114, kBoss = 120;
    static constexpr int kHeroHp = 1000, kMonsterHp = 10000;

    Arena()
    {
        // One more than there are slots: row 5 is the aid hero's. Each assignment replaces the
        // whole row, so the fields not named here go back to their defaults.
        for (uint16_t id = 1; id <= kHeroSlots + 1; ++id) {
            heroRow(id - 1) = {.ID = id,
                               .Star = 1,
                               .AtkType = kHitRebound,
                               .PassiveType = 2,
                               .Hp = kHeroHp,
                               .Attack = 100,
                               .Speed = 5000,
                               .ActiveSklID = uniqueSkill.ID,
                               .PassiveSklAtk = 50};
        }
        for (uint16_t id : {kCommon, kElite, kBoss}) {
            const uint8_t quality = id == kCommon ? kMonsterCommon : id == kElite ? kMonsterElite : kMonsterBoss;
            monsterRow(id) = {.ID = id, .Quality = quality, .Hp = kMonsterHp, .OjRadius = 50};
        }
        // Keeps the id and resets the rest, the type included.
        for (T_SkillInfo* skill : {&friendSkill, &uniqueSkill, &monsterSkill})
            *skill = {.ID = skill->ID, .Range = 10, .Times = 1, .Width = 800};
        for (T_PropInfo* row : {&prop, &otherProp})
            *row = {.ID = row->ID, .Type = kPropObstacle, .OjRadius = 30, .AppearRound = 1, .Width = 30, .Height = 30};
        // Without star conditions a won fight scores 3.
        stage.StarType = {};
        tables->setTable(kStaticWeakShow, "0\t2:10\t0\r"); // in the middle of the bottom side
    }

    template <class Row>
    static Row& edit(const Row* row)
    {
        // The tables give out const rows. Writing through the cast is allowed only as long as the
        // rows themselves aren't const objects. The id must exist, as the pointer isn't checked.
        return const_cast<Row&>(*row);
    }

    // Slot 0 is row 1, and 4 leads to the aid hero's row.
    T_HeroInfo& heroRow(int slot) { return edit(tables->getHeroInfo(slot + 1)); }
    T_MonsterInfo& monsterRow(uint16_t id) { return edit(tables->getMonsterInfo(id)); }

    // Writes the talent over the next row, from 101 on, and adds its id to the list. An id set by
    // the caller is replaced.
    void giveTalent(std::vector<uint16_t>& talentIds, T_TalentInfo talent)
    {
        talent.ID = m_NextTalent++;
        edit(tables->getTalentInfo(talent.ID)) = talent;
        talentIds.push_back(talent.ID);
    }

    /// The common monsters attack after every launch with `monsterSkill`, for 100.
    void armMonsters(E_Skill_Type type)
    {
        monsterSkill.Type = type;
        monsterSkill.Round = 1;
        monsterRow(kCommon).Skills = {{monsterSkill.ID, 100}};
    }

    // Takes the centre, while the record holds a y that is 50 less: (300, 800) is stored as (300,
    // 750). The ids are counted from 101 together with those of the props, so none is given twice.
    uint32_t addMonster(uint16_t id, T_Point centre, int wave = 0)
    {
        freeEntry(content.monsters[wave]) = {
            .baseId = id, .x = uint16_t(centre.x), .y = uint16_t(centre.y - 50), .id = ++m_LastId};
        return m_LastId;
    }

    // Unlike a monster's, the centre is stored as given. The prop goes into the first wave; one
    // for a later wave has to be written into content by hand.
    uint32_t addProp(const T_PropInfo& row, T_Point centre, uint8_t masterKind = 0, uint32_t masterId = 0)
    {
        freeEntry(content.props[0]) = {++m_LastId,         row.ID,     uint16_t(centre.x),
                                       uint16_t(centre.y), masterKind, masterId};
        return m_LastId;
    }

    /// Without monsters of the test's own, one stands out of the way.
    void setUp()
    {
        // GoogleTest doesn't call this method by itself, as it would SetUp, so a test can change
        // rows first. The extra monster stays in content, so a second call doesn't add another.
        if (content.monsters[0][0].id == 0)
            addMonster(kCommon, {560, 880});
        ASSERT_TRUE(battle.InitDungeonData(enter));
        ASSERT_TRUE(battle.InitMonsterData(content));
        battle.InitPropData(content);
    }

    /// Runs up to the first launch.
    void begin()
    {
        // May be called again, which restarts the fight with the rows and records as they are by
        // then.
        setUp();
        battle.Start();
        runUntil(kPveStateHeroAtkReady);
    }

    /// Answers the steps that it took, without those of freezes.
    template <class Test>
    int runUntil(Test isReached)
    {
        int steps = 0;
        // A state that is reached already takes 0 steps. The limit inside turns an endless wait
        // into a failed test.
        for (; !isReached(); ++steps) {
            if (steps == 10000) {
                ADD_FAILURE() << "stuck in state " << +battle.GetState();
                break;
            }
            run(1);
        }
        return steps;
    }

    // Chosen over the template when the argument is a state, since a plain function wins where
    // both match equally well.
    int runUntil(E_PveBattle_State state)
    {
        return runUntil([&] { return battle.GetState() == state; });
    }

    void run(int steps)
    {
        for (; steps > 0; --steps) {
            // Ends a freeze before it can swallow the update. Otherwise the count would include
            // updates in which the fight stands still.
            battle.SetHitWaitTime(0);
            battle.Update(kBattleStepMs);
        }
    }

    void launch(int16_t angle, bool unique = false)
    {
        // Catches a test that launches at the wrong moment right here, not in some later
        // expectation.
        ASSERT_EQ(battle.GetState(), kPveStateHeroAtkReady);
        battle.UINoticeHeroAttack(angle, unique);
        runUntil(kPveStateHeroAttack);
    }

    /// Lets a turn go by in which nobody moves. Ends where the fight waits again, or is over.
    void pass()
    {
        launch(90);
        battle.GetAttackHero()->Stop();
        finishTurn();
    }

    void finishTurn()
    {
        // A turn ends in one of three ways: with the next launch, with the pause between two
        // waves, or with the end of the fight.
        runUntil([&] {
            return battle.GetState() == kPveStateHeroAtkReady || battle.IsNextBatchWait() ||
                   battle.GetState() == kPveStateSendOverMsgToSrv;
        });
    }

    /// Takes all health, and ends the turn.
    void beat(std::initializer_list<int> monsterSlots)
    {
        launch(90);
        battle.GetAttackHero()->Stop();
        // The slots are those of the current wave. The loss isn't entered with RecordHpAlter, so a
        // test about reported hits has to do that itself.
        for (int slot : monsterSlots)
            monster(slot).AlterHp(-kMonsterHp);
        finishTurn();
    }

    // The slot must be filled, as the pointer isn't checked.
    Hero& hero(int slot = 0) { return *battle.GetHero(slot); }
    Monster& monster(int slot = 0) { return *battle.GetMonster(slot); }
    int lostBy(const Creature& creature) { return creature.GetMaxHp() - creature.GetHp(); }

    std::vector<int> monsterLosses()
    {
        std::vector<int> losses;
        for (const Monster& each : battle.GetMonsters())
            losses.push_back(lostBy(each));
        return losses;
    }

    std::vector<int> heroLosses() { return {lostBy(hero(0)), lostBy(hero(1)), lostBy(hero(2)), lostBy(hero(3))}; }

    // Declared before the references, which bind to its rows, and before the battle, so it is
    // built first and destroyed last of them.
    RealTables tables;
    T_SkillInfo& friendSkill = edit(tables->getSkillInfo(1001)); ///< nobody has it until `PassiveSklID` says so
    T_SkillInfo& uniqueSkill = edit(tables->getSkillInfo(1101)); ///< everybody has it, and it is always ready
    T_SkillInfo& monsterSkill = edit(tables->getSkillInfo(1201));
    T_PropInfo& prop = edit(tables->getPropInfo(1));
    T_PropInfo& otherProp = edit(tables->getPropInfo(2));
    T_DungeonInfo& stage = edit(tables->getDungeonInfo(kStage));

    // Four heroes for the slots and the aid hero, with the rows 1 to 5.
    MSG_RESP_ENTER_WORLD_DUNGEON enter = makeEnterRecord(kStage, std::array<OfflineHero, 5>{{{1}, {2}, {3}, {4}, {5}}});
    MSG_RESP_DUNGEON_INFO content;
    WatchedScreen screen;
    WatchedShell shell;
    PlayerStandIn player;
    SentRequests sent;
    PveBattle battle;

private:
    template <class Wave>
    static typename Wave::value_type& freeEntry(Wave& wave)
    {
        // An id of 0 marks a free place, so entries fill up in the order in which they are added,
        // and a monster's slot follows from that order. The wave must have room, since the result
        // isn't compared with the end.
        return *std::find_if(wave.begin(), wave.end(), [](const auto& entry) { return entry.id == 0; });
    }

    uint32_t m_LastId = 100;
    uint16_t m_NextTalent = 101;
};

using testing::ElementsAre;
using testing::IsEmpty;
