#pragma once

#include "core/RequestScene.h"

// Gives a new player the name, and leads to the first battle.
class RegistNameUpdate final : public RequestScene {
public:
    explicit RegistNameUpdate(std::string name) : m_name(std::move(name)) {}

private:
    Request request() override;
    void done() override;
    void sceneNext();
    RefPtr<Node> errorPopup(int code, MenuItem::Callback buttons) override;

    std::string m_name;
};
