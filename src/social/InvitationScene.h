#pragma once

#include "ui/Screen.h"

// Invites others to the game, and takes the number of who has invited the player: each of the two gets a
// present.
class InvitationScene final : public Screen {
public:
    InvitationScene();

private:
    RefPtr<Node> makeInvitation();
    RefPtr<Node> makeThanks();
    void share(int way);
    void send();
    void goBack() override;

    int32_t m_inviter;
    int m_invited;
    class EditBox* m_box = nullptr;
    MenuItem* m_decision = nullptr;
};
