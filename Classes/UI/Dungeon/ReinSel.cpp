/*
 * Lists helpers from the player model and begins the fight when one is taken, or when the player
 * goes without from the empty list. The rows are rebuilt on each showing and on each call through
 * `ReinSelEvents`, as `CReadyInfo` makes after using up a helper. The stage isn't known here: it
 * has to be in `CReadyInfo` already, and both ways into the fight only settle the helper there
 * before calling `OnFighterBtnClicked`.
 */
#include "ReinSel.h"

#include "CommonRules.h"
#include "Fittings.h"
#include "FriendsManager.h"
#include "GameXML.h"
#include "GrowthRules.h"
#include "HeroPortrait.h"
#include "MainMenu.h"
#include "OneLine.h"
#include "Player.h"
#include "ReadyInfo.h"
#include "Shell.h"
#include "StageEntry.h"
#include "StaticDB.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextNameless = 40125;
constexpr uint16_t kTextFriendship = 40431;
constexpr uint16_t kTextNobody = 40582;
constexpr uint16_t kTextNewHelpersTitle = 40664;
constexpr uint16_t kTextNewHelpers = 40665;
constexpr size_t kMostRows = 10;

// Null if the tables lack the hero or its skill; `addRow` then leaves out the skill's lines.
const T_SkillInfo* uniqueSkillOf(uint16_t baseId)
{
    const T_HeroInfo* hero = CStaticDB::Instance()->getHeroInfo(baseId);
    return hero ? CStaticDB::Instance()->getSkillInfo(hero->ActiveSklID) : nullptr;
}

} // namespace

bool CReinSel::init()
{
    const HubFrame frame(this);
    frame.titlePicture("new_ui/Reinsel_title_1.png");
    frame.top.button({583, 800}, "new_ui/btn_Refresh.png", &CReinSel::OnRefreshClicked);
    m_List = frame.list(145, 590);
    SetscrollviewEnable(m_List);

    // Hint and button share one area, so that a single `setVisible` on `m_Nobody` shows or hides
    // both.
    const auto nobody = Page(this).area();
    addEmptyHint(nobody, {320, 500}, kTextNobody);
    nobody.button({320, 400}, "new_ui/btn_6.png", textOf(40434), &CReinSel::onNoReinBtnClick);
    m_Nobody = nobody;

    Page(this).backButton(&CReinSel::OnBackBtnClicked);
    return true;
}

void CReinSel::onShow(unsigned)
{
    refreshReinforementInfo();
    // The guide is about choosing a helper, so it waits for a showing that has at least one row.
    if (!m_List->keys().empty())
        popups()->openGuide(kGuideChooseHelper);
}

void CReinSel::refreshReinforementInfo()
{
    m_List->clear();
    for (const auto& [user, helper] : CPlayer::Instance()->getAidInfos())
        if (m_List->keys().size() < kMostRows)
            addRow(helper);
    m_Nobody->setVisible(m_List->keys().empty());
}

void CReinSel::addRow(const MSG_AID_DB& helper)
{
    const bool isFriend = CFriendsManager::Instance()->IsInFriendsUserID(helper.userId);
    // Friends and strangers earn different amounts, both set in the game's XML; the row shows the
    // one that applies.
    const int friendship = isFriend ? CGameXML::Instance()->getAidFriend() : CGameXML::Instance()->getUnAidFriend();
    const int advance = advanceStage(helper.advance);

    const Page cell = Page(this).newCell(m_List);
    // The helper is captured by value, as its entry in the player model is deleted once it is used
    // up.
    const Page row =
        cell.rowButton({305, 60}, "new_ui/MinCopyCall_BG.png", [this, helper] { OnPetFrameClicked(helper); });
    const Page hero = row.add({-243, 0}, HeroPortrait::create(helper.baseId, {.attribute = true})).scale(0.88f);
    hero.text({46, -36}, 37, formatString("+%d", advance)).rightEnd().color(kGold).shown(advance > 0);

    row.picture({-50, 30}, "new_ui/CommonName_BG.png");
    row.picture({-164, 29}, "new_ui/FriendsIcons_Lv.png");
    row.text({-146, 30}, 56, std::to_string(helper.level)).leftEnd();
    const std::string name = helper.name.view().empty() ? textOf(kTextNameless) : asOneLine(helper.name.view());
    row.text({-95, 30}, 3, name).leftEnd().fit(190);
    row.picture({118, 30}, "new_ui/Friend_Icon.png").shown(isFriend);
    row.text({245, 30}, 34, textOf(kTextFriendship)).rightEnd().fit(105);
    row.text({270, 30}, 57, formatString("+%d", friendship)).color(kGold).fit(44);

    if (const T_SkillInfo* skill = uniqueSkillOf(helper.baseId)) {
        row.picture({-70, -5}, "new_ui/reinSel_titleBG.png").scale(1, 0.8f);
        row.text({-180, -5}, 35, textOf(skill->NameID)).leftEnd().color(kGold);
        row.text({-180, -32}, 34, textOf(skill->ResumeID)).leftEnd().fit(468);
    }
}

void CReinSel::OnPetFrameClicked(const MSG_AID_DB& helper)
{
    playGuidedClick();
    CReadyInfo* ready = mainMenu()->getReadyInfo();
    // Sets both the helper and its slot, which `OnFighterBtnClicked` reads, so it has to come
    // first.
    ready->refreshReinInfo(helper);
    ready->OnFighterBtnClicked();
}

void CReinSel::onNoReinBtnClick()
{
    playClick();
    CReadyInfo* ready = mainMenu()->getReadyInfo();
    // Clears the slot explicitly, or a helper taken for an earlier fight would be sent along
    // again.
    ready->setReplaceIdx(kNoAid);
    ready->OnFighterBtnClicked();
}

void CReinSel::OnRefreshClicked()
{
    playClick();
    // Nothing is requested here; the click only opens a tip whose text names the price in gold.
    openTip(formatText(kTextNewHelpers, kGoldForNewHelpers), kTipRefreshAid, kTextNewHelpersTitle);
}

void CReinSel::OnBackBtnClicked()
{
    playClick();
    // Story, elite stages and events all lead to this screen, so the way back depends on the
    // fighting type.
    returnToStages();
}
