#include "ui/requests/DayWatch.h"

#include <utility>

#include "core/ShareLib.h"
#include "core/Time.h"
#include "core/UserLib.h"
#include "ui/requests/Ask.h"

DayWatch::DayWatch(Layer& screen, Routes::Screen anew) : m_screen(screen), m_anew(std::move(anew))
{
    every(&DayWatch::look, 1, 0);
}

// Any small request does that the server answers with the login check. Whoever gives up goes on with
// yesterday.
void DayWatch::look()
{
    const int today = Time::today();
    if (std::exchange(share().checkedDay, today) == today) return;
    ask(m_screen, {.request = {.path = "friend/download.php",
                               .parts = {"user_friend", "user_friend_apply"},
                               .version = UserLib::FriendVersion,
                               .onlyReads = true},
                   .next = Next::plainly(m_anew)});
}
