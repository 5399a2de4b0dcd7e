#include "server/Handlers.h"

// The gift box.
namespace server {

namespace {

Value userPresent(const Player& player)
{
    return writeMap(player.gifts);
}

// Those that were accepted.
Value userPresentHist(const Player&)
{
    return Dictionary();
}

}  // namespace

extern const Feature gifts{
    .parts = {{"user_present", userPresent}, {"user_present_hist", userPresentHist}},
};

}  // namespace server
