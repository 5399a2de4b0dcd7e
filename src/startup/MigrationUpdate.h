#pragma once

#include "core/RequestScene.h"

// Takes an account over from another phone, with all that this phone needs to sign in with it.
class MigrationUpdate final : public RequestScene {
public:
    MigrationUpdate(std::string id, std::string password)
        : m_id(std::move(id)), m_password(std::move(password))
    {
    }

private:
    Request request() override;
    bool takeOver(const Dictionary& reply);
    void done() override;
    RefPtr<Node> errorPopup(int code, MenuItem::Callback buttons) override;

    std::string m_id;
    std::string m_password;
};
