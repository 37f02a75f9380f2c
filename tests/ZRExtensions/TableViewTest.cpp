/*
 * Checks the table view: keys and their cells, scrolling, snapping, flings, clicks on rows and
 * what gets drawn. A list starts with the keys 0, 1, 2 and so on from the top down. Its content
 * offset is lowest at the start, the view's height less the content's, and rises to 0 at the end;
 * many of the expected numbers follow from that.
 */
#include "EngineTest.h"
#include "Toolkit.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

class TableViewTest : public EngineTest {
protected:
    /// The keys from the top down, after a look at whether each cell stands where its key says.
    static CZRTableView::Keys checkedKeys(const CZRTableView* list)
    {
        // An equal number of children shows that no cell of a removed key is left behind. Heights
        // count from the bottom: of four rows of 100, the first stands at 300 and the last at 0.
        const size_t count = list->keys().size();
        EXPECT_EQ(list->container()->children().size(), count);
        for (size_t index = 0; index < count; ++index)
            EXPECT_EQ(list->getCellContent(list->keys()[index])->position(), Vec2(0, 100 * (count - 1 - index)));
        return list->keys();
    }

    Page page{scene()};
};

struct Painter : Node {
    void draw(Renderer&, const Transform&, Rgba) override { drawn = true; }
    bool drawn = false;
};

} // namespace

TEST_F(TableViewTest, CellsFollowTheirKeys)
{
    CZRTableView* list = page.list({}, {300, 250}, {300, 100}, 3);
    const Node* kept = list->getCellContent(1);
    constexpr unsigned kLargest = 0xFFFFFFFF;

    // The answer names just the keys that had no cell before, which are those whose cells still
    // need filling. Key 1 keeps its cell, and the largest unsigned value is a key like any other.
    EXPECT_THAT(list->updateContent({kLargest, 1, 7, 0}), ElementsAre(kLargest, 7));
    EXPECT_THAT(checkedKeys(list), ElementsAre(kLargest, 1, 7, 0));
    EXPECT_TRUE(list->push_front(5) && list->push_back(6) && list->insertContent(1, 8) && list->deleteContent(7));
    // Refused in turn: 5 is there already, 2 is not there to insert after, 6 is there already, and
    // 7 has just been deleted.
    EXPECT_FALSE(list->push_back(5) || list->insertContent(2, 9) || list->insertContent(1, 6) ||
                 list->deleteContent(7));
    EXPECT_THAT(checkedKeys(list), ElementsAre(5, kLargest, 1, 8, 0, 6));
    EXPECT_EQ(list->getCellContent(1), kept);
    EXPECT_EQ(list->getCellContent(2), nullptr);
}

TEST_F(TableViewTest, OnlyAnotherNumberOfKeysReturnsToTheStart)
{
    CZRTableView* list = page.list({}, {300, 250}, {300, 100}, 4);
    list->scrollToFraction(1);
    // Four keys again, so the list stays at its end, offset 0. The fifth key makes the content 500
    // high and sends the list back to 250 - 500 = -250.
    list->updateContent({3, 2, 1, 0});
    EXPECT_EQ(list->contentOffset().y, 0);
    list->push_back(4);
    EXPECT_EQ(list->contentOffset().y, -250);
}

TEST_F(TableViewTest, RowsEndInTheirPlacesThoughKeysChangeWhileTheySlideIn)
{
    CZRTableView* list = page.list({}, {300, 250}, {300, 100}, 4);
    list->slideRowsIn();
    frames(2);
    EXPECT_LT(list->getCellContent(0)->position().x, list->getCellContent(3)->position().x);
    // Deleting in the middle of the slide moves the rows below the gap, and they must still end at
    // x = 0 and at their new heights.
    list->deleteContent(2);
    wait(0.5f);
    EXPECT_THAT(checkedKeys(list), ElementsAre(0, 1, 3));
}

TEST_F(TableViewTest, ItSnapsOnInTheDirectionOfTheLastMovement)
{
    const struct {
        // A shift of 15 falls back to the cell it came from, while 35 goes on to the next. The
        // last case stops at 250 - 1000 = -750, since the end comes before the next cell edge at
        // -800.
        float from, to, rest;
    } cases[] = {{-200, -250, -300}, {-300, -250, -200}, {-200, -215, -200}, {-200, -235, -300}, {-700, -745, -750}};

    CZRTableView* strip = page.strip({100, 100}, {250, 100}, {100, 100}, 10);
    strip->setRule(true);
    for (const auto& [from, to, rest] : cases) {
        strip->setContentOffset({from, 0});
        finger().begin({200, 150});
        finger().move({200 + to - from, 150});
        // The finger rests before it lifts, so that the drag does not end in a fling.
        wait(0.2f);
        finger().end({200 + to - from, 150});
        wait(1);
        EXPECT_EQ(strip->contentOffset().x, rest) << from << " to " << to;
    }
}

TEST_F(TableViewTest, AFlingGoesOnAndComesToRestWithinTheEnds)
{
    CZRTableView* list = page.list({}, {300, 500}, {300, 100}, 20);
    drag({100, 100}, {100, 260});
    wait(3);
    // The start is 500 - 2000 = -1500. The finger moves the content by 160 and the fling adds
    // about 180. The second drag would pass the start, so the list must settle exactly there.
    EXPECT_NEAR(list->contentOffset().y, -1500 + 160 + 180, 10);
    drag({100, 450}, {100, 50}, 2);
    wait(3);
    EXPECT_EQ(list->contentOffset(), Vec2(0, -1500));
}

TEST_F(TableViewTest, ARowIsClickedOnlyByATapOnItsVisiblePart)
{
    std::vector<std::string> heard;
    CZRTableView* list = page.list({0, 300}, {300, 200}, {300, 100}, 4);
    for (const unsigned key : list->keys())
        page.cell(list, key)
            .rowButton({150, 50}, "new_ui/MinCopyCall_BG.png", [&, key] { heard.push_back(std::to_string(key)); })
            .button({100, 0}, "new_ui/CopyInfo_Btn.png", [&] { heard.emplace_back("info"); });

    // The view shows heights 300 to 500, with row 0 above row 1. The second tap falls where row 2
    // lies cut off, the third on the info button inside row 0, which keeps the click from the row,
    // and the drag scrolls instead of clicking.
    tap({50, 350});
    tap({50, 250});
    tap({250, 450});
    drag({50, 330}, {50, 400});
    EXPECT_THAT(heard, ElementsAre("1", "info"));
    EXPECT_GT(list->fraction(), 0);
}

TEST_F(TableViewTest, CellsFarOutOfSightAreNotDrawn)
{
    CZRTableView* list = page.list({0, 300}, {300, 150}, {300, 100}, 6);
    std::vector<Painter*> painters;
    for (const unsigned key : list->keys())
        painters.push_back(page.cell(list, key).add({}, make<Painter>()));

    // Row 2 begins 50 below the view and is still drawn; row 3 begins 150 below it and is not.
    director().draw();
    for (size_t row = 0; row < painters.size(); ++row)
        EXPECT_EQ(painters[row]->drawn, row < 3) << row;
}
