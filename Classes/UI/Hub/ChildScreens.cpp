/*
 * Ties the number of each child screen to its maker and to the frame that the main menu draws
 * around it. CMainMenu looks a row up when it creates a screen, when it switches to one and when
 * it sets the title. Nothing is made here: the maker runs on the first request for the screen, in
 * CMainMenu::createChildLayer(). Columns that a row leaves out take the defaults of
 * ChildScreenRow; the row of kMainLayerHeroFoster ends with kCloth, so it has z 0, the top bar and
 * a bottom bar at z 1.
 */
#include "ChildScreens.h"

#include "AchiAndRewardMain.h"
#include "ActivitiesMain.h"
#include "BossHarmRank.h"
#include "ClimbTower.h"
#include "CopyMain.h"
#include "Dungeon_Active.h"
#include "Dungeon_Normal.h"
#include "FighterMenu.h"
#include "Friends.h"
#include "HeroAdvance.h"
#include "HeroAtlas.h"
#include "HeroEvolution.h"
#include "HeroFoster.h"
#include "HeroInfo.h"
#include "HeroIntensify.h"
#include "HeroList.h"
#include "HeroMenu.h"
#include "HeroRefing.h"
#include "IntercourseMenu.h"
#include "ItemMain.h"
#include "MailMain.h"
#include "RankMain.h"
#include "ReadyInfo.h"
#include "ReinSel.h"
#include "SettingMain.h"
#include "ShopMain.h"
#include "Task.h"
#include "TeamDisplay.h"
#include "World_Boss.h"

namespace {

using enum ChildScreenRow::Backdrop;
using enum ChildScreenRow::TopBar;

// The using declarations above bring in enumerators only, so this constant needs a name of its own
// to be short in the table. CMainMenu::_setTitle() leaves the title alone when it meets this
// value.
constexpr uint16_t kKeepsTitle = ChildScreenRow::kKeepsTitle;

// clang-format off
constexpr ChildScreenRow kChildScreens[] = {
    {kMainLayerTeamDisplay,       make<CTeamDisplay>,      40037, kNothing, -1},
    {kMainLayerShopMain,          make<CShopMain>,         40040},
    {kMainLayerAchiAndRewardMain, make<CAchiAndRewardMain>, 40622},
    {kMainLayerMailMain,          make<CMailMain>,         40295, kPanel, 0, kWithTopBar, 0},
    {kMainLayerSettingMain,       make<CSettingMain>,      40043},
    {kMainLayerHeroAtlas,         make<CHeroAtlas>,        40043},
    {kMainLayerHeroMenu,          make<CHeroMenu>,         40305, kTallPanel, -1, kNoTopBar},
    {kMainLayerHeroList,          make<CHeroList>,         40037},
    {kMainLayerHeroInfo,          make<CHeroInfo>,         40305, kPanel, 0, kNoTopBar},
    {kMainLayerHeroIntensify,     make<CHeroIntensify>,    40331},
    {kMainLayerHeroEvolution,     make<CHeroEvolution>,    40326},
    {kMainLayerHeroFoster,        make<CHeroFoster>,       40305, kCloth},
    {kMainLayerHeroRefing,        make<HeroRefing>,        40227},
    {kMainLayerHeroAdvance,       make<CHeroAdvance>,      40256, kCloth},
    {kMainLayerTask,              make<CTask>,             40292},
    {kMainLayerIntercourseMenu,   make<CIntercourseMenu>,  40290},
    {kMainLayerFriends,           make<CFriends>,          40290},
    {kMainLayerFighterMenu,       make<CFighterMenu>,      40038},
    {kMainLayerCopyMain,          make<CCopyMain>,         40038},
    {kMainLayerDungeonNormal,     make<CDungeon_Normal>,   40038},
    {kMainLayerReadyInfo,         make<CReadyInfo>,        40038},
    {kMainLayerReinSel,           make<CReinSel>,          40038},
    {kMainLayerDungeonActive,     make<CDungeon_Active>,   40038},
    {kMainLayerWorldBoss,         make<CWorld_Boss>,       40394},
    {kMainLayerItemMain,          make<ItemMain>,          40733},
    {kMainLayerBossHarmRank,      make<CBossHarmRank>,     kKeepsTitle},
    {kMainLayerRankMain,          make<RankMain>,          40534},
    {kMainLayerActivitiesMain,    make<CActivitiesMain>,   kKeepsTitle, kNothing, -1, kNoTopBar, 3},
    {kMainLayerClimbTower,        make<CClimbTower>,       40393, kNothing},
};
// clang-format on

} // namespace

// The pointer leads into a constant table and stays valid for the whole run.
const ChildScreenRow* findChildScreen(E_MainMenuLayer id)
{
    // Rows are found by their id, so their order is free; of two rows with one id the first would
    // count.
    for (const ChildScreenRow& row : kChildScreens)
        if (row.id == id)
            return &row;
    return nullptr;
}
