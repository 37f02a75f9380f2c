#pragma once

#include "BattleRows.h"
#include "DungeonRows.h"
#include "GoodsRows.h"
#include "HeroRows.h"
#include "RewardRows.h"
#include "Singleton.h"
#include "StoryRows.h"

#include <memory>
#include <span>
#include <string_view>

struct StaticTables;

/// The tables, in the order in which they are loaded.
enum E_StaticDB_Type : int {
    kStaticMapresume,
    kStaticHero,
    kStaticHeroAdvance,
    kStaticHeroExp,
    kStaticMonster,
    kStaticSkill,
    kStaticItem,
    kStaticPlayerLvl,
    kStaticWorld,
    kStaticDungeon,
    kStaticAchievement,
    kStaticTask,
    kStaticShop,
    kStaticDailyReward,
    kStaticGuide,
    kStaticWeakShow,
    kStaticFusion,
    kStaticFetters,
    kStaticDungeonReward,
    kStaticProp,
    kStaticTowerReward,
    kStaticTalent,
    kStaticPlot,
    kStaticBossSumRank,
    kStaticBossAddRank,
    kStaticBossMaxRank,
    kStaticLastName,
    kStaticName,
    kStaticQuestion,
    kStaticTableCount,
};

enum E_Att_Limit_Type {
    kAttLimitStamina,
    kAttLimitDungeonTimes, ///< plays of a stage that can be bought a day
    kAttLimitTaskRefresh,
    kAttLimitMysteryRefresh,
    kAttLimitDiamondFoster, ///< not 0 if training with diamonds is allowed
};

/// The game's tables, and the formulas over them.
///
/// What no row has is answered with null, 0 or an empty text. Lists of rows come in the order of their ids. Rows stay
/// where they are until the store is removed or their table is read again.
class CStaticDB : public Singleton<CStaticDB> {
public:
    CStaticDB();
    ~CStaticDB();

    // Loading. A table that is missing or damaged is named in the log and keeps the rows that could be read.

    /// Reads what is needed before the loading screen: texts, tasks and player levels. Reads them anew after a patch.
    /// False if something is wrong with one of them.
    bool initMapResume();
    /// One step of the loading screen, of at most one table. True once all tables have had their step.
    bool init(int& units);
    /// With the display test on, the tables of a fight that are still to be loaded come from the test's own files.
    bool initBattleCsvPath();
    /// All tables at once, for programs without a loading screen.
    void loadAll();
    /// Replaces a table with the rows of a plain text: tabs between the fields, a CR after each row.
    /// Answers what is wrong with them, if anything.
    std::string setTable(E_StaticDB_Type type, std::string_view rows);

    // Texts; see also Texts.h.

    const std::string& getText(uint16_t id) const;
    void GetOneRandName(std::string& name) const;

    // Heroes.

    const T_HeroInfo* getHeroInfo(uint16_t id) const;
    std::span<const T_HeroInfo> getHeroInfos() const;
    uint16_t getHeroInfoNums() const;
    uint8_t getHeroStarByBaseId(uint16_t id) const;
    uint8_t getHeroStarByOnlyId(uint32_t uniqueId) const;
    /// The race makes no difference.
    uint8_t getHeroMaxLvl(uint8_t star, uint8_t race = 0) const;
    /// The experience that leads from `level` to the next one.
    uint32_t getHeroExpInfo(uint8_t star, uint8_t level) const;
    /// The experience that leads from level 1 to `level`.
    uint32_t getHeroLvlTotalExp(uint8_t star, uint8_t level) const;
    /// Stage and step count from 0; a hero's advance value is stage x 100 + step.
    const T_HeroAdvanceInfo* getHeroAdvanceInfo(uint8_t stage, uint8_t step) const;
    uint16_t getHeroAdvanceTrainSize(uint8_t stage) const;
    uint8_t getHeroAdvenceLvMax() const;

    // A hero's stats. Speed training is in hundredths, a percent is the bonus of the hero's fetters.

    uint32_t getHeroHp(uint16_t baseId, uint8_t level, uint16_t advance, int hpTraining, uint16_t percent) const;
    uint32_t getHeroAttack(uint16_t baseId, uint8_t level, uint16_t advance, int attackTraining,
                           uint16_t percent) const;
    int32_t getHeroFreSklAttack(uint16_t baseId, uint8_t level, uint16_t percent) const;
    float getHeroSpeed(uint16_t baseId, uint8_t level, uint16_t advance, uint16_t speedTraining,
                       uint16_t percent) const;
    /// The fighting power.
    uint32_t getHeroFighter(uint16_t baseId, uint8_t level, uint16_t advance, int hpTraining, int attackTraining,
                            float speedTraining, uint16_t hpPercent, uint16_t attackPercent,
                            uint16_t speedPercent) const;
    /// What a hero has at its last level, fully advanced and trained.
    uint32_t getHeroHpMax(uint16_t baseId) const;
    uint32_t getHeroAttackMax(uint16_t baseId) const;
    float getHeroSpeedMax(uint16_t baseId) const;

    // Fetters: the bonds between families of heroes.

    const T_Fetters_Info* getFettersInfo(uint8_t key) const;
    /// The bonus of a hero of that kind in that formation of the player.
    T_Fetter_DB getFetterUpgradeValue(uint16_t baseId, uint8_t formation) const;
    /// The text id of the name of the family's first hero.
    uint16_t getHeroNameByFetterID(uint16_t key) const;
    uint16_t getHeroFetterIDByOnlyID(uint32_t uniqueId) const;

    // The fight.

    const T_MonsterInfo* getMonsterInfo(uint16_t id) const;
    const T_SkillInfo* getSkillInfo(uint16_t id) const;
    uint8_t getFreSklTypeBySklID(uint16_t skillId) const;
    uint8_t getFreSklTypeByHeroBaseID(uint16_t baseId) const;
    const T_TalentInfo* getTalentInfo(uint16_t id) const;
    const T_PropInfo* getPropInfo(uint16_t id) const;
    const T_WeakInfo* getWeakInfo(uint16_t id) const;
    /// The number of weak-point plans, which may be 0.
    uint8_t getWeakShowTotal() const;
    /// The number of positions in all plans.
    uint32_t getWeakInfoTotal() const;
    /// Leaves `out` alone if there is no such position.
    bool getWeakShowPos(uint16_t id, uint8_t index, T_WeakShowPos& out) const;

    // Worlds and stages.

    const T_WorldInfo* getWorldInfo(uint16_t id) const;
    std::span<const T_WorldInfo> getWorldInfos() const;
    /// The id of the story's world at `index`.
    uint8_t getStoryDungeonID(uint8_t index) const;
    /// The number of the story's worlds.
    uint8_t getStoryDungeonNums() const;
    const T_DungeonInfo* getDungeonInfo(uint16_t id) const;
    std::span<const T_DungeonInfo> getDungeonInfos() const;
    const std::string& getDungeonName(uint16_t id) const;
    const T_DungeonReward_Info* getDungeonRewardInfo(uint8_t worldId) const;

    // Tower and world boss. The lists of the world boss keep the order of their files.

    const T_DungeonInfo* getClimbTowerInfos(uint16_t floor) const;
    uint16_t getClimbTowerInfosNum() const;
    const T_TowerRewardInfos* getTowerRewardInfo(uint16_t floor) const;
    std::span<const T_TowerRewardInfos> getTowerRewardInfos() const;
    std::span<const T_AccumulativeHarmRank> getBossSumRankVct() const;
    std::span<const T_HarmAwardRank> getBossAddRankVct() const;
    std::span<const T_HarmAwardRank> getBossMaxRankVct() const;

    // The player and their goods.

    const T_PlayerInfo* getPlayerInfo(uint8_t lvl) const;
    /// The experience that fills that one level.
    uint32_t getPlayerLvlTotalExp(uint8_t lvl) const;
    /// A limit of the present player, with their VIP bonus. Only `kAttLimitDungeonTimes` looks at the stage.
    uint16_t getPlayerAttLimit(E_Att_Limit_Type kind, uint16_t dungeonId = 0) const;
    const T_ItemInfo* getItemInfo(uint16_t id) const;
    std::span<const T_ItemInfo> getItemInfos() const;
    const T_FusionInfo* getFusionInfo(uint16_t id) const;
    const T_ShopInfo* getShopInfo(uint16_t id) const;
    std::span<const T_ShopInfo> getShopInfos() const;
    const T_DailyReward* getDailyInfo(uint8_t day) const;

    // Achievements. A mark is a chain, a sub-mark a step in it.

    const T_AchievementInfo* getAchievementInfo(uint16_t id) const;
    const T_AchievementInfo* getAchievementInfoByMark(uint16_t mark, uint16_t subMark) const;
    /// Every mark once, in the order of their first rows.
    std::vector<uint16_t> getAchievementMark() const;
    uint16_t getNumsByMark(uint16_t mark) const;
    /// The highest step that `value` reaches, at least 1.
    uint8_t getSubMarkByMarkAndValue(uint16_t mark, int value) const;

    // Tasks. The thread is the main line.

    const T_TaskInfo* getTask(uint16_t id) const;
    const T_TaskInfo* getThreadById(uint16_t id) const;
    std::span<const T_TaskInfo> getThreadTaskInfos() const;
    std::span<const T_TaskInfo> getDailyTaskInfos() const;
    /// The ids of the main line in the order of the file.
    const std::vector<uint16_t>& getThreadTaskID() const;

    // Guides, story and questionnaire.

    const T_Guide* getGuideInfo(uint16_t id) const;
    /// The first guide that this level of the player starts.
    const T_Guide* getGuideInfoByLv(uint8_t lv) const;
    const T_PlotInfo* getPlotInfo(uint16_t id) const;
    std::span<const T_PlayerQuestionInfo> GetPlayerQuestionInfos() const;
    /// The lines that all questions and answers take together.
    uint16_t GetPlayerQuestionAllNum() const;

private:
    bool _load_DB(E_StaticDB_Type type);

    std::unique_ptr<StaticTables> m_Tables;
    int m_NextStep = 0;
    bool m_UseBattleTestFiles = false;
    bool m_WrongKeyReported = false;
};
