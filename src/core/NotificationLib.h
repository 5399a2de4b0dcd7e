#pragma once

#include <cstdint>
#include <string>

#include "core/SettingLib.h"

// Notifications that the phone shows by itself while the game is closed, each a minute after its time. The
// player may have switched them off.
namespace NotificationLib {

// What is switched off no longer comes, though it was due.
void setSetting(const _PushSetting& setting);
const _PushSetting& getSetting();

// Action points are full again; a time that has passed leaves the notification there is.
void setLocalAct(int64_t time);
void cancelLocalAct();
// An expedition party is back. Nobody waits for one whose time has passed, or is 0.
void setLocalExplore(int64_t time, int party);
void cancelLocalExplore(int party);
// Those of all parties.
void cancelLocalExplore();
// Login bonuses are not announced; what there is of one goes.
void cancelLocalLoginBonus();

}  // namespace NotificationLib
