#pragma once

#include "engine/nodes/EditBox.h"
#include "ui/Screen.h"

class MenuItem;

// A new player chooses a name, and agrees to the terms.
class RegistSetNameScene final : public Screen {
public:
    RegistSetNameScene();

private:
    void typed();
    void setCheckBox();
    void viewPolicy();
    void decide();
    void goBack() override;

    EditBox* m_name;
    Node* m_check;
    MenuItem* m_decision;
    Node* m_warning;
};
