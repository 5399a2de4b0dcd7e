#pragma once

#include "core/RequestScene.h"

// Leaves the phone's account with the game's server, under a password.
class MenuMigrationUpdate final : public RequestScene {
public:
    explicit MenuMigrationUpdate(std::string password) : m_password(std::move(password)) {}

private:
    Request request() override;
    void done() override;
    RefPtr<Node> errorPopup(int code, MenuItem::Callback buttons) override;

    std::string m_password;
};
