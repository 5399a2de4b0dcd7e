#pragma once

#include "gacha/DrawRules.h"

class Layer;

// Asks before a draw is paid, or tells what it lacks, and then draws. From what has come of it the player
// returns to the draw of this tab.
void askForDraw(Layer& screen, uint32_t tab_id, const _GachaData& draw, const DrawOrder& order);
