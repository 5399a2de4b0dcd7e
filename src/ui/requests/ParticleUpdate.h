#pragma once

#include "engine/web/WebPage.h"
#include "ui/requests/RequestScene.h"

// The login check: fetches what the player is given for coming back. It stands over the request scene whose
// reply has asked for it, unseen, and that scene goes on when it has closed. The server asks for it once a
// day; a phone that has not got everything then comes back to it by itself.
class ParticleUpdate final : public RequestScene {
public:
    // New when the server asks for it, and not the phone for what is missing.
    explicit ParticleUpdate(bool isNew);

    // It has begun for this player, and not everything has come yet.
    static bool isPending();

private:
    Request request() override;
    bool read(const Dictionary& reply);
    void done() override;
    void giveUp() override;
    void giveUpAnswered() override { giveUp(); }
    RefPtr<Node> errorPopup(int code, MenuItem::Callback buttons) override;
    void onEnter() override;
    void onExit() override { hidePages(); }
    void hidePages();

    // Whether the home screen has heard what was given: before this one began, and by now. It shows it once.
    bool m_wasTold, m_isTold;
    // Those above the screen below, which are seen on until something goes wrong.
    std::vector<WebPage*> m_pages;
};
