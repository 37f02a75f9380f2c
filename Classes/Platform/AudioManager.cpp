/*
 * Reads the sound table from music.xml and plays its entries through the engine. Init must come
 * first, since loading and playing look up their rows in that table. Effects are decoded ahead,
 * one entry per LoadMusic call. Playing also remembers the current music, each effect's last
 * handle and the time it was last let through.
 */
#include "AudioManager.h"

#include "Log.h"
#include "PlayerLink.h"
#include "Xml.h"

namespace Audio = engine::Audio;

namespace {

const std::string kFolder = "Music/";

bool musicIsOn()
{
    return PlayerLink::get().isOpenSound();
}

bool effectsAreOn()
{
    return PlayerLink::get().isOpenAudioEffect();
}

bool isVolume(float number)
{
    // NaN fails both comparisons and is therefore ignored as well.
    return number >= 0 && number <= 1;
}

} // namespace

bool AudioManager::Init()
{
    engine::logInfo("AudioManager::Init");
    const auto document = engine::XmlDocument::load(kFolder + "music.xml");
    for (const engine::XmlElement entry : document.root().children()) {
        const T_MusicInfo row{.ID = static_cast<uint8_t>(entry.getInt("id")),
                              .Type = static_cast<uint8_t>(entry.getInt("type")),
                              .File = std::string(entry.getString("file")),
                              .GapTime = entry.getInt("GapTime")};
        m_Table[row.ID] = row;
    }
    return true;
}

void AudioManager::LoadBgMusic()
{
    if (!m_Table.empty())
        preload(0);
}

bool AudioManager::LoadMusic(int& progress)
{
    // With three rows, three calls return false and the fourth returns true, leaving progress
    // untouched.
    if (m_Loaded == m_Table.size())
        return true;
    preload(m_Loaded++);
    progress = 1;
    return false;
}

/// Effects are decoded now rather than in the middle of a fight. Music is decoded as it plays.
void AudioManager::preload(size_t place) const
{
    // The place counts rows in order of id and must be below the table's size; both callers check
    // that.
    const T_MusicInfo& row = std::next(m_Table.begin(), static_cast<ptrdiff_t>(place))->second;
    if (row.Type != 0)
        Audio::preloadEffect(_getMusicFile(row.ID));
}

void AudioManager::PlayBGMusic(unsigned id, bool loop)
{
    // While music is off, m_CurrentMusic stays as it was, so the same request can still start the
    // music once the switch is on.
    if (!musicIsOn() || id == m_CurrentMusic)
        return;
    m_CurrentMusic = static_cast<uint8_t>(id);
    Audio::playMusic(_getMusicFile(m_CurrentMusic), loop);
}

void AudioManager::StopBGMusic()
{
    Audio::stopMusic();
    // Without this reset, asking for the same music again would count as already playing and do
    // nothing.
    m_CurrentMusic = 0;
}

void AudioManager::PauseBGMusic()
{
    Audio::pauseMusic();
}

void AudioManager::ResumeBGMusic()
{
    if (musicIsOn())
        Audio::resumeMusic();
}

void AudioManager::PlayAudioEffect(unsigned id, bool loop)
{
    const T_MusicInfo* row = _getMusicInfo(id);
    if (!row)
        return;
    const engine::Clock::Moment now = engine::Clock::now();
    const auto last = m_LastPlay.find(row->ID);
    // With a GapTime of 50000, a request 30 ms after the last one is dropped and one after 50 ms
    // passes. A dropped request doesn't move the stored time, so constant requests can't silence
    // an effect.
    if (last != m_LastPlay.end() && now - last->second < std::chrono::microseconds(row->GapTime))
        return;
    m_LastPlay[row->ID] = now;
    // A new playing overwrites the handle, so an older one that still sounds can no longer be
    // reached by its id.
    if (effectsAreOn())
        m_Handles[row->ID] = Audio::playEffect(_getMusicFile(row->ID), loop);
}

void AudioManager::PauseAudioEffect(unsigned id)
{
    Audio::pauseEffect(m_Handles[id]);
}

void AudioManager::ResumeAudioEffect(unsigned id)
{
    // Resuming asks for the switch, whereas pausing works regardless of it.
    if (effectsAreOn())
        Audio::resumeEffect(m_Handles[id]);
}

void AudioManager::StopAudioEffect(unsigned id)
{
    if (effectsAreOn())
        Audio::stopEffect(m_Handles[id]);
}

void AudioManager::PauseAllEffects()
{
    Audio::pauseAllEffects();
}

void AudioManager::ResumeAllEffects()
{
    if (effectsAreOn())
        Audio::resumeAllEffects();
}

void AudioManager::StopAllEffects()
{
    if (effectsAreOn())
        Audio::stopAllEffects();
}

void AudioManager::SetBGMusicVolume(float volume)
{
    if (isVolume(volume))
        Audio::setMusicVolume(volume);
}

void AudioManager::SetAudioEffectsVolume(float volume)
{
    if (isVolume(volume))
        Audio::setEffectsVolume(volume);
}

const T_MusicInfo* AudioManager::_getMusicInfo(uint8_t id) const
{
    const auto found = m_Table.find(id);
    return found == m_Table.end() ? nullptr : &found->second;
}

std::string AudioManager::_getMusicFile(uint8_t id) const
{
    const T_MusicInfo* row = _getMusicInfo(id);
    return row ? kFolder + row->File : std::string();
}
