#pragma once

#include <map>
#include <optional>
#include <string>

#include "server/Player.h"

namespace server {

// Every player, each in a file of their own. What a request changes in them is kept together or not at all.
class Players {
public:
    Players(Realm& realm, std::string folder) : m_realm(realm), m_folder(std::move(folder)) {}

    // Nothing for an unknown one.
    Player* find(uint32_t ownId);
    Player& add(uint32_t ownId);
    // Everyone who has played since the server started.
    std::vector<Player*> active();

    // Whether a request has changed the player so far.
    bool isChanged(const Player& player) const;
    // One of the two ends each request.
    bool keep();
    void takeBack();

private:
    struct Kept {
        std::optional<Player> player;
        // As the file has it.
        Dictionary file;
        bool touched = false;
    };

    std::string path(uint32_t ownId) const { return m_folder + toText(int64_t(ownId)) + ".plist"; }

    Realm& m_realm;
    std::string m_folder;
    std::map<uint32_t, Kept> m_players;
};

}  // namespace server
