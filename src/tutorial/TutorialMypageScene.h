#pragma once

#include "home/MypageScene.h"
#include "tutorial/Guide.h"

// The home screen, as a new player sees it for the first time: the guide explains it, and the only way on is
// the button that forms parties.
class TutorialMypageScene final : public MypageScene {
public:
    TutorialMypageScene();
};
