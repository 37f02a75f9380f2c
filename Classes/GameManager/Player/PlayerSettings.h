#pragma once

#include <string>

enum E_PLAYER_PASSWORD { kPasswordSound, kPasswordAudioEffect };

/// The two sound switches, which are kept on the device. A part of `CPlayer`.
class PlayerSettings {
public:
    /// Opens the settings database and reads the switches; on the first run it makes the table and stores them.
    bool init();

    bool isOpenSound() const { return m_Music; }
    void setOpenSound(bool on);
    bool isOpenAudioEffect() const { return m_Effects; }
    void setOpenAudioEffect(bool on);

    /// The key under which a switch is stored.
    static std::string getPasswordStr(E_PLAYER_PASSWORD kind);

private:
    void _loadConfigFiles();
    void initConfigFiles();

    bool m_Music = true;
    bool m_Effects = true;
};
