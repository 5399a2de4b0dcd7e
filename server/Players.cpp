/*
 * Keeps loaded players in memory, each beside the contents of their file, so that the changes of a
 * request stand or fall together. find, add and active mark whoever they hand out as touched. Then
 * keep writes those that differ from their contents, or takeBack rebuilds them from these without
 * reading the disk.
 */
#include "server/Players.h"

#include "engine/data/Files.h"
#include "engine/data/PropertyList.h"

namespace server {

Player* Players::find(uint32_t ownId)
{
    auto place = m_players.find(ownId);
    if (place == m_players.end()) {
        const std::optional<std::string> text = Files::read(path(ownId));
        if (!text) return nullptr;
        const Dictionary file = PropertyList::parse(*text);
        place = m_players.emplace(ownId, Kept{Player(m_realm, file), file}).first;
    }
    place->second.touched = true;
    // Map entries stay in place while others are added, so the pointer outlives further calls of
    // find.
    return &*place->second.player;
}

Player& Players::add(uint32_t ownId)
{
    Kept& kept = m_players.emplace(ownId, Kept{Player(m_realm)}).first->second;
    kept.player->own_id = ownId;
    kept.touched = true;
    return *kept.player;
}

std::vector<Player*> Players::active()
{
    std::vector<Player*> players;
    for (auto& [ownId, one] : m_players) {
        one.touched = true;
        players.push_back(&*one.player);
    }
    return players;
}

bool Players::isChanged(const Player& player) const
{
    return !(player.write() == m_players.at(player.own_id).file);
}

bool Players::keep()
{
    bool kept = true;
    for (auto& [ownId, one] : m_players) {
        if (!std::exchange(one.touched, false)) continue;
        Dictionary file = one.player->write();
        if (file == one.file) continue;
        if (Files::write(path(ownId), PropertyList::write(file)))
            one.file = std::move(file);
        else
            kept = false;
    }
    return kept;
}

void Players::takeBack()
{
    // Empty contents belong to a player who was added but never written. They must go before the
    // loop, which would otherwise build a player from nothing.
    std::erase_if(m_players,
                  [](const auto& one) { return one.second.touched && one.second.file.size() == 0; });
    for (auto& [ownId, one] : m_players)
        if (std::exchange(one.touched, false)) one.player.emplace(m_realm, one.file);
}

}  // namespace server
