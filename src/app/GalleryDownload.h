#pragma once

#include <functional>

#include "ui/requests/RequestScene.h"

// Fetches the server's constants and such of its pictures as the gallery shows.
class GalleryDownload final : public RequestScene {
public:
    static constexpr int Charas[] = {1, 3, 12, 16, 25};

    explicit GalleryDownload(std::function<void()> done)
        : RequestScene({.wait = RequestLook::Wait::Nothing}), m_done(std::move(done))
    {
    }

private:
    Request request() override;
    void chooseFiles(std::vector<std::string>& files) override;
    void done() override;

    std::function<void()> m_done;
};
