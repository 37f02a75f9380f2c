/*
 * Plays music and effects through SDL_mixer while a `Device` exists, and otherwise just remembers
 * what was asked for. Names and volumes are kept outside the device, so they outlast it, and
 * `open` applies the volumes to the new one. An effect goes from its name through a cache of
 * decoded files to a voice, and the handle noted for that voice is how later calls find it again.
 * The mixer's thread passes the finished mix through the limiter, which ties the order of steps in
 * `open` and `close`.
 */
#include "Audio.h"

#include "Files.h"
#include "Limiter.h"
#include "Log.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <array>
#include <map>
#include <memory>
#include <set>
#include <utility>

namespace engine {

namespace {

constexpr int SampleRate = 44'100;
// At 44,100 samples a second, one buffer lasts about 23 ms, which is also the least delay before a
// new sound is heard.
constexpr int BufferSamples = 1024;
constexpr int Voices = 24;
constexpr int AllVoices = -1;
constexpr int ForEver = -1;

template <auto Free>
struct Freeing {
    void operator()(auto* sound) const { Free(sound); }
};
using Music = std::unique_ptr<Mix_Music, Freeing<Mix_FreeMusic>>;
using Effect = std::unique_ptr<Mix_Chunk, Freeing<Mix_FreeChunk>>;

/// Exists while the device is open.
struct Device {
    Music music;
    /// Null for a file that cannot be played.
    std::map<std::string, Effect, std::less<>> effects;
    unsigned generation = Files::generation();
    // Belongs to the device, so a problem is logged again after closing and opening.
    std::set<std::string, std::less<>> reported;
    /// What each voice played last.
    std::array<Audio::EffectHandle, Voices> playing{};
    Audio::EffectHandle lastHandle = 0;
    /// For the mixer's thread only.
    Limiter limiter;
};

// Null while closed; the public functions test it before they touch the mixer.
Device* device = nullptr;
std::string musicName;
std::string effectName;
float musicLevel = 1;
float effectsLevel = 1;

int mixerVolume(float volume)
{
    return static_cast<int>(volume * MIX_MAX_VOLUME);
}

float asVolume(float number)
{
    // The comparison is false for NaN too, which therefore becomes silence; 1.5 becomes 1.
    return number > 0 ? std::min(number, 1.f) : 0;
}

void reportOnce(std::string_view name)
{
    if (device->reported.emplace(name).second)
        logProblem("the sound {} is missing or damaged", name);
}

Mix_Chunk* effectOf(std::string_view name)
{
    // The exchange stores the new generation and compares the old one. After a change the same
    // name may lead to another file, so the cache is dropped. Mix_FreeChunk halts voices that
    // still play a chunk, so this also cuts off running effects.
    if (std::exchange(device->generation, Files::generation()) != Files::generation())
        device->effects.clear();
    auto found = device->effects.find(name);
    // A failed load is stored as null, so a missing file isn't searched for and decoded again at
    // each request.
    if (found == device->effects.end())
        found = device->effects.emplace(name, Mix_LoadWAV(Files::fullPath(name).c_str())).first;
    return found->second.get();
}

/// A free voice, or else the one that has played longest.
int nextVoice()
{
    const int free = Mix_GroupAvailable(AllVoices);
    return free >= 0 ? free : Mix_GroupOldest(AllVoices);
}

void withVoiceOf(Audio::EffectHandle effect, auto action)
{
    // Voices that haven't played yet hold 0, so without the test for 0 the empty handle would
    // match them.
    for (int voice = 0; device && effect != 0 && voice < Voices; ++voice) {
        if (device->playing[voice] == effect)
            action(voice);
    }
}

/// The voices are added up as floats, which lose nothing beyond full scale before the limiter sees them.
void limit(void* limiter, Uint8* bytes, int count)
{
    // The count is in bytes: 1024 stereo samples arrive as 8192 bytes, or 2048 floats. The cast
    // relies on the AUDIO_F32SYS format requested in `open`.
    static_cast<Limiter*>(limiter)->apply({reinterpret_cast<float*>(bytes), count / sizeof(float)});
}

} // namespace

bool Audio::open()
{
    if (device)
        return true;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0 || Mix_OpenAudio(SampleRate, AUDIO_F32SYS, 2, BufferSamples) != 0) {
        // The error text is read before further SDL calls can replace it.
        logInfo("no sound: {}", SDL_GetError());
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        return false;
    }
    device = new Device;
    // Mix_Volume with -1 reaches the voices that exist at that moment, so they are allocated
    // before the volume is set.
    Mix_AllocateChannels(Voices);
    Mix_SetPostMix(limit, &device->limiter);
    setMusicVolume(musicLevel);
    setEffectsVolume(effectsLevel);
    return true;
}

void Audio::close()
{
    stopMusic();
    if (!device)
        return;
    // The callback holds a pointer into the device, so it is unhooked before the device is
    // deleted. The sounds in turn are freed while the mixer is still open.
    Mix_SetPostMix(nullptr, nullptr);
    delete std::exchange(device, nullptr);
    Mix_CloseAudio();
    Mix_Quit();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void Audio::playMusic(std::string_view name, bool loop)
{
    if (name.empty())
        return;
    musicName = name;
    if (!device)
        return;
    // The old music is freed, and thereby stopped, even when the new file cannot be loaded.
    device->music.reset(Mix_LoadMUS(Files::fullPath(name).c_str()));
    if (!device->music || Mix_PlayMusic(device->music.get(), loop ? ForEver : 1) != 0)
        reportOnce(name);
    Mix_ResumeMusic(); // the pause of the old music must not hold the new
}

void Audio::stopMusic()
{
    musicName.clear();
    if (device)
        device->music.reset();
}

void Audio::pauseMusic()
{
    if (device)
        Mix_PauseMusic();
}

void Audio::resumeMusic()
{
    if (device)
        Mix_ResumeMusic();
}

void Audio::setMusicVolume(float volume)
{
    musicLevel = asVolume(volume);
    if (device)
        Mix_VolumeMusic(mixerVolume(musicLevel));
}

float Audio::musicVolume()
{
    return musicLevel;
}

void Audio::preloadEffect(std::string_view name)
{
    if (device)
        effectOf(name);
}

Audio::EffectHandle Audio::playEffect(std::string_view name, bool loop)
{
    if (name.empty())
        return 0;
    effectName = name;
    if (!device)
        return 0;
    Mix_Chunk* effect = effectOf(name);
    if (!effect) {
        reportOnce(name);
        return 0;
    }
    // Mix_PlayChannel counts repeats, so 0 plays once, whereas Mix_PlayMusic above counts plays
    // and takes 1. A busy voice drops its old effect.
    const int voice = Mix_PlayChannel(nextVoice(), effect, loop ? ForEver : 0);
    if (voice < 0)
        return 0;
    // Overwrites the handle of the voice's previous effect. If voice 3 passes from handle 7 to 31,
    // stopping 7 no longer finds a voice and leaves the new effect alone.
    return device->playing[voice] = ++device->lastHandle;
}

void Audio::stopEffect(EffectHandle effect)
{
    withVoiceOf(effect, Mix_HaltChannel);
}

void Audio::pauseEffect(EffectHandle effect)
{
    withVoiceOf(effect, Mix_Pause);
}

void Audio::resumeEffect(EffectHandle effect)
{
    withVoiceOf(effect, Mix_Resume);
}

void Audio::stopAllEffects()
{
    if (device)
        Mix_HaltChannel(AllVoices);
}

void Audio::pauseAllEffects()
{
    if (device)
        Mix_Pause(AllVoices);
}

void Audio::resumeAllEffects()
{
    if (device)
        Mix_Resume(AllVoices);
}

void Audio::setEffectsVolume(float volume)
{
    effectsLevel = asVolume(volume);
    if (device)
        Mix_Volume(AllVoices, mixerVolume(effectsLevel));
}

float Audio::effectsVolume()
{
    return effectsLevel;
}

const std::string& Audio::currentMusic()
{
    return musicName;
}

const std::string& Audio::lastEffect()
{
    return effectName;
}

} // namespace engine
