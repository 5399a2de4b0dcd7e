#pragma once

#include "core/RequestScene.h"
#include "core/SettingLib.h"

// Tells the server which notifications are off. The volumes are kept and heard once it has agreed.
class MenuSoundPushUpdate final : public RequestScene {
public:
    MenuSoundPushUpdate(const _VolumeSetting& volume, const _PushSetting& push)
        : m_volume(volume), m_push(push)
    {
    }

private:
    Request request() override;
    bool keep(const Dictionary& userSetting) const;
    static bool schedule(const Dictionary& reply);
    void done() override;
    void close();

    _VolumeSetting m_volume;
    _PushSetting m_push;
};
