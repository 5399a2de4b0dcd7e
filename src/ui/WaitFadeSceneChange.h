#pragma once

#include "engine/nodes/Layer.h"
#include "engine/nodes/Scene.h"

// The way into and out of stories: a still picture of the old screen, a wait, and a fade to the new one.
class WaitFadeSceneChange final : public Layer {
public:
    static void change(Layer& from, RefPtr<Scene> next, float fadeSeconds, float delay);
    WaitFadeSceneChange(Layer& from, RefPtr<Scene> next, float fadeSeconds, float delay);

private:
    void fade();

    RefPtr<Scene> m_next;
    float m_fadeSeconds;
};
