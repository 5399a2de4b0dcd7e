#pragma once

#include <vector>

#include "server/Realm.h"

namespace server {

// Whom a draw of the world's table "gacha" can give, and how likely.
class DrawPool {
public:
    struct Rarity {
        int32_t rare_id;
        // In tenths of a per cent.
        int32_t rate;
        // Those who are featured stand here several times.
        std::vector<uint32_t> charas;
    };

    DrawPool(const World& world, const Dictionary& draw);

    uint32_t pick(Realm& realm) const;
    // One of this rarity for certain, if there is any.
    uint32_t pick(Realm& realm, int32_t rare_id) const;
    const std::vector<Rarity>& rarities() const { return m_rarities; }

private:
    std::vector<Rarity> m_rarities;
};

// The body of a draw's web page: how likely everybody is.
std::string describeDraw(const World& world, const Dictionary& draw);

// The pictures of all draws and of those whom they feature.
std::vector<std::string> drawFiles(const World& world);

}  // namespace server
