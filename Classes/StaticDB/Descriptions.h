#pragma once

// What the values of the tables look and sound like to the player. A value without a meaning gives an empty text.

#include "SoundIds.h"

#include <cstdint>
#include <string>

struct T_Fetters;

const std::string& GetRaceName(uint8_t race);
const std::string& GetPassiveTypeResume(uint8_t type);
const std::string& GetAttributeTypeResume(uint8_t attribute);
const std::string& GetAttackTypeResume(uint8_t atkType);
/// A bond in a sentence, with the names of its members and its bonus.
std::string GetFetterResume(const T_Fetters& level);
/// A star condition of a stage in a sentence.
std::string GetStageStarCondision(uint8_t kind, uint16_t value);

/// The id of the bitmap font for the numbers of a unit with that attribute.
uint8_t GetFontTypeByAttType(uint8_t attribute);

struct AttributeColor {
    uint8_t r, g, b;
};
AttributeColor GetColorByAttribute(uint8_t attribute);

/// For the rules of a fight, which know nothing of the engine.
void PlayBattleAudioEffect(E_Sound_Id sound);
/// The sound of a skill of that `T_SkillInfo::Type`.
void PlaySkillAudioEffect(uint8_t type);
void PlayBattleBgMusic(uint16_t dungeonId);
