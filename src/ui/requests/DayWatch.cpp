#include "ui/requests/DayWatch.h"

#include <cstdlib>
#include <utility>

#include "core/ShareLib.h"
#include "core/Time.h"
#include "core/UserLib.h"
#include "engine/Clock.h"
#include "ui/requests/Ask.h"

namespace {

// Seconds by which a phone's clock may be ahead.
constexpr int64_t Ahead = 10;
// In another time zone the server's day begins at another hour.
constexpr int64_t Hour = 3600;

int dayOf(int64_t time)
{
    return Time::local(time - Ahead).tm_yday;
}

}  // namespace

DayWatch::DayWatch(Layer& screen, Routes::Screen anew) : m_screen(screen), m_anew(std::move(anew))
{
    every(&DayWatch::look, 1, 0);
}

// Any small request does that the server answers with the login check. Whoever gives up goes on with
// yesterday.
void DayWatch::look()
{
    const int64_t now = Clock::now(), before = share().checkedAt;
    if (std::abs(now - before) < Hour && dayOf(now) == dayOf(before)) return;
    share().checkedAt = now;
    ask(m_screen, {.request = {.path = "friend/download.php",
                               .parts = {"user_friend", "user_friend_apply"},
                               .version = UserLib::FriendVersion,
                               .onlyReads = true},
                   .next = Next::plainly(m_anew),
                   // Pictures of friends that are missing come with another request.
                   .giveUpAnswered = Next::plainly(m_anew)});
}
