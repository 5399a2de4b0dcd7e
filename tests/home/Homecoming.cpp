#include "home/Homecoming.h"

#include "core/StillScene.h"

Homecoming::Homecoming(Draws draws) : Visit(draws)
{
    giveDownloads();
    giveParty();
}

void Homecoming::comeHome()
{
    Director::get().replace(routes().home());
    Director::get().applyChanges();
}

void Homecoming::comeHome(const _UserBattleIncentive& reward)
{
    Director::get().replace(routes().homeAfterLogin(reward));
    Director::get().applyChanges();
}

Routes::Screen Homecoming::place(const std::string& name)
{
    return [this, name] {
        opened += name + " ";
        return Scene::with(make<Layer>());
    };
}

Routes::Overlay Homecoming::overlay(const std::string& name, bool ShareLib::*flag)
{
    return [this, name, flag](Layer& home) {
        if (flag) share().*flag = false;
        opened += name + " ";
        return StillScene::over(home, make<Layer>());
    };
}
