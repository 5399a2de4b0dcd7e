#include <gtest/gtest.h>

#include <algorithm>

#include "core/File.h"
#include "core/Phone.h"
#include "engine/PropertyList.h"
#include "RecordCase.h"
#include "records/BattleLib.h"
#include "records/CharaLib.h"
#include "records/CharaStoryLib.h"
#include "records/ExploreLib.h"
#include "records/MaterialLib.h"
#include "records/PartyLib.h"
#include "records/QuestLib.h"
#include "records/SerialLib.h"
#include "records/WeaponLib.h"

namespace {

// All event areas lie in the group 1.
bool writeEventAreas(const Dictionary& areas)
{
    return QuestLib::writeEventAreaData({{"1", areas}});
}

const RecordCase cases[] = {
    list("MyCharaData.plist", Entries::InOrder, CharaLib::writeData, CharaLib::readAllData),
    list("PartyData.plist", Entries::Ascending, PartyLib::writePartyData, PartyLib::readPartyAllData),
    list("BattleResultStageData.plist", Entries::InOrder, BattleLib::writeBattleResultStageData,
         BattleLib::readBattleResultStageAllData),
    list("SerialInputData.plist", Entries::InOrder, SerialLib::writeData, SerialLib::sortReadAllSerialData),
    list("MyWeaponData.plist", Entries::InOrder, WeaponLib::writeData, WeaponLib::readAllData),
    list("WeaponCreateData.plist", Entries::InOrder, WeaponLib::writeWeaponCreateData,
         WeaponLib::readAllWeaponCreateData),
    list("MyMaterialData.plist", Entries::InOrder, MaterialLib::writeData, MaterialLib::readAllData),
    list("MyMaterialNumData.plist", Entries::Ascending, MaterialLib::writeMaterialNum,
         MaterialLib::readAllMaterialNum),
    list("CountryMaster.plist", Entries::InOrder, QuestLib::writeCountryData, QuestLib::readCountryData),
    group("AreaMaster.plist", Entries::Descending, QuestLib::writeAreaData, QuestLib::readAreaData),
    group("StageMaster.plist", Entries::Descending, QuestLib::writeStageData, QuestLib::readStageData),
    list("EventAreaMaster.plist", Entries::InOrder, writeEventAreas, QuestLib::readEventAreaData),
    group("EventStageMaster.plist", Entries::InOrder, QuestLib::writeEventStageData,
          QuestLib::readEventStageData),
    group("UserEventQuest.plist", Entries::InOrder, QuestLib::writeUserEventQuest,
          QuestLib::readUserEventQuest),
    list("QuestHelpUser.plist", Entries::InOrder, QuestLib::writeHelpUser, QuestLib::readHelpUser),
    list("ExploreMaster.plist", Entries::Ascending, ExploreLib::writeData, ExploreLib::readAllData),
    list("MyExplorePartyData.plist", Entries::Counted, ExploreLib::writePartyData,
         ExploreLib::readAllPartyData),
    list("CharaStoryMaster.plist", Entries::InOrder, CharaStoryLib::writeCharaStoryData,
         CharaStoryLib::readAllData),
    group("CharaStoryStageMaster.plist", Entries::Ascending, CharaStoryLib::writeCharaStoryStageData,
          CharaStoryLib::readCharaStoryStageData),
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
    Phone phone;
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
    std::vector<Dictionary> expected = {one.sample(3), one.sample(10), one.sample(7)};
    if (one.entries == Entries::Ascending) expected = {one.sample(3), one.sample(7), one.sample(10)};
    if (one.entries == Entries::Descending) expected = {one.sample(10), one.sample(7), one.sample(3)};
    if (one.entries == Entries::Counted) expected = {one.empty, one.empty, one.sample(3)};
    for (size_t index = 0; index < 3; ++index) expectRecord(records[index], expected[index]);
}

INSTANTIATE_TEST_SUITE_P(Records, FilesTest, testing::ValuesIn(cases), [](const auto& info) {
    return info.param.file.substr(0, info.param.file.find('.'));
});
