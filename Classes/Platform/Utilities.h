#pragma once

#include <cstdint>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

// Time

enum E_Time_Selector { kTimeYear = 1, kTimeMonth, kTimeDay, kTimeHour, kTimeMinute, kTimeSecond, kTimeEpoch };

/// A part of the local date and time, or the seconds since the epoch; 0 for an unknown selector.
int64_t GetCurTime(int selector);
/// "01:02:05"
std::string GetDisplayTime_Hour(int seconds);
/// "62:05"
std::string GetDisplayTime_Minute(int seconds);
/// Leading parts that are 0 are not written: callers start them at 0.
void SecTimeToHourTime(short& hours, short& minutes, short& seconds, unsigned total);

// Numbers

/// Rounds away from zero.
int zrceilf(float number);
/// Rounds towards zero.
int zrfloorf(float number);
/// "999999", then "1.00m".
std::string ShowOverflowData(unsigned number);
bool IsFiniteNumber(double number);

// Texts

/// Takes what stands before the first separator off `text`, and that character too. Without one, `text` stays whole
/// and the answer is empty.
std::string GetCompartStr(std::string& text, std::string_view separator);
/// Splits at every separator and keeps empty pieces; an empty text has none. Answers how many there are.
int GetSubStr(std::string_view text, char separator, std::vector<std::string>& pieces);
int GetSubStr(std::string_view text, char separator, std::set<std::string>& pieces);

/// A number by which versions compare: 1002003 for "1.2.3".
int Version_StrToInt(std::string_view version);

// Pictures

/// The bytes of a protected picture file, deciphered; nothing when it is missing.
std::optional<std::string> readEncryptedImage(std::string_view name);
