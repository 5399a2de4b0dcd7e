#pragma once

#include "records/chara/DetailLib.h"

// Another player: a friend, one who wants to be, one who was looked for, or one who helped in a battle.
struct _FriendData {
    uint32_t own_id = 0;
    std::string name;
    int32_t lv = 0;
    int64_t login_time = 0;
    // The character that others see.
    _DetailData leader;
};

template <>
inline constexpr auto fieldsOf<_FriendData> =
    fields(FIELDS(_FriendData, own_id, name, lv, login_time),
           field("user_chara", Within<&_FriendData::leader, &_DetailData::chara>(), Marks::Detail),
           field("user_weapon", Within<&_FriendData::leader, &_DetailData::weapon>(), Marks::Detail));

namespace FriendLib {

_FriendData setData(const Dictionary& player);
_FriendData setData(const Dictionary& players, int number);
Dictionary dicSetData(const _FriendData& player);

// They come with "friend/download.php", not with the login.
bool writeMyData(const Dictionary& friends);
std::vector<_FriendData> readAllMyData();
// Players who ask to be friends and wait for an answer.
bool writeApplyData(const Dictionary& players);
std::vector<_FriendData> readAllApplyData();

// By last login, level, rarity and level of the character.
std::vector<_FriendData> sortFriendData(std::vector<_FriendData> friends, int8_t type);

// How long ago a login was: a number and the picture of its unit.
struct Ago {
    int64_t number = 0;
    const char* unit;
};
Ago getLastLogin(int64_t login_time);

}  // namespace FriendLib
