/*
 * Plays a battle frame by frame and decides where each hero is launched. When a hero is ready,
 * playFrame() calls launch(), which takes the next angle from a list and asks chooseAngle() for
 * one only when the list has run out. That list makes looking ahead possible: outcomeOf() gives a
 * second player on a fresh battle the same angles plus one on trial, and standingOf() grades where
 * that leads. This relies on equal starts and equal angles leading to equal fights.
 */
#include "HeadlessPlayer.h"

#include "PveBattle.h"
#include "SendLink.h"
#include "StaticDB.h"
#include "battle_view.h"

namespace {

constexpr int kMostAimError = 4;
constexpr size_t kAnglesTriedAhead = 8;

/// While it lives, nobody hears of a fight.
struct Silence : BattleView, SendLink {};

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
    // Nearest first, because a hero who doesn't pass units stops counting at the first monster on
    // the way. One mate and then a monster for which IsWeakMove() holds make 2 + 5 = 7.
    for (const Monster* monster : battle.SortMonstersByMinDis(hero.GetPosition())) {
        if (!isOnTheWay(*monster, 0))
            continue;
        promise += monster->IsWeakMove(way, 0, 1) ? 5 : 3;
        if (!hero.PassesUnits())
            break;
    }
    return promise;
}

/// Straight at each monster's weak point and at each team-mate, the most promising first.
std::vector<float> straightAngles(const Hero& hero)
{
    PveBattle& battle = hero.GetBattle();
    std::vector<float> angles;
    for (const Monster* monster : battle.SortMonstersByMinDis(hero.GetPosition()))
        angles.push_back(GetVectorAngle(monster->GetWeakPosition() - hero.GetPosition()));
    for (const Hero* mate : battle.GetLivingHeroes())
        if (mate != &hero)
            angles.push_back(GetVectorAngle(mate->GetPosition() - hero.GetPosition()));
    // Stable, so ways of equal promise keep their order: monsters from near to far, then mates.
    std::ranges::stable_sort(angles, std::greater(), [&](float angle) { return promiseOf(hero, angle); });
    return angles;
}

/// Up to 1 for the health that the wave has lost, and less for that which the team still has.
float standingOf(PveBattle& battle)
{
    constexpr float kWorthOfFullHealth = 0.3f;
    float left = 0, whole = 0;
    bool isBossDown = false;
    for (const Monster& monster : battle.GetMonsters()) {
        left += static_cast<float>(monster.GetHp());
        whole += static_cast<float>(monster.GetMaxHp());
        isBossDown |= monster.IsBoss() && monster.GetHp() == 0;
    }
    // An emptied wave or a fallen boss is worth 2, more than an unfinished wave reaches even with
    // the team at full health. With 300 of 1000 health left and the team at 50 %, the sum is 0.7 +
    // 0.15 = 0.85. Testing for 0 left also keeps an empty wave from a division by zero.
    const float progress = isBossDown || left == 0 ? 2 : 1 - left / whole;
    return progress + kWorthOfFullHealth * battle.GetRealHpPercent() / 100;
}

/// An elite stage opens when its island is done, and is for the team of the next.
size_t islandOf(uint16_t dungeonId)
{
    const T_DungeonInfo* dungeon = CStaticDB::Instance()->getDungeonInfo(dungeonId);
    // An elite stage whose PreID is 305 counts as island 4.
    if (dungeon && dungeon->FightingType == kFightingElite)
        return dungeon->PreID / 100 + 1;
    // A story stage counts only if its world agrees with the hundreds of its id; everything else
    // falls back to island 1.
    const bool onAnIsland = dungeon && dungeon->WorldID == dungeonId / 100 && dungeon->FightingType == kFightingStory;
    return onAnIsland ? dungeon->WorldID : 1;
}

} // namespace

HeadlessPlayer::HeadlessPlayer(PveBattle& battle, uint32_t seed, Aim aim) : m_Battle(battle), m_Aim(aim), m_Random(seed)
{
}

HeadlessPlayer& HeadlessPlayer::lookAhead(std::function<void(PveBattle&)> setUp)
{
    m_SetUp = std::move(setUp);
    return *this;
}

bool HeadlessPlayer::playFrame()
{
    if (m_Battle.GetState() == kPveStateHeroAtkReady)
        launch();
    m_Battle.CallNextBatchEvent();
    m_Battle.Update(kBattleStepMs);

    m_Ms += kBattleStepMs;
    // Whole seconds, rounded down; m_Ms keeps the remainder from frame to frame.
    m_Result.seconds = m_Ms / 1000;
    m_Result.bestCombo = std::max<int>(m_Result.bestCombo, m_Battle.GetCombo());
    m_Result.stars = m_Battle.getScore();
    m_Result.over = m_Battle.GetState() == kPveStateSendOverMsgToSrv;
    return !m_Result.over;
}

const FightResult& HeadlessPlayer::playToEnd(int mostSeconds)
{
    // A fight cut off by the limit comes back with `over` still false, which tells it from a
    // finished one.
    while (m_Result.seconds < mostSeconds && playFrame()) {
    }
    return m_Result;
}

void HeadlessPlayer::launch()
{
    // The sizes are equal only when each known angle has been used. In a replay the list is
    // longer, so the recorded angle is taken and nothing is chosen.
    if (std::ssize(m_Angles) == m_Result.launches)
        m_Angles.push_back(chooseAngle());
    const int angle = m_Angles[m_Result.launches++];
    ++m_Result.launchesByWave[m_Battle.GetBatch()];

    const Hero& hero = *m_Battle.GetAttackHero();
    // The aid hero goes once, in the last wave, if the team has one. The flag is set for each
    // launch, also to false, and before the attack is announced.
    const bool sendsAid = m_Battle.GetAidPos() != kNoSlot && m_Battle.GetUseAidHeroNum() == 0 && m_Battle.IsLastBatch();
    m_Battle.SetUseAidHeroCur(sendsAid);
    m_Battle.UINoticeHeroAttack(static_cast<int16_t>(angle), sendsAid || hero.GetSklRound() == 0);
}

int HeadlessPlayer::chooseAngle()
{
    // Spans -180 to 179, and comes first, so random aim wins over looking ahead.
    if (m_Aim == Aim::Random)
        return static_cast<int>(randomBelow(360)) - 180;
    const int angle = m_SetUp ? bestAngleAhead() : sensibleAngle(*m_Battle.GetAttackHero());
    // Adds -4 to 4 degrees. What launch() records includes this error, so a replay repeats the
    // launch as it really was.
    return angle + static_cast<int>(randomBelow(2 * kMostAimError + 1)) - kMostAimError;
}

int HeadlessPlayer::sensibleAngle(const Hero& hero)
{
    const std::vector<float> angles = straightAngles(hero);
    return angles.empty() ? 90 : TruncateToInt(angles.front());
}

/// Tries the most promising straight ways, the ways over pads, and some off the walls.
int HeadlessPlayer::bestAngleAhead()
{
    constexpr size_t kMostStraightWays = 5;
    const Hero& hero = *m_Battle.GetAttackHero();
    std::vector<float> angles = straightAngles(hero);
    // Leaves room for other ways: five straight ones and one pad are filled up with two random
    // angles, and what lies beyond the eighth is not tried.
    angles.resize(std::min(angles.size(), kMostStraightWays));
    for (const Prop& prop : m_Battle.GetProps())
        if (prop.IsAffect() && (prop.GetInfo()->Type == kPropBuff || prop.GetInfo()->Type == kPropRedirect))
            angles.push_back(GetVectorAngle(prop.GetPosition() - hero.GetPosition()));
    while (angles.size() < kAnglesTriedAhead)
        angles.push_back(static_cast<float>(randomBelow(360)) - 180);

    // Starts below any standing, so the first angle tried replaces it. Pairs compare the outcome
    // first; when that is equal, the larger angle wins.
    std::pair<float, int> best = {-1, 0};
    for (const float angle : std::span(angles).first(kAnglesTriedAhead))
        best = std::max(best, {outcomeOf(TruncateToInt(angle)), TruncateToInt(angle)});
    return best.second;
}

float HeadlessPlayer::outcomeOf(int angle) const
{
    // Declared before the battle, so that it is there first and outlives it, and the trial isn't
    // written down as part of the real fight.
    const Silence silence;
    PveBattle battle;
    m_SetUp(battle);
    // The seed doesn't matter: the list holds an angle for each launch up to the one on trial, and
    // without a setUp this player can't look ahead in turn.
    HeadlessPlayer again(battle, 0);
    again.m_Angles = m_Angles;
    again.m_Angles.push_back(angle);
    // With 3 launches made, the replay runs until it has made 4 and that round is over, or until
    // the fight ends.
    while (again.playFrame())
        if (again.m_Result.launches > m_Result.launches && battle.GetState() == kPveStateHeroRoundOver)
            break;
    return standingOf(battle);
}

/// A generator of its own, so that a seed gives the same fight with every standard library.
uint32_t HeadlessPlayer::randomBelow(uint32_t limit)
{
    // Wraps at 2 to the 64th, as unsigned numbers do. The result is drawn from the top 31 bits,
    // and the limit must not be 0.
    m_Random = (m_Random + 1) * 6364136223846793005u + 1442695040888963407u;
    return static_cast<uint32_t>(m_Random >> 33) % limit;
}

std::vector<OfflineHero> suitedTeam(uint16_t dungeonId)
{
    constexpr uint16_t kStarters[] = {122, 32, 35, 38};
    constexpr uint8_t kLevelByIsland[] = {1, 5, 11, 20, 32, 40, 42, 48, 56, 62, 66};
    constexpr size_t kEvolvedFromIsland = 6;

    // Islands past the table use its last entry: 13 becomes 11, and so level 66. Island 6 is the
    // first with evolved heroes, at level 40.
    const size_t island = std::min(islandOf(dungeonId), std::size(kLevelByIsland));
    std::vector<OfflineHero> team;
    for (uint16_t id : kStarters) {
        const T_HeroInfo* info = CStaticDB::Instance()->getHeroInfo(id);
        const bool evolved = island >= kEvolvedFromIsland && info && info->EvolveID != 0;
        team.push_back({evolved ? info->EvolveID : id, kLevelByIsland[island - 1]});
    }
    return team;
}
