#pragma once

#include "ui/Popup.h"

// Tells the player that a new version is out. The one button leads to the page with this address or, without
// one, to the store, and the game starts over behind it.
class VersionCheckPopup final : public Popup {
public:
    explicit VersionCheckPopup(const std::string& url = "");

private:
    void cancel() override {}
    void update();

    std::string m_url;
};
