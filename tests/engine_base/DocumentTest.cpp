/*
 * Feeds the XML and JSON readers with sound, odd and broken text. Sound documents must give their
 * values, and a missing, mistyped or out-of-range value must give the caller's fallback. Broken or
 * too deeply nested text must be refused as a whole, with a single logged problem that names the
 * document. Nesting is tested on both sides of the limit, at 64 and 65 levels.
 */
#include "Files.h"
#include "Json.h"
#include "Random.h"
#include "Xml.h"

#include "LogCapture.h"

#include <gmock/gmock.h>

using namespace engine;
using namespace testing;

namespace {

// A count of zero or less gives an empty string.
std::string repeated(std::string_view text, int times)
{
    std::string all;
    while (times-- > 0)
        all += text;
    return all;
}

TEST(Xml, ReadsWhatIsThereAndFallsBackForTheRest)
{
    // Packs many legal oddities into one document: a byte order mark, a comment holding markup and
    // a lone quote, blanks around an equals sign, and a > inside a quoted value.
    const auto document = XmlDocument::parse("\xEF\xBB\xBF<?xml version=\"1.0\"?><!DOCTYPE a><!-- <b> it's -->"
                                             "<a n = ' 12 ' f=\"-.5\" big='99999999999' nan='nan' s='a>b&amp;&#x94BB;'>"
                                             "<b>two  blanks</b><c/><b><![CDATA[<raw>]]></b></a>",
                                             "test");
    const XmlElement root = document.root();
    EXPECT_EQ(root.getInt("n"), 12);
    EXPECT_EQ(root.getFloat("f"), -0.5f);
    // Too big for an int, so the fallback comes back rather than a cut-off number.
    EXPECT_EQ(root.getInt("big", 1), 1);
    EXPECT_EQ(root.getFloat("nan", 2), 2);
    EXPECT_EQ(root.getString("s"), "a>b&钻");
    EXPECT_THAT(root.children(), SizeIs(3));
    EXPECT_THAT(root.children("b"),
                ElementsAre(Property(&XmlElement::text, "two  blanks"), Property(&XmlElement::text, "<raw>")));
    // A missing child is an empty element that can be asked further, so chains need no checks.
    EXPECT_EQ(root.child("no").child("such").getInt("thing", 3), 3);
}

TEST(Xml, RefusesDamageAndDepthWithOneLine)
{
    constexpr int Many = 100'000;
    EXPECT_TRUE(XmlDocument::parse(repeated("<a>", 64) + repeated("</a>", 64), "test"));

    LogCapture log;
    // The long cases hide their depth. In <a x='/>'> the quoted /> looks like the end of the
    // element, and in <a><!--</a>--> the closing tag is only comment text, so a count that misread
    // either would stay low while the real nesting grows to 100,000.
    for (const std::string& text :
         {std::string(), std::string("plain words"), std::string("<a><b/>"), std::string("<a x='1"),
          std::string("<a></b>"), std::string("<a x='1' x='2'/>"), std::string("<a>\xF0</a>"),
          std::string("<?xml version='\xEF"), repeated("<a>", 65) + repeated("</a>", 65),
          // Depth in disguise
          repeated("<a x='/>'>", Many), repeated("<a><!--</a>-->", Many), repeated("<a><!--></a>-->", Many),
          repeated("<a>&#</a>#1;", Many), repeated("<a>\xF0</a>", Many), repeated("<a><?xml version='?></a>'?>", Many),
          "<a " + repeated("x='1' ", Many) + "/>"}) {
        EXPECT_FALSE(XmlDocument::parse(text, "hostile.xml")) << text.substr(0, 30);
        EXPECT_THAT(log.takeProblems(), ElementsAre(HasSubstr("hostile.xml"))) << text.substr(0, 30);
    }
    EXPECT_FALSE(XmlDocument::load("absent.xml"));
    EXPECT_THAT(log.problems, ElementsAre(HasSubstr("absent.xml")));
}

TEST(Xml, NoMutilationOfARealFileCrashes)
{
    const std::string sound = Files::read("words.xml").value();
    const LogCapture log;
    // The fixed seed makes a failing round repeatable.
    Random random(1);
    for (int round = 0; round < 500; ++round) {
        std::string text = sound;
        // Makes one to three changes: round 0 makes one, round 2 makes three. The result of
        // parsing is ignored, because a changed file may still be valid.
        for (int change = 0; change <= round % 3; ++change)
            text[random.below(static_cast<int>(text.size()))] = "<>/&#;'\"=!?-[ \xE9"[random.below(15)];
        XmlDocument::parse(text, "test");
    }
}

TEST(Json, MembersOfAnotherKindGiveTheFallback)
{
    const Json json =
        parseJson(R"({"n": 3, "f": 0.5, "huge": 1e300, "s": "[[\"[", "b": true, "list": [1]})", "test").value();
    EXPECT_EQ(jsonInt(json, "n"), 3);
    EXPECT_EQ(jsonFloat(json, "f"), 0.5f);
    // 1e300 is a valid JSON number but fits neither an int nor a float, so both getters fall back.
    EXPECT_EQ(jsonInt(json, "huge", 1), 1);
    EXPECT_EQ(jsonFloat(json, "huge", 1), 1);
    EXPECT_EQ(jsonString(json, "n", "none"), "none");
    EXPECT_TRUE(jsonBool(json, "b"));
    EXPECT_TRUE(jsonArray(json, "s").empty());
    EXPECT_EQ(jsonInt(jsonArray(json, "list"), "n", 4), 4);
}

TEST(Json, RefusesDamageAndDepthWithOneLine)
{
    // The 99 brackets inside the string must not count towards the depth, which is exactly 64
    // here.
    EXPECT_TRUE(parseJson(repeated("[", 64) + '"' + repeated("[", 99) + '"' + repeated("]", 64), "test"));

    LogCapture log;
    // In the last text each string holds an escaped quote and a bracket; taking that quote for the
    // string's end would make the bracket seem to close the array.
    for (const std::string& text : {std::string(), std::string("{\"a\": [1, 2"), std::string("[1e999]"),
                                    repeated("[", 65) + repeated("]", 65), repeated(R"(["\"]",)", 100'000)}) {
        EXPECT_FALSE(parseJson(text, "hostile.json"));
        EXPECT_THAT(log.takeProblems(), ElementsAre(HasSubstr("hostile.json")));
    }
}

} // namespace
