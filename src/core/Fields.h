#pragma once

#include <string>
#include <tuple>
#include <type_traits>

#include "engine/Dictionary.h"

// Records are plain structs with one table of fields, from which reading and writing follow:
//
//     template <> inline constexpr auto fieldsOf<_WeaponData> = fields(
//         field("u_id", &_WeaponData::u_id),
//         field("name", &_WeaponData::name));
//
// The struct's own initialisers are its empty record.

enum class Marks {
    None = 0,
    // Not there in the detail form of the record.
    NotInDetail = 1,
    // Read, but not written back.
    ReadOnly = 2,
};
constexpr Marks operator|(Marks a, Marks b) { return Marks(int(a) | int(b)); }
constexpr bool has(Marks marks, Marks mark) { return int(marks) & int(mark); }

template <class Record, class Member>
struct Field {
    const char* key;
    Member Record::*member;
    Marks marks;
};

template <class Record, class Member>
constexpr Field<Record, Member> field(const char* key, Member Record::*member, Marks marks = Marks::None)
{
    return {key, member, marks};
}

template <class... Fields>
constexpr std::tuple<Fields...> fields(Fields... all)
{
    return {all...};
}

template <class Record>
inline constexpr auto fieldsOf = nullptr;

// What a key gives that the dictionary does not have: 0 and "", or what the empty record holds.
enum class Missing { Zero, Empty };

template <class Member>
void readMember(const Value* value, Member& member)
{
    const std::string* text = value ? value->text() : nullptr;
    if constexpr (std::is_same_v<Member, std::string>)
        member = text ? *text : std::string();
    else if constexpr (std::is_floating_point_v<Member>)
        member = text ? toReal(*text) : 0;
    else
        member = static_cast<Member>(text ? toNumber(*text) : 0);
}

template <class Record>
Record readRecord(const Dictionary& dictionary, Missing missing = Missing::Zero)
{
    Record record;
    if (!dictionary.exists()) return record;
    std::apply(
        [&](const auto&... all) {
            auto read = [&](const auto& one) {
                const Value* value = dictionary.find(one.key);
                if (value || missing == Missing::Zero) readMember(value, record.*one.member);
            };
            (read(all), ...);
        },
        fieldsOf<Record>);
    return record;
}

template <class Record>
Dictionary writeRecord(const Record& record)
{
    Dictionary dictionary;
    std::apply(
        [&](const auto&... all) {
            auto write = [&](const auto& one) {
                if (!has(one.marks, Marks::ReadOnly)) dictionary.set(one.key, record.*one.member);
            };
            (write(all), ...);
        },
        fieldsOf<Record>);
    return dictionary;
}
