#pragma once

#include "engine/nodes/Layer.h"

// Somebody in their room, who greets the player, above the ground on which the buttons of a screen lie.
struct Keeper {
    const char* room;
    // A section of the guides' animation: they stand still in it.
    const char* pose;
    const char* words;
    // The highest and the lowest place to be seen of the room.
    float top;
    float ground;
    bool standsLeft = false;
};
void addKeeper(Layer& screen, const Keeper& keeper);
