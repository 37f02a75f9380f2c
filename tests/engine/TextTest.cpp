/*
 * Checks how text is broken into lines, aligned, drawn and typed, and what is shown when fonts are
 * broken. Layout tests use EvenFont, whose even measures allow counting by hand, and turn the
 * result back into text with a mark at each new line. Drawing tests put one label in the middle of
 * the scene with alone() and measure the lit pixels with lightArea(). Tests with damaged fonts put
 * files into the temporary folder and then expect both legible output and a single line in the
 * log.
 */
#include "BitmapLabel.h"
#include "EngineTest.h"
#include "LogCapture.h"
#include "Sprite.h"
#include "TemporaryFolder.h"
#include "TextField.h"
#include "Utf8.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

constexpr std::string_view kGameFont = "myfont/gamefont02.fnt";

/// Every glyph is 10 wide, every line 20 high; "AV" is kerned by -3.
class EvenFont : public Font {
    // The reference points to a member, so it stays valid as long as the font does.
    const Glyph& glyph(char32_t) override { return m_Glyph; }
    float kerning(char32_t first, char32_t second) override { return first == U'A' && second == U'V' ? -3 : 0; }
    float lineHeight() const override { return 20; }

    Glyph m_Glyph{.advance = 10};
};

/// The text with "|" wherever a new line begins.
std::string wrapped(std::string_view text, float width)
{
    EvenFont font;
    TextLayout layout;
    layout.arrange(text, font, {.wrapWidth = width});
    std::string result;
    // This works only while the layout keeps one entry per decoded character, blanks and line ends
    // included. A line end belongs to the line it closes, so the mark follows it.
    for (size_t index = 0; const char32_t character : Utf8::decode(text)) {
        if (index > 0 && layout.characters()[index].pen.y != layout.characters()[index - 1].pen.y)
            result += '|';
        Utf8::append(result, character);
        ++index;
    }
    return result;
}

class Text : public EngineTest {
protected:
    /// Round the light pixels of the screen, in its pixels with y up.
    static Rect lightArea()
    {
        const Image image = director().takePicture();
        Vec2 low{1e6f, 1e6f}, high;
        for (int y = 0; y < image.height; ++y) {
            for (int x = 0; x < image.width; ++x) {
                // Picture rows count from the top, so the row is turned round to get y up. Only
                // green is tested, which makes pure red count as dark; the test of character
                // sprites depends on that.
                if (image.at(x, image.height - 1 - y).g < 128)
                    continue;
                low = {std::min<float>(low.x, x), std::min<float>(low.y, y)};
                // The upper bounds lie one past the last light pixel, so a single pixel measures 1
                // x 1.
                high = {std::max<float>(high.x, x + 1), std::max<float>(high.y, y + 1)};
            }
        }
        return {low, {high.x - low.x, high.y - low.y}};
    }

    template <class T>
    static T* alone(T* label)
    {
        // Labels of earlier rounds have to go first, or their pixels would widen the measured
        // area.
        scene()->removeAllChildren();
        label->setPosition({320, 480});
        return add(label);
    }

    TemporaryFolder folder;
    LogCapture log;
};

// Blanks at a line's end do not count: "one two" fills 70 exactly and its blank hangs over, while
// at 69 "two" moves down. "hp x-" would fit into 50, but the hyphen before a digit is a minus and
// stays with its number. The comma may not begin a line, so it draws the character before it
// along, and 100 is not split though two of its digits would fit. Even a width of 1 leaves one
// character per line.
TEST(TextLayout, WrapsWhereAReaderExpectsIt)
{
    const std::tuple<std::string_view, float, std::string_view> cases[] = {
        {"one two three", 0, "one two three"},
        {"one two three", 70, "one two |three"},
        {"one two three", 69, "one |two |three"},
        {"one     two", 40, "one     |two"},
        {"unbreakable", 40, "unbr|eaka|ble"},
        {"a well-known", 80, "a well-|known"},
        {"hp x-50", 50, "hp |x-50"},
        {"a\n\nb", 0, "a\n|\n|b"},
        {"英雄从蛋里", 30, "英雄从|蛋里"},
        {"英雄从，蛋", 30, "英雄|从，蛋"},
        {"获得100金", 40, "获得|100金"},
        {"abc", 1, "a|b|c"},
    };
    for (const auto& [text, width, expected] : cases)
        EXPECT_EQ(wrapped(text, width), expected);
}

// "AV AV" is 17 + 10 + 17 = 44 wide, and the blank and "x" would exceed 50. Aligned right, the
// first line starts at 50 - 44 = 6 and the "x" at 40. The two lines take the lowest 40 of the box,
// and a pen stands at the top of its line, hence 40 and 20.
TEST(TextLayout, AlignsEachLineInTheBoxWithoutTheBlanksAtItsEnd)
{
    EvenFont font;
    TextLayout layout;
    layout.arrange("AV AV x", font, {50, {50, 100}, HAlign::Right, VAlign::Bottom});
    EXPECT_EQ(layout.textSize(), Size(44, 40));
    EXPECT_EQ(layout.size(), Size(50, 100));
    EXPECT_EQ(layout.characters().front().pen, Vec2(6, 40));
    EXPECT_EQ(layout.characters().back().pen, Vec2(40, 20));

    // The same layout is used again, so nothing of the earlier text may remain in its size.
    layout.arrange("", font, {});
    EXPECT_EQ(layout.size(), Size());
}

TEST_F(Text, CapitalsOfEveryFontStandInTheMiddleOfTheirLabel)
{
    for (const std::string name : {"gamefont01", "gamefont02", "gamefont04", "gamefont05", "gamefont_num"}) {
        alone(BitmapLabel::create("HH", "myfont/" + name + ".fnt"));
        EXPECT_LE(lightArea().middle().distanceTo({320, 480}), 1.5f) << name;
    }
    for (const std::string name : {"ArialRoundedMTBold", "Arial", "unknown"}) {
        for (const float size : {21.6f, 192.f}) {
            alone(TextLabel::create("HH", name, size));
            EXPECT_LE(lightArea().middle().distanceTo({320, 480}), 1.5f) << name << size;
        }
    }
    // An unknown font name is answered with another font and is not a problem worth logging.
    EXPECT_THAT(log.problems, IsEmpty());
}

TEST_F(Text, ACharacterThatTheFontLacksStillShowsInItsLine)
{
    // From the first text font, from its fallback, from none, and a byte that is no character.
    for (const std::string_view text : {"H", "龙", "\U0001F600", "\xFF"}) {
        const Label* label = alone(BitmapLabel::create(text, "myfont/ColorNum.fnt"));
        EXPECT_GT(label->contentSize().width, 30) << text;
        EXPECT_LE(lightArea().middle().distanceTo({320, 480}), 6) << text;
    }
}

// The labels mix glyphs from bitmap fonts with ones made from text fonts, so one call is possible
// only if nothing has to be switched between the two sorts.
TEST_F(Text, LabelsOfAllKindsShareOneDrawCall)
{
    alone(BitmapLabel::create("Gold 龙", kGameFont));
    add(TextLabel::create("Gold 龙", "Arial", 30));
    add(BitmapLabel::create("123", "myfont/ColorNum.fnt"));
    director().draw(); // makes room for them, which may take a call
    EXPECT_EQ(director().draw(), 1);
}

TEST_F(Text, AFinerScreenGetsFinerGlyphsInTheSamePlaces)
{
    Label* coarse = TextLabel::create("Wavy text", "Arial", 100);
    // Halving the design size puts 2 pixels on each point. The first label is made before and the
    // second after, so their sizes in points agree while the glyph pictures differ by a factor of
    // 2.
    director().setDesignSize({320, 480});
    Label* fine = TextLabel::create("Wavy text", "Arial", 100);

    EXPECT_EQ(fine->contentSize(), coarse->contentSize());
    EXPECT_NEAR(fine->characterSprite(0)->picture().size.width / coarse->characterSprite(0)->picture().size.width, 2,
                0.1);
}

// Index 2 lies past the two letters and gives null. Asking twice gives the same sprite, and making
// it must not move a pixel. Turned red, the second letter drops out of lightArea(), so the light
// ends left of the middle at 320. A new text discards the sprite with its colour, so the pointer
// must not be used after setText().
TEST_F(Text, ACharacterBecomesASpriteOnlyWhenAskedAndUntilTheTextChanges)
{
    Label* label = alone(BitmapLabel::create("HH", kGameFont));
    const Rect whole = lightArea();
    EXPECT_THAT(label->children(), IsEmpty());
    EXPECT_EQ(label->characterSprite(2), nullptr);

    Sprite* second = label->characterSprite(1);
    EXPECT_EQ(label->characterSprite(1), second);
    EXPECT_EQ(lightArea(), whole);
    second->setColor(kRed);
    EXPECT_LE(lightArea().right(), 320);

    label->setText("H");
    label->setText("HH");
    EXPECT_EQ(lightArea(), whole);
}

TEST_F(Text, ABadBitmapFontGivesOneLineAndReadableText)
{
    const std::string head = "info size=32\ncommon lineHeight=37\npage id=0 file=\"gamefont02_0.png\"\n";
    // Character 72 is "H", the letter shown below. After an empty file and one of stray bytes come
    // a line cut short, a place where x + width is 4000000000 and exceeds a signed 32 bit number,
    // a negative width, a page that is not listed and a picture that does not exist.
    const std::string files[] = {
        "",
        std::string(5000, '\xFF'),
        head + "char id=72 x=1 y=1 wid",
        head + "char id=72 x=2000000000 y=1 width=2000000000 height=9 xadvance=9 page=0\n",
        head + "char id=72 x=9 y=9 width=-5 height=9 xadvance=9 page=0\n",
        head + "char id=72 x=1 y=1 width=9 height=9 xadvance=9 page=7\n",
        "page id=0 file=\"nowhere.png\"\nchar id=72 x=1 y=1 width=9 height=9 xadvance=9 page=0\n",
    };
    for (const std::string& file : files) {
        folder.provide("myfont/bad.fnt", file);
        // This label is thrown away; it is there to show that a second use of the same bad font
        // adds no second line.
        BitmapLabel::create("once", "myfont/bad.fnt");
        alone(BitmapLabel::create("H", "myfont/bad.fnt"));
        EXPECT_GT(lightArea().size.height, 15);
        EXPECT_THAT(log.takeProblems(), ElementsAre(HasSubstr("bad.fnt"))) << file;
    }
    alone(BitmapLabel::create("H", "myfont/absent.fnt"));
    EXPECT_THAT(log.problems, ElementsAre(HasSubstr("absent.fnt is missing")));
}

TEST_F(Text, ABadTextFontOrListGivesOneLineAndSomethingToSee)
{
    // The first 300 bytes keep the start of the font but not its glyphs, so the damage lies behind
    // a beginning that looks right.
    folder.provide("fonts/Baloo2-Bold.ttf", Files::read("fonts/Baloo2-Bold.ttf")->substr(0, 300));
    alone(TextLabel::create("H", "Arial", 30));
    EXPECT_GT(lightArea().size.height, 15);
    EXPECT_THAT(log.takeProblems(), ElementsAre(HasSubstr("Baloo2-Bold.ttf")));

    folder.provide("fonts/fonts.xml", "<fonts><font");
    alone(TextLabel::create("H H", "Arial", 30));
    EXPECT_GT(lightArea().size.height, 15);
    // Impossible sizes are put up with silently: the single line expected afterwards is the one
    // about the list.
    for (const float size : {0.f, -3.f, 1e9f, NAN})
        alone(TextLabel::create("H", "Arial", size));
    EXPECT_THAT(log.takeProblems(), ElementsAre(HasSubstr("fonts.xml")));
}

// Typing goes nowhere until the field has the keyboard. Backspace removes the whole "é", which
// takes two bytes, and the line end gives the keyboard back, so the letters after it are dropped.
TEST_F(Text, AFieldTakesWholeCharactersUntilEnterOrItsExit)
{
    TextField* field = add(TextField::create("Arial", 30));
    director().typeText("unheard");
    ASSERT_TRUE(field->attachWithIME());
    director().typeText("a龙é");
    director().releaseKey(Key::Backspace);
    director().typeText("!\nlost");
    EXPECT_EQ(field->shownText(), "a龙!");
    EXPECT_FALSE(field->hasKeyboard());

    field->attachWithIME();
    // A field that leaves the scene must give up the keyboard, or typing would go to a node about
    // to be destroyed.
    field->removeFromParent();
    EXPECT_EQ(TextReceiver::current(), nullptr);
}

// Returning true tells the field that the input is dealt with, so its text stays as it was. For a
// deletion the delegate is given the character that would go, whole and not just its last byte.
TEST_F(Text, ADelegateThatHandlesTypingLeavesTheFieldAlone)
{
    struct : TextFieldDelegate {
        bool onTextFieldInsertText(TextField*, std::string_view text) override { return note("+", text); }
        bool onTextFieldDeleteBackward(TextField*, std::string_view text) override { return note("-", text); }
        bool note(const char* sign, std::string_view text)
        {
            heard.append(sign).append(text);
            return true;
        }
        std::string heard;
    } delegate;
    TextField* field = add(TextField::create("Arial", 30));
    field->setDelegate(&delegate);
    field->setText("a龙");
    field->attachWithIME();

    director().typeText("b");
    director().releaseKey(Key::Backspace);
    EXPECT_EQ(delegate.heard, "+b-龙");
    EXPECT_EQ(field->text(), "a龙");
}

} // namespace
