/*
 * Compares the keys and values of sample replies with those the records read. Each line of
 * replies.txt names a part and gives its JSON; the table finds the reader for that name, which
 * turns the text into a record and the record back into a dictionary. The test then compares both
 * dictionaries in both directions and finally counts the lines against the table. A new part
 * therefore needs an entry in the table and a line in the file.
 */
#include <gtest/gtest.h>

#include "core/UserLib.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "records/battle/BattleOutcome.h"
#include "records/chara/CharaLib.h"
#include "records/chara/PartyLib.h"
#include "records/event/EventExtraLib.h"
#include "records/event/EventLib.h"
#include "records/event/EventRaidLib.h"
#include "records/event/EventTowerLib.h"
#include "records/home/ExtLinkLib.h"
#include "records/home/InfoLib.h"
#include "records/home/LoginBonusLib.h"
#include "records/home/MissionLib.h"
#include "records/home/PresentBoxLib.h"
#include "records/home/SerialLib.h"
#include "records/quest/ExploreLib.h"
#include "records/quest/QuestLib.h"
#include "records/shop/GachaLib.h"
#include "records/things/ItemLib.h"
#include "records/things/MaterialLib.h"
#include "records/things/WeaponLib.h"

namespace {

// Every field as it was read, by its key.
template <HasFields Record>
Dictionary read(const Dictionary& text)
{
    // The text goes through the real record and back, so a value that its member cannot hold comes
    // out changed and fails the comparison below.
    const Record record = readRecord<Record>(text);
    Dictionary all;
    const auto add = [&](const auto& field) {
        // One field may give more than one key, so eachKey hands over each key with its own
        // member. The field's marks go along because they affect how a member is written.
        eachKey(field.key, std::invoke(field.member, record),
                [&](const auto& key, const auto& member) { all.set(key, writeMember(member, field.marks)); });
    };
    fieldsOf<Record>(add);
    return all;
}

// Each instance of read has the same signature, whatever its record, so plain function pointers
// can share one map. The keys must match the first word of a line in replies.txt exactly.
const std::map<std::string, Dictionary (*)(const Dictionary&)> Parts{
    {"user_status", read<_UserStatus>},
    {"user_chara", read<_CharaData>},
    {"user_weapon", read<_WeaponData>},
    {"user_party", read<_PartyData>},
    {"user_explore", read<_ExplorePartyData>},
    {"user_material", read<_MaterialData>},
    {"user_material_num", read<_MaterialNum>},
    {"user_item", read<_ItemData>},
    {"user_present", read<_PresentData>},
    {"user_mission", read<_MissionData>},
    {"explore_data", read<_ExploreData>},
    {"country_data", read<_QuestCountryData>},
    {"area_data", read<_QuestAreaData>},
    {"stage_data", read<_QuestStageData>},
    {"event_area_data", read<_QuestEventAreaData>},
    {"event_stage_data", read<_QuestEventStageData>},
    {"banner_data", read<_InfoBannerData>},
    {"ext_link_data", read<_ExtLinkData>},
    {"serial_input_data", read<_SerialData>},
    {"login_bonus_data", read<_LoginBonusData>},
    {"lvup_data", read<_UserLvup>},
    {"first_clear", read<_BattleFirstClearData>},
    {"event_extra_result", read<_BattleEventExtraResult>},
    {"user_battle_result_data", read<_BattleResultData>},
    {"chara_story_add_clear", read<_CharaStoryAddClearData>},
    {"chara_story_point_data", read<_CharaStoryPointResult>},
    {"event_extra_gacha_data", read<_EventExtraGachaData>},
    {"event_gacha_data", read<EventGachaData>},
    {"user_event_tower_gacha_data", read<UserEventTowerGacha>},
    {"event_tower_area_data", read<EventTowerArea>},
    {"event_tower_stage_data", read<EventTowerStage>},
    {"user_event_tower_data", read<UserEventTower>},
    {"user_event_tower_stage_data", read<UserEventTowerStage>},
    {"ranking_data", read<EventTowerRanking>},
    {"event_data", read<_EventData>},
    {"event_extra_area_data", read<_EventExtraAreaData>},
    {"event_extra_stage_data", read<_EventExtraStageData>},
    {"event_extra_point_data", read<_EventExtraPointData>},
    {"event_extra_data", read<_EventExtraData>},
    {"user_event_extra", read<_UserEventExtra>},
    {"user_event_extra_stage", read<_UserEventExtraStage>},
    {"event_raid_stage_data", read<_EventRaidStageData>},
    {"event_raid_time_data", read<_EventRaidTimeData>},
    {"user_event_raid", read<_UserEventRaid>},
    {"user_event_raid_assist", read<_UserEventRaidAssist>},
    {"user_event_raid_incentive", read<_UserEventRaidIncentive>},
    {"gacha_data", read<_GachaData>},
    {"detail_data", read<_GachaDetailData>},
    {"fate_data", read<_FateData>},
    {"gacha_present_bonus", read<_GachaPresentBonusData>},
};

}  // namespace

// One record of each part as the server writes it, with another value in each field, stands in replies.txt.
// It was written by hand: a key that is spelt differently here or there is found.
TEST(Replies, HaveTheKeysThatTheRecordsRead)
{
    const std::string lines = Files::read(TESTS_FOLDER "replies.txt").value();
    size_t count = 0;
    // A line counts when a line break ends it. Text after the last break is not looked at, so
    // replies.txt has to end with one, or its last part goes unchecked and the count falls short.
    for (size_t start = 0, end; (end = lines.find('\n', start)) != std::string::npos;
         start = end + 1, ++count) {
        // The first blank parts the name from the JSON. The JSON itself may contain more blanks,
        // as the search stops at the first.
        const size_t blank = lines.find(' ', start);
        const std::string part = lines.substr(start, blank - start);
        // Names the part in each failure of this round, as the messages below tell just the key.
        SCOPED_TRACE(part);
        const Dictionary text = Json::parse(lines.substr(blank, end - blank));
        // This has to stop the test, since at() throws for a name that is not in the table.
        ASSERT_TRUE(Parts.contains(part)) << "has no line in the table above";
        const Dictionary record = Parts.at(part)(text);
        // What is sent must be read with the same value. The check for the key comes first, so
        // that find is not followed for a key that is not there.
        for (const auto& [key, value] : text)
            EXPECT_TRUE(record.has(key) && *record.find(key) == value) << key << " is not read";
        // The other direction finds keys that the record knows and the line lacks. If a line had
        // "num" and its record "nmu", the loop above would report "num" and this one "nmu".
        for (const auto& [key, value] : record) EXPECT_TRUE(text.has(key)) << key << " is never sent";
    }
    // The loop visits lines, not table entries, so a part in the table without a line shows up
    // here, as does a line that stands twice.
    EXPECT_EQ(count, Parts.size());
}
