#pragma once

#include "core/Fields.h"

// Each from 0 to 1.
struct _VolumeSetting {
    float bgm = 0.5f;
    float se = 0.5f;
    float text_speed = 0.8f;
};
template <>
inline constexpr auto fieldsOf<_VolumeSetting> = fields(FIELDS_MARKED(Marks::KeepsEmpty, _VolumeSetting, bgm,
                                                                      se, text_speed));

// Which kinds of notification are switched off: action points full again, news of the game, announcements.
struct _PushSetting {
    bool act = false;
    bool game = false;
    bool management = false;
};
template <>
inline constexpr auto fieldsOf<_PushSetting> = fields(field("act_push", &_PushSetting::act),
                                                      field("game_push", &_PushSetting::game),
                                                      field("management_push", &_PushSetting::management));

// What the player has set on this phone.
namespace SettingLib {

_VolumeSetting readVolumeSetting();
bool writeVolumeSetting(const _VolumeSetting& setting);
// Gives the stored volumes to the sound player, and the text speed to the story player.
void influenceVolumeSetting();

_PushSetting readPushSetting();
bool writePushSetting(const _PushSetting& setting);
// From a reply's "push_flg", in which the constants say which bit is whose.
bool writePushSettingForUserSetting(const Dictionary& userSetting);

}  // namespace SettingLib

namespace AdvLib {

// How fast the story player writes its texts, from 0 to 10.
inline int _msgNowSpeed = 8;

}  // namespace AdvLib
