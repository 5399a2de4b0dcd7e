/*
 * Links each key of a reply to the function that stores its part and, for some keys, to one that
 * drops what was stored before. A caller looks a key up with find, then hands the part to the
 * row's write, or calls its drop when the reply has left the part out. Many rows have no drop, so
 * that pointer must be tested before it is called. The table is constant and holds no data of the
 * replies; that lies with the libraries the rows point to.
 */
#include "records/ReplyParts.h"

#include <algorithm>
#include <iterator>

#include "core/DefineLib.h"
#include "core/SettingLib.h"
#include "core/UserLib.h"
#include "records/battle/BattleLib.h"
#include "records/chara/ArousalLib.h"
#include "records/chara/CharaLib.h"
#include "records/chara/PartyLib.h"
#include "records/chara/PowerupLib.h"
#include "records/event/EventExtraLib.h"
#include "records/event/EventLib.h"
#include "records/event/EventRaidLib.h"
#include "records/event/EventTowerLib.h"
#include "records/home/CampaignLib.h"
#include "records/home/CollaboLib.h"
#include "records/home/ExtLinkLib.h"
#include "records/home/FriendLib.h"
#include "records/home/InfoLib.h"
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

// A row without a third entry gets a null drop, which means that a missing part leaves the stored
// one as it was. So event_data is dropped when it is left out, while event_after_data stays. A new
// row needs a key of its own, since a second row with the same key would never be reached; beyond
// that the order has no effect. Two keys may share a writer, as first_flg_data and
// user_gacha_first do. Similar function names belong to different libraries: user_party and
// user_explore both go to a writePartyData, but not to the same one.
constexpr ReplyPart Parts[] = {
    {"define_data", DefineLib::writeData},
    {"user_status", UserLib::writeStatusData},
    {"user_setting", SettingLib::writePushSettingForUserSetting},
    {"user_area_drop", UserLib::writeAreaDropData},
    {"user_account_grade", AccountGradeLib::writeData},
    {"next_user_account_grade", AccountGradeLib::writeNextData},

    {"user_chara", CharaLib::writeData},
    {"user_party", PartyLib::writePartyData},
    {"user_explore", ExploreLib::writePartyData},
    {"explore_data", ExploreLib::writeData},
    {"powerup_data", PowerupLib::writeData},
    {"arousal_data", ArousalLib::writeData},
    {"arousal_material_data", ArousalLib::writeMaterialData},

    {"user_weapon", WeaponLib::writeData},
    {"user_create_weapon", WeaponLib::writeWeaponCreateData},
    {"alchemy_base_material", WeaponLib::writeAlchemyBaseData},
    {"weapon_img_id", WeaponLib::writeWeaponImageData},
    {"user_material", MaterialLib::writeData},
    {"user_material_num", MaterialLib::writeMaterialNum},

    {"country_data", QuestLib::writeCountryData},
    {"area_data", QuestLib::writeAreaData},
    {"stage_data", QuestLib::writeStageData},
    {"event_area_data", QuestLib::writeEventAreaData},
    {"event_stage_data", QuestLib::writeEventStageData},
    {"user_event_quest", QuestLib::writeUserEventQuest},
    {"help_user", QuestLib::writeHelpUser},
    {"battle_result_stage_data", BattleLib::writeBattleResultStageData},
    {"chara_story_data", CharaStoryLib::writeCharaStoryData},
    {"chara_story_stage_data", CharaStoryLib::writeCharaStoryStageData},
    {"chara_story_map_stage_need_data", CharaStoryLib::writeCharaStoryMapChipStageNeedData},

    {"event_data", EventLib::writeData, EventLib::dropData},
    {"event_after_data", EventLib::writeAfterData},
    {"event_gacha_data", EventLib::writeGachaData, EventLib::dropGachaData},
    {"event_gacha_after_data", EventLib::writeAfterGachaData, EventLib::dropAfterGachaData},
    {"event_extra_area_data", EventExtraLib::writeAreaData, EventExtraLib::dropAreaData},
    {"event_extra_stage_data", EventExtraLib::writeStageData, EventExtraLib::dropStageData},
    {"event_extra_point_data", EventExtraLib::writePointData, EventExtraLib::dropPointData},
    {"event_extra_point_get_data", EventExtraLib::writePointGetData},
    {"event_extra_point_after_data", EventExtraLib::writePointAfterData},
    {"event_extra_data", EventExtraLib::writeEventExtraData},
    {"event_extra_gacha_data", EventExtraLib::writeEventExtraGachaData},
    {"user_event_extra", EventExtraLib::writeUserEventExtraData, EventExtraLib::dropUserEventExtraData},
    {"user_event_extra_stage", EventExtraLib::writeUserEventExtraStage,
     EventExtraLib::dropUserEventExtraStage},
    {"user_event_extra_after", EventExtraLib::writeUserEventExtraAfterData},
    {"event_raid_area_data", EventRaidLib::writeAreaData, EventRaidLib::dropAreaData},
    {"event_raid_stage_data", EventRaidLib::writeStageData, EventRaidLib::dropStageData},
    {"event_raid_time_data", EventRaidLib::writeTimeData, EventRaidLib::dropTimeData},
    {"event_raid_assist_list_data", EventRaidLib::writeAssistListData, EventRaidLib::dropAssistListData},
    {"user_event_raid", EventRaidLib::writeUserData, EventRaidLib::dropUserData},
    {"user_event_raid_assist", EventRaidLib::writeUserAssistData, EventRaidLib::dropUserAssistData},
    {"user_event_raid_incentive", EventRaidLib::writeUserIncentiveData, EventRaidLib::dropUserIncentiveData},
    {"event_tower_area_data", EventTowerLib::writeAreaData, EventTowerLib::dropAreaData},
    {"event_tower_stage_data", EventTowerLib::writeStageData, EventTowerLib::dropStageData},
    {"user_event_tower_data", EventTowerLib::writeUserEventData, EventTowerLib::dropUserEventData},
    {"user_event_tower_stage_data", EventTowerLib::writeUserEventStageData,
     EventTowerLib::dropUserEventStageData},
    {"after_event_tower_area_data", EventTowerLib::writeAreaAfterData, EventTowerLib::dropAreaAfterData},
    {"after_user_event_tower_data", EventTowerLib::writeUserEventAfterData,
     EventTowerLib::dropUserEventAfterData},
    {"ranking_data", EventTowerLib::writeRankingData, EventTowerLib::dropRankingData},
    {"after_ranking_data", EventTowerLib::writeRankingAfterData, EventTowerLib::dropRankingAfterData},

    {"user_item", ItemLib::writeData},
    {"user_mission", MissionLib::writeMissionData},
    {"mission_cnt_data", MissionLib::writeMissionCntData},
    {"user_present", PresentBoxLib::writeData},
    {"user_present_hist", PresentBoxLogsLib::writeData},
    {"user_friend", FriendLib::writeMyData},
    {"user_friend_apply", FriendLib::writeApplyData},
    {"gacha_data", GachaLib::writeGachaData},
    {"detail_data", GachaLib::writeDetailData},
    {"fate_data", GachaLib::writeFateData},
    {"first_flg_data", GachaLib::writeGachaFirstData},
    {"user_gacha_first", GachaLib::writeGachaFirstData},
    {"heal_data", ShopLib::writeHealData},
    {"revival_data", ShopLib::writeRevivalData},
    {"time_data", ShopLib::writeTimeData},
    {"gacha_ticket_data", ShopLib::writeGachaTicketData},
    {"payment_bonus_data", ShopLib::writePaymentBonusData, ShopLib::dropPaymentBonusData},
    {"banner_data", InfoLib::writeBannerData},
    {"ext_link_data", ExtLinkLib::writeExtLinkData},
    {"serial_input_data", SerialLib::writeData},
    {"collabo_data", CollaboLib::writeCollaboData},
    {"login_popup_data", LoginPopupLib::writeData},
    {"login_bonus_data", LoginBonusLib::writeData},
    {"login_campaign_data", LoginCampaignLib::writeData},
    {"campaign_data", CampaignLib::writeData},
    {"campaign_item_data", CampaignItemLib::writeData},
    {"clear_bonus_data", ClearBonusCampaignLib::writeData},
    {"clear_bonus_item", ClearBonusItemLib::writeData},
};

}  // namespace

// Gives a pointer into the constant table, which lasts as long as the program, so the caller may
// keep it and must not free it. The whole key has to match, with the same case: user_event_raid
// finds its own row and not that of user_event_raid_assist. An empty or unknown key gives null, so
// the result must be checked before its write or drop is used.
const ReplyPart* ReplyPart::find(std::string_view key)
{
    // Walks the rows from the top and compares the key member of each. Because the key looked for
    // is a string_view, the comparison is by text; two plain char pointers would be compared by
    // address, and equal keys could then fail to match.
    const auto* found = std::ranges::find(Parts, key, &ReplyPart::key);
    // Over an array the search returns a plain pointer, and a failed one points just past the last
    // row. That is no row to read from, so it is turned into null.
    return found == std::end(Parts) ? nullptr : found;
}
