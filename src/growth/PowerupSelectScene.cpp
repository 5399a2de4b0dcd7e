/*
 * Shows a keeper with a greeting and, below it, two buttons that lead to powering up and to
 * arousal. The constructor builds everything, working down from the ground line on which the
 * keeper stands. A tap replaces this screen with the one that the route makes.
 */
#include "growth/PowerupSelectScene.h"

#include "core/Base.h"
#include "core/Routes.h"
#include "core/Sound.h"
#include "engine/Director.h"
#include "ui/Keeper.h"
#include "ui/Place.h"

PowerupSelectScene::PowerupSelectScene()
{
    addHeader();
    addFooter();
    const float ground = 270 * Base::getRatio().height;
    addKeeper(*this, {.room = "Powerup/BG.png",
                      .pose = "zudeve6",
                      .words = "準備好了嗎？\n好！開始吧！",
                      .top = area().y + area().height,
                      .ground = ground,
                      .standsLeft = true});

    // The upper edge of the first button. At a ratio of 1 it is 270 - 18 - 10 = 242.
    float top = ground - 18 - 10 * Base::getRatio().height;
    for (const auto& [name, screen] : {std::pair("Powerup/CharaPowerUp.png", &Routes::powerup),
                                       {"Powerup/Arousal.png", &Routes::arousal}}) {
        auto face = Sprite::create("All/Frame/ListButton.png");
        placeMiddle(*face, Sprite::create(name), face->contentSize().middle() + Point{0, 3});
        auto button = MenuItem::create(std::move(face),
                                       [screen = screen](MenuItem*) {
                                           Sound::playEffect("SE/All/MenuSelect.wav");
                                           // The route is read through the member pointer at the
                                           // tap, so it need not be filled while this screen is
                                           // built.
                                           Director::get().replace((routes().*screen)());
                                       },
                                       {1.1f, 1.1f});
        const Point middle{width() / 2, top - button->height() / 2};
        // With buttons 60 high and a ratio of 1, the first is centred at 212 and the next starts
        // at 176. The height has to be read before the button is moved away below.
        top -= button->height() + 6 * Base::getRatio().height;
        placeButton(*this, std::move(button), middle)->parent()->setZ(3);
    }
}
