#pragma once

#include <gtest/gtest.h>
#include <unistd.h>

#include <algorithm>
#include <stdexcept>

#include "engine/data/Fill.h"
#include "server/Features.h"
#include "server/GameServer.h"
#include "server/World.h"

// The world that comes with the server, or a server with it. A fault in one of its tables fails each test
// that asks, and says where it is.
inline server::World readWorld()
{
    std::string fault;
    std::optional<server::World> world = server::World::read(TESTS_FOLDER "../server/world", "here", fault);
    if (!world) throw std::runtime_error(fault);
    return std::move(*world);
}

inline uint32_t lastStage(const server::World& world)
{
    uint32_t last = 0;
    for (const auto& [id, stage] : world.table("stages")) last = std::max(last, uint32_t(toNumber(id)));
    return last;
}

// Its key takes long to make, so that all tests of one user share it, now and later.
inline std::unique_ptr<GameServer> startServer(GameServer::Options options)
{
    options.keyFile = testing::TempDir() + fill("tesmir-tests-key-%d.der", getuid());
    std::string fault;
    std::unique_ptr<GameServer> server = GameServer::start(options, &fault);
    if (!server) throw std::runtime_error(fault);
    return server;
}

// What a feature answers there, before the server makes a text of it.
inline server::Reply answer(server::Player& player, const std::string& path, const Dictionary& request)
{
    for (const server::Feature* feature : server::features())
        for (const auto& handler : feature->handlers)
            if (handler.path == path) return handler.answer(player, request);
    throw std::runtime_error("nobody serves " + path);
}
