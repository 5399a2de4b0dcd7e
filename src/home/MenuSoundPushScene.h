#pragma once

#include "core/SettingLib.h"
#include "home/MenuPage.h"
#include "ui/ControlSliderLib.h"

// The volumes, the speed of stories, and which notifications come. Nothing holds before it is decided on.
class MenuSoundPushScene final : public MenuPage {
public:
    MenuSoundPushScene();

private:
    RefPtr<Node> makeSliderRow(const char* title, float& setting);
    RefPtr<Node> makeSwitchRow(const char* title, bool& isOff);
    void click(ControlSliderLib::Change change);
    void decide();

    _VolumeSetting m_volume;
    _PushSetting m_push;
    // Reports of a drag since its last click.
    int m_dragged = 0;
};
