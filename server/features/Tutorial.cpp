#include "server/Handlers.h"

// How a new player comes into the game, step by step.
namespace server {

namespace {

Reply tutorial_download(Player& player, const Dictionary&)
{
    const std::string& version = player.realm.world.version();
    return success({"user_status", "weapon_img_id"})
        .with("release_version", version)
        .with("apply_version", version);
}

Reply tutorial_set_name(Player& player, const Dictionary& request)
{
    const std::string& name = request.text("new_name");
    const ReplyCode code = checkName(player.realm, name);
    if (code != &_Define::DEF_RETURN_CODE_SUCCESS) return refusal(code);
    player.status.name = name;
    // There is no battle to go on with yet.
    player.status.tuto_prog = int8_t(player.realm.define().DEF_TUTORIAL_PROG_END);
    return success({"user_status"});
}

Reply tutorial_inter_change_download(Player& player, const Dictionary& request)
{
    player.status.tuto_prog = int8_t(request.number("tuto_prog"));
    return success({"user_status"});
}

}  // namespace

const Feature tutorial{
    .handlers = {{"tutorial/download.php", tutorial_download},
                 {"tutorial/set_name.php", tutorial_set_name},
                 {"tutorial/inter_change_download.php", tutorial_inter_change_download}},
    .openers = {},
    .parts = {},
};

}  // namespace server
