/*
 * Keeps volume and push settings as records in two separate dictionary files. Reading does not
 * apply anything: stored volumes take effect when influenceVolumeSetting is called.
 */
#include "core/SettingLib.h"

#include "core/DefineLib.h"
#include "core/File.h"
#include "engine/sound/Audio.h"

namespace {

constexpr auto VolumeFile = "VolumeSetting.plist";
constexpr auto PushFile = "PushSetting.plist";

}  // namespace

_VolumeSetting SettingLib::readVolumeSetting()
{
    return readRecord<_VolumeSetting>(File::readDictionary(VolumeFile));
}

bool SettingLib::writeVolumeSetting(const _VolumeSetting& setting)
{
    return File::writeDictionary(VolumeFile, writeRecord(setting));
}

void SettingLib::influenceVolumeSetting()
{
    auto setting = readVolumeSetting();
    Audio::setMusicVolume(setting.bgm);
    Audio::setEffectVolume(setting.se);
    // The cast cuts off the fraction: 0.8 becomes 8, and 0.75 becomes 7.
    AdvLib::_msgNowSpeed = static_cast<int>(setting.text_speed * 10);
}

_PushSetting SettingLib::readPushSetting()
{
    return readRecord<_PushSetting>(File::readDictionary(PushFile));
}

bool SettingLib::writePushSetting(const _PushSetting& setting)
{
    return File::writeDictionary(PushFile, writeRecord(setting));
}

bool SettingLib::writePushSettingForUserSetting(const Dictionary& userSetting)
{
    // Without a reply, the stored settings stay as they are.
    if (!userSetting.exists()) return false;
    auto flags = static_cast<uint32_t>(userSetting.number("push_flg"));
    // Bits count from 1, so flags of 5 set numbers 1 and 3. The range check keeps the shift within
    // 0 to 31.
    auto bit = [flags](int number) { return number >= 1 && number <= 32 && (flags >> (number - 1) & 1); };
    const _Define& d = define();
    return writePushSetting({bit(d.DEF_PUSH_ACT_RECOVER), bit(d.DEF_PUSH_GAME), bit(d.DEF_PUSH_MANAGEMENT)});
}
