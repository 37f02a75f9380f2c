#pragma once

// The seams of the hero list, the formation and the hero page.

#include "Seam.h"
#include "shell_types.h"

#include <cstdint>
#include <span>

/// What the hero list is open for.
enum E_HeroListState : uint8_t {
    kHeroListBrowse = 1,
    kHeroListSell = 2,
    kHeroListSacrifice = 3,
    kHeroListAdvanceTarget = 5,
    kHeroListAdvanceOfferings = 6,
    kHeroListFosterTarget = 7,
    kHeroListIntensifyTarget = 9,
    kHeroListIntensify = 10,
    kHeroListIntensifyOfferings = 11,
    kHeroListFetter = 12,
    kHeroListEvolutionTarget = 13,
    kHeroListFormationTarget = 14,
};

class HeroListEvents : public Seam<HeroListEvents> {
public:
    enum Tab { kHeroes, kFragments };

    virtual void refresh() {}
    virtual void initListInfo() {}
    /// After a new login: drops the selection and shows what the server has.
    virtual void resetConnect() {}
    virtual void refreshHeroPatchView() {}
    /// Slots have been bought.
    virtual void addGirdsNum() {}
    /// The ticked heroes, all owned, in the order of ticking.
    virtual std::span<const uint32_t> selectedHeroes() const { return {}; }
    virtual void delSel() {}
    /// Opens the level-up screen on this hero, with no offerings.
    virtual void openIntensify(uint32_t /*hero*/) {}
    /// What the last refining that was sent yields.
    virtual uint16_t getTemplesStone() const { return 0; }
    virtual void callFetterFormationReply(bool /*accepted*/) {}
    virtual void changeSceneState(Tab) {}
    virtual void setHeroListState(E_HeroListState) {}
    virtual E_HeroListState getHeroListState() const { return kHeroListBrowse; }
    /// The text that names the list after what it is open for.
    virtual uint16_t getTitleID() const { return 0; }
    virtual void sentSellHeroMsg() {}
    virtual void sentIntensifyMsg() {}
    virtual void sendRefingMsg() {}
    /// Hero 0 empties the chosen slot.
    virtual void sendFetterFormation(uint32_t /*hero*/) {}
};

/// From where the hero's page was opened, and so where its back button leads.
enum E_HeroInfoEnter : uint8_t {
    kHeroInfoEnterNone = 0,
    kHeroInfoEnterBattleResult = 1,
    kHeroInfoEnterDungeonCheck = 2,
    kHeroInfoEnterTowerReward = 4,
    kHeroInfoEnterDropInfo = 5,
};

class HeroInfoEvents : public Seam<HeroInfoEvents> {
public:
    virtual void refresh() {}
    virtual void SetEnterState(E_HeroInfoEnter) {}
    /// The child screen from which it is being opened.
    virtual void setLayerStateBef(E_MainMenuLayer) {}
    virtual void initHeroInfoByBaseId(uint16_t /*baseId*/) {}
    virtual void initHeroInfoByOnlyId(uint32_t /*hero*/) {}
};

class HeroMenuEvents : public Seam<HeroMenuEvents> {
public:
    virtual void refresh() {}
    virtual void changeHero() {}
    /// Goes back to its first page.
    virtual void initShow() {}
    /// The main slot whose hero is in front, 0 to 3. A new one goes into it.
    virtual int getDisPetIdx() const { return 0; }
    /// The bond slot that is being filled, 0 to 5.
    virtual int getFetterBtnTag() const { return 0; }
    virtual void refreshFetterInfo() {}
    /// Whether the hero proposed for a main slot stands in another main slot of the formation.
    virtual void setChangeInteam(bool) {}
};

/// The card that compares the hero of a main slot with the proposed one.
class ChangeHeroInfoEvents : public Seam<ChangeHeroInfoEvents> {
public:
    virtual void setChangeID(uint32_t /*hero*/) {}
};
