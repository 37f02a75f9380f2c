/*
 * Drives a text box with simulated taps, typed text and keyboard events and checks what it holds,
 * shows and accepts. Typed text reaches the box only while its field has the keyboard: a tap
 * inside gives it, and a tap outside or a line break takes it away. Box and field are read
 * separately, because the field may show only the tail of the text held.
 */
#include "EngineTest.h"
#include "Toolkit.h"
#include "Utf8.h"
#include "ZREditBox.h"

namespace {

constexpr Vec2 kInside{150, 115};
constexpr Vec2 kOutside{500, 500};

class EditBoxTest : public EngineTest {
protected:
    static void type(std::string_view text) { director().typeText(text); }
    static void backspace() { director().releaseKey(Key::Backspace); }

    // Covers x 100 to 300 and y 100 to 130. It must be declared before field, which is found as
    // its first child while there is no background yet.
    ZREditBox* box = Page(scene()).add({100, 100}, ZREditBox::create(200, 30, 5, 0, 25));
    ZRTextField* field = static_cast<ZRTextField*>(box->children().front().get());
};

} // namespace

TEST_F(EditBoxTest, TheDefaultTextGivesWayAndComesBack)
{
    box->SetDefaultTextColor(kGrey);
    box->setDefaultText("Name");
    tap(kInside);
    EXPECT_EQ(box->GetText(), "");
    tap(kOutside);
    type("lost");
    EXPECT_EQ(box->GetText(), "Name");
    EXPECT_EQ(box->GetColor(), kGrey);

    finger().begin(kInside);
    finger().cancel();
    EXPECT_EQ(box->GetText(), "Name");

    tap(kInside);
    type("Mira\n");
    type("lost");
    EXPECT_EQ(box->GetText(), "Mira");
    EXPECT_EQ(box->GetColor(), kWhite);

    box->setDefaultText("Name");
    tap(kInside);
    type("Name");
    type("s");
    EXPECT_EQ(box->GetText(), "Names") << "typed by the player, it is no longer the default";
}

TEST_F(EditBoxTest, ACountTakesOnlyDigitsAndNoLeadingZero)
{
    box->setOnlyNum(true);
    box->setDefaultText("1");
    tap(kInside);
    type("a2");
    EXPECT_EQ(box->GetText(), "12");
    // A count keeps its default on a tap, hence "12". The third backspace meets an empty box.
    backspace();
    backspace();
    backspace();
    type("0070");
    EXPECT_EQ(box->GetText(), "70");
}

TEST_F(EditBoxTest, TheLimitCountsCharacters)
{
    box->setInputMaxLength(3);
    tap(kInside);
    // The three accepted characters take 3 + 2 + 1 bytes, so a limit in bytes would stop after the
    // first.
    for (const char* character : {"钻", "é", "a", "b"})
        type(character);
    EXPECT_EQ(box->GetText(), "钻éa");
}

TEST_F(EditBoxTest, ALongTextShowsItsTailInWholeCharacters)
{
    tap(kInside);
    for (int i = 0; i < 12; ++i)
        type("é钻a");
    while (!box->GetText().empty()) {
        ASSERT_TRUE(Utf8::isValid(field->text()));
        ASSERT_TRUE(box->GetText().ends_with(field->text()));
        ASSERT_LE(field->textSize().width, 200);
        // A shortened text must still fill more than 170 of the 200, so no more is cut than
        // needed.
        ASSERT_TRUE(field->text() == box->GetText() || field->textSize().width > 170);
        backspace();
    }
}

TEST_F(EditBoxTest, ANewSizeIsThatOfItsFieldAndBackground)
{
    box->SetBackground("new_ui/btn_2.png");
    box->ReSetSize({400, 60});
    const Node* background = box->children().front();
    EXPECT_EQ(background->contentSize(), Size(400, 60));
    // Only the new box reaches here: it ends at (500, 160), the old one at (300, 130).
    tap({450, 150});
    EXPECT_TRUE(field->hasKeyboard());
}

TEST_F(EditBoxTest, AHiddenOrLockedBoxTakesNothing)
{
    box->setVisible(false);
    tap(kInside);
    EXPECT_FALSE(field->hasKeyboard());

    box->setVisible(true);
    tap(kInside);
    EXPECT_TRUE(field->hasKeyboard());
    box->SetEditEnable(false);
    tap(kInside);
    EXPECT_FALSE(field->hasKeyboard());
}

TEST_F(EditBoxTest, TheTextRisesOverTheKeyboardAndReturns)
{
    field->keyboardWillShow({{{}, {640, 400}}, 0.2f});
    wait(0.3f);
    // The keyboard's top is at 400, and the field stops 10 above it.
    EXPECT_EQ(field->toWorldSpace({}), Vec2(110, 410));
    field->keyboardWillHide({{}, 0.2f});
    wait(0.3f);
    EXPECT_EQ(field->toWorldSpace({}), Vec2(110, 100));
}
