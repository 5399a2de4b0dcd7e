#pragma once

#include "records/shop/SettlementLib.h"
#include "ui/requests/RequestScene.h"

// Buys a product of the phone's store, and shows what the game server has made of it. How it ended,
// SettlementLib tells; the scene closes by itself.
class PointBuy final : public RequestScene {
public:
    // By its place in SettlementLib's list. When the answer about what was credited is lost and the player
    // gives up asking, unheard is called.
    explicit PointBuy(int32_t product, std::function<void()> unheard = {});

private:
    Requests requests() override;
    void giveUp() override;
    void giveUpAnswered() override { giveUp(); }
    void done() override;

    Request buy();
    void waitForStore();
    void waitForVerdict();
    void confirm();
    void end(SettlementLib::PaymentState state);

    _SettlementData m_product;
    std::function<void()> m_unheard;
    bool m_isBuying = false;
    // When the store was asked, in clock ticks.
    int64_t m_askedAt = 0;
};
