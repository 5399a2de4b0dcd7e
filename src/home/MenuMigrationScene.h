#pragma once

#include "home/MenuInputPage.h"

// Shows the player's id and takes a password, with which another phone can take the account over.
class MenuMigrationScene final : public MenuInputPage {
public:
    MenuMigrationScene();

private:
    void decide(const std::string& password) override;
};
