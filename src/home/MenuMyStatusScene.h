#pragma once

#include "home/MenuInputPage.h"

// The player's name, level and id. The name can be changed.
class MenuMyStatusScene final : public MenuInputPage {
public:
    MenuMyStatusScene();

private:
    void decide(const std::string& name) override;
};
