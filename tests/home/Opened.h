#pragma once

#include <string>

#include "core/Routes.h"
#include "core/ShareLib.h"
#include "core/StillScene.h"

// Fills routes with screens that write down that they were opened.
class Opened {
public:
    Routes::Screen place(const std::string& name)
    {
        return [this, name] {
            opened += name + " ";
            return Scene::with(make<Layer>());
        };
    }
    // Takes back the flag that has asked for it.
    Routes::Overlay overlay(const std::string& name, bool ShareLib::*flag = nullptr)
    {
        return [this, name, flag](Layer& caller) {
            if (flag) share().*flag = false;
            opened += name + " ";
            return StillScene::over(caller, make<Layer>());
        };
    }

    // Their names in order, each followed by a blank.
    std::string opened;
};
