/*
 * Plays one sitting: a first evening for an account without a name, the daily round, then a loop
 * that claims, opens eggs, grows the heroes and fights, until the hour is up, the story is
 * finished or nothing can be played. Each fight goes through `play(stage)`, which counts it and,
 * after bad results, notes in `m_PowerToDare` how strong the team must be to try again. `dares`
 * reads that back, so a stage that is too hard gives way to other fights.
 */
#include "Day.h"

#include "Habits.h"

namespace {

constexpr int kSecondsOfASitting = 60 * 60;
/// After a second loss, or a win of one star, a person goes and grows the team by this much, or waits for tomorrow.
constexpr float kStrongerEnough = 1.04f;
/// What any stage costs at most.
constexpr int32_t kStaminaForAFight = 12;

constexpr uint16_t kEliteWorld = 21;
constexpr uint16_t kBossStage = 6001;
/// By `Need`.
constexpr uint16_t kEventFor[] = {32, 31, 33};

int sumOf(const auto& counts)
{
    int sum = 0;
    for (const auto& [key, count] : counts)
        sum += count;
    return sum;
}

} // namespace

void Day::play()
{
    if (m_Seat.account().name.empty())
        playFirstEvening();
    doDailyRound(m_Seat);

    // This condition is also what lets `playStory` and `replayStory` use the next stage without a
    // null check.
    while (nextStoryStage() && m_Seat.secondsSat() < kSecondsOfASitting) {
        claimRewards(m_Seat);
        openEggs(m_Seat);
        growHeroes(m_Seat);
        // After finding stamina the round starts over, so the stamina is checked again before a
        // fight. If none is found, a fight is still tried, as a stage may cost less than the
        // maximum.
        if (m_Seat.account().stamina < kStaminaForAFight && findStamina(m_Seat))
            continue;
        if (!playAnything()) {
            m_RanOutOfStamina = true;
            break;
        }
    }
}

void Day::playFirstEvening()
{
    m_Seat.tryTo(MSG_REQUEST_FORMATION_HERO{.heroes = {1, 2, 3, 4}});
    for (uint16_t stage = kFirstTutorialDungeon; stage <= kLastTutorialDungeon; ++stage)
        play(m_Seat.tables().getDungeonInfo(stage));
    m_Seat.tryTo(MSG_REQUEST_COMPLETE_TASK{.taskId = kStarterHeroTask});
    m_Seat.tryTo(MSG_REQUEST_PLAYER_NAME{.name = "Wren"});
}

bool Day::playAnything()
{
    // The first that gets a fight ends the chain. The event for the greatest need comes before the
    // others, and an old story stage is the last resort.
    return playStory() || playBoss() || playTower() || playElite() ||
           playEvent(kEventFor[static_cast<int>(greatestNeed(m_Seat))]) ||
           std::ranges::any_of(kEventFor, [this](uint16_t world) { return playEvent(world); }) || replayStory();
}

const T_DungeonInfo* Day::nextStoryStage() const
{
    for (const T_WorldInfo& world : m_Seat.tables().getWorldInfos())
        for (uint16_t stage : world.DungeonIDs)
            if (world.Type == kWorldStory && server::starsOf(m_Seat.account(), stage) == 0)
                return m_Seat.tables().getDungeonInfo(stage);
    return nullptr;
}

bool Day::playStory()
{
    return dares(*nextStoryStage()) && play(nextStoryStage());
}

// The boss, the tower and the elite stages get as many fights as the day's tasks ask for.

bool Day::playBoss()
{
    return m_Seat.account().level >= kWorldBossLevel && m_Fights[kFightingWorldBoss] < 1 &&
           play(m_Seat.tables().getDungeonInfo(kBossStage));
}

bool Day::playTower()
{
    const T_DungeonInfo* floor = m_Seat.tables().getClimbTowerInfos(uint16_t(m_Seat.account().modes.tower.floor));
    return m_Seat.account().level >= kTowerLevel && m_Fights[kFightingTower] < 3 && floor && dares(*floor) &&
           play(floor);
}

bool Day::playElite()
{
    return m_Fights[kFightingElite] < 1 && play(hardestOf(kEliteWorld));
}

bool Day::playEvent(uint16_t world)
{
    return play(hardestOf(world));
}

bool Day::replayStory()
{
    // With the next stage in world 4 this replays world 3; in world 1 it stays there.
    return play(hardestOf(std::max(nextStoryStage()->WorldID - 1, 1)));
}

const T_DungeonInfo* Day::hardestOf(uint16_t world)
{
    const T_DungeonInfo* hardest = nullptr;
    // Later stages replace earlier ones, so the table's order decides what is hardest. The server
    // is asked last, once the team is known to be fit. Null when nothing fits, which `play` takes
    // as no fight.
    for (uint16_t id : m_Seat.tables().getWorldInfo(world)->DungeonIDs) {
        const T_DungeonInfo* stage = m_Seat.tables().getDungeonInfo(id);
        if (stage->NeedFighter <= powerOf(m_Seat) && dares(*stage) &&
            m_Seat.isOffered(MSG_REQUEST_ENTER_DUNGEON{.dungeonId = id, .aidPosition = kNoAid}))
            hardest = stage;
    }
    return hardest;
}

bool Day::dares(const T_DungeonInfo& stage) const
{
    return !m_PowerToDare.contains(stage.ID) || powerOf(m_Seat) >= m_PowerToDare.at(stage.ID);
}

bool Day::play(const T_DungeonInfo* stage)
{
    // Has to be read before the fight, which can change the stars in the account.
    const bool isNew = stage && server::starsOf(m_Seat.account(), stage->ID) == 0;
    const std::optional<int> stars = stage ? m_Seat.fight(*stage) : std::nullopt;
    if (!stars)
        return false;

    ++m_Fights[stage->FightingType];
    const bool isStory = stage->FightingType == kFightingStory && !isTutorialDungeon(stage->ID);
    const auto stronger = static_cast<uint32_t>(static_cast<float>(powerOf(m_Seat)) * kStrongerEnough);
    // Every second loss of a stage raises the bar: at a power of 1000 the first loss allows
    // another try at once, the second asks for 1040.
    if (*stars == 0) {
        if (++m_Losses[stage->ID] % 2 == 0)
            m_PowerToDare[stage->ID] = stronger;
    } else if (*stars == 1 && isStory && nextStoryStage()) {
        // Looked up after the fight, so that the bar is set for the stage that is next by then,
        // not for the one just played.
        m_PowerToDare[nextStoryStage()->ID] = stronger;
    }
    if (m_TellsWins && *stars > 0 && isNew && isStory)
        fmt::print("  won {:4} with {}\n", stage->ID, team());
    return true;
}

std::string Day::team() const
{
    std::string heroes;
    for (const MSG_HERO_DB& hero : teamOf(m_Seat))
        heroes += fmt::format("{}{}:{}", heroes.empty() ? "" : ",", hero.baseId.get(), hero.level);
    return fmt::format("{:27} power {:5}", heroes, powerOf(m_Seat));
}

std::string Day::summary() const
{
    const server::Account& account = m_Seat.account();
    const T_DungeonInfo* next = nextStoryStage();
    return fmt::format("level {:2}  next {:4}  team {}  gold {:6}  diamonds {:4}  soul {:4}  stamina {:3}  eggs {:3}  "
                       "fights {:2}, {} lost{}",
                       account.level, next ? fmt::format("{}-{}", next->WorldID, next->ID % 100) : "none", team(),
                       account.gold, account.credit, account.soul, account.stamina,
                       server::markOf(account, server::Mark::EggsOpened), sumOf(m_Fights), sumOf(m_Losses),
                       m_RanOutOfStamina ? ", then out of stamina" : "");
}
