#pragma once

// The seams of the hero list, the formation and the hero page.

#include "Seam.h"
#include "shell_types.h"

#include <cstdint>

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
    virtual void refreshHeroPatchView() {}
    virtual void setEggAddGrids(bool) {}
    virtual void addGirdsNum(int /*cells*/, bool) {}
    virtual void delSel() {}
    /// What refining the selected heroes yields.
    virtual uint16_t getTemplesStone() const { return 0; }
    virtual void deleteHeroPatchCell() {}
    virtual void callFetterFormationReply(bool /*accepted*/) {}
    virtual void changeSceneState(Tab) {}
    virtual void setHeroListState(E_HeroListState) {}
    virtual E_HeroListState getHeroListState() const { return kHeroListBrowse; }
    virtual void sentSellHeroMsg() {}
    virtual void sentIntensifyMsg() {}
    virtual void sendRefingMsg() {}
    /// Hero 0 empties the chosen slot.
    virtual void sendFetterFormation(uint32_t /*hero*/) {}
};

/// From where the hero's page was opened, and so where its back button leads.
enum E_HeroInfoEnter : uint8_t { kHeroInfoEnterBattleResult = 1, kHeroInfoEnterDungeonCheck };

class HeroInfoEvents : public Seam<HeroInfoEvents> {
public:
    virtual void SetEnterState(E_HeroInfoEnter) {}
    /// The child screen from which it is being opened.
    virtual void setLayerStateBef(E_MainMenuLayer) {}
    virtual void initHeroInfoByBaseId(uint16_t /*baseId*/) {}
};

class HeroMenuEvents : public Seam<HeroMenuEvents> {
public:
    virtual void changeHero() {}
    /// Goes back to its first page.
    virtual void initShow() {}
};
