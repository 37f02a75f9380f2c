/*
 * Answers the game's questions about its fixed data from the tables behind `m_Tables`, which must
 * be filled before the first call. Lookups by key hand out a pointer to the stored row or null,
 * lists come as spans, and derived numbers fall back to a default when a row is missing. Pointers,
 * spans and references lead into the tables themselves, so they hold only as long as those stay
 * unchanged. Questions about an owned hero first turn its unique ID into a base ID through
 * PlayerLink, then take the same path as the others.
 */
#include "StaticDB.h"

#include "Log.h"
#include "PlayerLink.h"
#include "Random.h"
#include "StaticTables.h"

namespace {

// getText and getDungeonName return references, so the empty answer has to outlive the call.
const std::string kNoText;

/// A field of a row that may be missing.
template <class Row, class Value>
Value fieldOf(const Row* row, Value Row::*field)
{
    return row ? row->*field : Value{};
}

/// A count that the screens hold in a byte.
uint8_t smallCount(size_t count)
{
    // Capped instead of cut: 300 entries give 255, where a plain cast would give 44.
    return static_cast<uint8_t>(std::min<size_t>(count, UINT8_MAX));
}

/// The rows are numbered from 1; a gap among them gives nothing.
const T_RandNameInfos* drawName(const KeyedRows<T_RandNameInfos>& names)
{
    return names.find(static_cast<uint16_t>(engine::Random::shared().below(names.count()) + 1));
}

std::span<const T_HeroAdvanceInfo> stepsOf(const AdvanceLadder& ladder, uint8_t stage)
{
    // The ladder keys its stages from 1 while callers count from 0, so stage 0 finds the steps
    // stored under 1. The sum is an int and cannot wrap at 255.
    const auto found = ladder.stages.find(stage + 1);
    return found != ladder.stages.end() ? std::span(found->second) : std::span<const T_HeroAdvanceInfo>();
}

} // namespace

// Texts

const std::string& CStaticDB::getText(uint16_t id) const
{
    const T_MapresumeInfo* row = m_Tables->texts.find(id);
    // A missing text 0 is expected and stays silent; a missing text with another ID is reported.
    // Both give the empty string.
    if (!row && id != 0)
        engine::logProblem("there is no text {}", id);
    return row ? row->Text : kNoText;
}

void CStaticDB::GetOneRandName(std::string& name) const
{
    // The first half replaces what `name` held and the second is appended. When the first draw
    // meets a gap, the old content stays in front, so pass an empty string.
    if (const auto* first = drawName(m_Tables->lastNames))
        name = first->Name;
    if (const auto* second = drawName(m_Tables->names))
        name += second->Name;
}

// Heroes

const T_HeroInfo* CStaticDB::getHeroInfo(uint16_t id) const
{
    return m_Tables->heroes.find(id);
}

std::span<const T_HeroInfo> CStaticDB::getHeroInfos() const
{
    return m_Tables->heroes.rows();
}

uint16_t CStaticDB::getHeroInfoNums() const
{
    return m_Tables->heroes.count();
}

uint8_t CStaticDB::getHeroStarByBaseId(uint16_t id) const
{
    return fieldOf(getHeroInfo(id), &T_HeroInfo::Star);
}

uint8_t CStaticDB::getHeroStarByOnlyId(uint32_t uniqueId) const
{
    return getHeroStarByBaseId(PlayerLink::get().getHeroBaseID(uniqueId));
}

uint8_t CStaticDB::getHeroMaxLvl(uint8_t star, uint8_t) const
{
    // The second parameter is ignored. A star for which the level table holds no last level gives
    // 1, which keeps the maximum formulas at the starting value of a stat.
    const auto& lastLevels = m_Tables->heroLevels.lastLevelByStar;
    const auto found = lastLevels.find(star);
    return found != lastLevels.end() ? found->second : 1;
}

uint32_t CStaticDB::getHeroExpInfo(uint8_t star, uint8_t level) const
{
    const T_HeroExpInfo* row = m_Tables->heroLevels.byLevel.find(level);
    return row && star >= 1 && star <= row->Exp.size() ? row->Exp[star - 1] : 0;
}

uint32_t CStaticDB::getHeroLvlTotalExp(uint8_t star, uint8_t level) const
{
    uint32_t total = 0;
    // The cost of the level itself is not included: with 100 for level 1 and 150 for level 2,
    // level 3 totals 250 and level 1 totals 0.
    for (uint8_t below = 1; below < level; ++below)
        total += getHeroExpInfo(star, below);
    return total;
}

const T_HeroAdvanceInfo* CStaticDB::getHeroAdvanceInfo(uint8_t stage, uint8_t step) const
{
    const auto steps = stepsOf(m_Tables->advance, stage);
    // The pointer leads into the ladder's own row, not into the local span, so it outlives this
    // call.
    return step < steps.size() ? &steps[step] : nullptr;
}

uint16_t CStaticDB::getHeroAdvanceTrainSize(uint8_t stage) const
{
    return static_cast<uint16_t>(stepsOf(m_Tables->advance, stage).size());
}

uint8_t CStaticDB::getHeroAdvenceLvMax() const
{
    return smallCount(m_Tables->advance.stages.size());
}

// Fetters

const T_Fetters_Info* CStaticDB::getFettersInfo(uint8_t key) const
{
    return m_Tables->fetters.find(key);
}

uint16_t CStaticDB::getHeroNameByFetterID(uint16_t key) const
{
    // Several heroes can share a fetter ID; the rows lie in key order, so the one with the lowest
    // ID gives the name.
    const auto inFamily = [key](const T_HeroInfo& hero) { return hero.FetterID == key; };
    return fieldOf(m_Tables->heroes.findIf(inFamily), &T_HeroInfo::NameID);
}

uint16_t CStaticDB::getHeroFetterIDByOnlyID(uint32_t uniqueId) const
{
    return fieldOf(getHeroInfo(PlayerLink::get().getHeroBaseID(uniqueId)), &T_HeroInfo::FetterID);
}

// The fight

const T_MonsterInfo* CStaticDB::getMonsterInfo(uint16_t id) const
{
    return m_Tables->monsters.find(id);
}

const T_SkillInfo* CStaticDB::getSkillInfo(uint16_t id) const
{
    return m_Tables->skills.find(id);
}

uint8_t CStaticDB::getFreSklTypeBySklID(uint16_t skillId) const
{
    return skillId != 0 ? fieldOf(getSkillInfo(skillId), &T_SkillInfo::Type) : 0;
}

uint8_t CStaticDB::getFreSklTypeByHeroBaseID(uint16_t baseId) const
{
    return getFreSklTypeBySklID(fieldOf(getHeroInfo(baseId), &T_HeroInfo::PassiveSklID));
}

const T_TalentInfo* CStaticDB::getTalentInfo(uint16_t id) const
{
    return m_Tables->talents.find(id);
}

const T_PropInfo* CStaticDB::getPropInfo(uint16_t id) const
{
    return m_Tables->props.find(id);
}

const T_WeakInfo* CStaticDB::getWeakInfo(uint16_t id) const
{
    return m_Tables->weakPlans.find(id);
}

uint8_t CStaticDB::getWeakShowTotal() const
{
    return smallCount(m_Tables->weakPlans.count());
}

uint32_t CStaticDB::getWeakInfoTotal() const
{
    uint32_t total = 0;
    for (const T_WeakInfo& plan : m_Tables->weakPlans.rows()) {
        // Plans whose ID reaches the number of plans are left out: of 3 plans, those with IDs 0 to
        // 2 count. That number is capped at 255.
        if (plan.ID < getWeakShowTotal())
            total += plan.Positions.size();
    }
    return total;
}

bool CStaticDB::getWeakShowPos(uint16_t id, uint8_t index, T_WeakShowPos& out) const
{
    // `out` is written only when the answer is true.
    const T_WeakInfo* plan = getWeakInfo(id);
    if (!plan || index >= plan->Positions.size())
        return false;
    out = plan->Positions[index];
    return true;
}

// Worlds and stages

const T_WorldInfo* CStaticDB::getWorldInfo(uint16_t id) const
{
    // The table keys worlds by a byte, so the ID is cut the same way: 258 finds world 2.
    return m_Tables->worlds.byId.find(static_cast<uint8_t>(id));
}

std::span<const T_WorldInfo> CStaticDB::getWorldInfos() const
{
    return m_Tables->worlds.byId.rows();
}

uint8_t CStaticDB::getStoryDungeonID(uint8_t index) const
{
    // `index` is a place in the order of the file, not a world ID; past the end the answer is 0.
    return index < getStoryDungeonNums() ? m_Tables->worlds.story[index] : 0;
}

uint8_t CStaticDB::getStoryDungeonNums() const
{
    return smallCount(m_Tables->worlds.story.size());
}

const T_DungeonInfo* CStaticDB::getDungeonInfo(uint16_t id) const
{
    return m_Tables->dungeons.byId.find(id);
}

std::span<const T_DungeonInfo> CStaticDB::getDungeonInfos() const
{
    return m_Tables->dungeons.byId.rows();
}

const std::string& CStaticDB::getDungeonName(uint16_t id) const
{
    const T_DungeonInfo* stage = getDungeonInfo(id);
    return stage ? getText(stage->NameID) : kNoText;
}

const T_DungeonReward_Info* CStaticDB::getDungeonRewardInfo(uint8_t worldId) const
{
    return m_Tables->dungeonRewards.find(worldId);
}

// Tower and world boss

const T_DungeonInfo* CStaticDB::getClimbTowerInfos(uint16_t floor) const
{
    const auto& floors = m_Tables->dungeons.idByTowerFloor;
    const auto found = floors.find(floor);
    return found != floors.end() ? getDungeonInfo(found->second) : nullptr;
}

uint16_t CStaticDB::getClimbTowerInfosNum() const
{
    return static_cast<uint16_t>(m_Tables->dungeons.idByTowerFloor.size());
}

const T_TowerRewardInfos* CStaticDB::getTowerRewardInfo(uint16_t floor) const
{
    return m_Tables->towerRewards.find(floor);
}

std::span<const T_TowerRewardInfos> CStaticDB::getTowerRewardInfos() const
{
    return m_Tables->towerRewards.rows();
}

std::span<const T_AccumulativeHarmRank> CStaticDB::getBossSumRankVct() const
{
    // The ranks have no key, so they keep the order of the file.
    return m_Tables->bossSumRanks.rows;
}

std::span<const T_HarmAwardRank> CStaticDB::getBossAddRankVct() const
{
    return m_Tables->bossAddRanks.rows;
}

std::span<const T_HarmAwardRank> CStaticDB::getBossMaxRankVct() const
{
    return m_Tables->bossMaxRanks.rows;
}

// The player and their goods

const T_PlayerInfo* CStaticDB::getPlayerInfo(uint8_t lvl) const
{
    return m_Tables->playerLevels.find(lvl);
}

uint32_t CStaticDB::getPlayerLvlTotalExp(uint8_t lvl) const
{
    return fieldOf(getPlayerInfo(lvl), &T_PlayerInfo::Exp);
}

const T_ItemInfo* CStaticDB::getItemInfo(uint16_t id) const
{
    return m_Tables->items.find(id);
}

std::span<const T_ItemInfo> CStaticDB::getItemInfos() const
{
    return m_Tables->items.rows();
}

const T_FusionInfo* CStaticDB::getFusionInfo(uint16_t id) const
{
    return m_Tables->fusions.find(id);
}

const T_ShopInfo* CStaticDB::getShopInfo(uint16_t id) const
{
    return m_Tables->shop.find(id);
}

std::span<const T_ShopInfo> CStaticDB::getShopInfos() const
{
    return m_Tables->shop.rows();
}

const T_DailyReward* CStaticDB::getDailyInfo(uint8_t day) const
{
    return m_Tables->dailyRewards.find(day);
}

// Achievements

const T_AchievementInfo* CStaticDB::getAchievementInfo(uint16_t id) const
{
    return m_Tables->achievements.find(id);
}

const T_AchievementInfo* CStaticDB::getAchievementInfoByMark(uint16_t mark, uint16_t subMark) const
{
    return m_Tables->achievements.findIf(
        [=](const T_AchievementInfo& step) { return step.Mark == mark && step.SubMark == subMark; });
}

std::vector<uint16_t> CStaticDB::getAchievementMark() const
{
    std::vector<uint16_t> marks;
    // Marks come out in the order in which they first appear among the rows, which are sorted by
    // ID; each is listed once.
    for (const T_AchievementInfo& step : m_Tables->achievements.rows()) {
        const auto mark = static_cast<uint16_t>(step.Mark);
        if (std::find(marks.begin(), marks.end(), mark) == marks.end())
            marks.push_back(mark);
    }
    return marks;
}

uint16_t CStaticDB::getNumsByMark(uint16_t mark) const
{
    uint16_t count = 0;
    for (const T_AchievementInfo& step : m_Tables->achievements.rows())
        count += step.Mark == mark;
    return count;
}

uint8_t CStaticDB::getSubMarkByMarkAndValue(uint16_t mark, int value) const
{
    // Starting at 1 makes 1 the answer also when no condition is met or the mark is unknown. With
    // conditions 10, 20 and 50 for the sub-marks 1 to 3, a value of 25 gives 2.
    uint8_t highest = 1;
    for (const T_AchievementInfo& step : m_Tables->achievements.rows()) {
        if (step.Mark == mark && step.CondValue <= value)
            highest = std::max(highest, step.SubMark);
    }
    return highest;
}

// Tasks

const T_TaskInfo* CStaticDB::getTask(uint16_t id) const
{
    const Tasks& tasks = m_Tables->tasks;
    // Each group refuses only its own duplicates, so an ID may occur in more than one; then the
    // first group in this order wins.
    for (const auto* group : {&tasks.thread, &tasks.daily, &tasks.others}) {
        if (const T_TaskInfo* task = group->find(id))
            return task;
    }
    return nullptr;
}

const T_TaskInfo* CStaticDB::getThreadById(uint16_t id) const
{
    return m_Tables->tasks.thread.find(id);
}

std::span<const T_TaskInfo> CStaticDB::getThreadTaskInfos() const
{
    return m_Tables->tasks.thread.rows();
}

std::span<const T_TaskInfo> CStaticDB::getDailyTaskInfos() const
{
    return m_Tables->tasks.daily.rows();
}

const std::vector<uint16_t>& CStaticDB::getThreadTaskID() const
{
    // These keep the order of the file, while getThreadTaskInfos gives the same tasks by ID.
    return m_Tables->tasks.threadIds;
}

// Guides, story and questionnaire

const T_Guide* CStaticDB::getGuideInfo(uint16_t id) const
{
    return m_Tables->guides.byId.find(id);
}

const T_Guide* CStaticDB::getGuideInfoByLv(uint8_t lv) const
{
    // Level 0 marks a guide that no level starts, so asking for it must not match one.
    return lv != 0 ? m_Tables->guides.byId.findIf([lv](const T_Guide& guide) { return guide.Lv == lv; }) : nullptr;
}

const T_PlotInfo* CStaticDB::getPlotInfo(uint16_t id) const
{
    return m_Tables->plots.byId.find(id);
}

std::span<const T_PlayerQuestionInfo> CStaticDB::GetPlayerQuestionInfos() const
{
    return m_Tables->questions.rows();
}

uint16_t CStaticDB::GetPlayerQuestionAllNum() const
{
    size_t lines = 0;
    // One line for the question and one for each answer: two questions with 4 and 3 answers make 5
    // + 4 = 9.
    for (const T_PlayerQuestionInfo& question : GetPlayerQuestionInfos())
        lines += 1 + question.Answers.size();
    return static_cast<uint16_t>(lines);
}
