/*
 * Answers for one campaign with its record, its pictures and the player's own code. The code is
 * made at the first request and kept in the player's state, so later requests show the same one.
 */
#include "engine/data/Fill.h"
#include "server/Handlers.h"

// Campaigns run together with others. Each player gets a code of their own for each, and keeps it.
namespace server {

namespace {

// By the campaigns' ids.
struct Codes : std::map<int32_t, std::string> {
    static constexpr auto Name = "collabo_codes";
};

std::string makeCode(Realm& realm)
{
    constexpr int Length = 12;
    std::string code;
    // chance(10) gives 0 to 9, which is added to the character '0'. As the code is text, zeros at
    // its front are kept.
    for (int i = 0; i < Length; ++i) code += static_cast<char>('0' + realm.chance(10));
    return code;
}

Reply download(Player& player, const Dictionary& request)
{
    Realm& realm = player.realm;
    const auto id = static_cast<int32_t>(request.number("collabo_id"));
    // A copy, so that the id and this player's code do not end up in the world's record.
    Dictionary collabo = realm.world.record("collabos", id);
    // The moment of end_date itself still counts as open.
    if (!collabo.exists() || realm.now() > collabo.number("end_date"))
        return refusal(&_Define::DEF_RETURN_CODE_COLLABO_END);
    // The first access makes an empty entry, and being empty means that no code was given yet. As
    // this is a reference, the new code is stored in the player's state by the assignment below.
    // It comes after the check above, so a campaign that is over gets no entry.
    std::string& code = player.state<Codes>()[id];
    if (code.empty()) code = makeCode(realm);
    collabo.set("collabo_id", id);
    collabo.set("serial_code", code);
    const _Define& d = realm.define();
    return success()
        .with("collabo_data", collabo)
        .withList({fill(d.DEF_IMG_COLLABO_PRESENT_IMG_PATH, id), fill(d.DEF_IMG_COLLABO_BUTTON_IMG_PATH, id),
                   fill(d.DEF_IMG_INFO_BANNER_PATH, collabo.text("event_banner_path"))});
}

}  // namespace

extern const Feature collabos{
    .handlers = {{"collabo/download.php", download, {text("file_version"), number("collabo_id")}}},
};

}  // namespace server
