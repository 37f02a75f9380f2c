/*
 * Checks drawing by reading back pixels: sprites, layers, clips, slices, render textures and
 * grids, then how pictures are found, cached, batched and moved out of graphics memory. Drawing
 * makes small pictures with a marked corner, so that a wrong turn, mirroring or scale shows as a
 * wrong colour. Crowd builds on it with far more pictures than fit, each in a colour computed from
 * its number, so that a mixed-up picture can be told from the right one. Heights in the scene
 * count from the bottom, rows in an Image from the top.
 */
#include "Engine.h"
#include "EngineTest.h"
#include "GridNode.h"
#include "LogCapture.h"
#include "Random.h"
#include "RenderTexture.h"
#include "TemporaryFolder.h"
#include "TextureMemory.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

constexpr Rgba kDark{0, 0, 0};
constexpr Rgba kAllRed{255, 0, 0};
constexpr Rgba kAllBlue{0, 0, 255};

struct Drawing : EngineTest {
    /// 40 x 40; the upper left quarter has the first colour.
    std::string png(Rgba corner, Rgba rest)
    {
        Image image{40, 40};
        // index / 40 is the row counted from the top and index % 40 the column, so the first
        // colour fills columns and rows 0 to 19.
        for (int index = 0; index < 40 * 40; ++index)
            image.pixels.push_back(index % 40 < 20 && index / 40 < 20 ? corner : rest);
        image.savePng(folder.path("made.png"));
        return *Files::read(folder.path("made.png"));
    }

    static Sprite* addSprite(std::string_view name, Vec2 position = {100, 100})
    {
        Sprite* sprite = add(Sprite::create(name));
        sprite->setPosition(position);
        return sprite;
    }

    TemporaryFolder folder;
    LogCapture log;
};

TEST_F(Drawing, APictureStandsUprightRoundItsPositionAndMirrorsAlone)
{
    // The ending says nothing about the format, so the picture has to be recognised by its
    // content. Centred on (100, 100) it covers 80 to 119 both ways.
    folder.provide("odd.ending", png(kAllRed, kAllBlue));
    Sprite* sprite = addSprite("odd.ending");
    EXPECT_EQ(colorAt(80, 119), kAllRed);
    EXPECT_EQ(colorAt(119, 80), kAllBlue);
    EXPECT_EQ(colorAt(79, 119), kDark);

    // The small layer lies in the lower left corner, from 80 to 84. Mirroring the sprite must not
    // carry it to the right side.
    sprite->addChild(ColorLayer::create({}, {5, 5}));
    sprite->setFlippedX(true);
    EXPECT_EQ(colorAt(119, 119), kAllRed);
    EXPECT_EQ(colorAt(82, 82), Rgba{});
}

TEST_F(Drawing, NegativeZLiesBehindTheParentAndOpacityCascadesOnlyOnRequest)
{
    ColorLayer* parent = add(ColorLayer::create(kAllRed, {50, 50}));
    parent->addChild(ColorLayer::create(kAllBlue, {90, 90}), -1);
    EXPECT_EQ(colorAt(10, 10), kAllRed);
    // Without the cascade only the parent fades, which uncovers the child behind it. With it the
    // child vanishes too.
    parent->setOpacity(0);
    EXPECT_EQ(colorAt(10, 10), kAllBlue);
    parent->setCascadeOpacity(true);
    EXPECT_EQ(colorAt(10, 10), kDark);
}

TEST_F(Drawing, ClipsNestAndOneOfNoHeightShowsNothing)
{
    Node* outer = add(Node::create());
    Node* inner = Node::create();
    outer->addChild(inner);
    inner->addChild(ColorLayer::create(kAllRed));
    outer->setContentSize({100, 300});
    inner->setContentSize({300, 100});
    outer->setClipsChildren(true);
    inner->setClipsChildren(true);
    // Only the square of 100 x 100 common to both clips shows. The next two points each lie inside
    // one clip and outside the other.
    EXPECT_EQ(colorAt(99, 99), kAllRed);
    EXPECT_EQ(colorAt(100, 50), kDark);
    EXPECT_EQ(colorAt(50, 100), kDark);
    inner->setPositionY(50);
    // A height of 0 must clip everything away and not be taken for a clip that is not set.
    inner->setContentSize({300, 0});
    EXPECT_EQ(colorAt(50, 60), kDark);
}

TEST_F(Drawing, ANineSliceKeepsItsCorners)
{
    folder.provide("frame.png", png(kAllRed, kAllBlue));
    // The upper left corner keeps its 25 x 25 pixels at their own size, so the change of colour
    // stays 20 from the edges. At 18 the picture is red and at 22 blue; a stretched corner would
    // move that border.
    add(NineSlice::create("frame.png", {400, 400}, {{25, 25, 5, 5}}))->setPosition({200, 200});
    EXPECT_EQ(colorAt(18, 382), kAllRed);
    EXPECT_EQ(colorAt(22, 382), kAllBlue);
    EXPECT_EQ(colorAt(18, 377), kAllBlue);
}

TEST_F(Drawing, AnErasingSpriteCutsAHoleIntoARenderTexture)
{
    add(ColorLayer::create({}));
    RenderTexture* dim = add(RenderTexture::create({640, 960}));
    dim->setPosition({320, 480});
    Sprite* hole = Sprite::create(whitePicture());
    hole->setPosition({100, 800});
    hole->setScale(50);
    hole->setBlend(Blend::Erase);
    // Erasing takes away the dimming itself, so the white layer below shows in full.
    dim->render({0, 0, 0, 128}, hole);
    EXPECT_EQ(colorAt(100, 800), Rgba{});
    // This is the hole's height mirrored, 960 - 800, so a texture drawn upside down would show
    // here. Black at 128 of 255 leaves 127 of the white.
    EXPECT_NEAR(colorAt(100, 160).r, 127, 2);
}

TEST_F(Drawing, AGridShakesWhatIsInItUntilItsActionEnds)
{
    GridNode* grid = add(GridNode::create());
    grid->addChild(ColorLayer::create(kAllRed, {200, 200}));
    // Taken before the action starts. The last comparison is exact, so the grid must leave nothing
    // behind once it ends.
    const auto still = director().takePicture().pixels;
    grid->run(shakyGrid(0.5f, 16, 8));
    frames();
    EXPECT_TRUE(director().takePicture().pixels != still);
    wait(0.5f);
    EXPECT_TRUE(director().takePicture().pixels == still);
}

TEST_F(Drawing, ManyFilesColoursAndBlendsShareOneCall)
{
    for (const char* name :
         {"new_ui/btn_5.png", "new_ui/btn_6.png", "Pet/PetIcon_26.png", "new_ui/PromptFrame_BG.png"}) {
        // Each sprite adds its colour while the layer after it blends as usual, so the blend
        // changes eight times within one call.
        addSprite(name)->setBlend(Blend::Add);
        add(ColorLayer::create(kAllRed));
    }
    director().draw(); // makes room for them, which may take a call
    EXPECT_LE(director().draw(), 1);
}

TEST_F(Drawing, BackdropsDoNotCrowdSmallPicturesOffTheirPage)
{
    // use() is called on both pictures, so each has a surface when the two are compared.
    const auto surfaceOf = [](const char* name) { return findPicture(name).texture->use().surface; };
    EXPECT_NE(surfaceOf("Map/BTMap_3.jpg"), surfaceOf("new_ui/btn_5.png"));
}

TEST_F(Drawing, AFileFoundInFrontWinsOverWhatIsCached)
{
    folder.provide("a.png", png(kAllRed, kAllRed));
    folder.provide("a.plist", R"(<sheet picture="a.png"><frame name="frame" x="0" y="0" w="10" h="10"/></sheet>)");
    ASSERT_TRUE(loadSheet("a.plist"));

    folder.write("patch/a.png", png(kAllBlue, kAllBlue));
    // Loading the sheet has already cached the red picture. The new folder must win for the plain
    // name and also for the frame cut from it, though the sheet itself is not loaded again.
    Files::addSearchFolder(folder.path("patch"));
    addSprite("a.png");
    addSprite("frame", {300, 300});
    EXPECT_EQ(colorAt(100, 100), kAllBlue);
    EXPECT_EQ(colorAt(300, 300), kAllBlue);
}

TEST_F(Drawing, AMissingOrDamagedPictureGivesAStandInAndOneLine)
{
    const std::string whole = png(kAllRed, kAllBlue);
    const std::string jpeg = *Files::read("Map/BTMap_1.jpg");
    folder.provide("cut.png", whole.substr(0, whole.size() / 2));
    folder.provide("cut.jpg", jpeg.substr(0, jpeg.size() / 2));
    // Bytes 16 to 23 of a PNG hold its width and height. Only these are replaced, so the header
    // claims a size that the data does not have. The explicit lengths here and below are needed
    // because the strings contain zero bytes.
    folder.provide("huge.png", whole.substr(0, 16) + std::string("\0\1\0\0\0\1\0\0", 8) + whole.substr(24));
    folder.provide("empty.png", "");
    folder.provide("riff.png", std::string("RIFF\0\0\0\0WEBPVP8X\0\0", 18));

    for (const char* name : {"missing.png", "cut.png", "cut.jpg", "huge.png", "empty.png", "riff.png"}) {
        EXPECT_TRUE(Sprite::create(name)->picture()) << name;
        Sprite* sprite = Sprite::create(whitePicture());
        EXPECT_FALSE(sprite->setPicture(name));
        EXPECT_EQ(sprite->picture(), whitePicture());
        EXPECT_THAT(log.takeProblems(), ElementsAre(HasSubstr(name)));
    }
    EXPECT_EQ(Sprite::create(""), nullptr);
}

TEST_F(Drawing, ASheetLosesOnlyItsUnsoundFrames)
{
    folder.provide("b.png", png(kAllRed, kAllBlue));
    // The second "good" must not replace the first, so its size stays 10 x 10. "outside" starts at
    // 35 and runs far past the 40 pixels there are.
    folder.provide("b.plist", R"(<sheet picture="b.png">
        <frame name="good" x="0" y="0" w="10" h="10"/> <frame name="good" x="0" y="0" w="30" h="30"/>
        <frame name="outside" x="35" y="0" w="2000000000" h="10"/> <frame name="negative" w="-5" h="5"/></sheet>)");
    EXPECT_TRUE(loadSheet("b.plist"));
    EXPECT_EQ(findPicture("good").size, (Size{10, 10}));
    EXPECT_FALSE(findPictureQuietly("outside"));
    // One line each for the repeated, the outside and the negative frame. The quiet search above
    // must add none.
    EXPECT_EQ(log.problems.size(), 3u);
}

/// Many times what the graphics card may hold, in plain pictures of all sizes, each of its own colour.
struct Crowd : Drawing {
    // Red counts to 255 and green takes the carry, so the colours differ for the first 65,536
    // numbers.
    static Rgba colorOf(int number) { return {static_cast<uint8_t>(number), static_cast<uint8_t>(number / 256), 99}; }

    /// A hidden tile of 10 x 10 points for each picture.
    void addTiles(int count, int shortestSide, int longestSide)
    {
        while (count-- > 0) {
            const auto number = static_cast<int>(tiles.size());
            const int width = shortestSide + random.below(longestSide - shortestSide);
            const int height = shortestSide + random.below(longestSide - shortestSide);
            Sprite* tile = add(Sprite::create(addPixels(width, height, std::vector(width * height, colorOf(number)))));
            // Whatever the picture's size, its tile is 10 x 10, in rows of 64. Number 70 is
            // centred on (65, 15).
            tile->setContentSize({10, 10});
            tile->setPosition({number % 64 * 10 + 5, number / 64 * 10 + 5});
            tile->setVisible(false);
            tiles.push_back(tile);
        }
    }

    /// Shows only these, and answers how many of them have a wrong corner.
    int showAndCountWrong(size_t first, size_t count)
    {
        for (size_t index = 0; index < tiles.size(); ++index)
            tiles[index]->setVisible(index >= first && index < first + count);
        const Image image = director().takePicture();
        int wrong = 0;
        for (auto number = static_cast<int>(first); number < static_cast<int>(first + count); ++number) {
            // Turns the height over, since image rows count from the top. In a picture 960 high,
            // tile 70 covers columns 60 to 69 and rows 940 to 949, and two opposite corners of it
            // are compared.
            const int x = number % 64 * 10, y = image.height - 10 - number / 64 * 10;
            wrong += image.at(x, y) != colorOf(number) || image.at(x + 9, y + 9) != colorOf(number);
        }
        return wrong;
    }

    std::vector<Sprite*> tiles;
    // The fixed seed gives the same sizes in each run, so a failure can be repeated.
    Random random{1};
};

TEST_F(Crowd, PicturesOfHiddenNodesLeaveAndComeBackUnharmed)
{
    for (int screen = 0; screen < 8; ++screen) {
        // Each screen adds 80 + 18 + 2 = 100 pictures, which is why its first number below is 100
        // * screen.
        addTiles(80, 1, 100);
        addTiles(18, 200, 700);
        addTiles(2, 1370, 1400);
    }
    // Screen 0 comes first and last, so its pictures have to return after others have taken their
    // room.
    for (const int screen : {0, 5, 1, 7, 2, 0}) {
        EXPECT_EQ(showAndCountWrong(100 * screen, 100), 0) << screen;
        EXPECT_LE(Surface::bytesInAll(), TextureMemory::kBudget) << screen;
        EXPECT_LE(director().draw(), 3) << screen;
    }
}

/// On a page that is full already, as it is after other tests. Now and then something small makes way all the same.
TEST_F(Crowd, WhatIsShownStaysWhileOthersComeAndGo)
{
    addTiles(150, 300, 600);
    addTiles(60, 20, 300);
    // Called only to make the 60 small pictures visible and draw them; the count is not needed
    // here.
    showAndCountWrong(150, 60);
    // Copied before the loop, because addTiles() may move the vector's storage and leave its
    // iterators invalid.
    const std::vector shown(tiles.end() - 60, tiles.end());

    int departures = 0;
    for (int frame = 0; frame < 130; ++frame) {
        addTiles(1, 300, 600);
        // Counted before draw(), which needs the shown pictures again and brings back those that
        // had lost their surface. The limit is 20 departures out of 130 * 60 = 7800 looks.
        departures += std::ranges::count_if(shown, [](Sprite* tile) { return !tile->picture().texture->surface(); });
        director().draw();
    }
    EXPECT_LT(departures, 20);
}

TEST_F(Crowd, AFrameThatShowsMoreThanFitsIsStillDrawnRight)
{
    addTiles(90, 500, 600);
    addTiles(6, 1370, 1400);
    // All 96 are visible in one frame, so pictures may have to make way for others before that
    // frame is finished, and what was drawn with them must stay right.
    EXPECT_EQ(showAndCountWrong(0, tiles.size()), 0);
}

} // namespace
