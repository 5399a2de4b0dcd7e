#pragma once

#include "core/RequestScene.h"

// Redeems a serial code, and says that what it brings is in the gift box.
class MenuSerialUpdate final : public RequestScene {
public:
    MenuSerialUpdate(int32_t serial_id, std::string code) : m_serial_id(serial_id), m_code(std::move(code)) {}

private:
    Request request() override;
    void done() override;
    void close();
    RefPtr<Node> errorPopup(int code, MenuItem::Callback buttons) override;

    int32_t m_serial_id;
    std::string m_code;
};
