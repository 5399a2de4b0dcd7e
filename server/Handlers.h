#pragma once

#include <string>
#include <vector>

#include "server/Keys.h"
#include "server/Realm.h"

namespace server {

using ReplyCode = int16_t _Define::*;

// What a handler answers: a code, parts by their names, and what else it sets. Parts are filled in
// afterwards, from what the player then has.
struct Reply {
    // Values that no part gives.
    Reply& with(std::string key, Value value);
    // Files that the game may lack, as "dl_list". Those that this server has not are left out.
    Reply& withList(const std::vector<std::string>& paths);
    // The same as "dl_file", by which the game fetches only what has changed.
    Reply& withFiles(const std::vector<std::string>& paths);

    ReplyCode code = &_Define::DEF_RETURN_CODE_SUCCESS;
    // In place of a code: a number that the game knows, and that no constant names.
    int16_t number = 0;
    // What is wrong with the server's own world, for its log.
    const char* fault = nullptr;
    std::vector<std::string> parts;
    std::vector<std::string> list;
    std::vector<std::string> files;
    Dictionary values;
};

inline Reply success(std::vector<std::string> parts = {})
{
    return {.parts = std::move(parts)};
}

// The things that a request names in the places of a choice, as "weapon_uid1" and on; the empty ones say 0.
// Nothing when it has more places or fewer, names one twice, or names none.
std::vector<uint32_t> readPicks(const Dictionary& request, const std::string& name, int places);

// Takes back whatever the handler has changed.
inline Reply refusal(ReplyCode code)
{
    return {.code = code};
}
inline Reply refusal(int16_t number)
{
    return {.code = nullptr, .number = number};
}

// What one feature adds to the server:
//
//     Reply chara_set_lock(Player& player, const Dictionary& request)
//     {
//         for (const auto& [u_id, lock] : request.dictionary("lock_data")) ...
//         return success({"user_chara"});
//     }
//
//     extern const Feature charas{
//         .handlers = {{"chara/set_lock.php", chara_set_lock, {group("lock_data", {flag("%d")})}}},
//         .parts = {{"user_chara", userChara}},
//     };
//
// Its line in features/All.inc makes it part of the server.
struct Feature {
    struct Handler {
        const char* path;
        Reply (*answer)(Player& player, const Dictionary& request);
        // What the request has to say besides the player's id and the flags; any other is refused unheard.
        Keys keys = {};
        // A request that has done its work and comes again, because its answer was lost, does nothing more
        // and is told the same, or this code.
        ReplyCode again = nullptr;
    };
    // For those who have no player yet.
    struct Opener {
        const char* path;
        Reply (*answer)(Realm& realm, const Dictionary& request);
        Keys keys = {};
    };
    // Left out of the reply when it gives Dictionary::none().
    struct Part {
        const char* name;
        Value (*make)(const Player& player);
    };
    // A part that is the same for everybody: a table of the world, each record with its id under a key. Where
    // a group is named, the records of one value there lie together.
    struct Table {
        const char* part;
        const char* table;
        const char* id;
        const char* group = nullptr;
    };

    std::vector<Handler> handlers = {};
    std::vector<Opener> openers = {};
    std::vector<Part> parts = {};
    std::vector<Table> tables = {};
    // Whether its requests say which checks the server is to leave out.
    bool hasFlags = true;
};

// True from midnight on, until the player's login bonus of the day has been given.
bool awaitsLoginBonus(const Player& player);
// At a login: the friends who have played since the last one have fought beside the player's leader.
void thankForHelp(Player& player);
// After a win beside the leader of another player of this server: their next login tells them.
void thankHelper(const Player& winner, uint32_t helper_id);
// What the player's grade gives of a perk, DEF_ACCOUNT_GRADE_EFFECT_..., in thousandths.
int16_t perkOf(const Player& player, int8_t perk);
// The id of the grade that so much bought premium currency has earned.
int32_t gradeFor(const World& world, int64_t payment);
// Gives a player the name "new_name", if it may have it.
Reply rename(Player& player, const Dictionary& request);
// Makes a party the main one, with the members "chara_uid1" to "chara_uid4".
Reply setMainParty(Player& player, int32_t party_id, const Dictionary& request);

}  // namespace server
