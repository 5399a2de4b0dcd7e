#pragma once

#include <functional>

#include "engine/nodes/Animation.h"

// The banner that tells during a battle that somebody assists. It is out of sight unless it plays.
class MotionUseAnimLib final : public Node, public AnimationListener {
public:
    static RefPtr<MotionUseAnimLib> createWithAssist(std::function<void()> ended)
    {
        return make<MotionUseAnimLib>(std::move(ended));
    }
    explicit MotionUseAnimLib(std::function<void()> ended);

    void start();
    void stop();

    void animationEnded(int id, const std::string& section) override;

private:
    Animation* m_banner;
    std::function<void()> m_ended;
};
