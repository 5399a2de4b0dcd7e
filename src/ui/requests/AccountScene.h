#pragma once

#include "ui/requests/KitScene.h"

// What the login of a player and the registration of a new one have in common. Between its requests to the
// game server such a scene also asks the publisher's kit, and it tells the server by what it will know the
// phone. Who gives up ends at the title.
class AccountScene : public KitScene {
protected:
    // What may go wrong with the kit, above the first of the scene's own codes.
    enum Fault { Unready = 1, Refused = 5, Silent = 6, Rejected = 7 };
    AccountScene(const RequestLook& look, int firstFault);

    // Goes on once the kit has said yes. A new account is kept.
    Request askKit(const Vantrel::Api& api, const Dictionary& values = {});
    void failKit(int fault) { fail(m_firstFault + fault); }

    // The user agent that belongs to the player's id.
    static Request userAgent(const std::string& path);
    // The phone's address for push messages, if it has one.
    static Request deviceToken();

    void giveUp() override { giveUpAnswered(); }

private:
    RefPtr<Node> errorPopup(int code, MenuItem::Callback buttons) override;

    int m_firstFault;
};
