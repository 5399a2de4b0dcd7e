/*
 * Builds the weapon menu, with the keeper above and a grid of picture buttons below. The buttons
 * come from one table, which pairs their pictures with a route, and a press replaces the scene
 * with what that route builds.
 */
#include "weapon/WeaponScene.h"

#include "core/Routes.h"
#include "core/Sound.h"
#include "engine/Director.h"
#include "engine/Random.h"
#include "ui/ButtonGrid.h"
#include "ui/Keeper.h"
#include "ui/Place.h"

namespace {

constexpr int Rows = 4;
constexpr float RowGap = 10;

// In rows of two.
constexpr struct {
    const char* icon;
    const char* name;
    // Points to a member of Routes and not to a function, because the table is fixed when the
    // program is built while the routes are filled as it runs.
    Routes::Screen Routes::*screen;
} Buttons[] = {
    {"Weapon/CreateIcon.png", "Weapon/CreateName.png", &Routes::weaponCreate},
    {"Weapon/AlchemyIcon.png", "Weapon/AlchemyName.png", &Routes::weaponAlchemy},
    {"Weapon/EquipmentIcon.png", "Weapon/EquipmentName.png", &Routes::weaponChange},
    {"Weapon/MaterialListIcon.png", "Weapon/MaterialListName.png", &Routes::materials},
    {"Weapon/SellIcon.png", "Weapon/SellName.png", &Routes::weaponSale},
    {"Weapon/MaterialSellIcon.png", "Weapon/MaterialSellName.png", &Routes::materialSale},
    {"Vantrel/Decompose/DecomposeIcon.png", "Vantrel/Decompose/DecomposeName.png", &Routes::weaponDecompose},
    {"Vantrel/Remake/RemakeIcon.png", "Vantrel/Remake/RemakeName.png", &Routes::weaponRemake},
};
// Four rows of two hold 8 buttons, and the table has 8. A ninth stops the build until Rows is
// raised and there is room for it.
static_assert(std::size(Buttons) <= 2 * Rows, "the last row would lie below the bottom menu");

}  // namespace

WeaponScene::WeaponScene()
{
    addHeader();
    addFooter();
    // This frame is made just to be measured. One 50 high gives rows of 60 and a grid of 240.
    const float rowHeight = ButtonGrid::makeFrame()->height() + RowGap;
    const Rect area{0, this->area().y, width(), Rows * rowHeight};
    // The keeper gets the space between the upper edge of the grid and the top of the screen's
    // area.
    addKeeper(*this, {.room = "Weapon/WeaponBg.png",
                      .pose = "zarur6",
                      .words = "今天也來\n多做一點吧♪",
                      .top = this->area().y + this->area().height,
                      .ground = area.y + area.height});

    auto* grid = addChild(ButtonGrid::create(area, RowGap), 3);
    for (const auto& [icon, name, screen] : Buttons) {
        auto frame = ButtonGrid::makeFrame();
        const float middle = frame->height() / 2;
        auto picture = Sprite::create(icon);
        // Worked out before the picture is moved. The icon begins 4 from the left edge, so one 40
        // wide has its middle at 24.
        const Point iconPlace{picture->width() / 2 + 4, middle};
        placeMiddle(*frame, std::move(picture), iconPlace);
        placeMiddle(*frame, Sprite::create(name), {frame->width() / 2 + 20, middle});
        grid->add(std::move(frame), [grid, screen] {
            // Another one that is pressed now opens nothing.
            grid->setEnabled(false);
            Director::get().replace((routes().*screen)());
        });
    }

    // About one visit in ten is greeted, 0.8 seconds after the screen is built.
    if (Random::below(100) < 10) once(&WeaponScene::greet, 0.8f);
}

void WeaponScene::greet()
{
    Sound::playEffect("Voice/Login/Zarur2.wav");
}
