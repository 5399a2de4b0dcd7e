#pragma once

#include <array>
#include <functional>
#include <map>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/data/Dictionary.h"

// Records are plain structs with one table of fields, from which reading and writing follow:
//
//     template <> inline constexpr auto fieldsOf<_WeaponData> = fields(
//         FIELDS(_WeaponData, weapon_id, kind, name),
//         FIELDS_MARKED(Marks::NotInDetail, _WeaponData, u_id, sale));
//
// The keys are the members' names; field("key", &_WeaponData::member) gives another one. The struct's own
// initialisers are its empty record. A member may be a text, a number of any width, a flag, a record, or a
// list of these, which has the keys "1", "2" and on, or a map, which has its numbers or texts as keys. An
// array stands for keys that end in a number: std::array<uint32_t, 4> under "chara_uid" is "chara_uid1" to
// "chara_uid4". A record that is another one with more to it has joined(fieldsOf<Other>, fields(...)). One
// whose empty fields follow from others has a function fillIn(), which is called once it has been read.

enum class Marks {
    None = 0,
    // Not there in the detail form of the record.
    NotInDetail = 1,
    // Read, but not written back.
    ReadOnly = 2,
    // A missing key leaves the empty record's value, not 0 or "".
    KeepsEmpty = 4,
    // A flag that any text but "", "0" and "false" sets, where others need a number above 0.
    TextFlag = 8,
    // A record that is always in its detail form.
    Detail = 16,
    // A list whose keys are "0", "1" and on, also of the lists in it.
    FromZero = 32,
};
constexpr Marks operator|(Marks a, Marks b)
{
    return Marks(int(a) | int(b));
}
constexpr bool has(Marks marks, Marks mark)
{
    return int(marks) & int(mark);
}

constexpr int64_t firstKey(Marks marks)
{
    return has(marks, Marks::FromZero) ? 0 : 1;
}
// What holds for the entries of a list as well.
constexpr Marks insideList(Marks marks)
{
    return has(marks, Marks::FromZero) ? Marks::FromZero : Marks::None;
}

// The member is a pointer to it, or a function that finds it in a record.
template <class Member>
struct Field {
    const char* key;
    Member member;
    Marks marks;
};

template <class Member>
constexpr Field<Member> field(const char* key, Member member, Marks marks = Marks::None)
{
    return {key, member, marks};
}

// The fields of members that are named like their keys.
#define FIELDS(Record, ...) FIELDS_MARKED(Marks::None, Record, __VA_ARGS__)
#define FIELDS_MARKED(marks, Record, ...) FIELDS_SCAN(FIELDS_FIRST(marks, Record, __VA_ARGS__))
// Makes a field of the first name and leaves the others for the next scan of the text. The scans do for 80
// names.
#define FIELDS_FIRST(marks, Record, name, ...) \
    field(#name, &Record::name, marks) __VA_OPT__(, FIELDS_NEXT FIELDS_NONE(marks, Record, __VA_ARGS__))
#define FIELDS_NEXT() FIELDS_FIRST
#define FIELDS_NONE ()
#define FIELDS_SCAN(...) FIELDS_SCAN1(FIELDS_SCAN1(FIELDS_SCAN1(FIELDS_SCAN1(__VA_ARGS__))))
#define FIELDS_SCAN1(...) FIELDS_SCAN2(FIELDS_SCAN2(FIELDS_SCAN2(FIELDS_SCAN2(__VA_ARGS__))))
#define FIELDS_SCAN2(...) FIELDS_SCAN3(FIELDS_SCAN3(FIELDS_SCAN3(FIELDS_SCAN3(__VA_ARGS__))))
#define FIELDS_SCAN3(...) __VA_ARGS__

// Finds a member of a record inside the record, for a key that lies among the outer one's.
template <auto Inside, auto Member>
struct Within {
    constexpr auto& operator()(auto& record) const { return record.*Inside.*Member; }
};

// A table is a function that shows each of its fields to a visitor. Compilers make it several times faster
// than a tuple.
template <class... Fields>
constexpr auto fields(Fields... all)
{
    return [all...](auto&& visit) { (visit(all), ...); };
}
template <class... Tables>
constexpr auto joined(Tables... all)
{
    return [all...](auto&& visit) { (all(visit), ...); };
}

template <class Record>
inline constexpr auto fieldsOf = nullptr;

template <class Record>
concept HasFields = !std::is_null_pointer_v<std::remove_const_t<decltype(fieldsOf<Record>)>>;

// Calls visit(key, member) for a field, and for each element of an array with the key of its own.
template <class Member, class Visit>
void eachKey(const char* key, Member& member, Visit visit)
{
    visit(key, member);
}
template <class Element, size_t Count, class Visit>
void eachKey(const char* key, std::array<Element, Count>& elements, Visit visit)
{
    for (size_t index = 0; index < Count; ++index) visit(key + toText(int64_t(index + 1)), elements[index]);
}
template <class Element, size_t Count, class Visit>
void eachKey(const char* key, const std::array<Element, Count>& elements, Visit visit)
{
    for (size_t index = 0; index < Count; ++index) visit(key + toText(int64_t(index + 1)), elements[index]);
}

// Stored records have every key, and a missing one gives 0 or "". The detail form describes what the player
// does not own; a missing key leaves what the empty record holds.
enum class Form { Stored, Detail };

// "", "0" and "false" are false, any other text is true.
inline bool isTrue(const std::string& text)
{
    return !text.empty() && text != "0" && text != "false";
}

template <HasFields Record>
Record readRecord(const Dictionary& dictionary, Form form = Form::Stored);

// The values of the keys "1" to "n", n being the dictionary's count: a gap gives an empty one, and what lies
// past the count is not read.
template <class Entry>
std::vector<Entry> readList(const Dictionary& dictionary, Form form = Form::Stored,
                            Marks marks = Marks::None);
// The same from an array.
template <class Entry>
std::vector<Entry> readList(const Array& array, Form form = Form::Stored, Marks marks = Marks::None);

template <class Member>
concept IsMap = requires
{
    typename Member::mapped_type;
};

template <IsMap Map>
Map readMap(const Dictionary& dictionary, Form form = Form::Stored);

template <class Member>
void readMember(const Value* value, Member& member, Form form = Form::Stored, Marks marks = Marks::None)
{
    const std::string* text = value ? value->text() : nullptr;
    if constexpr (std::is_same_v<Member, std::string>) {
        member = text ? *text : std::string();
    } else if constexpr (std::is_same_v<Member, bool>) {
        member = text && (has(marks, Marks::TextFlag) ? isTrue(*text) : toNumber(*text) > 0);
    } else if constexpr (std::is_floating_point_v<Member>) {
        member = text ? toReal(*text) : 0;
    } else if constexpr (std::is_integral_v<Member>) {
        member = static_cast<Member>(text ? toNumber(*text) : 0);
    } else {
        const Dictionary* dictionary = value ? value->dictionary() : nullptr;
        if constexpr (HasFields<Member>)
            member = readRecord<Member>(dictionary ? *dictionary : Dictionary::none(),
                                        has(marks, Marks::Detail) ? Form::Detail : form);
        else if constexpr (IsMap<Member>)
            member = readMap<Member>(dictionary ? *dictionary : Dictionary::none(), form);
        else if (value && value->array())
            member = readList<typename Member::value_type>(*value->array(), form, marks);
        else
            member = readList<typename Member::value_type>(dictionary ? *dictionary : Dictionary::none(),
                                                           form, marks);
    }
}

template <class Entry>
std::vector<Entry> readList(const Dictionary& dictionary, Form form, Marks marks)
{
    std::vector<Entry> list(dictionary.size());
    for (size_t index = 0; index < list.size(); ++index)
        readMember(dictionary.find(toText(int64_t(index) + firstKey(marks))), list[index], form,
                   insideList(marks));
    return list;
}

template <class Entry>
std::vector<Entry> readList(const Array& array, Form form, Marks marks)
{
    std::vector<Entry> list(array.size());
    for (size_t index = 0; index < list.size(); ++index)
        readMember(&array[index], list[index], form, insideList(marks));
    return list;
}

template <IsMap Map>
Map readMap(const Dictionary& dictionary, Form form)
{
    Map map;
    for (const auto& [key, value] : dictionary)
        if constexpr (std::is_same_v<typename Map::key_type, std::string>)
            readMember(&value, map[key], form);
        else
            readMember(&value, map[static_cast<typename Map::key_type>(toNumber(key))], form);
    return map;
}

template <HasFields Record>
Record readRecord(const Dictionary& dictionary, Form form)
{
    Record record;
    if (!dictionary.exists()) return record;
    DictionaryIterator next = dictionary.begin();
    fieldsOf<Record>([&](const auto& one) {
        if (form == Form::Detail && has(one.marks, Marks::NotInDetail)) return;
        eachKey(one.key, std::invoke(one.member, record), [&](const auto& key, auto& member) {
            const Value* value = dictionary.find(key, next);
            if (value || (form == Form::Stored && !has(one.marks, Marks::KeepsEmpty)))
                readMember(value, member, form, one.marks);
        });
    });
    if constexpr (requires { record.fillIn(); }) record.fillIn();
    return record;
}

template <HasFields Record>
Dictionary writeRecord(const Record& record);

// The inverse of readList.
template <class Entry>
Dictionary writeList(const std::vector<Entry>& list, Marks marks = Marks::None);

template <IsMap Map>
Dictionary writeMap(const Map& map);

template <class Member>
Value writeMember(const Member& member, Marks marks = Marks::None)
{
    if constexpr (HasFields<Member>)
        return writeRecord(member);
    else if constexpr (std::is_constructible_v<Value, Member>)
        return member;
    else if constexpr (IsMap<Member>)
        return writeMap(member);
    else
        return writeList(member, marks);
}

template <class Entry>
Dictionary writeList(const std::vector<Entry>& list, Marks marks)
{
    Dictionary dictionary;
    for (size_t index = 0; index < list.size(); ++index)
        dictionary.set(toText(int64_t(index) + firstKey(marks)), writeMember<Entry>(list[index], marks));
    return dictionary;
}

template <IsMap Map>
Dictionary writeMap(const Map& map)
{
    Dictionary dictionary;
    for (const auto& [key, entry] : map)
        if constexpr (std::is_same_v<typename Map::key_type, std::string>)
            dictionary.set(key, writeMember(entry));
        else
            dictionary.set(toText(int64_t(key)), writeMember(entry));
    return dictionary;
}

template <HasFields Record>
Dictionary writeRecord(const Record& record)
{
    Dictionary dictionary;
    fieldsOf<Record>([&](const auto& one) {
        if (has(one.marks, Marks::ReadOnly)) return;
        eachKey(one.key, std::invoke(one.member, record), [&](const auto& key, const auto& member) {
            dictionary.set(key, writeMember(member, one.marks));
        });
    });
    return dictionary;
}
