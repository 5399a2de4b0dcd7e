#pragma once

#include <map>
#include <random>
#include <string>

#include "server/Accounts.h"
#include "server/Assets.h"
#include "server/Envelope.h"
#include "server/Players.h"
#include "server/World.h"

namespace server {

// The running game. Handlers reach it through their player.
class Realm {
public:
    Realm(World world, Assets assets, const std::string& dataFolder, uint32_t seed)
        : world(std::move(world)),
          assets(std::move(assets)),
          accounts(dataFolder + "accounts.plist"),
          players(*this, dataFolder + "players/"),
          m_chance(seed)
    {
    }

    const _Define& define() const { return world.define(); }
    // Seconds since 1970.
    int64_t now() const;
    // Days since 1970, each beginning at midnight in Taipei.
    static int32_t dayOf(int64_t time);
    int32_t today() const { return dayOf(now()); }
    // With which such a day begins.
    static int64_t midnight(int32_t day);
    int64_t tomorrow() const { return midnight(today() + 1); }
    // Whether what has a first and a last second is going on; without a last one it never ends.
    bool isOn(const Dictionary& record, const char* start = "start_date", const char* end = "end_date") const;
    // Moves the time of this server alone.
    void step(double seconds) { m_ahead += seconds; }
    // From 0 to count - 1.
    int32_t chance(int32_t count) { return std::uniform_int_distribution(0, count - 1)(m_chance); }

    World world;
    Assets assets;
    Accounts accounts;
    Players players;
    // This server's own, host and port.
    std::string address;
    // Opens what phones keep sealed for this server.
    const Envelope* envelope = nullptr;
    // Of a phone that spoke for no player: whoever repeats it has not heard the answer.
    LastAction last_opening;
    // Whether new players go through the tutorial; otherwise they have it behind them.
    bool hasTutorial = true;
    // How often requests of each path have changed a player.
    std::map<std::string, int> changes;

private:
    double m_ahead = 0;
    std::mt19937 m_chance;
};

}  // namespace server
