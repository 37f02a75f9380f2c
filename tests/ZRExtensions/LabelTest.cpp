/*
 * Checks labels and the stack of short-lived tips: font sizes, shrinking, wrapping, alignment and
 * fading. A label keeps its font's scale and any shrinking on an inner node, which the tests read
 * through inner(), while textSize() gives the resulting width. The tip test moves time on with
 * wait and compares a snapshot of the tips at each stop.
 */
#include "EngineTest.h"
#include "LogCapture.h"
#include "Toolkit.h"
#include "ZRTip.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using LabelTest = EngineTest;

/// The tips that show, from the bottom up, as "text y opacity".
std::vector<std::string> shownTips(const CZRTip* tips)
{
    // Sorting by height gives the bottom-up order. Two tips at one height would overwrite each
    // other, so a missing line can also mean an overlap.
    std::map<float, std::string> byHeight;
    for (Node* child : tips->children().front()->children())
        if (const auto* label = static_cast<CZRLabelFont*>(child); label->isVisible())
            byHeight[label->position().y] =
                fmt::format("{} {} {}", label->getText(), label->position().y, label->opacity());

    std::vector<std::string> lines;
    for (const auto& [height, line] : byHeight)
        lines.push_back(line);
    return lines;
}

} // namespace

TEST_F(LabelTest, EveryIdHasItsFontAndSize)
{
    LogCapture log;
    for (uint16_t id = 1; id <= 216; ++id)
        CZRLabelFont::create(id, "1");
    EXPECT_THAT(log.problems, IsEmpty());

    const std::pair<uint16_t, float> scales[] = {{17, 0.05f},     {32, 2.1f},      {36, 21 / 32.f},  {37, 0.6875f},
                                                 {54, 23 / 32.f}, {97, 42 / 64.f}, {100, 15 / 64.f}, {216, 42 / 64.f}};
    for (const auto& [id, scale] : scales)
        EXPECT_FLOAT_EQ(CZRLabelFont::create(id, "1")->inner()->scale(), scale) << id;

    // Id 217 is just past the known ones: it is logged but still draws its text.
    EXPECT_GT(CZRLabelFont::create(217, "1")->textSize().width, 0);
    EXPECT_EQ(log.problems.size(), 1u);
}

TEST_F(LabelTest, ATextShrinksOnlyAsFarAsItMust)
{
    CZRLabelFont* label = CZRLabelFont::create(44, "Hero");
    label->setAdaptiveWidth(120);
    EXPECT_EQ(label->inner()->scale(), 1);
    label->setString("A much longer name");
    // Between 110 and 120: within the limit, but not shrunk much further than needed.
    EXPECT_NEAR(label->textSize().width, 115, 5);

    // A bounce doesn't undo it.
    add(label)->run(sequence(scaleTo(0.1f, 1.1f), scaleTo(0.1f, 1)));
    // Longer than the bounce, which ends with the outer scale at 1; shrinking kept there would be
    // lost.
    wait(0.3f);
    EXPECT_NEAR(label->textSize().width, 115, 5);

    label->setString(std::string(2000, 'W'));
    EXPECT_GT(label->inner()->scale(), 0);
    label->setString("Hero");
    EXPECT_EQ(label->inner()->scale(), 1);
}

TEST_F(LabelTest, ATextWrapsAndIsAlignedInItsBoxAtAnySize)
{
    for (const uint16_t font : {34, 49}) {
        const auto textIn = [&](Align align) {
            const auto label =
                Page(scene()).text({}, font, "one two three four five six seven eight", {200, 400}, align);
            return label->inner()->boundingBox();
        };
        const Rect topLeft = textIn(Align::TopLeft);
        EXPECT_NEAR(topLeft.size.width, 170, 30);
        // The label's origin is the middle of its 200 x 400 box, so the edges lie at -100 and 100
        // across and at -200 and 200 upwards.
        EXPECT_NEAR(topLeft.left(), -100, 0.01);
        EXPECT_NEAR(topLeft.top(), 200, 0.01);
        EXPECT_NEAR(textIn(Align::BottomCenter).bottom(), -200, 0.01);
        EXPECT_NEAR(textIn(Align::Right).right(), 100, 0.01);
        EXPECT_NEAR(textIn(Align::Right).middle().y, 0, 0.01);
    }
}

TEST_F(LabelTest, ALongCaptionStaysOnItsButton)
{
    CZRButton* button = Page(scene()).button({}, "new_ui/btn_6.png", "Event dungeons", {});
    EXPECT_LT(button->caption()->textSize().width, button->getButtonSize().width);
}

TEST_F(LabelTest, TipsStackFadeAndMakeWayForNewOnes)
{
    CZRTip* tips = add(CZRTip::create());
    tips->setText("a", kGreen);
    wait(1.6f);
    tips->setText("b", kGreen);
    EXPECT_THAT(shownTips(tips), ElementsAre("b 600 255", "a 640 192"));

    // No time passes between b, c and d, so they fade together: 64 is left after 2.6 s and nothing
    // after 2.75 s. A new tip enters at 600 and lifts the others by 40.
    tips->setText("c", kGreen);
    tips->setText("d", kGreen);
    wait(1.4f);
    EXPECT_THAT(shownTips(tips), ElementsAre("d 600 255", "c 640 255", "b 680 255"));
    wait(1.2f);
    EXPECT_THAT(shownTips(tips), ElementsAre("d 600 64", "c 640 64", "b 680 64"));
    wait(0.15f);
    EXPECT_THAT(shownTips(tips), IsEmpty());
}
