/*
 * Holds the new name from construction until request() reads it; the other overrides deal with
 * success and refusal.
 */
#pragma once

#include "core/RequestScene.h"

// Sends the player's new name.
class MenuMyStatusNameUpdate final : public RequestScene {
public:
    explicit MenuMyStatusNameUpdate(std::string name) : m_name(std::move(name)) {}

private:
    Request request() override;
    void done() override;
    RefPtr<Node> errorPopup(int code, MenuItem::Callback buttons) override;

    std::string m_name;
};
