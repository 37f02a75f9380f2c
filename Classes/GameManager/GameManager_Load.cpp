// What is loaded at the start, and what while the loading screen is shown.

#include "GameManager.h"

#include "AudioManager.h"
#include "Picture.h"
#include "PveBattle.h"
#include "Skeleton.h"
#include "StaticDB.h"
#include "TipLayerCenter.h"
#include "hub_events.h"

using namespace engine;

namespace {

/// The bar moves on by two idle units between one table and the next.
constexpr int kCallsPerTable = 3;
// The last table needs no idle units after it, hence the one left over: 10 tables would take 9 * 3
// + 1 = 28 units.
constexpr int kStaticUnits = (kStaticTableCount - 1) * kCallsPerTable + 1;

/// Each group is one unit.
constexpr std::array<const char*, 2> kSheetGroups[] = {
    {"BattleSkill/Skill.plist"}, {"Battle/Battle_0.plist", "Battle/Battle_1.plist"},
    {"Battle/SceneProp.plist"},  {"Battle/BattleWord.plist"},
    {"Pet/Pet_0.plist"},
};

/// The units between the battle model and the first pop-up are idle.
enum LayerUnit {
    // Starts at 1 because createUILayer raises its counter before it compares.
    kUnitMainMenu = 1,
    kUnitLogin,
    kUnitHeroList,
    kUnitBattleModel,
    // Pop-up ids are counted from here: unit 30 makes pop-up 1. Raising it adds idle units and
    // shifts no pop-up id.
    kUnitBeforePopups = 29,
    // Ends on the unit that makes kPopupLast, so a longer pop-up list lengthens the loading by
    // itself.
    kLayerUnits = kUnitBeforePopups + static_cast<int>(kPopupLast),
};

constexpr const char* kPreloadedPictures[] = {
    "Map/BTMap_1.jpg",
    "Map/BTMap_2.jpg",
    "Map/BTMap_4.jpg",
    "myfont/ColorNum.png",
    "myfont/gamefont_num_0.png",
    "myfont/gamefont02_0.png",
    "myfont/gamefont05.png",
    "myfont/TypeFont0.png",
    "myfont/TypeFont1.png",
    "myfont/TypeFont2.png",
    "myfont/TypeFont3.png",
    "myfont/TypeFont4.png",
    "myfont/TypeFont5.png",
    "new_ui/AttributeIconBall_1.png",
    "new_ui/AttributeIconBall_2.png",
    "new_ui/AttributeIconBall_3.png",
    "new_ui/AttributeIconBall_4.png",
    "new_ui/AttributeIconBall_5.png",
    "Particle/Circle.png",
    "Particle/Dieout.png",
    "Particle/UniqueSkill_1.png",
    "Particle/UniqueSkill_2.png",
    "Particle/UniqueSkill_3.png",
    "Particle/UniqueSkill_4.png",
    "Particle/UniqueSkill_5.png",
    "Particle/LaunchBlue.png",
    "Particle/LaunchStart.png",
    "Particle/Smog.png",
    "Particle/StarBoom.png",
    "Particle/tap_particle.png",
    "Particle/UniqueBG.png",
};

constexpr const char* kSkeletons[] = {
    "JsEft/Js_Victory/Js_Vector2.ExportJson",
    "JsEft/Js_Egg/Js_egg1.ExportJson",
    "JsEft/Js_Awake/Js_Awake.ExportJson",
    "JsEft/Js_MainIcon/Js_main_UIeffect1.ExportJson",
    "JsEft/Js_MainIcon/Js_main_UIeffect2.ExportJson",
    "JsEft/Js_MainIcon/Js_main_UIeffect3.ExportJson",
    "JsEft/Js_FriendSkill/Js_FriendSkill_4/Js_FriendSkill.ExportJson",
    "JsEft/Js_FriendSkill/Js_FriendSkill_2/effect_5.ExportJson",
    "JsEft/Js_FriendSkill/Js_FriendSkill_3/Js_skill_quanpin5.ExportJson",
    "JsEft/Js_FriendSkill/Js_FriendSkill_5/Js_skill_quanpin6.ExportJson",
    "JsEft/Js_FriendSkill/Js_FriendSkill_1/Js_skill_quanpin4.ExportJson",
    "JsEft/Js_LvUp/Js_LvUp2.ExportJson",
    "JsEft/Js_BossDie/Js_BossDie.ExportJson",
};

} // namespace

/// What the scene cannot be built without.
void CGameManager::loadForFirstScreens()
{
    loadSheet("UI/GameWaitIcon.plist");
    registerSkeleton("JsEft/Js_Loading/Js_kaitou.ExportJson");
}

/// Costs nothing for what is loaded already.
void CGameManager::_preloadTextureCache()
{
    // The picture returned is dropped; the call is made for the loading it causes.
    for (const char* picture : kPreloadedPictures)
        findPicture(picture);
    for (const char* skeleton : kSkeletons)
        registerSkeleton(skeleton);
}

// Gives each loading state its step and its number of units. A step does one piece of work per
// call, reports the units through its argument and returns true when its state is finished. The
// steps are bound to raw pointers, so this manager and the audio manager must outlive the loading.
void CGameManager::registerLoadSteps()
{
    AudioManager* audio = AudioManager::Instance();
    // Read once, here, so the audio manager must know its list of sounds before the steps are
    // registered.
    const auto sounds = static_cast<int>(audio->GetMusicInfoCount());
    // Returns true on its first call and has 0 units, so this state passes without moving the bar.
    const StagedLoad::Step nothing = [](int&) { return true; }; // the settings were read at the start

    m_Load._registerLoadEvt(kLoadStateConfig, nothing, 0);
    m_Load._registerLoadEvt(kLoadStateStatic, std::bind_front(&CGameManager::_load_Static, this), kStaticUnits);
    m_Load._registerLoadEvt(kLoadStatePlist, std::bind_front(&CGameManager::_load_Plist, this),
                            std::size(kSheetGroups));
    m_Load._registerLoadEvt(kLoadStateUILayer, std::bind_front(&CGameManager::createUILayer, this), kLayerUnits);
    m_Load._registerLoadEvt(kLoadStateMusic, std::bind_front(&AudioManager::LoadMusic, audio), sounds);
}

bool CGameManager::_load_Static(int& done)
{
    // Set before the test below, so that the idle calls move the bar by a unit as well.
    done = 1;
    // Calls 0, 3, 6 and so on reach the tables; on the two between them the left side is false,
    // init is skipped and the step goes on. The counter must rise on every call, or the same table
    // turn would come round again.
    return m_StaticCalls++ % kCallsPerTable == 0 && CStaticDB::Instance()->init(done);
}

bool CGameManager::_load_Plist(int& done)
{
    const bool finished = _loadInitUIPlist();
    done = finished ? 1 : 0;
    return finished;
}

/// Loads the next group of sheets. True when none is left.
bool CGameManager::_loadInitUIPlist()
{
    // The group counter is raised further down in this same call, so the preloading happens once,
    // ahead of the first group.
    if (m_SheetGroupsLoaded == 0)
        _preloadTextureCache(); // a patch may have brought other files since the logo
    // A call after the last group loads nothing and still returns true. Groups with a single sheet
    // leave their second entry null, which the inner check passes over.
    if (m_SheetGroupsLoaded < std::size(kSheetGroups))
        for (const char* sheet : kSheetGroups[m_SheetGroupsLoaded++])
            if (sheet)
                loadSheet(sheet);
    // Already true on the call that loads the last group: with five groups that is the fifth call,
    // not a sixth.
    return m_SheetGroupsLoaded == std::size(kSheetGroups);
}

bool CGameManager::createUILayer(int& done)
{
    done = 1;
    // Raised first, so the first call is unit 1 and matches kUnitMainMenu.
    const int unit = ++m_LayerUnitsDone;
    if (unit == kUnitMainMenu) {
        // The main menu comes before the team display and the hero list, since both are made as
        // its children.
        _createSceneLayer(kSceneStateMainMenu);
        MainMenuEvents::get().createChildLayer(kMainLayerTeamDisplay);
    } else if (unit == kUnitLogin) {
        _createSceneLayer(kSceneStateLogin);
    } else if (unit == kUnitHeroList) {
        MainMenuEvents::get().createChildLayer(kMainLayerHeroList);
    } else if (unit == kUnitBattleModel) {
        // From here on enterScreen can ask the battle model which music to play.
        m_Battle = std::make_unique<PveBattle>();
    } else if (unit > kUnitBeforePopups) {
        // Unit 30 gives pop-up 1 and unit 31 pop-up 2. The centre is used without a check, so
        // _initScene must have run before this step.
        m_TipLayerCenter->createContent(static_cast<E_Popup>(unit - kUnitBeforePopups));
    }
    // True on the very call that makes the last pop-up.
    return unit >= kLayerUnits;
}
