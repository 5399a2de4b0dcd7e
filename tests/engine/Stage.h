#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/Director.h"

// A director that starts without a scene, and what happened on it, in order.
class Stage {
public:
    Stage() { Director::get().end(); }
    ~Stage() { Director::get().end(); }

    void show(RefPtr<Scene> scene)
    {
        Director::get().replace(std::move(scene));
        Director::get().applyChanges();
    }
    void tick(int count = 1)
    {
        for (int i = 0; i < count; ++i) Director::get().tick(1.0 / 60);
    }
    std::vector<std::string> takeLog() { return std::exchange(log, {}); }

    std::vector<std::string> log;
};
