#pragma once

#include <string>

#include "engine/nodes/Scene.h"

// One of the pictures with which the game begins: it stands for a while, then the next screen fades in.
class InitPicture : public Layer {
protected:
    InitPicture(const std::string& picture, float seconds);

private:
    void nextScene();
    virtual RefPtr<Scene> next() const = 0;
};
