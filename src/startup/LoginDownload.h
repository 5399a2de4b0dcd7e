#pragma once

#include "core/UserLib.h"
#include "ui/requests/AccountScene.h"

// Signs the player in and brings the phone up to date: all that the game server knows of the player, and the
// files that are new. Leads home, or back into the battle that was interrupted.
class LoginDownload final : public AccountScene {
public:
    explicit LoginDownload(bool returnsToBattle = false);

private:
    Requests requests() override;
    void chooseFiles(std::vector<std::string>& files) override;
    void done() override;

    Request checkAccount();
    Request signIn();
    Request settlePurchases();
    void settleNext();
    void waitForVerdict();
    Request user();
    Request others();

    bool m_returnsToBattle;
    int m_steps = 0;
    // The orders whose purchases are still to be settled.
    std::vector<std::string> m_receipts;
    // The server's, from its reply about the player on.
    std::string m_version;
    _UserBattleIncentive m_incentive;
};
