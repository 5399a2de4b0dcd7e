/*
 * Describes a player's characters for the reply and sets the locks on them. chara_set_lock changes
 * the stored characters, and userChara builds the list anew from them.
 */
#include "server/Catalogue.h"
#include "server/Handlers.h"

// A player's characters.
namespace server {

namespace {

Value userChara(const Player& player)
{
    Dictionary all;
    for (const auto& [u_id, chara] : player.charas) {
        _CharaData data = describeChara(player.realm.world, chara);
        // The player's characters are kept by u_id, so the id comes from the key.
        data.u_id = u_id;
        all.set(toText(int64_t(u_id)), writeChara(data));
    }
    return all;
}

Reply chara_set_lock(Player& player, const Dictionary& request)
{
    for (const auto& [u_id, lock_flg] : request.dictionary("lock_data")) {
        // Looked up with find, because an unknown id has to be refused and not add a character.
        const auto chara = player.charas.find(uint32_t(toNumber(u_id)));
        if (chara == player.charas.end()) return refusal(&_Define::DEF_RETURN_CODE_PARAM_ERROR);
        chara->second.lock_flg = int8_t(toNumber(*lock_flg.text()));
    }
    return success({"user_chara"});
}

}  // namespace

extern const Feature charas{
    .handlers = {{"chara/set_lock.php", chara_set_lock, {group("lock_data", {flag("%d")})}}},
    .parts = {{"user_chara", userChara}},
};

}  // namespace server
