/*
 * Sends each record file through its writer and reader and compares the outcome with samples. A
 * table of cases names the file, the order in which its entries come back, and the two functions;
 * two parameterized tests then run over every row. The first follows a file from its absence
 * through an entry without fields to full entries, the second sends a reply in which the part is
 * missing. Both write first and read back through the library, so a row holds only if its writer
 * and reader agree on keys and fields.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "core/File.h"
#include "core/Phone.h"
#include "engine/data/PropertyList.h"
#include "RecordCase.h"
#include "records/battle/BattleLib.h"
#include "records/chara/ArousalLib.h"
#include "records/chara/CharaLib.h"
#include "records/chara/PartyLib.h"
#include "records/chara/PowerupLib.h"
#include "records/event/EventExtraLib.h"
#include "records/event/EventRaidLib.h"
#include "records/event/EventTowerLib.h"
#include "records/home/CampaignLib.h"
#include "records/home/FriendLib.h"
#include "records/home/LoginBonusLib.h"
#include "records/home/LoginCampaignLib.h"
#include "records/home/LoginPopupLib.h"
#include "records/home/MissionLib.h"
#include "records/home/PresentBoxLib.h"
#include "records/home/SerialLib.h"
#include "records/quest/CharaStoryLib.h"
#include "records/quest/ExploreLib.h"
#include "records/quest/QuestLib.h"
#include "records/shop/AccountGradeLib.h"
#include "records/shop/GachaLib.h"
#include "records/shop/ShopLib.h"
#include "records/things/ItemLib.h"
#include "records/things/MaterialLib.h"
#include "records/things/WeaponLib.h"

namespace {

// All event areas lie in the group 1.
bool writeEventAreas(const Dictionary& areas)
{
    // The writer expects areas within their group, while a list row hands over the bare entries,
    // so they are wrapped here to fit the table.
    return QuestLib::writeEventAreaData(inGroup(1, areas));
}

std::vector<EventTowerStage> readTowerStages()
{
    // Readers in the table are called without arguments, so this one passes an empty argument on
    // their behalf.
    return EventTowerLib::readSetStageData({});
}

// Adding a file takes one row here. Writer and reader must belong to the same file, for the tests
// compare what one stored with what the other returns, and the name must be the one the writer
// really creates, as its existence is checked. The order says how entries sent as 3, 10, 7 are
// read back. Rows within emptied() are those whose writer accepts a reply without the part and
// clears the file; the other writers refuse it and keep what they had.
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
    single("PowerupData.plist", PowerupLib::writeData, PowerupLib::readData),
    list("ArousalData.plist", Entries::Ascending, ArousalLib::writeData, ArousalLib::readData),
    list("ArousalMaterialData.plist", Entries::Ascending, ArousalLib::writeMaterialData,
         ArousalLib::readMaterialData),
    list("GachaData.plist", Entries::InOrder, GachaLib::writeGachaData, GachaLib::readAllGachaData),
    list("FateData.plist", Entries::InOrder, GachaLib::writeFateData, GachaLib::readAllFateData),
    list("MyItemData.plist", Entries::InOrder, ItemLib::writeData, ItemLib::readData),
    emptied(list("ShopHealData.plist", Entries::Counted, ShopLib::writeHealData, ShopLib::readHealData)),
    emptied(
        list("ShopRevivalData.plist", Entries::Counted, ShopLib::writeRevivalData, ShopLib::readRevivalData)),
    emptied(list("ShopTimeData.plist", Entries::Counted, ShopLib::writeTimeData, ShopLib::readTimeData)),
    emptied(list("ShopGachaTicketData.plist", Entries::Counted, ShopLib::writeGachaTicketData,
                 ShopLib::readGachaTicketData)),
    emptied(
        single("ShopPaymentBonusData.plist", ShopLib::writePaymentBonusData, ShopLib::readPaymentBonusData)),
    single("AccountGrade.plist", AccountGradeLib::writeData, AccountGradeLib::readSetData),
    single("NextAccountGrade.plist", AccountGradeLib::writeNextData, AccountGradeLib::readSetNextData),
    single("EventData.plist", EventLib::writeData, EventLib::readData),
    single("EventAfterData.plist", EventLib::writeAfterData, EventLib::readAfterData),
    single("EventGachaData.plist", EventLib::writeGachaData, EventLib::readGachaData),
    single("EventAfterGachaData.plist", EventLib::writeAfterGachaData, EventLib::readAfterGachaData),
    list("EventExtraAreaData.plist", Entries::InOrder, EventExtraLib::writeAreaData,
         EventExtraLib::readAreaAllData),
    group("EventExtraStageData.plist", Entries::InOrder, EventExtraLib::writeStageData,
          EventExtraLib::getStageData),
    group("UserEventExtraStage.plist", Entries::InOrder, EventExtraLib::writeUserEventExtraStage,
          EventExtraLib::readUserEventExtraStage),
    list("EventExtraPointData.plist", Entries::InOrder, EventExtraLib::writePointData,
         EventExtraLib::readPointAllData),
    list("EventExtraPointGetData.plist", Entries::InOrder, EventExtraLib::writePointGetData,
         EventExtraLib::readPointGetAllData),
    single("UserEventExtra.plist", EventExtraLib::writeUserEventExtraData,
           EventExtraLib::readUserEventExtraData),
    single("UserEventExtraAfter.plist", EventExtraLib::writeUserEventExtraAfterData,
           EventExtraLib::readUserEventExtraAfterData),
    lookUp("EventExtraData.plist", EventExtraLib::writeEventExtraData, EventExtraLib::readEventExtraData),
    lookUp("EventExtraGachaData.plist", EventExtraLib::writeEventExtraGachaData,
           EventExtraLib::readEventExtraGachaData),
    single("EventRaidStageData.plist", EventRaidLib::writeStageData, EventRaidLib::readStageData),
    list("EventRaidTimeData.plist", Entries::Counted, EventRaidLib::writeTimeData,
         EventRaidLib::readAllTimeData),
    single("UserEventRaid.plist", EventRaidLib::writeUserData, EventRaidLib::readUserData),
    list("EventRaidAssistListData.plist", Entries::Counted, EventRaidLib::writeAssistListData,
         EventRaidLib::readAllAssistListData),
    list("UserEventRaidAssist.plist", Entries::Counted, EventRaidLib::writeUserAssistData,
         EventRaidLib::readAllUserAssistData),
    single("UserEventRaidIncentive.plist", EventRaidLib::writeUserIncentiveData,
           EventRaidLib::readUserIncentiveData),
    single("EventTowerAreaData.plist", EventTowerLib::writeAreaData, EventTowerLib::readSetAreaData),
    single("EventTowerAreaAfterData.plist", EventTowerLib::writeAreaAfterData,
           EventTowerLib::readSetAreaAfterData),
    list("EventTowerStageData.plist", Entries::InOrder, EventTowerLib::writeStageData, readTowerStages),
    list("UserEventTowerStage.plist", Entries::InOrder, EventTowerLib::writeUserEventStageData,
         EventTowerLib::readSetUserEventStageData),
    single("UserEventTower.plist", EventTowerLib::writeUserEventData, EventTowerLib::readSetUserEventData),
    single("UserEventTowerAfter.plist", EventTowerLib::writeUserEventAfterData,
           EventTowerLib::readSetUserEventAfterData),
    single("UserEventTowerGacha.plist", EventTowerLib::writeUserEventGachaData,
           EventTowerLib::readSetUserEventGachaData),
    single("UserEventTowerGachaAfter.plist", EventTowerLib::writeUserEventGachaAfterData,
           EventTowerLib::readSetUserEventGachaAfterData),
    group("EventTowerRanking.plist", Entries::InOrder, EventTowerLib::writeRankingData,
          EventTowerLib::readSetRankingEachData),
    group("EventTowerRankingAfter.plist", Entries::InOrder, EventTowerLib::writeRankingAfterData,
          EventTowerLib::readSetRankingAfterEachData),
    emptied(list("MyFriendData.plist", Entries::InOrder, FriendLib::writeMyData, FriendLib::readAllMyData)),
    emptied(list("FriendApplyData.plist", Entries::InOrder, FriendLib::writeApplyData,
                 FriendLib::readAllApplyData)),
    emptied(
        list("MyPresentData.plist", Entries::InOrder, PresentBoxLib::writeData, PresentBoxLib::readAllData)),
    emptied(list("MyPresentLogsData.plist", Entries::InOrder, PresentBoxLogsLib::writeData,
                 PresentBoxLogsLib::readAllData)),
    emptied(list("MyMissionData.plist", Entries::Counted, MissionLib::writeMissionData,
                 MissionLib::readAllMissionData)),
    emptied(list("MissionCntData.plist", Entries::Counted, MissionLib::writeMissionCntData,
                 MissionLib::readAllMissionCntData)),
    emptied(list("LoginBonusMaster.plist", Entries::InOrder, LoginBonusLib::writeData,
                 LoginBonusLib::readAllData)),
    emptied(list("LoginCampaignMaster.plist", Entries::InOrder, LoginCampaignLib::writeData,
                 LoginCampaignLib::readAllData)),
    emptied(list("LoginPopupMaster.plist", Entries::InOrder, LoginPopupLib::writeData,
                 LoginPopupLib::readAllData)),
    emptied(list("CampaignItemData.plist", Entries::InOrder, CampaignItemLib::writeData,
                 CampaignItemLib::readAllData)),
    emptied(list("ClearBonusCampaignMaster.plist", Entries::InOrder, ClearBonusCampaignLib::writeData,
                 ClearBonusCampaignLib::readAllData)),
    emptied(list("ClearBonusItemData.plist", Entries::InOrder, ClearBonusItemLib::writeData,
                 ClearBonusItemLib::readAllData)),
};

// Whether a record has what the sample has; a detail form leaves fields out.
bool covers(const Dictionary& record, const Dictionary& sample)
{
    // Goes through the sample and not the record, so fields that the record has beyond the sample
    // pass unnoticed, and an empty sample is covered by any record.
    return std::all_of(sample.begin(), sample.end(), [&](const DictionaryEntry& entry) {
        // A nested dictionary is compared by the same rule, so its additional fields are ignored
        // as well.
        if (const Dictionary* inner = entry.value.dictionary())
            return covers(record.dictionary(entry.key), *inner);
        // Values are compared as texts, whatever type they had when they were put in. A sample
        // value that is not a dictionary must therefore have a text, since it is dereferenced
        // here.
        return record.text(entry.key) == *entry.value.text();
    });
}

// Key by key, for the order of the keys means nothing in a record.
void expectRecord(const Dictionary& record, const Dictionary& sample)
{
    // A bare false would not tell which field differs, so a failure prints the record and then the
    // sample as property lists.
    EXPECT_TRUE(covers(record, sample)) << PropertyList::write(record) << PropertyList::write(sample);
}

// GoogleTest builds a new fixture for each test and row, and the phone with it. The first test
// counts on this, for it reads before anything has been written.
class FilesTest : public testing::TestWithParam<RecordCase> {
    Phone phone;
};

}  // namespace

// The steps build on one another: no file, an entry without fields, one full entry, then several
// at once. Sizes are asserted and not merely expected, because the lines after them index into the
// records.
TEST_P(FilesTest, WhatAReplyBringsComesBackFromTheFile)
{
    const RecordCase& one = GetParam();
    bool isList = one.entries != Entries::Single;

    // Without a file a list has no records, whereas a single record is still returned, with the
    // values of one.empty.
    std::vector<Dictionary> records = one.read();
    ASSERT_EQ(records.size(), isList ? 0 : 1);
    if (!isList) expectRecord(records[0], one.empty);

    // An entry that is there but has no fields counts as a record. It is compared with one.zero,
    // kept apart from one.empty because a field missing in a stored entry may read differently
    // from one whose file is missing.
    ASSERT_TRUE(one.write(isList ? Dictionary{{"1", Dictionary()}} : Dictionary()));
    EXPECT_TRUE(File::fileExists(one.file));
    records = one.read();
    ASSERT_EQ(records.size(), 1);
    expectRecord(records[0], one.zero);

    // The same key is written again, so the full entry must take the place of the one without
    // fields and the size stays 1.
    ASSERT_TRUE(one.write(isList ? Dictionary{{"1", one.sample(1)}} : one.sample(1)));
    records = one.read();
    ASSERT_EQ(records.size(), 1);
    expectRecord(records[0], one.sample(1));
    // What follows is about the order of several entries, which a single record does not have.
    if (!isList) return;

    // The keys tell the orders apart: as sent they are 3, 10, 7, by rising number 3, 7, 10, and
    // sorted as texts they would be 10, 3, 7. Entry 1 of the step before must be gone, or the size
    // would be 4, so a write replaces the whole file.
    ASSERT_TRUE(one.write({{"3", one.sample(3)}, {"10", one.sample(10)}, {"7", one.sample(7)}}));
    records = one.read();
    ASSERT_EQ(records.size(), 3);
    std::vector<Dictionary> expected = {one.sample(3), one.sample(10), one.sample(7)};
    if (one.entries == Entries::Ascending) expected = {one.sample(3), one.sample(7), one.sample(10)};
    if (one.entries == Entries::Descending) expected = {one.sample(10), one.sample(7), one.sample(3)};
    // A counted reader takes the number of entries and asks for the keys from 1 up to it. With
    // three entries these are 1, 2 and 3: the first two do not exist and come back empty, the
    // third is found, and 10 and 7 are not reached. Such files need keys without gaps.
    if (one.entries == Entries::Counted) expected = {one.empty, one.empty, one.sample(3)};
    for (size_t index = 0; index < 3; ++index) expectRecord(records[index], expected[index]);
}

// Dictionary::none() stands for a part that the reply does not have. It differs from an empty
// Dictionary(), which the test above writes with success for single records.
TEST_P(FilesTest, AReplyWithoutThePartEmptiesSomeFilesAndSparesTheOthers)
{
    const RecordCase& one = GetParam();
    bool isList = one.entries != Entries::Single;
    // A full entry has to be there first, or a cleared file could not be told from a spared one.
    ASSERT_TRUE(one.write(isList ? Dictionary{{"1", one.sample(1)}} : one.sample(1)));
    // The writer's answer tells the two kinds apart: true where the file has been cleared, false
    // where the missing part was refused.
    EXPECT_EQ(one.write(Dictionary::none()), one.isEmptied);
    std::vector<Dictionary> records = one.read();
    // Nothing is left of a cleared list. A single record is still one record after clearing, and a
    // spared file keeps its one entry in either case.
    ASSERT_EQ(records.size(), isList && one.isEmptied ? 0 : 1);
    // A cleared single record reads like one stored without fields, hence one.zero and not
    // one.empty, which belongs to a file that does not exist.
    if (!records.empty()) expectRecord(records[0], one.isEmptied ? one.zero : one.sample(1));
}

// Each row is named after its file up to the dot, as in FateData. GoogleTest demands names that
// are unique and free of dots, so two rows for the same file would collide.
INSTANTIATE_TEST_SUITE_P(Records, FilesTest, testing::ValuesIn(cases), [](const auto& info) {
    return info.param.file.substr(0, info.param.file.find('.'));
});
