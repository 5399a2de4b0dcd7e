#include "startup/LoginParts.h"

#include "core/SettingLib.h"
#include "core/UserLib.h"
#include "records/AccountGradeLib.h"
#include "records/ArousalLib.h"
#include "records/BattleLib.h"
#include "records/CharaLib.h"
#include "records/CharaStoryLib.h"
#include "records/EventExtraLib.h"
#include "records/EventLib.h"
#include "records/EventRaidLib.h"
#include "records/EventTowerLib.h"
#include "records/ExploreLib.h"
#include "records/ExtLinkLib.h"
#include "records/FriendLib.h"
#include "records/GachaLib.h"
#include "records/InfoLib.h"
#include "records/ItemLib.h"
#include "records/LoginPopupLib.h"
#include "records/MaterialLib.h"
#include "records/MissionLib.h"
#include "records/PartyLib.h"
#include "records/PowerupLib.h"
#include "records/PresentBoxLib.h"
#include "records/QuestLib.h"
#include "records/SerialLib.h"
#include "records/ShopLib.h"
#include "records/WeaponLib.h"

using enum Part::Need;

const std::vector<Part> LoginParts::User = {
    {"user_status", Required, UserLib::writeStatusData},
    {"user_setting", Required, SettingLib::writePushSettingForUserSetting},
    {"user_item", Required, ItemLib::writeData},
    {"country_data", Required, QuestLib::writeCountryData},
    {"area_data", Required, QuestLib::writeAreaData},
    {"stage_data", Required, QuestLib::writeStageData},
    {"explore_data", Required, ExploreLib::writeData},
    {"event_area_data", Required, QuestLib::writeEventAreaData},
    {"event_stage_data", Required, QuestLib::writeEventStageData},
    {"user_area_drop", Required, UserLib::writeAreaDropData},
    {"user_mission", Required, MissionLib::writeMissionData},
    {"mission_cnt_data", Required, MissionLib::writeMissionCntData},
    {"user_event_quest", Optional, QuestLib::writeUserEventQuest},
    {"battle_result_stage_data", Optional, BattleLib::writeBattleResultStageData},
    {"user_account_grade", Optional, AccountGradeLib::writeData},
    {"next_user_account_grade", Optional, AccountGradeLib::writeNextData},
};

const std::vector<Part> LoginParts::Charas = {
    {"user_party", Required, PartyLib::writePartyData},
    {"user_chara", Required, CharaLib::writeData},
    {"user_explore", Required, ExploreLib::writePartyData},
};

const std::vector<Part> LoginParts::Weapons = {
    {"user_weapon", Required, WeaponLib::writeData},
    {"user_create_weapon", Required, WeaponLib::writeWeaponCreateData},
    {"alchemy_base_material", Required, WeaponLib::writeAlchemyBaseData},
    {"user_material_num", Required, MaterialLib::writeMaterialNum},
    {"user_material", Required, MaterialLib::writeData},
    {"weapon_img_id", Required, WeaponLib::writeWeaponImageData},
};

const std::vector<Part> LoginParts::Presents = {
    {"user_present", Required, PresentBoxLib::writeData},
    {"user_present_hist", Required, PresentBoxLogsLib::writeData},
};

const std::vector<Part> LoginParts::Friends = {
    {"help_user", Required, QuestLib::writeHelpUser},
    {"user_friend_apply", Required, FriendLib::writeApplyData},
};

// What is not there has ended.
const std::vector<Part> LoginParts::Events = {
    {"event_data", Optional, EventLib::writeData, EventLib::dropData},
    {"event_gacha_data", Optional, EventLib::writeGachaData, EventLib::dropGachaData},
    {"event_gacha_after_data", Optional, EventLib::writeAfterGachaData, EventLib::dropAfterGachaData},
    {"event_extra_area_data", Optional, EventExtraLib::writeAreaData, EventExtraLib::dropAreaData},
    {"event_extra_stage_data", Optional, EventExtraLib::writeStageData, EventExtraLib::dropStageData},
    {"event_extra_point_data", Optional, EventExtraLib::writePointData, EventExtraLib::dropPointData},
    {"user_event_extra", Optional, EventExtraLib::writeUserEventExtraData,
     EventExtraLib::dropUserEventExtraData},
    {"user_event_extra_stage", Optional, EventExtraLib::writeUserEventExtraStage,
     EventExtraLib::dropUserEventExtraStage},
    {"event_extra_data", Optional, EventExtraLib::writeEventExtraData},
    {"event_extra_gacha_data", Optional, EventExtraLib::writeEventExtraGachaData},
    {"event_after_data", Optional, EventLib::writeAfterData},
    {"event_extra_point_after_data", Optional, EventExtraLib::writePointAfterData},
    {"user_event_extra_after", Optional, EventExtraLib::writeUserEventExtraAfterData},
    {"event_raid_area_data", Optional, EventRaidLib::writeAreaData, EventRaidLib::dropAreaData},
    {"event_raid_stage_data", Optional, EventRaidLib::writeStageData, EventRaidLib::dropStageData},
    {"event_raid_time_data", Optional, EventRaidLib::writeTimeData, EventRaidLib::dropTimeData},
    {"event_raid_assist_list_data", Optional, EventRaidLib::writeAssistListData,
     EventRaidLib::dropAssistListData},
    {"user_event_raid", Optional, EventRaidLib::writeUserData, EventRaidLib::dropUserData},
    {"user_event_raid_assist", Optional, EventRaidLib::writeUserAssistData, EventRaidLib::dropUserAssistData},
    {"user_event_raid_incentive", Optional, EventRaidLib::writeUserIncentiveData,
     EventRaidLib::dropUserIncentiveData},
    {"event_tower_area_data", ResultIgnored, EventTowerLib::writeAreaData, EventTowerLib::dropAreaData},
    {"event_tower_stage_data", ResultIgnored, EventTowerLib::writeStageData, EventTowerLib::dropStageData},
    {"user_event_tower_data", ResultIgnored, EventTowerLib::writeUserEventData,
     EventTowerLib::dropUserEventData},
    {"user_event_tower_stage_data", ResultIgnored, EventTowerLib::writeUserEventStageData,
     EventTowerLib::dropUserEventStageData},
    {"after_event_tower_area_data", ResultIgnored, EventTowerLib::writeAreaAfterData,
     EventTowerLib::dropAreaAfterData},
    {"after_user_event_tower_data", ResultIgnored, EventTowerLib::writeUserEventAfterData,
     EventTowerLib::dropUserEventAfterData},
};

const std::vector<Part> LoginParts::Others = {
    {"powerup_data", Required, PowerupLib::writeData},
    {"banner_data", Required, InfoLib::writeBannerData},
    {"gacha_data", Required, GachaLib::writeGachaData},
    {"serial_input_data", Required, SerialLib::writeData},
    {"ext_link_data", Required, ExtLinkLib::writeExtLinkData},
    {"arousal_data", Required, ArousalLib::writeData},
    {"arousal_material_data", Required, ArousalLib::writeMaterialData},
    {"chara_story_data", Required, CharaStoryLib::writeCharaStoryData},
    {"chara_story_stage_data", Required, CharaStoryLib::writeCharaStoryStageData},
    {"login_popup_data", Required, LoginPopupLib::writeData},
    {"payment_bonus_data", Optional, ShopLib::writePaymentBonusData, ShopLib::dropPaymentBonusData},
};
