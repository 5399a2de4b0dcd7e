/*
 * Converts players between dictionaries and typed values, stores friends and applicants in
 * separate records, and prepares both lists for display by sorting and by wording the last login.
 */
#include "records/home/FriendLib.h"

#include "core/DefineLib.h"
#include "core/Time.h"
#include "records/Sort.h"

namespace {

constexpr RecordFile friendFile{"MyFriendData.plist"};
constexpr RecordFile applyFile{"FriendApplyData.plist"};

// The type given to sortFriendData selects by position here, so a changed order changes what
// existing types mean.
constexpr SortKey<_FriendData> sortKeys[] = {
    sortKey<&_FriendData::login_time>,
    sortKey<&_FriendData::lv>,
    [](const _FriendData& one) -> int64_t { return one.leader.chara.rare_id; },
    [](const _FriendData& one) -> int64_t { return one.leader.chara.lv; },
};

}  // namespace

namespace FriendLib {

_FriendData setData(const Dictionary& player) { return readRecord<_FriendData>(player); }
_FriendData setData(const Dictionary& players, int number) { return readEntry<_FriendData>(players, number); }
Dictionary dicSetData(const _FriendData& player) { return writeRecord(player); }

bool writeMyData(const Dictionary& friends) { return friendFile.writeOrEmpty(friends); }
std::vector<_FriendData> readAllMyData() { return readKeys<_FriendData>(friendFile.read()); }
bool writeApplyData(const Dictionary& players) { return applyFile.writeOrEmpty(players); }
std::vector<_FriendData> readAllApplyData() { return readKeys<_FriendData>(applyFile.read()); }

std::vector<_FriendData> sortFriendData(std::vector<_FriendData> friends, int8_t type)
{
    return sortedByType(std::move(friends), sortKeys, type);
}

Ago getLastLogin(int64_t login_time)
{
    // Negated, so that a login in the past gives a positive span.
    Time::Span span = Time::timeConvertArray(-Time::getDiffTime(login_time));
    int limit = define().DEF_FRIEND_LAST_LOGIN_LIMIT;
    // With a limit of 3, a login 5 days ago shows 3 with the "over" picture, while one 3 days ago
    // shows 3 with the plain one.
    if (span.day >= 1 && span.day > limit) return {limit, "All/Label/DayBeforeOver.png"};
    if (span.day >= 1) return {span.day, "All/Label/DayBefore.png"};
    if (span.hour >= 1) return {span.hour, "All/Label/HourBefore.png"};
    // A login that lies ahead of the phone's clock would give negative minutes; it shows as 0.
    return {std::max(0, span.minute), "All/Label/MinuteBefore.png"};
}

}  // namespace FriendLib
