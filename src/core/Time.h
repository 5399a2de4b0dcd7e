#pragma once

#include <cstdint>
#include <ctime>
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
// Seconds left of what ends on a date or, when it has hours, at their end today.
int64_t secondsLeft(int64_t endDate, int startTime, int endTime);
// From 0 for Sunday; -1 for what is no date. Months count from 1.
int getWeekId(int year, int month, int day);
std::string getWeekName(int weekId);
// Seconds of "hours:minutes:seconds".
int strConvertTime(std::string_view text);
Span timeConvertArray(int64_t seconds);

// The phone's calendar at a time.
std::tm local(int64_t time);
// Seconds since the phone's midnight.
int secondOfDay();
// Whether now lies in a period. One without a start never opens, one with an end of 0 stays open.
bool isOpen(int64_t start, int64_t end);
// Whether now is one of the seconds from the first to the last.
bool isBetween(int64_t first, int64_t last);

}  // namespace Time
