#include "HeadlessPlayer.h"

#include "PveBattle.h"
#include "StaticDB.h"

namespace {

constexpr int kMostAimError = 4;

/// What a hero would meet on the straight way along `angle`, in points of its own.
int promiseOf(const Hero& hero, float angle)
{
    PveBattle& battle = hero.GetBattle();
    const T_Ray way(angle, hero.GetPosition());
    const auto isOnTheWay = [&](const Object& object, float reach) {
        return IsCollisionByCircleAndRect(object.GetPosition(), object.GetCollisionR(), way, reach);
    };

    int promise = 0;
    for (const Hero* mate : battle.GetLivingHeroes()) {
        if (mate != &hero && isOnTheWay(*mate, hero.GetCollisionR()))
            promise += 2;
    }
    for (const Monster* monster : battle.SortMonstersByMinDis(hero.GetPosition())) {
        if (!isOnTheWay(*monster, 0))
            continue;
        promise += monster->IsWeakMove(way, 0, 1) ? 5 : 3;
        if (!hero.PassesUnits())
            break;
    }
    return promise;
}

/// An elite stage opens when its island is done, and is for the team of the next.
size_t islandOf(uint16_t dungeonId)
{
    const T_DungeonInfo* dungeon = CStaticDB::Instance()->getDungeonInfo(dungeonId);
    if (dungeon && dungeon->FightingType == kFightingElite)
        return dungeon->PreID / 100 + 1;
    const bool onAnIsland = dungeon && dungeon->WorldID == dungeonId / 100 && dungeon->FightingType == kFightingStory;
    return onAnIsland ? dungeon->WorldID : 1;
}

} // namespace

HeadlessPlayer::HeadlessPlayer(PveBattle& battle, uint32_t seed, Aim aim) : m_Battle(battle), m_Aim(aim), m_Random(seed)
{
}

bool HeadlessPlayer::playFrame()
{
    if (m_Battle.GetState() == kPveStateHeroAtkReady)
        launch();
    m_Battle.CallNextBatchEvent();
    m_Battle.Update(kBattleStepMs);

    m_Ms += kBattleStepMs;
    m_Result.seconds = m_Ms / 1000;
    m_Result.bestCombo = std::max<int>(m_Result.bestCombo, m_Battle.GetCombo());
    m_Result.stars = m_Battle.getScore();
    m_Result.over = m_Battle.GetState() == kPveStateSendOverMsgToSrv;
    return !m_Result.over;
}

const FightResult& HeadlessPlayer::playToEnd(int mostSeconds)
{
    while (m_Result.seconds < mostSeconds && playFrame()) {
    }
    return m_Result;
}

void HeadlessPlayer::launch()
{
    ++m_Result.launches;
    ++m_Result.launchesByWave[m_Battle.GetBatch()];

    const Hero& hero = *m_Battle.GetAttackHero();
    const int angle = m_Aim == Aim::Random
                          ? static_cast<int>(randomBelow(360)) - 180
                          : sensibleAngle(hero) + static_cast<int>(randomBelow(2 * kMostAimError + 1)) - kMostAimError;
    const bool sendsAid = m_Battle.GetAidPos() != kNoSlot && m_Battle.GetUseAidHeroNum() == 0 && m_Battle.IsLastBatch();
    m_Battle.SetUseAidHeroCur(sendsAid);
    m_Battle.UINoticeHeroAttack(static_cast<int16_t>(angle), sendsAid || hero.GetSklRound() == 0);
}

int HeadlessPlayer::sensibleAngle(const Hero& hero)
{
    PveBattle& battle = hero.GetBattle();
    float best = 90;
    int bestPromise = -1;
    const auto consider = [&](T_Point target) {
        const float angle = GetVectorAngle(target - hero.GetPosition());
        if (const int promise = promiseOf(hero, angle); promise > bestPromise) {
            best = angle;
            bestPromise = promise;
        }
    };

    for (const Monster* monster : battle.SortMonstersByMinDis(hero.GetPosition()))
        consider(monster->GetWeakPosition());
    for (const Hero* mate : battle.GetLivingHeroes()) {
        if (mate != &hero)
            consider(mate->GetPosition());
    }
    return TruncateToInt(best);
}

/// A generator of its own, so that a seed gives the same fight with every standard library.
uint32_t HeadlessPlayer::randomBelow(uint32_t limit)
{
    m_Random = (m_Random + 1) * 6364136223846793005u + 1442695040888963407u;
    return static_cast<uint32_t>(m_Random >> 33) % limit;
}

std::vector<OfflineHero> suitedTeam(uint16_t dungeonId)
{
    constexpr uint16_t kStarters[] = {122, 32, 35, 38};
    constexpr uint8_t kLevelByIsland[] = {1, 5, 11, 18, 25, 33, 40, 47, 54, 60, 65};
    constexpr size_t kEvolvedFromIsland = 6;

    const size_t island = std::min(islandOf(dungeonId), std::size(kLevelByIsland));
    std::vector<OfflineHero> team;
    for (uint16_t id : kStarters) {
        const T_HeroInfo* info = CStaticDB::Instance()->getHeroInfo(id);
        const bool evolved = island >= kEvolvedFromIsland && info && info->EvolveID != 0;
        team.push_back({evolved ? info->EvolveID : id, kLevelByIsland[island - 1]});
    }
    return team;
}
