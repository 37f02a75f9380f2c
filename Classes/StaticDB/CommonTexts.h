/*
 * Ties names to the numbers under which shared texts are looked up, so the code that shows a text
 * holds only its number and the wording stays out of the source. The constants are fixed at
 * compile time and may be included by any number of source files without clashing definitions.
 */
#pragma once

// The texts that several source files show. One that a single file shows is named there.

#include <cstdint>

constexpr uint16_t kTextOk = 40007;
constexpr uint16_t kTextRounds = 40035;
constexpr uint16_t kTextHp = 40044;
constexpr uint16_t kTextAttack = 40045;
constexpr uint16_t kTextSpeed = 40046;
constexpr uint16_t kTextHeroCount = 40051;
constexpr uint16_t kTextClaim = 40066;
constexpr uint16_t kTextConnectionTrouble = 40109;
constexpr uint16_t kTextEntering = 40112;
constexpr uint16_t kTextPleaseWait = 40113;
constexpr uint16_t kTextRequestFailed = 40141;
constexpr uint16_t kTextRefused = 40143;
constexpr uint16_t kTextFailed = 40145;
constexpr uint16_t kTextOneMoment = 40151;
constexpr uint16_t kTextNothingChanged = 40161;
constexpr uint16_t kTextBought = 40179;
constexpr uint16_t kTextLevelUp = 40226;
constexpr uint16_t kTextSell = 40228;
constexpr uint16_t kTextPower = 40230;
constexpr uint16_t kTextResumeFight = 40291;
constexpr uint16_t kTextCancel = 40315;
constexpr uint16_t kTextTopUp = 40353;
constexpr uint16_t kTextJade = 40362;
constexpr uint16_t kTextStamina = 40381;
constexpr uint16_t kTextStory = 40396;
constexpr uint16_t kTextEvents = 40397;
constexpr uint16_t kTextFuse = 40407;
constexpr uint16_t kTextOwned = 40496;
constexpr uint16_t kTextFightOn = 40543;
constexpr uint16_t kTextRewardWon = 40589;
constexpr uint16_t kTextUnreachable = 40658;
constexpr uint16_t kTextNoSuitableHero = 40708;
constexpr uint16_t kTextTapToGoOn = 40800;
// At 60040 this number still fits the unsigned 16 bits, which end at 65535, but a signed 16-bit
// variable would turn it negative.
constexpr uint16_t kTextGive = 60040;
