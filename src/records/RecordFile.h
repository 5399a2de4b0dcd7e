#pragma once

#include "core/Fields.h"
#include "core/File.h"

// A file of the writable folder that keeps one part of a reply as it came. Each reply that has the part
// replaces the file whole, and nothing in it is ever edited.
struct RecordFile {
    const char* name;

    // Does not exist when the file is missing; every reader below takes that for empty.
    Dictionary read() const { return File::readDictionary(name); }
    bool write(const Dictionary& part) const { return File::writeDictionary(name, part); }
    // For parts that a reply leaves out when there is nothing in them.
    bool writeOrEmpty(const Dictionary& part) const { return write(part.exists() ? part : Dictionary()); }
    bool exists() const { return File::fileExists(name); }
    bool drop() const { return File::dropFile(name); }
};

// A part that is one record is read with readRecord. Of a part that holds many, the server numbers the
// entries in one of four ways, and which one is the file's own:
//
// - readList (core/Fields.h): the keys "1" to "n" by count, a gap giving an empty record;
// - readKeys: every key that is a number, in the order of the file;
// - readValues: every value in the order of the file, whatever its key;
// - readEntry: the one record of an id, or of an id within another.

template <class Record>
Record readEntry(const Dictionary& part, int64_t id, Form form = Form::Stored)
{
    return readRecord<Record>(part.dictionary(toText(id)), form);
}

template <class Record>
Record readEntry(const Dictionary& part, int64_t outerId, int64_t id, Form form = Form::Stored)
{
    return readEntry<Record>(part.dictionary(toText(outerId)), id, form);
}

template <class Record>
std::vector<Record> readKeys(const Dictionary& part, Form form = Form::Stored)
{
    std::vector<Record> records;
    records.reserve(part.size());
    for (const DictionaryEntry& entry : part)
        records.push_back(readEntry<Record>(part, toNumber(entry.key), form));
    return records;
}

template <class Record>
std::vector<Record> readValues(const Dictionary& part, Form form = Form::Stored)
{
    std::vector<Record> records(part.size());
    auto record = records.begin();
    for (const DictionaryEntry& entry : part) readMember(&entry.value, *record++, form);
    return records;
}
