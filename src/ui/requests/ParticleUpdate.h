#pragma once

#include "engine/web/WebPage.h"
#include "ui/requests/RequestScene.h"

// The login check: fetches what the player is given for coming back. It stands over the request scene whose
// reply has asked for it, unseen, and that scene goes on when it has closed. The server asks for it once a
// day; a phone that has not got everything then comes back to it by itself.
class ParticleUpdate final : public RequestScene {
public:
    ParticleUpdate();

    // It has begun, and not everything has come yet.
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

    // Those above the screen below, which are seen on until something goes wrong.
    std::vector<WebPage*> m_pages;
};
