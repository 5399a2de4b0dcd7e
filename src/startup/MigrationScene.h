#pragma once

#include "engine/nodes/EditBox.h"
#include "ui/Screen.h"

// Takes an account over from another phone, with all that this phone needs to sign in with it.
void migrate(Layer& caller, const std::string& id, const std::string& password);

// Fetches the constants for a phone without a player, then asks whose account it is to take over.
RefPtr<Scene> downloadForMigration();

// Takes the id and the password of the account that this phone is to take over.
class MigrationScene final : public Screen {
public:
    MigrationScene();

private:
    void typed();
    void decide();
    void goBack() override;

    EditBox* m_id;
    EditBox* m_password;
    MenuItem* m_decision;
};
