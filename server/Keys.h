#pragma once

#include <string>
#include <vector>

#include "engine/data/Dictionary.h"

namespace server {

// A key that a request has to have, and of what kind its value is:
//
//     number("party_id")             a whole number of 32 bits
//     flag("use_lomix")              0 or 1
//     text("file_version")           any text
//     group("push_setting", {...})   keys of its own
//     anything("save_data")          whatever its reader takes
//     maybe(text("new_user_agent"))  may be left out
//
// Keys that end in a number have one name:
//
//     numbers("weapon_uid")          "weapon_uid1", "weapon_uid2" and on, without a gap, or none
//     texts("")                      "1", "2" and on
//     number("chara_uid1_%d")        any number in the place of %d, and what one number has, each has: beside
//                                    number("chara_uid2_%d"), "chara_uid1_7" needs "chara_uid2_7"
//     group("lock_data", {flag("%d")})
struct Key {
    enum class Kind { Number, Flag, Text, Group, Anything };
    enum class Count { One, Maybe, Counted, Numbered };

    std::string name;
    Kind kind;
    Count count = name.find("%d") == std::string::npos ? Count::One : Count::Numbered;
    std::vector<Key> inside = {};
};
using Keys = std::vector<Key>;

inline Key number(std::string name)
{
    return {std::move(name), Key::Kind::Number};
}
inline Key flag(std::string name)
{
    return {std::move(name), Key::Kind::Flag};
}
inline Key text(std::string name)
{
    return {std::move(name), Key::Kind::Text};
}
inline Key group(std::string name, Keys inside)
{
    Key key{std::move(name), Key::Kind::Group};
    key.inside = std::move(inside);
    return key;
}
inline Key anything(std::string name)
{
    return {std::move(name), Key::Kind::Anything};
}
inline Key numbers(std::string name)
{
    return {std::move(name), Key::Kind::Number, Key::Count::Counted};
}
inline Key texts(std::string name)
{
    return {std::move(name), Key::Kind::Text, Key::Count::Counted};
}
inline Key maybe(Key key)
{
    key.count = Key::Count::Maybe;
    return key;
}

// What is wrong with a request that should have these keys and no others, as "unknown: party"; "" when it is
// as it should be.
std::string findFault(const Keys& keys, const Dictionary& request);

}  // namespace server
