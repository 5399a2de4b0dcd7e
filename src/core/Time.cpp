#include "core/Time.h"

#include <ctime>

#include "core/Str.h"
#include "engine/Clock.h"
#include "engine/Dictionary.h"

int64_t Time::getDiffTime(int64_t then)
{
    return then - Clock::now();
}

int Time::getWeekId(int year, int month, int day)
{
    std::tm date{};
    date.tm_year = year - 1900;
    date.tm_mon = month - 1;
    date.tm_mday = day;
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
    parts.resize(3);
    return static_cast<int>(toNumber(parts[0]) * 3600 + toNumber(parts[1]) * 60 + toNumber(parts[2]));
}

Time::Span Time::timeConvertArray(int64_t seconds)
{
    return {seconds / 86400, int(seconds % 86400 / 3600), int(seconds % 3600 / 60), int(seconds % 60)};
}
