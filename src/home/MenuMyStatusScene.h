#pragma once

#include "home/MenuInputPage.h"

// The player's name, level and id. The name can be changed.
class MenuMyStatusScene final : public MenuInputPage {
public:
    MenuMyStatusScene();

private:
    float addField(const std::string& heading, int64_t value, float below);
    void decide(const std::string& name) override;
};
