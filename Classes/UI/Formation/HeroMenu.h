#pragma once

#include "HubScreen.h"
#include "hero_events.h"

#include <array>

namespace engine {
class Sprite;
}
class FetterPage;
class HeroPortrait;
class HeroRing;
class Page;
class TeamInfo;

/// The formation in use: its four heroes on a ring, and on a second page its bonds. A slot leads to the hero list,
/// where another hero is chosen for it.
class CHeroMenu : public HubScreen, public HeroMenuEvents {
public:
    static CHeroMenu* create() { return engine::makeWithInit<CHeroMenu>(); }
    bool init() override;

    /// Proposes this hero for the slot in front.
    void saveFormation(uint32_t hero);
    void setChangeInteam(bool inTeam) override { m_ChangeInteam = inTeam; }
    void changeHero() override;

    void initShow() override { showFetterPage(false); }
    void refresh() override;
    void refreshFetterInfo() override { refresh(); }
    int getDisPetIdx() const override { return m_DisPetIdx; }
    int getFetterBtnTag() const override { return m_FetterBtnTag; }

private:
    void _createTeamIcon(const Page& top);

    void onShow(unsigned) override;
    void _initFormation();
    void setDisplayPetInfo(int slot);
    void showFetterPage(bool show);

    void OnHeroIconBtnClicked(int slot);
    void OnHeroInfoBgClicked();
    void OnFetterBtnClick();
    void OnAddFetterHeroClick(int slot);

    int m_DisPetIdx = 0;
    int m_FetterBtnTag = 0;
    bool m_ChangeInteam = false;
    /// The kind of the hero whom the last proposal takes out of the slot.
    uint16_t m_Replaced = 0;

    std::array<HeroPortrait*, 4> m_TeamIcons{};
    engine::Sprite* m_SelFrame = nullptr;
    engine::Sprite* m_FetterCaption = nullptr;
    engine::Node* m_TeamLayer = nullptr;
    HeroRing* m_Ring = nullptr;
    TeamInfo* m_Info = nullptr;
    FetterPage* m_FetterLayer = nullptr;
};
