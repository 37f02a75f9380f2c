/*
 * Runs the formation screen, on which a row of icons, a ring of figures and an info block show the
 * same team. The slot in front, m_DisPetIdx, ties them together: turning the ring sets it, and so
 * does a click on an icon. Changing a hero starts in the hero list, goes through saveFormation as
 * a proposal, and is shown by changeHero. The bond page takes the place of the team layer and is
 * refreshed only while visible.
 */
#include "HeroMenu.h"

#include "CommonRules.h"
#include "FetterPage.h"
#include "HeroPortrait.h"
#include "HeroRing.h"
#include "HeroWays.h"
#include "MainMenu.h"
#include "OwnedHeroes.h"
#include "ReplyHelpers.h"
#include "Shell.h"
#include "StaticDB.h"
#include "TeamInfo.h"
#include "Toolkit.h"

namespace {

Vec2 placeOfIcon(int slot)
{
    return Vec2(80 + 116 * slot, 75);
}

// An empty slot gives 0, which the portraits and the ring take as no hero.
uint16_t baseIdIn(int slot)
{
    const T_HeroInfo* kind = kindOfHero(teamHero(slot));
    return kind ? kind->ID : 0;
}

} // namespace

bool CHeroMenu::init()
{
    const Page page(this);
    const Page team = page.group();
    m_TeamLayer = team.node();
    team.picture({320, 750}, "new_ui/BG.jpg").keep(kKeepCenter, kKeepCenter);
    m_Ring = team.area().add({}, HeroRing::create([this](int slot) { setDisplayPetInfo(slot); }));
    m_Info = team.add({}, TeamInfo::create([this] { OnFetterBtnClick(); }, [this] { OnHeroInfoBgClicked(); }));
    m_FetterLayer = page.add({}, FetterPage::create([this](int slot) { OnAddFetterHeroClick(slot); })).hidden();
    _createTeamIcon(page.area(kKeepTop));
    return true;
}

void CHeroMenu::_createTeamIcon(const Page& top)
{
    const Page bar = top.picture({320, 900}, "new_ui/ActivitiesInfosTopBg.png");
    bar.panel({254, 75}, "new_ui/FriendAvatar_BG.png", {480, 116});
    for (int slot = 0; slot < CPlayer::kMainSlots; ++slot) {
        const Page icon =
            bar.button(placeOfIcon(slot), "new_ui/HeroIconFrame_1.png").on(kLayerEventClick, [this, slot] {
                OnHeroIconBtnClicked(slot);
            });
        m_TeamIcons[slot] = icon.add({}, HeroPortrait::create(0, {}));
    }
    m_SelFrame = bar.picture({});
    bar.picture(placeOfIcon(0) + Vec2(-36, 34), "new_03/CaptainIcon.png").scale(0.9f);
    m_FetterCaption = bar.button({563, 75}, "new_ui/btn_23.png", &CHeroMenu::OnFetterBtnClick)
                          .picture({}, "new_ui/FetterBtnFont_BG.png")
                          .scale(0.85f);
}

// What it shows

void CHeroMenu::refresh()
{
    if (isVisible())
        onShow(0);
}

void CHeroMenu::onShow(unsigned)
{
    _initFormation();
    // Also redraws the info and the frame, since the hero in the chosen slot may be another one by
    // now.
    setDisplayPetInfo(m_DisPetIdx);
    if (m_FetterLayer->isVisible())
        m_FetterLayer->refresh();
}

void CHeroMenu::_initFormation()
{
    for (int slot = 0; slot < CPlayer::kMainSlots; ++slot) {
        m_TeamIcons[slot]->setHero(baseIdIn(slot));
        m_Ring->setHero(slot, baseIdIn(slot));
    }
}

void CHeroMenu::setDisplayPetInfo(int slot)
{
    m_DisPetIdx = slot;
    m_Info->setHero(teamHero(slot));
    const T_HeroInfo* kind = kindOfHero(teamHero(slot));
    // An empty slot gets the frame of one star.
    m_SelFrame->setPicture(fmt::format("new_ui/PetBulleFrame_{}.png", kind ? kind->Star : 1));
    m_SelFrame->setPosition(placeOfIcon(slot));
}

void CHeroMenu::showFetterPage(bool show)
{
    m_TeamLayer->setVisible(!show);
    m_FetterLayer->setVisible(show);
    m_FetterCaption->setPicture(show ? "new_ui/FetterBtnFont_Return.png" : "new_ui/FetterBtnFont_BG.png");
    // The page missed any refresh while it was hidden, so it catches up here.
    if (show)
        m_FetterLayer->refresh();
}

// Changing a hero

/// A hero who stands in another slot changes places with the one in front.
void CHeroMenu::saveFormation(uint32_t hero)
{
    // Builds the whole new team first. With A, B, C, D and slot 0 in front, choosing C puts A into
    // slot 2 and then C into slot 0, giving C, B, A, D. Choosing an outsider E changes slot 0
    // alone.
    std::array<uint32_t, CPlayer::kMainSlots> team{};
    for (int slot = 0; slot < CPlayer::kMainSlots; ++slot)
        team[slot] = teamHero(teamHero(slot) == hero ? m_DisPetIdx : slot);
    team[m_DisPetIdx] = hero;

    // Read before the change is proposed, while the slot still holds the former hero.
    m_Replaced = baseIdIn(m_DisPetIdx);
    if (replies::proposeFormation(CPlayer::Instance()->getCurHeroFormation(), team))
        stateCenter()->registerWaitControl();
}

void CHeroMenu::changeHero()
{
    // The refresh has to come first: it sets the heroes of the ring, which would cut short an
    // arrival already running.
    refresh();
    if (!m_ChangeInteam)
        m_Ring->showArrival(m_DisPetIdx, m_Replaced);
}

// The buttons

void CHeroMenu::OnHeroIconBtnClicked(int slot)
{
    if (m_FetterLayer->isVisible())
        return playClick();

    playGuidedClick();
    // Set by hand, because HeroRing::turnTo doesn't report back. The info and the frame follow
    // when the page is shown again.
    m_DisPetIdx = slot;
    m_Ring->turnTo(slot);
    turnToHeroList(kHeroListFormationTarget);
}

void CHeroMenu::OnHeroInfoBgClicked()
{
    turnToHeroPage(teamHero(m_DisPetIdx));
}

void CHeroMenu::OnFetterBtnClick()
{
    playClick();
    // Below the required level neither the guide nor the page moves on.
    if (!checkLevel(kBondLevel))
        return;
    popups()->noticeGuideContinue();
    showFetterPage(!m_FetterLayer->isVisible());
}

void CHeroMenu::OnAddFetterHeroClick(int slot)
{
    playClick();
    // Kept for getFetterBtnTag, which tells which slot the choice is for.
    m_FetterBtnTag = slot;
    turnToHeroList(kHeroListFetter);
}
