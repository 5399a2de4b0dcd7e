#pragma once

#include "home/MenuInputPage.h"

// Takes the code of a campaign.
class MenuSerialInput final : public MenuInputPage {
public:
    explicit MenuSerialInput(int32_t serial_id);

private:
    void decide(const std::string& code) override;
    void goBack() override;

    int32_t m_serial_id;
};
