#include "server/Handlers.h"

// What a player is given for coming back.
namespace server {

bool awaitsLoginBonus(const Player& player)
{
    return player.status.tuto_prog == player.realm.define().DEF_TUTORIAL_PROG_END &&
           player.bonus_day != player.realm.today();
}

namespace {

Reply login_bonus_give(Player& player, const Dictionary&)
{
    const bool isNew = awaitsLoginBonus(player);
    if (isNew) ++player.bonus_count;
    player.bonus_day = player.realm.today();
    return success({"login_bonus_data", "campaign_data", "campaign_item_data", "user_present",
                    "login_campaign_data", "user_mission"})
        .with("bonus_cnt", isNew ? player.bonus_count : 0)
        .with("campaign_flg", "false")
        .with("local_time", player.realm.now());
}

}  // namespace

const Feature bonuses{
    .handlers = {{"login_bonus/give.php", login_bonus_give}},
    .openers = {},
    .parts = {},
};

}  // namespace server
