#pragma once

#include "records/event/EventRaidLib.h"
#include "ui/lists/PickScreen.h"

// The player chooses who goes to help a friend against a boss.
class EventRaidFriendCharaScene final : public PickScreen {
public:
    explicit EventRaidFriendCharaScene(const _EventRaidAssistData& boss);

private:
    void picksChanged() override;
    bool stays(uint32_t id) override;
    // There is but one to choose, so the key leaves at once.
    bool takeBackByKey() override { return false; }
    void goBack() override;
    bool isLent(uint32_t u_id) const;
    // With its weapon; empty until there is one.
    _DetailData chosen() const;
    void lend();

    _EventRaidAssistData m_boss;
    std::vector<_UserEventRaidAssist> m_lent;
    Node* m_panel;
    Node* m_parts = nullptr;
};
