/*
 * Puts the stored push and volume settings into force, loads the sounds listed here ahead of use
 * and plays a greeting, all while the logo scene is being built.
 */
#include "startup/InitScene.h"

#include "core/NotificationLib.h"
#include "core/Sound.h"
#include "startup/Greeting.h"

namespace {

constexpr const char* Music[] = {"BGM/Title/Title.m4a", "BGM/All/Main.m4a", "BGM/Reward/Result.m4a",
                                 "Jingle/All/Get.m4a", "Jingle/All/Lvup.m4a"};
constexpr const char* Effects[] = {
    "SE/All/AnimSuccess.wav",    "SE/All/AnimThumAppear.wav",
    "SE/All/AnimThumChange.wav", "SE/All/AnimThumMove.wav",
    "SE/All/ContentChange.wav",  "SE/All/ContentDecision.wav",
    "SE/All/ContentSelect.wav",  "SE/All/MenuSelect.wav",
    "SE/All/ReturnSelect.wav",   "SE/All/Up.wav",
    "SE/Reward/OpenRare.wav",    "SE/Shop/BuyDecision.wav",
    "SE/Title/StartSelect.wav",
};

}  // namespace

InitScene::InitScene() : InitPicture("Init/Logo.png", 1)
{
    NotificationLib::setSetting(SettingLib::readPushSetting());
    // Has to come before the greeting below, which should already sound at the player's own
    // volume.
    SettingLib::influenceVolumeSetting();
    for (auto* path : Music) Sound::preloadBGM(path);
    for (auto* path : Effects) Sound::preloadEffect(path);
    greet("Voice/Orvanti/%s.wav");
}
