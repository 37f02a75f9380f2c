#pragma once

#include <string>
#include <string_view>

/// One piece of music and many effects at a time, by file name. Silent until it is opened, and without a sound device.
/// An empty name plays nothing; a missing or damaged file plays nothing and is logged once.
namespace engine::Audio {

/// Names one playing of an effect; 0 names none.
using EffectHandle = int;

/// The program with the window calls it. False, with a log line, when there is no device.
bool open();
/// Stops everything and lets go of the device and of all that was loaded.
void close();

/// Replaces the music that plays. Music is decoded as it goes and needs no loading ahead.
void playMusic(std::string_view name, bool loop);
void stopMusic();
void pauseMusic();
void resumeMusic();
/// 0 to 1.
void setMusicVolume(float volume);
float musicVolume();

/// Decodes an effect before it is needed. A name that isn't found is no problem here.
void preloadEffect(std::string_view name);
EffectHandle playEffect(std::string_view name, bool loop = false);
void stopEffect(EffectHandle effect);
void pauseEffect(EffectHandle effect);
void resumeEffect(EffectHandle effect);
void stopAllEffects();
void pauseAllEffects();
void resumeAllEffects();
void setEffectsVolume(float volume);
float effectsVolume();

// What was asked for, with or without a device: this is how tests and rehearsals listen.

/// Empty when the music is stopped.
const std::string& currentMusic();
const std::string& lastEffect();

} // namespace engine::Audio
