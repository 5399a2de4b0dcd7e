#include <gtest/gtest.h>

#include <algorithm>

#include "core/File.h"
#include "engine/PropertyList.h"
#include "RecordCase.h"
#include "records/CharaLib.h"
#include "WritableFolder.h"

namespace {

const RecordCase cases[] = {
    list("MyCharaData.plist", Entries::InOrder, CharaLib::writeData, CharaLib::readAllData),
};

// Whether a record has what the sample has; a detail form leaves fields out.
bool covers(const Dictionary& record, const Dictionary& sample)
{
    return std::all_of(sample.begin(), sample.end(), [&](const DictionaryEntry& entry) {
        if (const Dictionary* inner = entry.value.dictionary())
            return covers(record.dictionary(entry.key), *inner);
        return record.text(entry.key) == *entry.value.text();
    });
}

// Key by key, for the order of the keys means nothing in a record.
void expectRecord(const Dictionary& record, const Dictionary& sample)
{
    EXPECT_TRUE(covers(record, sample)) << PropertyList::write(record) << PropertyList::write(sample);
}

class FilesTest : public testing::TestWithParam<RecordCase> {
    WritableFolder folder;
};

}  // namespace

TEST_P(FilesTest, WhatAReplyBringsComesBackFromTheFile)
{
    const RecordCase& one = GetParam();
    bool isList = one.entries != Entries::Single;

    std::vector<Dictionary> records = one.read();
    ASSERT_EQ(records.size(), isList ? 0 : 1);
    if (!isList) expectRecord(records[0], one.empty);

    ASSERT_TRUE(one.write(isList ? Dictionary{{"1", Dictionary()}} : Dictionary()));
    EXPECT_TRUE(File::fileExists(one.file));
    records = one.read();
    ASSERT_EQ(records.size(), 1);
    expectRecord(records[0], one.zero);

    ASSERT_TRUE(one.write(isList ? Dictionary{{"1", one.sample(1)}} : one.sample(1)));
    records = one.read();
    ASSERT_EQ(records.size(), 1);
    expectRecord(records[0], one.sample(1));
    if (!isList) return;

    ASSERT_TRUE(one.write({{"3", one.sample(3)}, {"10", one.sample(10)}, {"7", one.sample(7)}}));
    records = one.read();
    ASSERT_EQ(records.size(), 3);
    bool counted = one.entries == Entries::Counted;
    expectRecord(records[0], counted ? one.empty : one.sample(3));
    expectRecord(records[1], counted ? one.empty : one.sample(10));
    expectRecord(records[2], counted ? one.sample(3) : one.sample(7));
}

INSTANTIATE_TEST_SUITE_P(Records, FilesTest, testing::ValuesIn(cases), [](const auto& info) {
    return info.param.file.substr(0, info.param.file.find('.'));
});
