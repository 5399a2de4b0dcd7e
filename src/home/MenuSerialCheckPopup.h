/*
 * Carries the campaign's id and the typed code to MenuSerialUpdate, which is pushed on
 * confirmation; the callback owns copies of both.
 */
#pragma once

#include "home/MenuSerialUpdate.h"
#include "ui/TypedTextPopup.h"

// Asks before a serial code is redeemed.
class MenuSerialCheckPopup final : public TypedTextPopup {
public:
    MenuSerialCheckPopup(int32_t serial_id, const std::string& code)
        : TypedTextPopup("輸入序號。", code, [this, serial_id, code] {
              StillScene::push<MenuSerialUpdate>(*this, serial_id, code);
          })
    {
    }

private:
    bool isSilent() const override { return false; }
};
