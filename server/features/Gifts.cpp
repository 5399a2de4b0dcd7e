#include "server/Handlers.h"

// The gift box.
namespace server {

namespace {

Value userPresent(const Player& player)
{
    return writeMap(player.gifts);
}

}  // namespace

const Feature gifts{
    .handlers = {},
    .openers = {},
    .parts = {{"user_present", userPresent}},
};

}  // namespace server
