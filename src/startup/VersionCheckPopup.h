#pragma once

#include <optional>

#include "ui/popups/Popup.h"

// Tells the player that a new version is out. The one button leads to the page that the publisher has named,
// and the start is repeated behind it; when the game's server has refused the version, to the store, and the
// title comes again.
class VersionCheckPopup final : public Popup {
public:
    explicit VersionCheckPopup(std::optional<std::string> url = {});

private:
    void cancel() override {}
    void update();

    std::optional<std::string> m_url;
};
