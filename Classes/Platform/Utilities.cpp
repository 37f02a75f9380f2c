/*
 * Small helpers for times, numbers, texts and protected pictures, which keep no state of their own
 * here. The time displays and the shortened numbers are spelled by `formatString`. Both rounding
 * functions and the version number end in `toInt`, which makes their results fit an int. Versions
 * are cut up by the same splitter that callers use.
 */
#include "Utilities.h"

#include "Clock.h"
#include "Files.h"
#include "Numbers.h"
#include "Sol.h"
#include "TextFormat.h"

#include <algorithm>
#include <climits>
#include <cmath>

namespace {

constexpr int kMinute = 60;
constexpr int kHour = 60 * kMinute;

int toInt(double number)
{
    // Casting NaN or a number outside the range of int is undefined, so NaN becomes 0 and the rest
    // is clamped first.
    return std::isnan(number) ? 0 : static_cast<int>(std::clamp<double>(number, INT_MIN, INT_MAX));
}

} // namespace

int64_t GetCurTime(int selector)
{
    const int64_t now = engine::Clock::epochSeconds();
    if (selector == kTimeEpoch)
        return now;
    const std::tm calendar = engine::Clock::localTime(now);
    switch (selector) {
    case kTimeYear: return calendar.tm_year + 1900;
    case kTimeMonth: return calendar.tm_mon + 1;
    case kTimeDay: return calendar.tm_mday;
    case kTimeHour: return calendar.tm_hour;
    case kTimeMinute: return calendar.tm_min;
    case kTimeSecond: return calendar.tm_sec;
    default: return 0;
    }
}

std::string GetDisplayTime_Hour(int seconds)
{
    // Hours run on past a day: 90000 seconds give "25:00:00".
    return formatString("%.2d:%.2d:%.2d", seconds / kHour, seconds % kHour / kMinute, seconds % kMinute);
}

std::string GetDisplayTime_Minute(int seconds)
{
    return formatString("%.2d:%.2d", seconds / kMinute, seconds % kMinute);
}

void SecTimeToHourTime(short& hours, short& minutes, short& seconds, unsigned total)
{
    if (total >= kHour)
        hours = static_cast<short>(total / kHour);
    // This tests the whole total, so a 0 below an hour is written: 7205 gives 2, 0 and 5.
    if (total >= kMinute)
        minutes = static_cast<short>(total % kHour / kMinute);
    seconds = static_cast<short>(total % kMinute);
}

int zrceilf(float number)
{
    return toInt(number < 0 ? std::floor(number) : std::ceil(number));
}

int zrfloorf(float number)
{
    return toInt(number);
}

std::string ShowOverflowData(unsigned number)
{
    constexpr unsigned kMillion = 1'000'000;
    return number < kMillion ? std::to_string(number) : formatString("%.2fm", static_cast<float>(number) / kMillion);
}

bool IsFiniteNumber(double number)
{
    return std::isfinite(number);
}

std::string GetCompartStr(std::string& text, std::string_view separator)
{
    const size_t found = text.find(separator);
    // An empty answer can also mean that `text` began with the separator; only then has `text`
    // become shorter.
    if (found == text.npos)
        return {};
    std::string head = text.substr(0, found);
    text.erase(0, found + 1);
    return head;
}

int GetSubStr(std::string_view text, char separator, std::vector<std::string>& pieces)
{
    pieces.clear();
    // `start` may equal the size, which yields the empty piece after a last separator: "a," gives
    // "a" at 0, "" at 2, and ends at 3.
    for (size_t start = 0; !text.empty() && start <= text.size(); start += pieces.back().size() + 1)
        pieces.emplace_back(text.substr(start, text.find(separator, start) - start));
    return static_cast<int>(pieces.size());
}

int GetSubStr(std::string_view text, char separator, std::set<std::string>& pieces)
{
    std::vector<std::string> all;
    GetSubStr(text, separator, all);
    pieces = {all.begin(), all.end()};
    // Duplicates have merged by now: "a,b,a" answers 2.
    return static_cast<int>(pieces.size());
}

int Version_StrToInt(std::string_view version)
{
    std::vector<std::string> parts;
    GetSubStr(version, '.', parts);
    parts.resize(3);
    double sum = 0;
    // Each part has three decimal places, so versions compare rightly while parts stay below 1000.
    // The sum is a double so that a huge one is clamped by `toInt` and doesn't overflow.
    for (const std::string& part : parts)
        sum = sum * 1000 + static_cast<double>(engine::leadingInteger(part));
    return toInt(sum);
}

std::optional<std::string> readEncryptedImage(std::string_view name)
{
    constexpr size_t kPlainHead = 100;
    auto bytes = engine::Files::read(name);
    // The first 100 bytes are stored plain and the rest is deciphered in place; a file of 100
    // bytes or fewer comes back as read.
    if (bytes && bytes->size() > kPlainHead)
        Sol::Instance()->DecryptData(std::span(*bytes).subspan(kPlainHead));
    return bytes;
}
