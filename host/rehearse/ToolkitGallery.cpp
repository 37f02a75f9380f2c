// Pages that show what the widget toolkit offers, for looking at it without the game.

#include "CountBadge.h"
#include "CountdownClock.h"
#include "HeroPortrait.h"
#include "StarRow.h"
#include "StaticDB.h"
#include "TabBar.h"
#include "Toolkit.h"
#include "Vocabulary.h"
#include "ZREditBox.h"
#include "ZRScreenMask.h"
#include "ZRTip.h"

namespace rehearsal {

namespace {

// Four pages lie on top of each other and the tabs show one at a time, while the pop-up and the
// tip belong to the whole gallery. The handlers reach these through the members only when
// something is tapped, by which time init has filled them all.
class Gallery : public CZRUpdateLayer {
public:
    bool init() override;

private:
    void buildTexts(const Page& page);
    void buildWidgets(const Page& page);
    void buildPictures(const Page& page);
    void buildList(const Page& page);
    void buildPopup();
    void showPage(int index);
    // Works only once init has created the tip, which it does after the pages, so the builders may
    // call this from handlers but not directly.
    void say(const std::string& text) { m_Tips->setText(text, kGreen); }

    // In the order of the tabs' captions, since the index of a tab picks its page.
    std::vector<Node*> m_Pages;
    CZRTableView* m_List = nullptr;
    PopupScreen* m_Popup = nullptr;
    CZRTip* m_Tips = nullptr;
};

bool Gallery::init()
{
    const Page screen(this);
    // What a taller window has beyond the design height. The backgrounds and the list grow by it.
    const float extra = GetAdaptiveAddHeight();
    screen.area().panel({320, 480}, "new_ui/CommonBg.png", {640, 960 + extra});

    const std::string captions[] = {"Texts", "Widgets", "Pictures", "A very long list"};
    const auto tabs = screen.area(kKeepTop).add({100, 907}, TabBar::create(captions, {}));
    tabs->setChangeHandler([this](int index) { showPage(index); });
    Page(tabs->tab(1)).add({55, 22}, CountBadge::create()).z(2)->setCount(12);
    screen.area().panel({320, 445}, "new_ui/AchievementBG.png", {636, 875 + extra});

    // The order must match the captions above: the handler passes a tab's index straight to
    // showPage.
    for (const auto build :
         {&Gallery::buildTexts, &Gallery::buildWidgets, &Gallery::buildPictures, &Gallery::buildList}) {
        // The list grows with the window and so starts from the bottom; the other pages keep their
        // distance from the top, where the tabs are.
        const auto page = screen.area(build == &Gallery::buildList ? kKeepBottom : kKeepTop);
        (this->*build)(page);
        m_Pages.push_back(page);
    }
    // Has to wait for all pages, because it goes through m_Pages and also uses m_List, which
    // buildList sets.
    showPage(0);

    buildPopup();
    m_Tips = screen.add({}, CZRTip::create());
    screen.add({}, CZRScreenMask::create())->setMaskVisible(false);
    return true;
}

// The index must be that of a page. The rows slide in on every change of page, whether or not the
// list is the one shown.
void Gallery::showPage(int index)
{
    for (Node* page : m_Pages)
        page->setVisible(page == m_Pages[index]);
    m_List->slideRowsIn();
}

void Gallery::buildTexts(const Page& page)
{
    const uint16_t fonts[] = {5, 24, 41, 59, 74, 88, 108, 125, 142, 159, 176, 193, 210};
    // Three to a row, 200 apart, with 48 between rows: the fifth font, at i = 4, stands at (320,
    // 787). Fonts from 50 on show only digits, font 59 for instance 413.
    for (int i = 0; const uint16_t font : fonts) {
        page.text({120 + 200 * (i % 3), 835 - 48 * (i / 3)}, font, font < 50 ? "Hero 1280" : std::to_string(font * 7));
        ++i;
    }

    const Align aligns[] = {Align::TopLeft, Align::MiddleCenter, Align::BottomRight};
    // The upper row uses font 37 and the lower font 2, each with the same three alignments. The
    // box drawn behind has the size given to the text, so wrapping and alignment can be judged
    // against its edges.
    for (int i = 0; i < 6; ++i) {
        const auto box = page.group({120 + 200 * (i % 3), 520 - 150 * (i / 3)});
        box.add({}, DrawLine({0, 0, 0, 90}, {190, 140}));
        box.text({}, i < 3 ? 37 : 2, "Small heroes hatch from painted eggs.", {190, 140}, aligns[i % 3]);
    }

    // The same width limit for a short, a longer and a far longer text, to compare what fit makes
    // of them.
    for (int i = 0; const char* text : {"Fits", "Somewhat longer", "Very much longer than that"}) {
        const auto plate = page.picture({120 + 200 * i++, 240}, "new_ui/btn_21.png");
        plate.text(plate.middle(), 41, text).color(kGold).fit(130);
    }
}

void Gallery::buildWidgets(const Page& page)
{
    page.backButton([this] { say("Back"); }).get()->setPosition({80, 820});
    // m_Popup is still null while this page is built. The handler captures `this` and reads the
    // member at the tap, after buildPopup has run.
    page.button({240, 820}, "new_ui/btn_6.png", "Pop-up", [this] { m_Popup->setShow(true); });
    page.button({390, 820}, "new_ui/btn_5.png", "A longer caption", [this] { say(textOf(40083)); });
    page.button({540, 820}, "new_ui/btn_6.png", textOf(40365), {})->setUsable(false);

    page.picture({320, 730}, "new_ui/ResultPro_ExpBG.png");
    page.bar({320, 730}, "new_ui/ResultPro_ExpBal.png", 60).color({255, 239, 0});

    page.add({120, 660}, CountdownClock::create(59)).color(kGold)->start(3725);
    page.add({330, 660}, StarRow::create())->setStars(3, 1);
    // One, two and three digits, at x 470, 515 and 560, to see how the badge takes wider numbers.
    for (int i = 0; const int count : {3, 42, 100})
        page.add({470 + 45 * i++, 660}, CountBadge::create())->setCount(count);

    page.panel({320, 570}, "new_ui/PlayerInfoLvBG.png", {370, 54});
    const auto input = page.add({145, 555}, ZREditBox::create(330, 30, 5, 0, 25));
    input->SetCursorColor(kWhite);
    input->SetDefaultTextColor(kGrey);
    input->setDefaultText("Your name");
}

void Gallery::buildPictures(const Page& page)
{
    const auto heroes = CStaticDB::Instance()->getHeroInfos();
    // The first portrait gets id 0, which is no hero's; the others take entries 19, 38, 57 and 76,
    // so the table needs at least 77 heroes. The extras come in by steps: attribute from the third
    // portrait on, friend skill from the fourth, and stars on all but the fourth.
    for (int i = 0; i < 5; ++i) {
        const HeroPortrait::Extras extras{.attribute = i > 1, .friendSkill = i > 2, .stars = i != 3};
        page.add({84 + 118 * i, 805}, HeroPortrait::create(i ? heroes[i * 19].ID : 0, extras));
    }

    const uint16_t hero = heroes[20].ID;
    page.icon({150, 610}, Icon::HeroDisplay, hero);
    // One hero in six kinds of icon, three to a row: the fifth, at i = 4, stands at (450, 555).
    for (int i = 0; const Icon icon : {Icon::HeroCircle, Icon::HeroBubble, Icon::FriendSkill, Icon::AttackType,
                                       Icon::AttributeBall, Icon::HeroFrame}) {
        page.icon({340 + 110 * (i % 3), 670 - 115 * (i / 3)}, icon, hero);
        ++i;
    }

    // One reward of each kind from 1 to 8, and kind 4 twice with different ids. Fields left out
    // are zero.
    const T_RewardInfos rewards[] = {{1}, {2}, {3, 1, hero}, {4, 1, 1}, {4, 1, 10001}, {5}, {6}, {7}, {8}};
    // Five slots to a row, so the sixth reward, at i = 5, begins the second row at (84, 260).
    for (int i = 0; const T_RewardInfos& reward : rewards) {
        const auto slot = page.picture({84 + 118 * (i % 5), 410 - 150 * (i / 5)}, "new_ui/ActiveAwardItemBG.png");
        const auto icon = slot.picture(slot.middle());
        // The fragment mark is put on every icon, with its tag, before showReward gets the icon.
        icon.picture({42, 42}, "new_ui/HeroPatchIcon_2.png").tag(kFragmentMarkTag);
        showReward(icon, slot.text({slot.middle().x, -14}, 35).fit(110), static_cast<Reward>(reward.kind), reward.id);
        ++i;
    }
}

void Gallery::buildList(const Page& page)
{
    m_List = page.list({15, 30}, {610, 830 + GetAdaptiveAddHeight()}, {610, 120}, 30);
    // Fills a cell for every key at once. The handlers outlive this loop, so they hold their own
    // copy of the key; a reference would be dead by the time of a tap.
    for (const unsigned key : m_List->keys()) {
        const auto row = page.cell(m_List, key).rowButton({305, 60}, "new_ui/MinCopyCall_BG.png", [this, key] {
            say(fmt::format("Entered {}", key));
        });
        row.text({85, 30}, 39, fmt::format("Stage {}", key), {500, 50}, Align::Left);
        // The two numbers always add up to 3: key 6 gives 2 and 1. Four rows in a row thus show
        // every split.
        row.add({225, 30}, StarRow::create())->setStars(static_cast<int>(key % 4), static_cast<int>(3 - key % 4));
        row.button({-262, -20}, "new_ui/CopyInfo_Btn.png", [this, key] { say(fmt::format("About {}", key)); });
    }
}

// Hangs on the gallery itself and not on a page, so that changing the tab doesn't hide it. It
// starts hidden until the button among the widgets shows it.
void Gallery::buildPopup()
{
    m_Popup = Page(this).add({}, make<PopupScreen>()).hidden();
    const PopupFrame frame(m_Popup);
    frame.picture({320, 500}, "new_ui/PromptFrame_BG.png");
    frame.text({320, 635}, 44, textOf(40110)).color(kGold);
    frame.text({320, 410}, 41, textOf(40083), {500, 300}, Align::TopCenter);
    frame.button({320, 370}, "new_ui/btn_6.png", textOf(40007), &PopupScreen::close);
}

// Prepares by hand what the gallery needs without the game, and the order counts: the layout asks
// for the window's extra height, and the pictures read the hero table while the gallery is being
// built. Both must be ready before makeWithInit, and a scene must already be running to take the
// gallery in.
const Opener gallery("gallery", "the widget toolkit, in an empty scene", [](Words&) {
    CZRResolution::Instance()->init();
    CStaticDB::Instance()->loadAll();
    loadSheet("Pet/Pet_0.plist");
    director().runningScene()->addChild(makeWithInit<Gallery>());
});

} // namespace

} // namespace rehearsal
