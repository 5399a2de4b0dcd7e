#include <algorithm>

#include "core/Str.h"
#include "engine/data/Digest.h"
#include "server/Handlers.h"

// How a player moves to another phone: the old one leaves its account here under a password.
namespace server {

namespace {

// What another phone needs to take a player over.
struct Account {
    static constexpr auto Name = "migration";
    std::string pass;
    std::string sdk_file;
    // Wrong passwords since the last right one, and until when none is taken.
    int32_t misses = 0;
    int64_t locked_until = 0;
};

}  // namespace

}  // namespace server

template <>
inline constexpr auto fieldsOf<server::Account> = fields(FIELDS(server::Account, pass, sdk_file, misses,
                                                                locked_until));

namespace server {

namespace {

// The password itself is not kept.
std::string mark(const Player& player, const std::string& password)
{
    return Digest::md5(toText(int64_t{player.own_id}) + ":" + password);
}

Reply set_pass_sdk(Player& player, const Dictionary& request)
{
    const _Define& define = player.realm.define();
    const std::string& password = request.text("pass");
    const int length = Str::getStringNum(password);
    if (length < define.DEF_INPUT_PASS_MIN) return refusal(&_Define::DEF_RETURN_CODE_UNDER_WORD_ERROR);
    if (length > define.DEF_INPUT_PASS_MAX) return refusal(&_Define::DEF_RETURN_CODE_OVER_WORD_ERROR);
    const auto isAllowed = [](unsigned char character) {
        return character < 0x80 && std::isalnum(character);
    };
    if (!std::ranges::all_of(password, isAllowed)) return refusal(&_Define::DEF_RETURN_CODE_NG_WORD_ERROR);
    if (request.text("sdk_file").empty()) return refusal(&_Define::DEF_RETURN_CODE_PARAM_ERROR);
    player.state<Account>() = {.pass = mark(player, password), .sdk_file = request.text("sdk_file")};
    return success({"user_status"});
}

Reply set_migration_sdk(Realm& realm, const Dictionary& request)
{
    const _Define& define = realm.define();
    Player* player = realm.players.find(uint32_t(request.number("id")));
    if (!player) return refusal(&_Define::DEF_RETURN_CODE_MIGRATION_MISS);
    Account& migration = player->state<Account>();
    if (realm.now() < migration.locked_until) return refusal(&_Define::DEF_RETURN_CODE_MIGRATION_LOCK);
    if (migration.pass != mark(*player, request.text("pass"))) {
        if (++migration.misses >= define.DEF_MIGRATION_LOCK_NUM) {
            migration.misses = 0;
            migration.locked_until = realm.now() + define.DEF_MIGRATION_LOCK_TIME;
        }
        // A refusal takes back only what is not kept yet.
        realm.players.keep();
        return refusal(&_Define::DEF_RETURN_CODE_MIGRATION_MISS);
    }
    migration.misses = 0;
    player->user_agent = request.text("user_agent");
    return success().with("own_id", player->own_id).with("sdk_file", migration.sdk_file);
}

}  // namespace

extern const Feature migration{
    .handlers = {{"menu/migration/set_pass_sdk.php", set_pass_sdk, {text("pass"), text("sdk_file")}}},
    .openers = {{"migration/set_migration_sdk.php",
                 set_migration_sdk,
                 {text("id"), text("pass"), text("user_agent")}}}};

}  // namespace server
