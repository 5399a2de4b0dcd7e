#pragma once

#include <cstdint>
#include <map>
#include <string>

// The phone's app store, selling everything to everyone. Each purchase stays in progress for half a second,
// then its receipt goes to the game, which has it confirmed.
class DesktopStore {
public:
    // What a purchase ended with when the game is to wait for the verdict on its receipt.
    static constexpr int32_t SentForChecking = 2;

    void buy(int32_t pack, const std::string& product);
    // A purchase that is not consumed is handed over again with the same order.
    void consume(const std::string& product) { m_orders.erase(product); }
    // Goes on with the purchase, and tells whether it still runs.
    bool isBuying();
    int32_t pack() const { return m_pack; }
    int32_t outcome() const { return m_outcome; }

private:
    enum class Step { Idle, Paying, Checking };

    bool sendReceipt();

    std::map<std::string, std::string> m_orders;
    std::string m_product;
    int64_t m_paidAt = 0;
    int32_t m_pack = 0;
    int32_t m_outcome = 0;
    Step m_step = Step::Idle;
};
