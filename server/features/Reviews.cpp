/*
 * Stores a player's answer to the review prompt in status.reeview_flg, which doubles as the guard
 * against a second gift: an answer is taken while it holds DEF_REEVIEW_NON, and later requests
 * just report the stored state.
 */
#include "server/Catalogue.h"
#include "server/Handlers.h"

// Asks players for a review in the store, and thanks them once.
namespace server {

namespace {

Reply set_reward(Player& player, const Dictionary& request)
{
    const _Define& d = player.realm.define();
    const int64_t answer = request.number("reeview_flg");
    if (answer != d.DEF_REEVIEW_WRITE && answer != d.DEF_REEVIEW_REJECT)
        return refusal(&_Define::DEF_RETURN_CODE_BAD_ACCESS);
    // The first answer stands.
    if (player.status.reeview_flg != d.DEF_REEVIEW_NON) return success({"user_status", "user_present"});
    if (answer == d.DEF_REEVIEW_WRITE)
        player.addGift(describeReward(player.realm.world,
                                      {.kind = d.DEF_REWARD_KIND_LOMIX, .num = d.DEF_REEVIEW_LOMIX_NUM}),
                       "評論謝禮：感謝您留下評論！");
    // Stored for a rejection too, as that also closes the question.
    player.status.reeview_flg = static_cast<int8_t>(answer);
    return success({"user_status", "user_present"});
}

}  // namespace

extern const Feature reviews{
    .handlers = {{"reeview/set_reward.php", set_reward, {number("reeview_flg")}}},
};

}  // namespace server
