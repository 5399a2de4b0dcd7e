#pragma once

#include <functional>
#include <optional>
#include <ostream>
#include <string>
#include <vector>

#include "core/Fields.h"

// How the entries of a stored part are found.
enum class Entries {
    // The part is one record.
    Single,
    // The keys "1" to "n" by count.
    Counted,
    // Every entry in the order of the file.
    InOrder,
    // Every entry, sorted by its first field, which a sample numbers like its key.
    Ascending,
    Descending,
};

// One stored part of a reply, with the functions that write it and read it back, for the table in
// FilesTest.cpp.
struct RecordCase {
    std::string file;
    Entries entries;
    std::function<bool(const Dictionary&)> write;
    // What the file gives: its records as dictionaries.
    std::function<std::vector<Dictionary>()> read;
    // The fields of a record with another value in each, the first of them the given number.
    std::function<Dictionary(int)> sample;
    Dictionary empty;
    // What a record without a single key reads as.
    Dictionary zero;
    // Whether a reply without the part empties the file. Otherwise it is refused, and the file stays.
    bool isEmptied = false;
};

inline void PrintTo(const RecordCase& one, std::ostream* stream)
{
    *stream << one.file;
}

template <HasFields Record>
Dictionary sampleRecord(int number, bool detail = false);

template <class Member>
Value sampleMember(int number, Marks marks)
{
    if constexpr (HasFields<Member>)
        return sampleRecord<Member>(number, has(marks, Marks::Detail));
    else if constexpr (std::is_same_v<Member, std::string>)
        return "text " + std::to_string(number);
    else if constexpr (std::is_same_v<Member, bool>)
        return 1;
    else if constexpr (std::is_arithmetic_v<Member>)
        return static_cast<Member>(number);
    else if constexpr (IsMap<Member>)
        return Dictionary{{"1", sampleMember<typename Member::mapped_type>(number, marks)}};
    else
        return Dictionary{{"1", sampleMember<typename Member::value_type>(number, marks)}};
}

// A key of a record, for the plain functions that make samples: built for each record, they would compile for
// a minute.
struct RecordKey {
    std::string key;
    Marks marks;
    Value (*sample)(int, Marks);
    // What a missing key reads as, where that is not the record's own empty value.
    std::optional<Value> zero;
};

template <class Member>
void addKey(std::vector<RecordKey>& keys, const std::string& key, const Member&, Marks marks)
{
    RecordKey one{key, marks, sampleMember<Member>, std::nullopt};
    bool isPlain = std::is_arithmetic_v<Member> || std::is_same_v<Member, std::string>;
    if (isPlain && !has(marks, Marks::ReadOnly | Marks::KeepsEmpty)) one.zero = writeMember(Member());
    keys.push_back(std::move(one));
}

template <HasFields Record>
std::vector<RecordKey> keysOf()
{
    std::vector<RecordKey> keys;
    Record record;
    auto addField = [&](const auto& one) {
        eachKey(one.key, std::invoke(one.member, record),
                [&](const auto& key, const auto& member) { addKey(keys, key, member, one.marks); });
    };
    fieldsOf<Record>([&](const auto& field) { addField(field); });
    return keys;
}

inline Dictionary sampleOf(const std::vector<RecordKey>& keys, int number, bool detail)
{
    Dictionary dictionary;
    for (const RecordKey& one : keys) {
        if (has(one.marks, Marks::ReadOnly) || (detail && has(one.marks, Marks::NotInDetail))) continue;
        int next = dictionary.empty() ? number : int(dictionary.size()) % 100 + 11;
        dictionary.set(one.key, one.sample(next, one.marks));
    }
    return dictionary;
}

template <HasFields Record>
Dictionary sampleRecord(int number, bool detail)
{
    return sampleOf(keysOf<Record>(), number, detail);
}

inline Dictionary zeroOf(const std::vector<RecordKey>& keys, Dictionary empty)
{
    for (const RecordKey& one : keys)
        if (one.zero) empty.set(one.key, *one.zero);
    return empty;
}

template <class Record>
RecordCase recordCase(const char* file, Entries entries)
{
    RecordCase one;
    one.file = file;
    one.entries = entries;
    one.sample = [](int number) { return sampleRecord<Record>(number); };
    one.empty = writeRecord(Record());
    one.zero = zeroOf(keysOf<Record>(), one.empty);
    return one;
}

template <class Record>
std::vector<Dictionary> written(const std::vector<Record>& records)
{
    std::vector<Dictionary> dictionaries;
    for (const Record& record : records) dictionaries.push_back(writeRecord(record));
    return dictionaries;
}

template <class Record>
RecordCase single(const char* file, bool (*write)(const Dictionary&), Record (*read)())
{
    RecordCase one = recordCase<Record>(file, Entries::Single);
    one.write = write;
    one.read = [read] { return written(std::vector{read()}); };
    return one;
}

template <class Record>
RecordCase list(const char* file, Entries entries, bool (*write)(const Dictionary&),
                std::vector<Record> (*read)())
{
    RecordCase one = recordCase<Record>(file, entries);
    one.write = write;
    one.read = [read] { return written(read()); };
    return one;
}

inline RecordCase emptied(RecordCase one)
{
    one.isEmptied = true;
    return one;
}

inline Dictionary inGroup(int64_t id, const Dictionary& part)
{
    return part.exists() ? Dictionary{{toText(id), part}} : part;
}

// A file whose entries lie in groups by id.
template <class Record, class Id>
RecordCase group(const char* file, Entries entries, bool (*write)(const Dictionary&),
                 std::vector<Record> (*read)(Id))
{
    RecordCase one = recordCase<Record>(file, entries);
    one.write = [write](const Dictionary& part) { return write(inGroup(5, part)); };
    one.read = [read] { return written(read(5)); };
    return one;
}

// A file whose records are looked up by their id.
template <class Record>
RecordCase lookUp(const char* file, bool (*write)(const Dictionary&), Record (*read)(int32_t))
{
    RecordCase one = recordCase<Record>(file, Entries::Single);
    one.write = [write](const Dictionary& part) { return write(inGroup(5, part)); };
    one.read = [read] { return written(std::vector{read(5)}); };
    return one;
}
