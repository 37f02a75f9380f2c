// How the server's replies become the units of a fight.

#include "BattleRecords.h"
#include "BattleRules.h"
#include "PlayerLink.h"
#include "PveBattle.h"
#include "ShellLink.h"
#include "StaticDB.h"

// The wire's arrays are indexed directly with the fight's own batch and slot numbers, so a
// difference in size would read past an end or leave entries out.
static_assert(kWavesOnWire == kMaxBatches && kWaveSlotsOnWire == kMonsterSlots && kWaveSlotsOnWire == kPropSlots);
static_assert(kTeamSize == kHeroSlots && kNoAid == kNoSlot);

// Kept for the whole fight, because each wave reads its monsters and props from here when it
// begins, and because the heroes may have to be set up a second time from the same `enter`.
struct PveBattle::Replies {
    MSG_RESP_ENTER_WORLD_DUNGEON enter;
    MSG_RESP_DUNGEON_INFO content;
    std::optional<int> worldBossHp; ///< what the others have left of it
};

namespace {

/// Who fights in a stage, and on which of the start places.
struct LineUp {
    std::array<uint8_t, kHeroSlots> places;
    std::array<bool, kHeroSlots> fights;
};

/// The first four stages teach with one or two heroes.
LineUp lineUpOf(uint16_t dungeonId)
{
    // Both lists are indexed by hero slot. In stage 2 the heroes of slots 0 and 3 fight, on the
    // start places 1 and 2; in stages 1 and 4 the hero of slot 0 stands alone in the middle, which
    // is what `kNoSlot` stands for.
    switch (dungeonId) {
    case 1:
    case 4: return {{kNoSlot, 1, 2, 3}, {true, false, false, false}};
    case 2: return {{1, 1, 2, 2}, {true, false, false, true}};
    case 3: return {{1, 1, 2, 3}, {true, false, true, false}};
    default: return {{0, 1, 2, 3}, {true, true, true, true}};
    }
}

template <class Placement>
bool isFilled(const Placement& placement)
{
    return placement.id != 0 && placement.baseId != 0;
}

template <class Placement>
T_Point placeOf(const Placement& placement)
{
    return {static_cast<float>(placement.x), static_cast<float>(placement.y)};
}

// Searches all waves, not just the current one. An id of 0 finds nothing, because `isFilled` turns
// down such entries.
template <class Waves>
const typename Waves::value_type::value_type* findPlacement(const Waves& waves, uint32_t id)
{
    for (const auto& wave : waves) {
        for (const auto& placement : wave) {
            if (placement.id == id && isFilled(placement))
                return &placement;
        }
    }
    return nullptr;
}

// Goes by the hero's id and not by its slot, so a record is found wherever it was kept. Null if
// there is none.
const T_Keep_Dungeon_Hero_DB* findKeptHero(uint32_t id)
{
    for (int slot = 0; slot < kHeroSlots; ++slot) {
        const T_Keep_Dungeon_Hero_DB* kept = PlayerLink::get().getDungeonHeroDB(slot);
        if (kept && kept->id == id)
            return kept;
    }
    return nullptr;
}

} // namespace

PveBattle::PveBattle() : BattleField(*this), m_Replies(std::make_unique<Replies>()) {}

PveBattle::~PveBattle() = default;

// Has to come before `InitMonsterData`, which compares the batch chosen here with the waves of the
// stage. False if no hero can fight. Replacing the replies as a whole also drops the monsters, the
// props and the world boss's health of the fight before.
bool PveBattle::InitDungeonData(const MSG_RESP_ENTER_WORLD_DUNGEON& enter)
{
    *m_Replies = {.enter = enter};
    // Both ways of setting up read the stage's id, for the line-up and for the stars, so it is
    // stored before either runs.
    m_BaseID = enter.dungeonId;
    m_MaxBatch = 0;

    const T_Keep_Dungeon_Stage_DB* kept = PlayerLink::get().getKeepDungeonStageInfo();
    if (kept && kept->dungeonId != 0 && kept->dungeonId == m_BaseID && kept->batch < kMaxBatches)
        _resume(*kept);
    else
        _setUpAfresh();

    const auto& heroes = GetHeroes();
    return std::any_of(heroes.begin(), heroes.end(),
                       [](const Hero* hero) { return hero->GetInfo() && !hero->IsWithdrawn(); });
}

bool PveBattle::InitMonsterData(const MSG_RESP_DUNGEON_INFO& content)
{
    m_Replies->content.monsters = content.monsters;
    m_MaxBatch = 0;
    bool eachWaveBegins = true;
    for (uint8_t batch = 0; batch < kMaxBatches; ++batch) {
        // An unknown monster ends its wave's list, so only as the first does it leave nothing to fight.
        if (const MSG_DUNGEON_MONSTER_DB& first = content.monsters[batch][0]; isFilled(first)) {
            // Ends up as the index of the last wave whose first entry is filled: with waves 0, 1
            // and 2 filled it is 2, so there are three waves to fight.
            m_MaxBatch = batch;
            eachWaveBegins &= CStaticDB::Instance()->getMonsterInfo(first.baseId) != nullptr;
        }
    }

    // Only now does it show whether a kept fight names a wave that the stage has.
    if (GetBatch() > m_MaxBatch)
        _setUpAfresh();
    // With no filled wave at all `m_MaxBatch` is still 0 and the entry looked at here is empty, so
    // the answer is false although no unknown monster was met.
    return eachWaveBegins && isFilled(content.monsters[m_MaxBatch][0]);
}

// Copies only the waves up to `m_MaxBatch`, so `InitMonsterData` must have found that number
// before. With 2 it copies the waves 0, 1 and 2.
void PveBattle::InitPropData(const MSG_RESP_DUNGEON_INFO& content)
{
    std::copy_n(content.props.begin(), m_MaxBatch + 1, m_Replies->content.props.begin());
}

// Dresses the boss up as a stage of one wave with one monster, so that the usual checks and the
// usual set-up serve it too.
bool PveBattle::InitWorldBossData(const MSG_RESP_WORLD_DUNGEON_INFO& content)
{
    MSG_RESP_DUNGEON_INFO bossAlone;
    bossAlone.monsters[0][0] = content.boss;
    const bool known = InitMonsterData(bossAlone);
    InitPropData(bossAlone);
    // That this has a value is what makes `_updateBatchMonsterData` replace the boss's health; for
    // other fights it stays empty.
    m_Replies->worldBossHp = SaturateToInt(content.currentHp);
    return known;
}

// Lists the monsters of all waves in order. A kind that is placed twice appears twice.
std::vector<uint16_t> PveBattle::GetMonsterKinds() const
{
    std::vector<uint16_t> kinds;
    for (const auto& wave : m_Replies->content.monsters) {
        for (const MSG_DUNGEON_MONSTER_DB& placement : wave) {
            if (isFilled(placement))
                kinds.push_back(placement.baseId);
        }
    }
    return kinds;
}

const MSG_DUNGEON_MONSTER_DB* PveBattle::GetMonsterDBByID(uint32_t id) const
{
    return findPlacement(m_Replies->content.monsters, id);
}

const MSG_DUNGEON_PROP_DB* PveBattle::GetPropDBByID(uint32_t id) const
{
    return findPlacement(m_Replies->content.props, id);
}

/// Nothing of the fight before may be left, or the same replies would give another fight.
void PveBattle::_clear()
{
    _restoreOwnHero();
    m_MonsterMax = 0;
    m_PropMax = 0;
    m_bBossBatch = false;
    m_bAutoBattle = false;
    m_HitWaitTime = 0;
    m_FillFrameDt = 0;
    m_Progress = {};
    m_Turn = {};
    m_UIWaits = {};
    m_MonsterRound = {};
    m_Stars.start(m_BaseID, m_Replies->enter.bossId != 0);
}

void PveBattle::_setUpAfresh()
{
    PlayerLink::get().clearKeepDungeonInfo();
    _clear();
    // A battle test has the fixed parameter 0. The weak plan starts from this value and the round,
    // so the progress is filled in first.
    m_Progress.randParam = ShellLink::get().isBattleTest() ? 0 : m_Replies->enter.randomParam.get();
    m_WeakPlan.start(GetRandParam(), GetRound());
    _setUpHeroes();
}

void PveBattle::_resume(const T_Keep_Dungeon_Stage_DB& kept)
{
    _clear();
    // Kept values are brought into range: a round of 0 becomes 1, and an attacker slot that
    // doesn't exist becomes `kNoSlot`, for which `_enterInitData` then picks the first living
    // hero.
    m_Progress = {.randParam = kept.randomParam,
                  .batch = kept.batch,
                  .round = std::max<uint32_t>(kept.round, 1),
                  .attacker = kept.attackerSlot < kHeroSlots ? kept.attackerSlot : kNoSlot,
                  .aidLaunches = kept.aidUses,
                  .goldRevives = kept.goldRevives,
                  .creditRevives = kept.creditRevives};
    m_WeakPlan.start(GetRandParam(), GetRound());
    m_Stars.SetFinishCondision(0, kept.finishCondition1 != 0);
    m_Stars.SetFinishCondision(1, kept.finishCondition2 != 0);
    // Must be set before `_setUpHeroes`, which takes it back to `kNoSlot` if there is no aid hero
    // to set up.
    m_AidPos = PlayerLink::get().getLastReplacePos();

    // The heroes are first set up as for a new fight; then the kept health, skill round and place
    // are laid over that. A hero without a kept record stays as new.
    _setUpHeroes();
    for (Hero* hero : GetHeroes()) {
        if (const T_Keep_Dungeon_Hero_DB* was = hero->GetInfo() ? findKeptHero(hero->GetID()) : nullptr)
            hero->Resume(was->hp, was->skillRound, {was->x, was->y});
    }
}

void PveBattle::_setUpHeroes()
{
    const MSG_RESP_ENTER_WORLD_DUNGEON& enter = m_Replies->enter;
    const LineUp lineUp = lineUpOf(m_BaseID);
    for (uint8_t slot = 0; slot < kHeroSlots; ++slot) {
        GetHero(slot)->Init(enter.heroes[slot], GetHeroStageStartPos(lineUp.places[slot]), slot);
        if (!lineUp.fights[slot])
            GetHero(slot)->Withdraw();
    }
    if (m_BaseID == kUniqueSkillLessonStage)
        GetHero(0)->SetSklRound(0);

    if (!GetAidHero()->Init(enter.aidHero, GetHeroStageStartPos(kNoSlot), kNoSlot))
        m_AidPos = kNoSlot;
}

/// The first entry that names no monster ends the wave's list.
void PveBattle::_updateBatchMonsterData()
{
    const auto& wave = m_Replies->content.monsters[GetBatch()];
    // The member itself is the counter, so after the loop it holds the number of monsters in the
    // wave: if entry 3 is the first that can't be set up, it is 3 and the slots 0 to 2 are in use.
    for (m_MonsterMax = 0; m_MonsterMax < kMonsterSlots; ++m_MonsterMax) {
        const MSG_DUNGEON_MONSTER_DB& placement = wave[m_MonsterMax];
        if (!GetMonster(m_MonsterMax)->Reset(placement.id, placement.baseId, placeOf(placement), m_MonsterMax))
            break;
    }
    // Comes after the reset of the slot. The boss begins with what is left of its health, while
    // the wave's value stays its maximum.
    if (m_Replies->worldBossHp)
        GetMonster(0)->SetHp(*m_Replies->worldBossHp, SaturateToInt(wave[0].hp));
}

void PveBattle::_updateBatchPropData()
{
    const auto& wave = m_Replies->content.props[GetBatch()];
    for (m_PropMax = 0; m_PropMax < kPropSlots; ++m_PropMax) {
        const MSG_DUNGEON_PROP_DB& placement = wave[m_PropMax];
        if (!GetDungeonProp(m_PropMax)->Reset(placement.id, placement.baseId, placeOf(placement), m_PropMax))
            break;
    }

    // Afterwards, because a prop may belong to one that comes after it.
    for (Prop& prop : GetProps())
        prop.SetMaster(GetDungeonObject(wave[prop.GetIdx()].masterKind, wave[prop.GetIdx()].masterId));
}

// Looks at the wave of the current batch, so the batch has to be advanced before the call. It
// stops at the first unknown monster, just as the set-up of the wave does.
void PveBattle::_progressIsBossComing()
{
    m_bBossBatch = false;
    for (const MSG_DUNGEON_MONSTER_DB& placement : m_Replies->content.monsters[GetBatch()]) {
        const T_MonsterInfo* info = CStaticDB::Instance()->getMonsterInfo(placement.baseId);
        if (!info)
            break;
        m_bBossBatch |= info->Quality == kMonsterBoss;
    }
}
