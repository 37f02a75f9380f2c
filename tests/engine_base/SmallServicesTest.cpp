/*
 * Covers the clock, random numbers, number and UTF-8 parsing, work posted to the main thread, and
 * sound. Most of these keep global state, so the order of calls within a test matters: the clock
 * is switched back to real time, and SDL's driver is chosen through the environment before the
 * sound opens. The sound tests need no loudspeaker, as they use a driver that does not exist, a
 * dummy one and one that writes to a file.
 */
#include "Audio.h"
#include "Clock.h"
#include "MainThread.h"
#include "Numbers.h"
#include "Random.h"
#include "Utf8.h"

#include "LogCapture.h"
#include "TemporaryFolder.h"

#include <gmock/gmock.h>

#include <cstring>
#include <thread>

using namespace engine;
using namespace testing;

namespace {

TEST(Clock, FortyFramesMakeExactlyASecond)
{
    const Clock::Moment realStart = Clock::now();
    Clock::useFrameTime();
    const Clock::Moment start = Clock::now();
    EXPECT_GE(start, realStart);
    // 144,000 frames of 0.025 s are 3,600 s. As a float 0.025 is slightly too large, and adding it
    // up unrounded would end about 54 microseconds late, so the exact hour below needs each step
    // rounded.
    for (int frame = 0; frame < 40 * 3600; ++frame)
        Clock::advance(0.025f);
    EXPECT_EQ(Clock::now() - start, std::chrono::hours(1));
    EXPECT_EQ(Clock::localTime().tm_hour, 13);

    Clock::setEpochSeconds(1000);
    EXPECT_EQ(Clock::epochMilliseconds(), 1'000'000);
    Clock::useRealTime();
    EXPECT_LT(Clock::now() - start, std::chrono::minutes(61));
    // The epoch set above must not outlive frame time.
    EXPECT_NEAR(Clock::epochSeconds(), std::time(nullptr), 30);
}

TEST(Random, GivesTheNumbersOfTheCLibrary)
{
    Random random(0xDEADBEEF);
    srand48(0xDEADBEEF);
    // Stops at the first difference, since later draws depend on the same running state.
    for (int draw = 0; draw < 1000; ++draw)
        ASSERT_EQ(random.next(), lrand48());
}

TEST(Numbers, LeadingIntegersNeverOverflow)
{
    // Blanks and one sign may lead, and reading stops at the first character that is no digit:
    // "-3.9" gives -3, while "+-1" has no digit after its sign and gives 0. Twenty nines are held
    // at the largest value.
    const std::pair<const char*, int64_t> cases[] = {
        {" +720px", 720}, {"-3.9", -3}, {"", 0}, {"x1", 0}, {"+-1", 0}, {"99999999999999999999", INT64_MAX}};
    for (const auto& [text, number] : cases)
        EXPECT_EQ(leadingInteger(text), number) << text;
}

TEST(Utf8, CutsOnlyBetweenCharacters)
{
    // The characters take 1, 2, 3 and 4 bytes. A limit of 5 bytes holds the first two (3 bytes),
    // as the third would make 6; a limit of 10 holds the whole text.
    const std::string text = "aé钻😀";
    EXPECT_EQ(Utf8::decode(text), U"aé钻😀");
    EXPECT_EQ(Utf8::encode(U"aé钻😀"), text);
    EXPECT_EQ(Utf8::first(text, 3), "aé钻");
    EXPECT_EQ(Utf8::fitting(text, 5), "aé");
    EXPECT_EQ(Utf8::fitting(text, 10), text);
}

TEST(Utf8, EachBrokenByteIsOneReplacement)
{
    // A stray continuation byte, a cut-off character, an overlong form, a surrogate, a value
    // beyond U+10FFFF and a byte that UTF-8 never uses. "\xE9\x92" gives two replacements, and the
    // a after it must survive.
    for (const std::string broken : {"\x80", "\xE9\x92", "\xC0\xAF", "\xED\xA0\x80", "\xF4\x90\x80\x80", "\xFF"}) {
        EXPECT_FALSE(Utf8::isValid(broken));
        EXPECT_EQ(Utf8::decode(broken + "a"), std::u32string(broken.size(), Utf8::Replacement) + U'a');
    }
    // The replacement character is itself valid text, so finding it in decoded text does not prove
    // damage.
    EXPECT_TRUE(Utf8::isValid("\uFFFD"));
}

TEST(MainThread, RunsWhatAllThreadsPostAndLeavesNewWorkForTheNextFrame)
{
    int done = 0;
    {
        // Leaving this block joins the threads, so their 2,000 posts are complete before the first
        // drain.
        std::vector<std::jthread> threads;
        for (int thread = 0; thread < 4; ++thread)
            threads.emplace_back([&] {
                // The counter needs no lock, because the posted work runs inside drain() on one
                // thread.
                for (int count = 0; count < 500; ++count)
                    MainThread::post([&] { ++done; });
            });
    }
    MainThread::post([&] { MainThread::post([&] { done = -1; }); });
    MainThread::drain();
    EXPECT_EQ(done, 2000);
    MainThread::drain();
    EXPECT_EQ(done, -1);
}

TEST(Audio, StaysSilentWithoutADevice)
{
    const LogCapture log;
    setenv("SDL_AUDIODRIVER", "none-such", 1);
    EXPECT_FALSE(Audio::open());
    Audio::playMusic("Music/hub.ogg", true);
    Audio::pauseMusic();
    EXPECT_EQ(Audio::playEffect("Music/button.ogg"), 0);
    Audio::close();
    EXPECT_THAT(log.problems, IsEmpty());
}

TEST(Audio, PlaysThePackageAndNamesABadFileOnce)
{
    const TemporaryFolder folder;
    const LogCapture log;
    // The first 200 bytes of a real sound make a file that is found but cannot be played.
    folder.provide("cut.ogg", Files::read("Music/button.ogg")->substr(0, 200));
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    ASSERT_TRUE(Audio::open());

    Audio::playMusic("Music/hub.ogg", true);
    Audio::preloadEffect("absent.ogg");
    for (int count = 0; count < 100; ++count)
        ASSERT_NE(Audio::playEffect("Music/button.ogg", true), 0) << "the oldest must make room";
    Files::refresh();
    EXPECT_NE(Audio::playEffect("Music/button.ogg"), 0);
    EXPECT_THAT(log.problems, IsEmpty());

    // The bad file is asked for twice, as effect and as music, yet may be reported only once.
    EXPECT_EQ(Audio::playEffect("cut.ogg"), 0);
    Audio::playMusic("cut.ogg", false);
    Audio::close();
    EXPECT_THAT(log.problems, ElementsAre(HasSubstr("cut.ogg")));
}

TEST(Audio, EvenAllVoicesAtOnceStayBelowFullScale)
{
    const TemporaryFolder folder;
    const std::string recording = folder.path("mix.raw");
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", recording.c_str(), 1);
    ASSERT_TRUE(Audio::open());
    for (int count = 0; count < 24; ++count)
        Audio::playEffect("Music/button.ogg", true);
    // Waits for another 100,000 bytes, or 25,000 float samples, so that the recording holds the
    // effects just started.
    for (const size_t before = Files::read(recording)->size(); Files::read(recording)->size() < before + 100'000;)
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
    Audio::close();

    const std::string bytes = *Files::read(recording);
    std::vector<float> samples(bytes.size() / sizeof(float));
    std::memcpy(samples.data(), bytes.data(), samples.size() * sizeof(float));
    const auto [lowest, highest] = std::ranges::minmax(samples);
    // The lower bound proves that the mix is really loud, the upper one that it keeps clear of
    // clipping at 1.0. Negative peaks count as well.
    EXPECT_THAT(std::max(-lowest, highest), AllOf(Gt(0.8f), Lt(0.95f)));
}

} // namespace
