/*
 * Ties scene states and pop-up ids to the functions that make their layers, and to how each layer
 * is placed, stacked and closed. `make` wraps a class's `create` in a plain function pointer, so
 * both tables are compile-time constants and no layer exists until a row's maker is called. Other
 * code gets the rows as spans and needs no header of a single screen.
 */
#include "ScreenTable.h"

#include "AddYrjpFriend.h"
#include "BattleDefeat.h"
#include "BattleResult.h"
#include "BattleUI.h"
#include "BossAwardRank.h"
#include "Cartoon.h"
#include "ChangeHeroInfo.h"
#include "CommonReward.h"
#include "CurlResDown.h"
#include "DownXML.h"
#include "DropInfo.h"
#include "DungeonCheckInfo.h"
#include "EggTwisted.h"
#include "EvolutionEff.h"
#include "FriendFunction.h"
#include "GameLogo.h"
#include "GameQuestion.h"
#include "GameRecharge.h"
#include "GameVip.h"
#include "GetGold.h"
#include "Guide.h"
#include "InitName.h"
#include "InitSelPet.h"
#include "ItemFunsion.h"
#include "Loading.h"
#include "MainMenu.h"
#include "ModeSel.h"
#include "MonthCardTip.h"
#include "MonthSignIn.h"
#include "Plot.h"
#include "ReadMail.h"
#include "SelAuto.h"
#include "Setting_Sound.h"
#include "SortMenu.h"
#include "SpeShield.h"
#include "StoryResume.h"
#include "TowerRank.h"
#include "TowerRewardPre.h"

namespace {

// clang-format off
constexpr ScreenRow kScreens[] = {
    // Made with the scene
    {kSceneStateModeSel,     make<CModeSel>,           ScreenRow::kCentered},
    {kSceneStateDownXML,     make<CDownXML>,           ScreenRow::kCentered},
    {kSceneStateLogo,        make<CGameLogo>,          ScreenRow::kCentered},
    {kSceneStateLoading,     make<CLoading>,           ScreenRow::kCentered},
    {kSceneStateResDown,     make<CCurlResDown>,       ScreenRow::kCentered},
    // Made by the staged load
    {kSceneStateMainMenu,    make<CMainMenu>,          ScreenRow::kPlacesItself},
    {kSceneStateLogin,       make<CLogin>,             ScreenRow::kCentered},
    // Made when they are needed, and removed when they are left
    {kSceneStateInitSelPet,  make<CInitSelPet>,        ScreenRow::kPlacesItself},
    {kSceneStateBattle,      make<CBattleUI>,          ScreenRow::kCentered},
};

// Values are given by position, so a row that sets a closing rule has to write its z as well, even
// a 0. A row that stops after the maker gets z 0 and `kAlways` from the defaults, and
// `kPopupAddYrjpFriend` sets only the z. The z runs from -2 to 1, and `kPopupCommonReward` alone
// has the 1.
constexpr PopupRow kPopups[] = {
    {kPopupSortMenu,         make<CSortMenu>},
    {kPopupSelAuto,          make<CSelAuto>},
    {kPopupBattleResult,     make<CBattleResult>,      0, PopupRow::kNotByBackKey},
    {kPopupBattleDefeat,     make<CBattleDefeat>,      0, PopupRow::kNotByBackKey},
    {kPopupSettingSound,     make<CSetting_Sound>},
    {kPopupReadMail,         make<CReadMail>},
    {kPopupInitName,         make<CInitName>,         -1, PopupRow::kNever},
    {kPopupGuide,            make<CGuide>,            -1, PopupRow::kNever},
    {kPopupChangeHeroInfo,   make<CChangeHeroInfo>,   -2, PopupRow::kNotByBackKey},
    {kPopupFriendFunction,   make<CFriendFunction>},
    {kPopupItemFunsion,      make<CItemFunsion>},
    {kPopupGameRecharge,     make<GameRecharge>},
    {kPopupGetGold,          make<CGetGold>},
    {kPopupEvolutionEff,     make<EvolutionEff>,       0, PopupRow::kNever},
    {kPopupDropInfo,         make<CDropInfo>},
    {kPopupDungeonCheckInfo, make<CDungeonCheckInfo>},
    {kPopupAddYrjpFriend,    make<AddYrjpFriend>,     -2},
    {kPopupStoryResume,      make<CStoryResume>,       0, PopupRow::kNotByBackKey},
    {kPopupCommonReward,     make<CCommonReward>,      1},
    {kPopupTowerRewardPre,   make<CTowerRewardPre>},
    {kPopupTowerRank,        make<CTowerRank>},
    {kPopupMonthCardTip,     make<CMonthCardTip>},
    {kPopupBossAwardRank,    make<CBossAwardRank>},
    {kPopupEggTwisted,       make<CEggTwisted>,        0, PopupRow::kNotByBackKey},
    {kPopupPlot,             make<CPlot>,             -1, PopupRow::kNotByBackKey},
    {kPopupCartoon,          make<CCartoon>,           0, PopupRow::kNotByBackKey},
    {kPopupGameVip,          make<GameVip>},
    {kPopupMonthSignIn,      make<CMonthSignIn>,      -1, PopupRow::kNotByBackKey},
    {kPopupSpeShield,        make<CSpeShield>,         0, PopupRow::kNotByBackKey},
    {kPopupGameQuestion,     make<GameQuestion>},
};
// clang-format on

} // namespace

std::span<const ScreenRow> screenRows()
{
    // The span copies nothing and takes its length from the array, so a new row is included
    // without a count to adjust. The table lasts as long as the program, so the span may be kept.
    return kScreens;
}

std::span<const PopupRow> popupRows()
{
    // Holds for this table as well, which being `constexpr` is ready even before other static
    // objects are built.
    return kPopups;
}
