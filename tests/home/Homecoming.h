#pragma once

#include <algorithm>

#include "core/Routes.h"
#include "core/ShareLib.h"
#include "core/StillScene.h"
#include "engine/nodes/EditBox.h"
#include "home/MenuScene.h"
#include "home/MypageScene.h"
#include "records/home/PresentBoxLib.h"
#include "tests/Game.h"

// How many gifts of this title wait on the phone.
inline ptrdiff_t giftsFor(const std::string& reason)
{
    return std::ranges::count_if(PresentBoxLib::readAllData(),
                                 [&](const _PresentData& gift) { return gift.msg.starts_with(reason); });
}

// A player who has come home from the icon, and routes that write down what they have opened.
class Homecoming : public Game {
public:
    explicit Homecoming(Draws draws = Draws::Nothing) : Game(draws) { comeHome(); }

    // To a new home screen, as from another place or from a login.
    void goHome() { show(routes().home()); }
    void goHome(const _UserBattleIncentive& reward) { show(routes().homeAfterLogin(reward)); }
    // And the entry of it that has this picture.
    void openMenu(const std::string& entry = "")
    {
        tap("All/Header/MenuButton.png");
        until<MenuScene>();
        run(0.5);
        if (!entry.empty()) tap("Menu/" + entry + ".png");
        run(0.5);
    }

    // Types into the one box there is, in place of what stands there, and says yes to the question.
    void decideOn(const std::string& text, const std::string& question)
    {
        tap("All/Window/BrownBlack12x12x12.png");
        EditBox::current()->setText("");
        type(text);
        tap("Popup/Button/Decision.png");
        answer("Yes", question);
    }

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

private:
    static void show(RefPtr<Scene> scene)
    {
        Director::get().replace(std::move(scene));
        Director::get().applyChanges();
    }
};
