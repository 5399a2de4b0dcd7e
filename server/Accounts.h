#pragma once

#include <string>

#include "engine/data/Dictionary.h"

namespace server {

// What the publisher keeps of the game's phones and their purchases.
class Accounts {
public:
    explicit Accounts(std::string file);
    bool save() const;
    bool operator==(const Accounts& other) const = default;

    // A new player.
    Dictionary addPhone();
    // Nobody guesses it.
    static std::string secret();

    // By the player's id: the phone's own id and what it signs in with; orders by their own id, and until
    // when monthly cards last.
    Dictionary phones, orders, cards;
    // Accounts by what their owners are known by elsewhere, as "email a@b.example"; and what MyCard's codes
    // pay for.
    Dictionary members, codes;

private:
    std::string m_file;
};

}  // namespace server
