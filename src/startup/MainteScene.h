#pragma once

#include "core/Routes.h"
#include "engine/Director.h"
#include "ui/web/WebScene.h"

// Tells that the servers are under maintenance. The game starts over behind it.
class MainteScene final : public WebScene {
public:
    MainteScene() : WebScene(WebPages::Maintenance.address()) {}

private:
    void leave() override { Director::get().fadeTo(routes().title(), 0.25f); }
};
