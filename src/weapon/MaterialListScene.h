#pragma once

#include "ui/lists/ListScreen.h"

// The player's materials, to look at.
class MaterialListScene final : public ListScreen {
public:
    MaterialListScene();

private:
    void goBack() override;
};
