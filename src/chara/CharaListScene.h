#pragma once

#include "ui/lists/ListScreen.h"

// All characters of the player, with the weapons they carry. A tap opens the details of one, from where all
// others can be leafed through.
class CharaListScene final : public ListScreen {
public:
    CharaListScene();
};
