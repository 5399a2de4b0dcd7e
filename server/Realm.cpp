#include "server/Realm.h"

#include "engine/Clock.h"

namespace server {

int64_t Realm::now() const
{
    return int64_t(Clock::preciseNow() + m_ahead);
}

int32_t Realm::today() const
{
    constexpr int64_t Day = 24 * 60 * 60;
    constexpr int64_t Ahead = 8 * 60 * 60;
    return int32_t((now() + Ahead) / Day);
}

}  // namespace server
