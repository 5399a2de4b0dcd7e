/*
 * Compares times in seconds with Clock::now() and splits seconds into days, hours and calendar
 * fields. What depends on the hour of the day goes through local() and so follows the phone's time
 * zone.
 */
#include "core/Time.h"

#include "core/Str.h"
#include "engine/Clock.h"
#include "engine/data/Dictionary.h"

int64_t Time::getDiffTime(int64_t then)
{
    return then - Clock::now();
}

int64_t Time::secondsLeft(int64_t endDate, int startTime, int endTime)
{
    // Both times must be above 0 to count. With an endTime of 72000, 3600 seconds are left at
    // 19:00, which is second 68400.
    return startTime > 0 && endTime > 0 ? endTime - secondOfDay() : getDiffTime(endDate);
}

int Time::getWeekId(int year, int month, int day)
{
    std::tm date{};
    date.tm_year = year - 1900;
    date.tm_mon = month - 1;
    date.tm_mday = day;
    // Lets mktime work out whether summer time applies.
    date.tm_isdst = -1;
    // The weekday tells a failure from the last second before 1970.
    date.tm_wday = -1;
    std::mktime(&date);
    return date.tm_wday;
}

std::string Time::getWeekName(int weekId)
{
    static constexpr const char* Names[] = {"日", "月", "火", "水", "木", "金", "土"};
    return weekId >= 0 && weekId < 7 ? Names[weekId] : "";
}

int Time::strConvertTime(std::string_view text)
{
    auto parts = Str::split(text, ":");
    // Gives "1:30" a third, empty part, so that parts[2] exists.
    parts.resize(3);
    return static_cast<int>(toNumber(parts[0]) * 3600 + toNumber(parts[1]) * 60 + toNumber(parts[2]));
}

Time::Span Time::timeConvertArray(int64_t seconds)
{
    // 90061 seconds give 1 day, 1 hour, 1 minute and 1 second.
    return {seconds / 86400, int(seconds % 86400 / 3600), int(seconds % 3600 / 60), int(seconds % 60)};
}

std::tm Time::local(int64_t time)
{
    auto seconds = static_cast<std::time_t>(time);
    std::tm calendar{};
    localtime_r(&seconds, &calendar);
    return calendar;
}

int Time::secondOfDay()
{
    std::tm now = local(Clock::now());
    return now.tm_hour * 3600 + now.tm_min * 60 + now.tm_sec;
}

bool Time::isOpen(int64_t start, int64_t end)
{
    int64_t now = Clock::now();
    // The end itself is already outside, unlike the last second in isBetween.
    return start > 0 && now >= start && (end == 0 || now < end);
}

bool Time::isBetween(int64_t first, int64_t last)
{
    int64_t now = Clock::now();
    return first <= now && now <= last;
}
