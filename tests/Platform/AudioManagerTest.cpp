#include "AudioManager.h"

#include "Clock.h"
#include "PlayerLink.h"

#include "TemporaryFolder.h"

#include <gtest/gtest.h>

namespace {

struct Sound : testing::Test, PlayerLink {
    Sound()
    {
        engine::Clock::useFrameTime();
        folder.provide("Music/music.xml", R"(<m><s id="13" type="0" file="old"/><s id="13" type="0" file="hub"/>
            <s id="15" type="1" file="click" GapTime="50000"/><s id="0" type="1" file="zero"/></m>)");
        audio.Init();
    }
    ~Sound() override { engine::Audio::close(); }

    bool isOpenSound() const override { return isOn; }
    bool isOpenAudioEffect() const override { return isOn; }

    std::string effectOf(unsigned id)
    {
        engine::Audio::playEffect("silence");
        audio.PlayAudioEffect(id);
        return engine::Audio::lastEffect();
    }

    TemporaryFolder folder;
    AudioManager audio;
    bool isOn = true;
};

TEST_F(Sound, MusicStartsOnlyWhenItIsOnAndNew)
{
    isOn = false;
    audio.PlayBGMusic(13);
    EXPECT_EQ(engine::Audio::currentMusic(), "");
    isOn = true;
    audio.PlayBGMusic(13);
    EXPECT_EQ(engine::Audio::currentMusic(), "Music/hub");

    engine::Audio::playMusic("undisturbed", true);
    audio.PlayBGMusic(13);
    EXPECT_EQ(engine::Audio::currentMusic(), "undisturbed");
    audio.StopBGMusic();
    audio.PlayBGMusic(13);
    EXPECT_EQ(engine::Audio::currentMusic(), "Music/hub");
}

TEST_F(Sound, AnEffectKeepsItsGapEvenWhileEffectsAreOff)
{
    isOn = false;
    EXPECT_EQ(effectOf(15), "silence");
    isOn = true;
    engine::Clock::advance(0.025);
    EXPECT_EQ(effectOf(15), "silence");
    engine::Clock::advance(0.025);
    EXPECT_EQ(effectOf(15), "Music/click");
    EXPECT_EQ(effectOf(256), "Music/zero");
    EXPECT_EQ(effectOf(256), "Music/zero");
    EXPECT_EQ(effectOf(99), "silence");
}

TEST_F(Sound, AVolumeOutsideItsRangeIsIgnored)
{
    for (const float volume : {0.25f, -0.1f, 1.1f}) {
        audio.SetBGMusicVolume(volume);
        audio.SetAudioEffectsVolume(volume);
    }
    EXPECT_EQ(engine::Audio::musicVolume(), 0.25f);
    EXPECT_EQ(engine::Audio::effectsVolume(), 0.25f);
}

TEST_F(Sound, TheStagedLoadCountsEachEntryOnce)
{
    for (int call = 1; call <= 5; ++call) {
        int progress = 0;
        EXPECT_EQ(audio.LoadMusic(progress), call > 3);
        EXPECT_EQ(progress, call <= 3);
    }
}

} // namespace
