/*
 * Shows one logo for a second and a half, then goes on to InitScene.
 */
#pragma once

#include "startup/InitScene.h"

// The publisher's logo.
class InitScene2 final : public InitPicture {
public:
    InitScene2() : InitPicture("Init/Logo_vantrel.png", 1.5f) {}

private:
    RefPtr<Scene> next() const override { return Scene::with(make<InitScene>()); }
};
