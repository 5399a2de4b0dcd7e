#pragma once

#include <stdexcept>

#include "server/GameServer.h"
#include "server/World.h"

// The world that comes with the server, or a server with it. A fault in one of its tables fails each test that
// asks, and says where it is.
inline server::World readWorld()
{
    std::string fault;
    std::optional<server::World> world = server::World::read(TESTS_FOLDER "../server/world", "here", fault);
    if (!world) throw std::runtime_error(fault);
    return std::move(*world);
}

inline std::unique_ptr<GameServer> startServer(const GameServer::Options& options)
{
    std::string fault;
    std::unique_ptr<GameServer> server = GameServer::start(options, &fault);
    if (!server) throw std::runtime_error(fault);
    return server;
}
