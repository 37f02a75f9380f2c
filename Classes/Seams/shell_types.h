#pragma once

#include <cstdint>

/// The full screens; one of them is visible at a time.
enum E_Scene_State : uint32_t {
    kSceneStateNone = 0,
    kSceneStateDownXML = 1,
    kSceneStateLogo = 2,
    kSceneStateLoading = 3,
    kSceneStateResDown = 4,
    kSceneStateLogin = 5,
    kSceneStateInitSelPet = 6,
    kSceneStateMainMenu = 7,
    kSceneStateBattle = 8,
    kSceneStateModeSel = 10,
};

/// The screens inside the main menu.
enum E_MainMenuLayer : uint8_t {
    kMainLayerNone = 0,
    kMainLayerTeamDisplay = 1,
    kMainLayerShopMain = 2,
    kMainLayerAchiAndRewardMain = 3,
    kMainLayerMailMain = 4,
    kMainLayerSettingMain = 5,
    kMainLayerHeroAtlas = 6,
    kMainLayerHeroMenu = 7,
    kMainLayerHeroList = 8,
    kMainLayerHeroInfo = 9,
    kMainLayerHeroIntensify = 10,
    kMainLayerHeroEvolution = 11,
    kMainLayerHeroFoster = 12,
    kMainLayerHeroRefing = 13,
    kMainLayerHeroAdvance = 14,
    kMainLayerTask = 15,
    kMainLayerIntercourseMenu = 16,
    kMainLayerFriends = 17,
    kMainLayerFighterMenu = 19,
    kMainLayerCopyMain = 20,
    kMainLayerDungeonNormal = 21,
    kMainLayerReadyInfo = 22,
    kMainLayerReinSel = 23,
    kMainLayerDungeonActive = 24,
    kMainLayerWorldBoss = 25,
    kMainLayerItemMain = 26,
    kMainLayerBossHarmRank = 27,
    kMainLayerRankMain = 28,
    kMainLayerActivitiesMain = 29,
    kMainLayerClimbTower = 30,
};

/// The tabs of the dungeon screen.
enum E_Copy_Type : uint8_t { kCopyTypeStory = 1, kCopyTypeElite = 2, kCopyTypeActive = 3 };

/// The pop-ups that are made during the staged load, in the order of their making.
enum E_Popup : uint8_t {
    kPopupSortMenu = 1,
    kPopupSelAuto,
    kPopupBattleResult,
    kPopupBattleDefeat,
    kPopupSettingSound,
    kPopupReadMail,
    kPopupInitName,
    kPopupGuide,
    kPopupChangeHeroInfo,
    kPopupFriendFunction,
    kPopupItemFunsion,
    kPopupGameRecharge,
    kPopupCopyMapSkeletons, ///< no pop-up: the animations of the dungeon map
    kPopupGetGold,
    kPopupEvolutionEff,
    kPopupDropInfo,
    kPopupDungeonCheckInfo,
    kPopupAddYrjpFriend,
    kPopupStoryResume,
    kPopupCommonReward,
    kPopupTowerRewardPre,
    kPopupTowerRank,
    kPopupMonthCardTip,
    kPopupBossAwardRank,
    kPopupEggTwisted,
    kPopupPlot,
    kPopupCartoon,
    kPopupGameVip,
    kPopupMonthSignIn,
    kPopupSpeShield,
    kPopupGameQuestion,
    kPopupLast = kPopupGameQuestion,
};

/// The guides of guide.tsv that the code knows by name. Those of the tutorial fights have the numbers of their stages.
enum E_Guide : uint8_t {
    kGuideFriendSkill = 2,
    kGuideFirstHero = 5,
    kGuideNaming = 6,
    kGuideTeam = 7,
    kGuideAdventure = 8,
    kGuideChooseHelper = 9,
    kGuideCallHelper = 10,
    kGuideChest = 17,
    kGuideWeakPoint = 18,
    kGuideSweep = 20,
    kGuideTaskBoard = 21,
    kGuideWorldBoss = 23,
    kGuideTower = 24,
};

/// What the common tip asks or tells. The kind decides its buttons and what they do.
enum E_Tip_Type : uint8_t {
    kTipNetLost = 1,
    kTipExitBattle = 2,
    kTipRename = 3,
    kTipNotice = 4, ///< progress; has no button
    kTipInfo = 5,   ///< a plain message
    kTipDelMail = 6,
    kTipDelAllMail = 7,
    kTipDelFriend = 8,
    kTipGoRecharge = 9,
    kTipUnlockHeroGrid = 10,
    kTipSellHero = 11,
    kTipIntensify = 12,
    kTipRefreshDailyTask = 13,
    kTipHeroBagFull = 14,
    kTipBuyShopItem = 15,
    kTipBuyDungeonTimes = 16,
    kTipRefining = 17,
    kTipFinishTaskNow = 18,
    kTipNoAction = 19,
    kTipEnterDungeon = 20,
    kTipKeepDungeon = 21,
    kTipShopExchange = 22,
    kTipGetGold = 23,
    kTipFosterGiveUp = 24,
    kTipResUpdate = 25,
    kTipResUpdateSkip = 26,
    kTipHeroRevive = 27,
    kTipNextBatch = 28,
    kTipItemLack = 29,
    kTipFetterCancel = 30,
    kTipBuyTowerTimes = 31,
    kTipBuyBossTimes = 32,
    kTipRefreshAid = 33,
    kTipFinishSweepNow = 34,
    kTipTowerReset = 35,
    kTipSilent = 36,
    kTipEvolveToIntensify = 37,
    kTipGoRecharge2 = 38,
    kTipIntensify2 = 39,
    kTipMidServerRetry = 40,
    kTipGoDungeons = 41,
    kTipSweepInfo = 42,
    kTipPracticeOver = 43, ///< leads back to the title
};

/// Why the notice is open.
enum E_Notice_Mode : uint8_t {
    kNoticeMaintenance = 1,
    kNoticeOptionalUpdate = 2,
    kNoticeForcedUpdate = 3,
    kNoticeAnnouncement = 4,
};

/// Who holds the busy overlay up. The sender of a request raises it, the handler of the reply lowers it.
enum E_Wait_Holder : uint8_t {
    kWaitRequest = 0, ///< any ordinary request
    kWaitFormation = 1,
    kWaitPlayerName = 2,
    kWaitDamageRank = 3,
    kWaitTowerSweep = 4,
    kWaitAgreeFriend = 5,
    kWaitFriendsInfo = 6,
    kWaitRequestersInfo = 7,
    kWaitReceiveGift = 8,
    // The game also asks for these by itself, and their answers must leave an ordinary request's overlay alone.
    kWaitEvents = 9,
    kWaitBoss = 10,
};

/// How the player says who they are.
enum E_Login_Way : uint8_t {
    kLoginWayMac = 0,
    kLoginWayDeviceID = 1,
    kLoginWayAccount = 2,
};

/// Why the game is being entered.
enum E_Connect_State : uint8_t {
    kConnectFirst = 0,
    kConnectFromMainMenu = 1,
    kConnectFromBattle = 2,
};

/// Where a reward comes from. The source decides how the number of a reward's kind is read.
enum E_Reward_Type : uint32_t {
    kRewardNone = 0,
    kRewardAchievement = 1,
    kRewardDailyTask = 2,
    kRewardMainTask = 3,
    kRewardDailyLogin = 4,
    kRewardClimbTower = 6,
    kRewardBossRankMail = 7,
    kRewardOnline = 8,
    kRewardBagItem = 9,
    kRewardMonthSignIn = 10,
    kRewardVip = 11,
};

/// One entry of a list of rewards.
struct T_RewardInfos {
    uint8_t kind = 0;
    int32_t count = 0;
    uint16_t id = 0; ///< of the hero or item, where the kind needs one

    bool operator==(const T_RewardInfos&) const = default;
};

/// The colours in which the rooms that draw nothing can have a screen tip shown.
enum class TipColor { Green, Red };
