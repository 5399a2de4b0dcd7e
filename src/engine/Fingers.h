#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/nodes/Scene.h"

// The fingers on the screen, and the layers that follow each, in the order they were asked.
class Fingers {
public:
    // Asks the layers under it who follows it, by priority and then from the topmost on. Another scene may
    // lie above.
    void down(int number, Point place, Scene& scene, Scene* above);
    void move(int number, Point place) { follow(number, place, false); }
    void up(int number, Point place) { follow(number, place, true); }
    void cancel(int number);
    void cancelAll();
    // Layers that have left, are hidden or were switched off follow none.
    void dropLost();

    std::vector<RefPtr<Layer>> followers(int number) const;

private:
    struct Finger {
        Touch touch;
        std::vector<RefPtr<Layer>> followers;
    };

    void follow(int number, Point place, bool ends);
    bool isFollowing(const Layer& layer) const;

    std::map<int, std::shared_ptr<Finger>> m_fingers;
};
