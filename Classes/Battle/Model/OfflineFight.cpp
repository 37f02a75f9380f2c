/*
 * Turns table rows into the two records that set a battle up. makeEnterRecord numbers the team,
 * and makeDungeonContent gives each wave a fresh WaveBuilder, which writes through spans straight
 * into the reply's arrays. Within a wave the stage's props and those of its monsters draw on one
 * counter, so the order of the calls decides which of them still find a slot. setUpOfflineFight
 * then passes both records to the battle, the team before the monsters and props.
 */
#include "OfflineFight.h"

#include "BattleRecords.h"
#include "PveBattle.h"
#include "StaticDB.h"

namespace {

/// Fills the entries of one wave.
class WaveBuilder {
public:
    // With `Distinct` a wave takes kMonsterSlots + kPropSlots numbers, the monsters' first and the
    // props' after them, so no range reaches into the next wave's. m_FirstPropId is worked out
    // from m_FirstMonsterId, which therefore has to stay declared before it.
    WaveBuilder(MSG_RESP_DUNGEON_INFO& content, uint8_t batch, ObjectIds ids, const CStaticDB& tables)
        : m_Tables(tables), m_Monsters(content.monsters[batch]), m_Props(content.props[batch]),
          m_FirstMonsterId(1 + batch * (ids == ObjectIds::Offline ? kMaxBatches : kMonsterSlots + kPropSlots)),
          m_FirstPropId(ids == ObjectIds::Offline ? m_FirstMonsterId : m_FirstMonsterId + kMonsterSlots)
    {
    }

    void addStageProp(const T_DungeonPropInfo& prop)
    {
        // Read before _addProp raises the count, because the drops below name this id as their
        // master. The drops of a drop are not followed.
        const uint32_t id = m_FirstPropId + m_PropCount;
        _addProp({prop.PropID, prop.X, prop.Y}, 0, 0);
        if (const T_PropInfo* info = m_Tables.getPropInfo(prop.PropID))
            _addProps(info->DropProps, kObjectProp, id);
    }

    void addMonster(uint8_t slot, const T_DungeonMonsterInfo& monster)
    {
        // An empty slot is only a gap, and the slots after it still count. The stage's prop list,
        // in contrast, ends at its first empty entry.
        if (monster.MonsterID == 0)
            return;
        const T_MonsterInfo* info = m_Tables.getMonsterInfo(monster.MonsterID);
        const uint32_t id = m_FirstMonsterId + slot;
        m_Monsters[slot] = {monster.MonsterID, info ? info->Hp : 0, monster.X, monster.Y, monster.Lvl, id};
        if (!info)
            return;

        _addProps(info->DropProps, kObjectMonster, id);
        _addProps(info->DropProps2, kObjectMonster, id);
        for (const T_MonsterSkillInfo& use : info->Skills) {
            if (const T_SkillInfo* skill = m_Tables.getSkillInfo(use.SkillID))
                _addProp({skill->PropID, use.PropX, use.PropY}, kObjectMonster, id);
        }
    }

private:
    void _addProp(const T_DropPropInfo& prop, uint8_t masterKind, uint32_t masterId)
    {
        // Once the slots are full, further props are left out without notice; a monster's skill
        // props come last and so lose first.
        if (prop.PropID == 0 || m_PropCount == kPropSlots)
            return;
        m_Props[m_PropCount] = {m_FirstPropId + m_PropCount, prop.PropID, prop.X, prop.Y, masterKind, masterId};
        ++m_PropCount;
    }

    void _addProps(std::span<const T_DropPropInfo> props, uint8_t masterKind, uint32_t masterId)
    {
        for (const T_DropPropInfo& prop : props)
            _addProp(prop, masterKind, masterId);
    }

    const CStaticDB& m_Tables;
    std::span<MSG_DUNGEON_MONSTER_DB> m_Monsters;
    std::span<MSG_DUNGEON_PROP_DB> m_Props;
    uint32_t m_FirstMonsterId;
    uint32_t m_FirstPropId;
    uint32_t m_PropCount = 0;
};

} // namespace

MSG_RESP_ENTER_WORLD_DUNGEON makeEnterRecord(uint16_t dungeonId, std::span<const OfflineHero> team, uint32_t randParam)
{
    MSG_RESP_ENTER_WORLD_DUNGEON enter{.dungeonId = dungeonId, .randomParam = randParam};
    // Runs one past the slots for the aid hero: the fifth of five heroes has i = 4 and gets the id
    // 5. Later ones are ignored.
    for (uint32_t i = 0; i < team.size() && i <= kHeroSlots; ++i) {
        MSG_HERO_DB& record = i < kHeroSlots ? enter.heroes[i] : enter.aidHero;
        record = {.id = i + 1, .level = team[i].level, .baseId = team[i].baseId};
    }
    return enter;
}

MSG_RESP_DUNGEON_INFO makeDungeonContent(const T_DungeonInfo& dungeon, ObjectIds ids, const CStaticDB& tables)
{
    MSG_RESP_DUNGEON_INFO content{.dungeonId = dungeon.ID};
    for (uint8_t batch = 0; batch < kMaxBatches; ++batch) {
        WaveBuilder wave(content, batch, ids, tables);
        for (const T_DungeonPropInfo& prop : dungeon.Props[batch]) {
            if (prop.PropID == 0)
                break;
            wave.addStageProp(prop);
        }
        for (uint8_t slot = 0; slot < kMonsterSlots; ++slot)
            wave.addMonster(slot, dungeon.Monsters[batch][slot]);
    }
    return content;
}

bool setUpOfflineFight(PveBattle& battle, uint16_t dungeonId, std::span<const OfflineHero> team, uint32_t randParam)
{
    const T_DungeonInfo* dungeon = CStaticDB::Instance()->getDungeonInfo(dungeonId);
    if (!dungeon)
        return false;

    const MSG_RESP_DUNGEON_INFO content = makeDungeonContent(*dungeon, ObjectIds::Offline, *CStaticDB::Instance());
    battle.SetAidPos(team.size() > kHeroSlots ? 0 : kNoSlot);
    if (!battle.InitDungeonData(makeEnterRecord(dungeonId, team, randParam)) || !battle.InitMonsterData(content))
        return false;
    battle.InitPropData(content);
    return true;
}
