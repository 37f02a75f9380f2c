// Every file of resources/ goes through the reader that the game uses for it; the readers log what is damaged.
#include "BitmapFont.h"
#include "BuildSettings.h"
#include "Display.h"
#include "Files.h"
#include "Image.h"
#include "LogCapture.h"
#include "ParticleRecipe.h"
#include "Skeleton.h"
#include "TextFont.h"
#include "Xml.h"

#include <gmock/gmock.h>

#include <SDL.h>
#include <SDL_mixer.h>

#include <filesystem>

using namespace engine;

namespace {

/// The names of the files that end in one of these ways.
std::set<std::string> filesEndingIn(const std::set<std::string>& endings)
{
    const std::filesystem::path root = std::string(BuildSettings::sourceFolder()) + "resources";
    std::set<std::string> names;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(root)) {
        if (endings.contains(entry.path().extension()))
            names.insert(entry.path().lexically_relative(root));
    }
    EXPECT_FALSE(names.empty());
    return names;
}

/// The decoder plays a cut-off Ogg file without complaint.
bool endsWithLastPage(std::string_view ogg)
{
    constexpr size_t flagsOffset = 5;
    constexpr char lastPage = 4;
    const size_t page = ogg.rfind("OggS");
    return page != std::string_view::npos && page + flagsOffset < ogg.size() && (ogg[page + flagsOffset] & lastPage);
}

class Resources : public testing::Test {
protected:
    void SetUp() override
    {
        Display::goOffscreen();
        ASSERT_TRUE(Display::open("package", {64, 64}));
    }

    void TearDown() override { EXPECT_THAT(log.problems, testing::IsEmpty()); }

    LogCapture log;
};

} // namespace

TEST_F(Resources, PicturesDecodeAndShowSomething)
{
    for (const std::string& name : filesEndingIn({".png", ".jpg", ".ccz"})) {
        const auto image = Image::decode(Files::read(name).value(), name);
        const auto isSeen = [](Rgba pixel) { return pixel.a != 0; };
        EXPECT_TRUE(image && std::any_of(image->pixels.begin(), image->pixels.end(), isSeen)) << name;
    }
}

TEST_F(Resources, SheetsAndParticlesLoadAndNoFrameStandsTwice)
{
    std::set<std::string> frames;
    for (const std::string& name : filesEndingIn({".plist"})) {
        const auto document = XmlDocument::load(name);
        if (document.root().name() == "particles") {
            EXPECT_GT(ParticleRecipe::load(name).count, 0) << name;
            continue;
        }
        EXPECT_TRUE(loadSheet(name)) << name;
        for (const XmlElement frame : document.root().children("frame"))
            EXPECT_TRUE(frames.emplace(frame.getString("name")).second) << name << ": " << frame.getString("name");
    }
}

TEST_F(Resources, SkeletonsLoad)
{
    for (const std::string& name : filesEndingIn({".ExportJson"})) {
        EXPECT_TRUE(registerSkeleton(name)) << name;
        EXPECT_FALSE(Skeleton::find(std::filesystem::path(name).stem().string())->isStandIn) << name;
    }
}

TEST_F(Resources, FontsAndSettingsLoad)
{
    for (const std::string& name : filesEndingIn({".xml"}))
        EXPECT_TRUE(XmlDocument::load(name)) << name;
    for (const std::string& name : filesEndingIn({".fnt"}))
        EXPECT_TRUE(BitmapFont::load(name)->glyph('0').picture) << name;

    const auto list = XmlDocument::load("fonts/fonts.xml");
    for (const XmlElement font : list.root().children("font")) {
        for (const char32_t character : {U'A', U'金'})
            EXPECT_TRUE(TextFont::load(font.getString("name"), 20)->glyph(character).picture) << font.getString("name");
    }
}

TEST_F(Resources, EverySoundOfTheListDecodes)
{
    SDL_setenv("SDL_AUDIODRIVER", "dummy", true);
    ASSERT_EQ(Mix_OpenAudio(44100, AUDIO_S16SYS, 2, 1024), 0) << Mix_GetError();

    std::set<std::string> listed;
    const auto list = XmlDocument::load("Music/music.xml");
    for (const XmlElement sound : list.root().children("sound"))
        listed.insert("Music/" + std::string(sound.getString("file")));
    EXPECT_EQ(listed, filesEndingIn({".ogg"}));

    for (const std::string& name : listed) {
        Mix_Chunk* samples = Mix_LoadWAV(Files::fullPath(name).c_str());
        EXPECT_TRUE(samples && samples->alen > 0) << name << ": " << Mix_GetError();
        Mix_FreeChunk(samples);
        EXPECT_TRUE(endsWithLastPage(Files::read(name).value_or(""))) << name << " is cut off";
    }
    Mix_CloseAudio();
}
