#include "server/Handlers.h"

// How a new player comes into the game, step by step.
namespace server {

namespace {

Reply tutorial_download(Player&, const Dictionary&)
{
    return success({"user_status", "weapon_img_id", "release_version", "apply_version"});
}

Reply tutorial_set_name(Player& player, const Dictionary& request)
{
    // There is no battle to go on with yet.
    player.status.tuto_prog = int8_t(player.realm.define().DEF_TUTORIAL_PROG_END);
    return rename(player, request);
}

Reply tutorial_inter_change_download(Player& player, const Dictionary& request)
{
    player.status.tuto_prog = int8_t(request.number("tuto_prog"));
    return success({"user_status"});
}

}  // namespace

extern const Feature tutorial{
    .handlers = {{"tutorial/download.php", tutorial_download},
                 {"tutorial/set_name.php", tutorial_set_name, {text("new_name")}},
                 {"tutorial/inter_change_download.php",
                  tutorial_inter_change_download,
                  {number("tuto_prog")}}},
};

}  // namespace server
