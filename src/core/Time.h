#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Time {

struct Span {
    int64_t day = 0;
    int hour = 0;
    int minute = 0;
    int second = 0;
};

// Seconds from now until then; below 0 when it has passed.
int64_t getDiffTime(int64_t then);
// From 0 for Sunday; -1 for what is no date. Months count from 1.
int getWeekId(int year, int month, int day);
std::string getWeekName(int weekId);
// Seconds of "hours:minutes:seconds".
int strConvertTime(std::string_view text);
Span timeConvertArray(int64_t seconds);

}  // namespace Time
