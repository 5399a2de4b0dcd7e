#pragma once

#include "engine/EditBox.h"
#include "ui/Screen.h"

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
