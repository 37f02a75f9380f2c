#pragma once

#include "HeroOrder.h"
#include "HeroSelection.h"
#include "HubScreen.h"
#include "hero_events.h"

#include <map>
#include <optional>

class CountBadge;
class CZRLabelFont;
class FragmentPage;
class HeroCell;
class LongList;
class Page;
class TabBar;
struct HeroListMode;

/// Where the player looks through the heroes, and where every other screen has them picked: set the state, then turn
/// the hub to the list. What differs between the states stands in the table of HeroListModes.cpp.
///
/// The ticked heroes are kept here alone. The level-up and refining screens show `selectedHeroes`, and hear through
/// their seams when the player comes back from the list, or a ticked hero has dropped out.
class CHeroList : public HubScreen, public HeroListEvents {
public:
    static CHeroList* create() { return engine::makeWithInit<CHeroList>(); }
    bool init() override;

    /// The heroes follow with the next `initListInfo`. Ticks made for another purpose are dropped.
    void setHeroListState(E_HeroListState state) override;
    E_HeroListState getHeroListState() const override { return m_HeroListState; }
    uint16_t getTitleID() const override;
    void refresh() override { setUpdate(true, 0); }
    void initListInfo() override;
    void resetConnect() override;
    void changeSceneState(Tab page) override;
    void refreshHeroPatchView() override;
    void addGirdsNum() override;

    void setSortID(E_HeroSortKey key);
    E_HeroSortKey getSortOfState() const;

    void sendFetterFormation(uint32_t hero) override;
    void callFetterFormationReply(bool accepted) override;

    // The selection

    std::span<const uint32_t> selectedHeroes() const override { return m_Selection.heroes(); }
    uint8_t getSelectedNums() const { return static_cast<uint8_t>(selectedHeroes().size()); }
    /// What they give together: experience as food, jade when they are refined, gold when they are sold.
    int32_t yieldOfSelected() const { return static_cast<int32_t>(m_Selection.yield()); }
    /// Whether a hero of four stars or more is ticked.
    bool isHaveGoodHero() const;
    bool IsHaveGoldHero() const;
    void delSel() override;
    /// Adds the heroes that suit the state. `kHeroListIntensify` asks for food whatever the state is.
    void autoSel(uint8_t state = 0);
    /// Ticks the next five to refine, in place of those who are ticked.
    void ExtrangeGroup();
    /// The grades that `autoSel` takes in this state; null if it takes any.
    StarGrades* autoStars() { return m_Selection.autoStars(); }

    // For the growth screens

    /// Opens the level-up screen on this hero, with no offerings.
    void openIntensify(uint32_t hero) override;
    /// Have the level-up screen and the refining screen show the selection.
    void refreshAddOfferingIcon();
    void RefreshAddHeroIcon();

    void sentSellHeroMsg() override;
    void sentIntensifyMsg() override;
    void sendRefingMsg() override;
    uint16_t getTemplesStone() const override { return m_TemplesStone; }

private:
    /// A bond slot's change that waits for its reply.
    struct FetterChange {
        uint8_t formation = 0;
        uint8_t place = 0;
        uint32_t hero = 0;
    };

    const HeroListMode& mode() const;
    /// The hero whom the state is about: the one who grows, or stands in the slot.
    uint32_t target() const;

    void buildTopBand(const Page& top);
    void buildBottomBand(const Page& bottom);
    void onShow(unsigned) override;
    void onHide() override;
    void switchInPlace(E_HeroListState state);
    void leave();
    void refreshHeroListInfo();
    void showState();
    void fillRow(engine::Node* row, size_t index);
    HeroCell* addCell(engine::Node* row, int column);
    void _refreshHeroNum();
    void tick(uint32_t hero);
    void handOverSelection();

    void OnHeroBtnPointClicked(uint32_t hero);
    static void OnHeroBtnLongPress(uint32_t hero);
    static void OnAddGirdsBtnPointClicked();
    void OnSellSelBtnClicked();
    void OnSacrificeSelBtnClicked();
    void OnSortBtnClicked();
    void OnAutoSelBtnClicked();
    void OnAutoSelBtnLongPress();
    void _onFetterCancleBtnClicked();
    void OnSureBtnClicked();
    void OnSellBtnClicked();
    void OnBackBtnClicked();

    E_HeroListState m_HeroListState = kHeroListBrowse;
    Tab m_PageIndex = kHeroes;
    /// The keys that the player has chosen, by state.
    std::map<E_HeroListState, E_HeroSortKey> m_SortIDs;
    std::vector<uint32_t> m_DisplayIDs;
    HeroSelection m_Selection;
    std::optional<FetterChange> m_FetterChange;
    uint16_t m_TemplesStone = 0;

    TabBar* m_Tabs = nullptr;
    CountBadge* m_PatchNum = nullptr;
    engine::Node* m_TrainingTab = nullptr;
    engine::Node* m_ModeButtons = nullptr;
    engine::Node* m_Heading = nullptr;
    CZRLabelFont* m_TitleLabel = nullptr;
    CZRLabelFont* m_SortLabel = nullptr;
    engine::Node* m_SortBtn = nullptr;
    engine::Node* m_FetterCancelBtn = nullptr;
    engine::Node* m_AutoSelBtn = nullptr;
    engine::Node* m_SureBtn = nullptr;
    LongList* m_HeroTable = nullptr;
    engine::Node* m_EmptyHint = nullptr;
    FragmentPage* m_PatchTable = nullptr;
    CZRLabelFont* m_YieldCaption = nullptr;
    CZRLabelFont* m_Yield = nullptr;
    engine::Node* m_Coin = nullptr;
    CZRLabelFont* m_HeroNum = nullptr;
};
