#pragma once

#include "startup/InitPicture.h"
#include "startup/TitleLoginScene.h"

// What the player should know before playing.
class InitAttentionScene final : public InitPicture {
public:
    InitAttentionScene() : InitPicture("Init/Attention.png", 1.5f) {}

private:
    RefPtr<Scene> next() const override { return TitleLoginScene::scene(); }
};
