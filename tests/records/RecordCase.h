#pragma once

#include <functional>
#include <ostream>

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

// Calls visit(key, member, marks) for every key of a record.
template <HasFields Record, class Visit>
void eachKeyOf(Visit visit)
{
    Record record;
    auto visitField = [&](const auto& one) {
        eachKey(one.key, std::invoke(one.member, record),
                [&](const auto& key, const auto& member) { visit(key, member, one.marks); });
    };
    std::apply([&](const auto&... all) { (visitField(all), ...); }, fieldsOf<Record>);
}

template <HasFields Record>
Dictionary sampleRecord(int number, bool detail)
{
    Dictionary dictionary;
    eachKeyOf<Record>([&]<class Member>(const auto& key, const Member&, Marks marks) {
        if (has(marks, Marks::ReadOnly) || (detail && has(marks, Marks::NotInDetail))) return;
        int next = dictionary.empty() ? number : int(dictionary.size()) % 100 + 11;
        dictionary.set(key, sampleMember<Member>(next, marks));
    });
    return dictionary;
}

template <HasFields Record>
Dictionary zeroRecord()
{
    Dictionary dictionary = writeRecord(Record());
    eachKeyOf<Record>([&]<class Member>(const auto& key, const Member&, Marks marks) {
        bool plain = std::is_arithmetic_v<Member> || std::is_same_v<Member, std::string>;
        if (plain && !has(marks, Marks::ReadOnly | Marks::KeepsEmpty))
            dictionary.set(key, writeMember(Member()));
    });
    return dictionary;
}

template <class Record>
RecordCase recordCase(const char* file, Entries entries)
{
    RecordCase one;
    one.file = file;
    one.entries = entries;
    one.sample = [](int number) { return sampleRecord<Record>(number); };
    one.empty = writeRecord(Record());
    one.zero = zeroRecord<Record>();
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
