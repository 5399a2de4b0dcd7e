#pragma once

#include "engine/nodes/Animation.h"
#include "engine/nodes/Scene.h"

class MenuItem;

// The title. A tap starts the game; the corners lead to another phone's account and to the cache.
class TitleScene final : public Layer, public AnimationListener {
public:
    TitleScene();

    void touchEnded(const Touch& touch) override;
    void animationEnded(int id, const std::string& section) override;

private:
    void addButtons(bool hasPlayer);
    void askToClearCache();
    void tellLostAccount();
    void voiceStart();

    Animation* m_animation;
};
