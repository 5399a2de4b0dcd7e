/*
 * Sends the push settings, stores the volumes and the returned user_setting, and renews the local
 * notifications. done() waits half a second before close() applies the volumes and pops the scene.
 */
#include "home/MenuSoundPushUpdate.h"

#include "core/DefineLib.h"
#include "core/NotificationLib.h"
#include "engine/Director.h"

Request MenuSoundPushUpdate::request()
{
    return {.path = "menu/soundpush/set_push_setting.php",
            .keys = {{"push_setting", writeRecord(m_push)}},
            .parts = {{"user_setting", Required, [this](auto& setting) { return keep(setting); }}},
            .read = schedule};
}

bool MenuSoundPushUpdate::keep(const Dictionary& userSetting) const
{
    // If the volumes cannot be written, && leaves the push setting unwritten as well.
    return SettingLib::writeVolumeSetting(m_volume) &&
           SettingLib::writePushSettingForUserSetting(userSetting);
}

bool MenuSoundPushUpdate::schedule(const Dictionary& reply)
{
    NotificationLib::setSetting(SettingLib::readPushSetting());
    NotificationLib::setLocalAct(reply.number("time_act"));
    const Dictionary& returns = reply.dictionary("time_explore");
    // Parties count from 1, and a time of 0 schedules nothing for its party.
    for (int party = 1; party <= define().DEF_EXPLORE_PARTY_MAX; ++party)
        if (int64_t time = returns.number(toText(int64_t(party))); time > 0)
            NotificationLib::setLocalExplore(time, party);
    return true;
}

void MenuSoundPushUpdate::done()
{
    once(&MenuSoundPushUpdate::close, 0.5f);
}

void MenuSoundPushUpdate::close()
{
    SettingLib::influenceVolumeSetting();
    Director::get().pop();
}
