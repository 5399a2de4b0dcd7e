#pragma once

#include "startup/InitAttentionScene.h"

// The studio's logo, with a greeting. The player's settings come into force here, and the sounds of most
// screens are loaded.
class InitScene final : public InitPicture {
public:
    InitScene();

private:
    RefPtr<Scene> next() const override { return Scene::with(make<InitAttentionScene>()); }
};
