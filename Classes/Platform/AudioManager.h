#pragma once

#include "Audio.h"
#include "Clock.h"
#include "Singleton.h"
#include "SoundIds.h"

#include <cstdint>
#include <map>
#include <string>

/// A row of Music/music.xml.
struct T_MusicInfo {
    uint8_t ID = 0;
    /// 0 for music, anything else for an effect.
    uint8_t Type = 0;
    std::string File;
    /// Microseconds that must pass before this effect plays again.
    int32_t GapTime = 0;
};

/// Plays music and effects by id, as far as the player's two switches allow. Only the low byte of an id counts, and
/// an unknown one plays nothing.
class AudioManager : public Singleton<AudioManager> {
public:
    bool Init();
    uint32_t GetMusicInfoCount() const { return static_cast<uint32_t>(m_Table.size()); }
    /// Gets the first entry ready.
    void LoadBgMusic();
    /// One step of the staged load: gets the next entry ready and sets `progress` to 1. True when none was left.
    bool LoadMusic(int& progress);

    /// Lets the music play on when it is the current one already.
    void PlayBGMusic(unsigned id, bool loop = true);
    void StopBGMusic();
    void PauseBGMusic();
    void ResumeBGMusic();

    void PlayAudioEffect(unsigned id, bool loop = false);
    // These three mean the last playing of the effect.
    void PauseAudioEffect(unsigned id);
    void ResumeAudioEffect(unsigned id);
    void StopAudioEffect(unsigned id);
    void PauseAllEffects();
    void ResumeAllEffects();
    void StopAllEffects();

    // A volume outside 0 to 1 is ignored.
    void SetBGMusicVolume(float volume);
    void SetAudioEffectsVolume(float volume);

private:
    const T_MusicInfo* _getMusicInfo(uint8_t id) const;
    std::string _getMusicFile(uint8_t id) const;
    void preload(size_t place) const;

    std::map<uint8_t, T_MusicInfo> m_Table;
    size_t m_Loaded = 0;
    uint8_t m_CurrentMusic = 0;
    std::map<uint8_t, engine::Audio::EffectHandle> m_Handles;
    std::map<uint8_t, engine::Clock::Moment> m_LastPlay;
};
