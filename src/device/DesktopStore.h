#pragma once

#include <cstdint>
#include <string>

#include "engine/data/Dictionary.h"

// The phone's app store, selling everything to everyone. Each purchase stays in progress for half a second,
// then its receipt goes to the game, which has it confirmed. What is paid for and not consumed is known also
// after the app has ended.
class DesktopStore {
public:
    // What a purchase ended with when the game is to wait for the verdict on its receipt, and when the player
    // did not want it.
    static constexpr int32_t SentForChecking = 2, Cancelled = 1;
    // How purchases end from now on.
    enum class Ending { Sold, Cancelled, Failed };

    // Remembers what an earlier run of the app has not consumed, and hands it over again.
    void open();
    void setEnding(Ending ending) { m_ending = ending; }
    void buy(int32_t pack, const std::string& product);
    void consume(const std::string& product);
    // Goes on with the purchase, and tells whether it still runs.
    bool isBuying();
    int32_t pack() const { return m_pack; }
    int32_t outcome() const { return m_outcome; }

private:
    enum class Step { Idle, Paying, Checking };

    bool pay();
    void keep() const;
    bool sendReceipt(const std::string& product) const;

    // By product: the order and its receipt.
    Dictionary m_orders;
    std::string m_product;
    int64_t m_paidAt = 0;
    int32_t m_pack = 0;
    int32_t m_outcome = 0;
    Ending m_ending = Ending::Sold;
    Step m_step = Step::Idle;
};
