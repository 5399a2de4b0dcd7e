#pragma once

#include "ui/Screen.h"

// The weapon place of the bottom menu, from which its keeper leads to all that is done with weapons and
// materials.
class WeaponScene final : public Screen {
public:
    WeaponScene();

private:
    void greet();
};
