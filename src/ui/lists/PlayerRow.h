#pragma once

#include "engine/nodes/Menu.h"
#include "engine/nodes/Sprite.h"
#include "records/chara/DetailLib.h"
#include "ui/LayoutLib.h"

// An entry of a list of other players: the character and the weapon they show, which open their details, and
// two lines beside them.
struct PlayerRow {
    _DetailData leader;
    // What stands in the lines, from the left on.
    RefPtr<Node> upper, lower;
    MenuItem::Callback charaPressed, weaponPressed;
};

RefPtr<Sprite> makePlayerRow(PlayerRow row);

// A line of such an entry, with its content at the left.
RefPtr<Node> makePlayerLine(RefPtr<Node> content, Pixels size = LayoutLib::BrownMedium);
// The entry of whoever has this place in a ranking.
RefPtr<Node> withPlace(int32_t place, RefPtr<Node> entry);

// A character and a weapon side by side, each a button. Nobody opens an empty hand.
RefPtr<Node> makePlayerThums(const _DetailData& leader, float gap, MenuItem::Callback charaPressed,
                             MenuItem::Callback weaponPressed);
// Their attack and hit points together.
RefPtr<Node> makePlayerStatus(const _DetailData& leader, float gap);
