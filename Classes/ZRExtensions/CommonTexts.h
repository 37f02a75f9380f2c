#pragma once

// The texts that several screens show. One that a single screen shows is named in its source file.

#include <cstdint>

constexpr uint16_t kTextOk = 40007;
constexpr uint16_t kTextRounds = 40035;
constexpr uint16_t kTextHp = 40044;
constexpr uint16_t kTextAttack = 40045;
constexpr uint16_t kTextSpeed = 40046;
constexpr uint16_t kTextHeroCount = 40051;
constexpr uint16_t kTextClaim = 40066;
constexpr uint16_t kTextLevelUp = 40226;
constexpr uint16_t kTextSell = 40228;
constexpr uint16_t kTextPower = 40230;
constexpr uint16_t kTextCancel = 40315;
constexpr uint16_t kTextTopUp = 40353;
constexpr uint16_t kTextStamina = 40381;
constexpr uint16_t kTextStory = 40396;
constexpr uint16_t kTextEvents = 40397;
constexpr uint16_t kTextFuse = 40407;
constexpr uint16_t kTextOwned = 40496;
constexpr uint16_t kTextNoSuitableHero = 40708;
constexpr uint16_t kTextGive = 60040;
