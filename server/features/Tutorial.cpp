/*
 * Answers the phone's tutorial calls and records how far a new player has come. Steps gives the
 * order, countSteps turns a stored progress into a number of finished steps, and finish uses that
 * number to move player.status.tuto_prog forward and never back, so a phone may repeat a call
 * without losing progress. The handlers share this progress: it decides whether the companion can
 * still be exchanged, whether the party can still be set and whether the battle's files are
 * listed. The uid of the companion is kept in the player's state between calls.
 */
#include <algorithm>

#include "engine/data/Fill.h"
#include "server/Catalogue.h"
#include "server/Handlers.h"

// How a new player comes into the game, step by step.
namespace server {

namespace {

// The one that the tutorial has given.
struct Companion {
    static constexpr auto Name = "companion";
    // 0 until tutorial_set_chara has given one, and overwritten when another companion takes its
    // place.
    uint32_t chara_uid = 0;
};

}  // namespace

}  // namespace server

// Stands outside server because a template has to be specialised in a namespace that encloses it,
// and ahead of the handlers because a specialisation must be declared before its first use.
template <>
inline constexpr auto fieldsOf<server::Companion> = fields(FIELDS(server::Companion, chara_uid));

namespace server {

namespace {

// In their order. What is over stays over, whatever a phone asks again.
constexpr int16_t _Define::*Steps[] = {
    &_Define::DEF_TUTORIAL_PROG_NAME_END,
    &_Define::DEF_TUTORIAL_PROG_BATTLE_END,
    &_Define::DEF_TUTORIAL_PROG_CHARA_SELECT_END,
    &_Define::DEF_TUTORIAL_PROG_ADV_END,
    &_Define::DEF_TUTORIAL_PROG_GACHA_END,
    &_Define::DEF_TUTORIAL_PROG_EDIT_END,
    &_Define::DEF_TUTORIAL_PROG_END,
};

// How many of them are over with this progress.
auto countSteps(const _Define& d, int8_t progress)
{
    // The defines are wider than the stored progress, so they are narrowed in the same way before
    // the comparison: a define of 200 would match a progress of -56.
    const auto step =
        std::ranges::find(Steps, progress, [&d](int16_t _Define::*step) { return int8_t(d.*step); });
    // A progress that matches no step counts as 0, like that of a player who has finished nothing.
    // A match on the first entry gives 1, on the last 7.
    return step == std::end(Steps) ? 0 : step - Steps + 1;
}

// Compares places in Steps and not the raw values, so the defines need not rise with the steps. A
// step already passed changes nothing, and steps jumped over count as finished.
void finish(Player& player, int16_t _Define::*step)
{
    const _Define& d = player.realm.define();
    const auto progress = int8_t(d.*step);
    if (countSteps(d, progress) > countSteps(d, player.status.tuto_prog)) player.status.tuto_prog = progress;
}

// What everything that the player owns looks like.
void listOwned(Reply& reply, const Player& player)
{
    const World& world = player.realm.world;
    for (const auto& [u_id, chara] : player.charas) reply.withFiles(charaFiles(world, chara.chara_id));
    for (const auto& [u_id, weapon] : player.weapons) reply.withFiles(weaponFiles(world, weapon.weapon_id));
}

// The battle comes before the player has met anybody in it, so how they move is fetched here. Who has it
// behind them fetches everything at the login.
Reply tutorial_download(Player& player, const Dictionary&)
{
    const _Define& d = player.realm.define();
    Reply reply = success({"user_status", "weapon_img_id", "user_party", "user_chara", "user_weapon",
                           "release_version", "apply_version"});
    // Any earlier progress, even one step before the end, gets the full list again on each call.
    if (player.status.tuto_prog == int8_t(d.DEF_TUTORIAL_PROG_END)) return reply;
    for (const char* table : {"charas", "enemies"})
        for (const auto& [id, record] : player.realm.world.table(table)) {
            const int64_t motion = record.dictionary()->number("motion_id");
            reply.withFiles({fill(d.DEF_MOTION_ZIP_PATH, motion, motion)});
        }
    constexpr int Battlefield = 101;
    for (int place : {int(d.DEF_IMG_BG_ID_CASTLE), Battlefield})
        reply.withFiles({fill(d.DEF_IMG_BATTLE_BG_PATH, place)});
    listOwned(reply, player);
    return reply;
}

Reply tutorial_set_name(Player& player, const Dictionary& request)
{
    finish(player, &_Define::DEF_TUTORIAL_PROG_NAME_END);
    return rename(player, request);
}

// Accepts the three steps that no other handler here finishes, and refuses the rest. A step
// reported twice succeeds again, since finish then leaves the progress alone.
Reply tutorial_inter_change_download(Player& player, const Dictionary& request)
{
    for (auto step : {&_Define::DEF_TUTORIAL_PROG_BATTLE_END, &_Define::DEF_TUTORIAL_PROG_ADV_END,
                      &_Define::DEF_TUTORIAL_PROG_GACHA_END}) {
        if (request.number("tuto_prog") != int8_t(player.realm.define().*step)) continue;
        finish(player, step);
        return success({"user_status"});
    }
    return refusal(&_Define::DEF_RETURN_CODE_PARAM_ERROR);
}

// Another answer brings another companion, as long as the player hasn't gone on with the first.
Reply tutorial_set_chara(Player& player, const Dictionary& request)
{
    const _Define& d = player.realm.define();
    const int64_t answer = request.number("select_idx");
    // The table must hold at least one entry, because an answer of 0 takes the first without
    // looking.
    const Dictionary& companions = player.realm.world.table("companions");
    // A player who has not answered gets the first one.
    const Dictionary& chosen =
        answer == 0 ? *companions.begin()->value.dictionary() : companions.dictionary(toText(answer));
    // An unknown answer is refused before anything of the player's is changed.
    if (!chosen.exists()) return refusal(&_Define::DEF_RETURN_CODE_PARAM_ERROR);
    uint32_t& companion = player.state<Companion>().chara_uid;
    const auto chara_id = static_cast<uint32_t>(chosen.number("chara_id"));
    const auto old = player.charas.find(companion);
    // Choosing is the third step, so the choice is still open at a count of 3 and closes at 4,
    // when the next step is over.
    const bool isOpen =
        countSteps(d, player.status.tuto_prog) <= countSteps(d, int8_t(d.DEF_TUTORIAL_PROG_CHARA_SELECT_END));
    // The same answer again keeps the chara and its uid, so a repeated call hands out nothing
    // twice. A closed choice still succeeds and lists what the player owns.
    if (isOpen && (old == player.charas.end() || old->second.chara_id != chara_id)) {
        if (old != player.charas.end()) {
            // The weapon goes first: its uid is read through old, which is no longer valid once
            // the chara is erased.
            player.weapons.erase(old->second.weapon_uid);
            player.charas.erase(old);
        }
        const uint32_t weapon = player.addWeapon(static_cast<uint32_t>(chosen.number("weapon_id")));
        // companion refers into the player's state, so this assignment is what the next call looks
        // up as the old one.
        companion = player.addChara(chara_id);
        player.charas[companion].weapon_uid = weapon;
    }
    finish(player, &_Define::DEF_TUTORIAL_PROG_CHARA_SELECT_END);
    Reply reply = success({"user_status", "user_party", "user_chara", "user_weapon"});
    listOwned(reply, player);
    return reply;
}

// Once the edit step is over, the party in the request is ignored and the call still succeeds, so
// a late repeat cannot overwrite a party.
Reply tutorial_set_party(Player& player, const Dictionary& request)
{
    const _Define& d = player.realm.define();
    if (countSteps(d, player.status.tuto_prog) >= countSteps(d, int8_t(d.DEF_TUTORIAL_PROG_EDIT_END)))
        return success({"user_party"});
    finish(player, &_Define::DEF_TUTORIAL_PROG_EDIT_END);
    return setMainParty(player, 1, request);
}

// Works from whichever step the player is at, since this one is last in Steps. From then on
// tutorial_download lists no files.
Reply tutorial_set_end(Player& player, const Dictionary&)
{
    finish(player, &_Define::DEF_TUTORIAL_PROG_END);
    return success({"user_status"});
}

}  // namespace

// Without extern, a const at namespace scope would be visible in this file alone. The two handlers
// without a parameter list are those that ignore their request.
extern const Feature tutorial{
    .handlers = {{"tutorial/download.php", tutorial_download},
                 {"tutorial/set_name.php", tutorial_set_name, {text("new_name")}},
                 {"tutorial/inter_change_download.php",
                  tutorial_inter_change_download,
                  {number("tuto_prog")}},
                 {"tutorial/set_chara.php", tutorial_set_chara, {number("select_idx")}},
                 {"tutorial/set_party.php",
                  tutorial_set_party,
                  {number("chara_uid1"), number("chara_uid2"), number("chara_uid3"), number("chara_uid4")}},
                 {"tutorial/set_end.php", tutorial_set_end}},
};

}  // namespace server
