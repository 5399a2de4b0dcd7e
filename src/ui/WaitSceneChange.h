#pragma once

#include "engine/nodes/Animation.h"
#include "engine/nodes/Layer.h"
#include "engine/nodes/Scene.h"

// The standard way from one screen to the next: a curtain closes over a still picture of the old one and
// opens on one of the new, which runs from then on. The back key is dead meanwhile.
class WaitSceneChange final : public Layer, public AnimationListener {
public:
    // Leaves the screen that this layer is, pushed scenes and all, for the next one.
    static void change(Layer& from, RefPtr<Scene> next);
    WaitSceneChange(Layer& from, RefPtr<Scene> next);

    void animationEnded(int id, const std::string& section) override;

private:
    void start();
    void play(const std::string& section);
    void showNext();
    void close();
    void finish();

    RefPtr<Scene> m_next;
    Animation* m_curtain;
};
