/*
 * Turns raw table values into what the player reads, sees and hears, by computing a text number or
 * an array index from the value. Lookups go to the static tables, the texts and the audio manager;
 * nothing is kept here between calls. Several texts rely on consecutive numbering, so renumbering
 * them means changing the base numbers here too.
 */
#include "Descriptions.h"

#include "AudioManager.h"
#include "StaticDB.h"
#include "Texts.h"

namespace {

constexpr uint8_t kAttributes = 5;
constexpr uint8_t kPassiveTypes = 4;

/// The text for a value from 1 to `count`, whose texts follow each other from `firstId` on.
const std::string& textInRow(uint16_t firstId, uint8_t count, uint8_t value)
{
    // Callers get a reference, so the empty text has to outlive the call.
    static const std::string none;
    return value >= 1 && value <= count ? textOf(firstId + value - 1) : none;
}

} // namespace

const std::string& GetRaceName(uint8_t race)
{
    // No range check here: race 3 reads text 2003, and a number without a text is left to textOf.
    return textOf(2000 + race);
}

const std::string& GetPassiveTypeResume(uint8_t type)
{
    return textInRow(40029, kPassiveTypes, type);
}

const std::string& GetAttributeTypeResume(uint8_t attribute)
{
    return textInRow(40280, kAttributes, attribute);
}

const std::string& GetAttackTypeResume(uint8_t atkType)
{
    return textOf(atkType == 1 ? 40285 : 40286);
}

std::string GetFetterResume(const T_Fetters& level)
{
    // There are four sentences, one for each kind of bonus, for every number of members from two to five.
    const size_t members = level.FetterIDs.size();
    // Must come before the subtraction below, which is unsigned and would wrap for fewer than two
    // members.
    if (members < 2 || members > 5)
        return {};
    // Three members with bonus kind 2 give 40513 + 4 = 40517 as the first of their row, and so
    // text 40518.
    const std::string& sentence = textInRow(40513 + 4 * (members - 2), kBonusFriendSkill, level.AttType);

    // The order matters to the sentence: first the members' names as listed, then the bonus.
    std::vector<FormatValue> values;
    for (const uint16_t key : level.FetterIDs)
        values.emplace_back(textOf(CStaticDB::Instance()->getHeroNameByFetterID(key)));
    values.emplace_back(level.AttValue);
    return formatValues(sentence, values);
}

std::string GetStageStarCondision(uint8_t kind, uint16_t value)
{
    constexpr uint16_t wholeTeam = 4;
    // Keeps the low byte only, so these conditions need values up to 255.
    const auto small = static_cast<uint8_t>(value);
    switch (kind) {
    case kStarWin: return textOf(25001);
    case kStarOnlyAttribute: return formatText(40272, GetAttributeTypeResume(small));
    case kStarWithoutAttribute: return formatText(40273, GetAttributeTypeResume(small));
    case kStarOnlyAttackType: return formatText(40272, GetAttackTypeResume(small));
    case kStarOnlyRace: return formatText(40272, GetRaceName(small));
    case kStarMostStars: return formatText(40274, value);
    case kStarMostRounds: return formatText(40275, value);
    case kStarHpAtEnd: return formatText(40276, value);
    case kStarHpThroughout: return formatText(40277, value);
    case kStarCombo: return formatText(40278, value);
    case kStarNoUniqueSkill: return textOf(40279);
    case kStarHeroesAlive: return value == wholeTeam ? textOf(40720) : formatText(40721, value);
    default: return {};
    }
}

uint8_t GetFontTypeByAttType(uint8_t attribute)
{
    constexpr uint8_t fonts[] = {98, 115, 132, 149, 166, 183};
    // Index 0 serves a unit without an attribute; anything above 5 gets the last font.
    return fonts[std::min(attribute, kAttributes)];
}

AttributeColor GetColorByAttribute(uint8_t attribute)
{
    constexpr AttributeColor colors[] = {
        {252, 122, 51}, {14, 239, 246}, {118, 211, 43}, {251, 247, 96}, {172, 115, 244}};
    // Unlike the font, attribute 0 shares the last colour, that of 5.
    return colors[(attribute >= 1 && attribute <= kAttributes ? attribute : kAttributes) - 1];
}

void PlayBattleAudioEffect(E_Sound_Id sound)
{
    AudioManager::Instance()->PlayAudioEffect(sound);
}

void PlaySkillAudioEffect(uint8_t type)
{
    constexpr E_Sound_Id byType[] = {kSoundSkillRay, kSoundSkillBomb, kSoundSkillChase, kSoundSkillSpread,
                                     kSoundSkillWave};
    AudioManager::Instance()->PlayAudioEffect(type < std::size(byType) ? byType[type] : kSoundSkillRay, false);
}

void PlayBattleBgMusic(uint16_t dungeonId)
{
    constexpr E_Music_Id fromType1[] = {kMusicStart, kMusicBattleMoss, kMusicBattleWind, kMusicBattleEmber, kMusicBoss};
    const T_DungeonInfo* stage = CStaticDB::Instance()->getDungeonInfo(dungeonId);
    // Types count from 1, so type 5 plays the fifth entry. Otherwise, or for an unknown stage, no
    // music is started.
    if (stage && stage->MusicType >= 1 && stage->MusicType <= std::size(fromType1))
        AudioManager::Instance()->PlayBGMusic(fromType1[stage->MusicType - 1], true);
}
