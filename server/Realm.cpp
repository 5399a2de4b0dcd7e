/*
 * Tells the server's time, which step can shift, and converts between seconds and days that begin
 * at midnight in Taipei.
 */
#include "server/Realm.h"

#include "engine/Clock.h"

namespace server {

namespace {

constexpr int64_t Day = 24 * 60 * 60;
// Of the clocks in Taipei.
constexpr int64_t Ahead = 8 * 60 * 60;

}  // namespace

int64_t Realm::now() const
{
    return int64_t(Clock::preciseNow() + m_ahead);
}

int32_t Realm::dayOf(int64_t time)
{
    // Second 57600 plus the 28800 ahead makes one full Day, so day 1 begins there, and midnight(1)
    // gives 57600 back.
    return int32_t((time + Ahead) / Day);
}

int64_t Realm::midnight(int32_t day)
{
    return day * Day - Ahead;
}

bool Realm::isOn(const Dictionary& record, const char* start, const char* end) const
{
    return now() >= record.number(start) && (!record.has(end) || now() <= record.number(end));
}

}  // namespace server
