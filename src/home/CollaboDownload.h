#pragma once

#include "core/RequestScene.h"

// Fetches what a collaboration's page shows, and opens it.
class CollaboDownload final : public RequestScene {
public:
    // The picture is that of the banner which leads here.
    CollaboDownload(std::string picture, int collaboId);

private:
    Request request() override;
    void done() override;
    RefPtr<Node> errorPopup(int code, MenuItem::Callback buttons) override;
    void giveUp() override;

    std::string m_picture;
    int m_collaboId;
    // It has ended.
    bool m_isOver = false;
};
