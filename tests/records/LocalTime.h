#pragma once

#include <cstdint>
#include <ctime>

// A time of May 2016 on the phone's own clock. The third is a Tuesday.
inline int64_t may(int day, int hour, int minute = 0, int second = 0)
{
    std::tm time{};
    time.tm_year = 2016 - 1900;
    time.tm_mon = 5 - 1;
    time.tm_mday = day;
    time.tm_hour = hour;
    time.tm_min = minute;
    time.tm_sec = second;
    time.tm_isdst = -1;
    return std::mktime(&time);
}

inline int64_t tuesday(int hour, int minute = 0, int second = 0)
{
    return may(3, hour, minute, second);
}
