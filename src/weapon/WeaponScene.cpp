#include "weapon/WeaponScene.h"

#include "core/Routes.h"
#include "core/Sound.h"
#include "engine/Director.h"
#include "engine/Random.h"
#include "ui/ButtonGrid.h"
#include "ui/MotionAnim.h"
#include "ui/Place.h"
#include "ui/Text.h"

namespace {

constexpr int Rows = 4;
constexpr float RowGap = 10;

// In rows of two.
constexpr struct {
    const char* icon;
    const char* name;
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

}  // namespace

WeaponScene::WeaponScene()
{
    addHeader();
    addFooter();
    const float rowHeight = ButtonGrid::makeFrame()->height() + RowGap;
    const Rect area{0, this->area().y, width(), Rows * rowHeight};
    addKeeper(area.y + area.height);

    auto* grid = addChild(ButtonGrid::create(area, RowGap), 3);
    for (const auto& [icon, name, screen] : Buttons) {
        auto frame = ButtonGrid::makeFrame();
        const float middle = frame->height() / 2;
        auto picture = Sprite::create(icon);
        const Point iconPlace{picture->width() / 2 + 4, middle};
        placeMiddle(*frame, std::move(picture), iconPlace);
        placeMiddle(*frame, Sprite::create(name), {frame->width() / 2 + 20, middle});
        grid->add(std::move(frame), [grid, screen] {
            // Another one that is pressed now opens nothing.
            grid->setEnabled(false);
            Director::get().replace((routes().*screen)());
        });
    }

    if (Random::below(100) < 10) once(&WeaponScene::greet, 0.8f);
}

// Behind the ground on which the buttons lie.
void WeaponScene::addKeeper(float ground)
{
    auto room = Sprite::create("Weapon/WeaponBg.png");
    room->setAnchor(0.5f, 1);
    room->setPosition(width() / 2, height());
    addChild(std::move(room));
    auto border = Sprite::create("Weapon/Connection.png");
    auto floor = Sprite::create("All/BG/Red.png");
    floor->setPiece({0, 0, width(), ground});
    placeCorner(*this, std::move(floor), {0, 0})->setZ(1);
    placeMiddle(*this, std::move(border), {width() / 2, ground})->setZ(2);

    constexpr float Smaller = 0.66f;
    constexpr Size Keeper{262 * Smaller, 342 * Smaller};
    auto keeper = MotionLib::makeAnim(MotionLib::Motion::Npc);
    const float top = area().y + area().height - 4;
    keeper->setScale(keeper->scale() * Smaller);
    keeper->setPosition(width() - 14 - Keeper.width / 2, top - Keeper.height / 2);
    keeper->play("zarur6");
    keeper->pause();
    addChild(std::move(keeper));

    auto bubble = Sprite::create("All/Msg/MsgFrame.png");
    bubble->setMirrored(true);
    auto text = makeText("今天也來\n多做一點吧♪", 16, Black, {bubble->width() - 35, bubble->height() - 15},
                         Align::Left);
    placeCorner(*bubble, std::move(text), {20, 6});
    const float bubbleY = (ground + top) / 2 - bubble->height() / 2;
    placeCorner(*this, std::move(bubble), {15, bubbleY});
}

void WeaponScene::greet()
{
    Sound::playEffect("Voice/Login/Zarur2.wav");
}
