/*
 * Checks that the server lets a player lock, equip and sell only what is his, and that the console
 * can give him more. The uids are taken from the player's own downloads, then a table of requests
 * is posted in order to the same player. Each success changes what he owns, so later rows rely on
 * earlier ones, and the money and the character are checked at the end against the sum of them.
 */
#include "tests/server/Visitor.h"

namespace {

constexpr int Success = 100;

// One of the player's own, by its place among them.
uint32_t own(const Dictionary& things, int place)
{
    // Counts down to the wanted place: with 1, the first thing brings it to 0 and the second to
    // -1, which is returned. If there are too few, the result is 0.
    for (const auto& [u_id, thing] : things)
        if (--place < 0) return static_cast<uint32_t>(toNumber(u_id));
    return 0;
}

}  // namespace

TEST(Things, OnlyWhatIsThePlayersOwnIsLockedEquippedAndSold)
{
    Visitor visitor;
    visitor.enter();
    const Dictionary charas = visitor.post("login/download_chara.php").dictionary("user_chara");
    const Dictionary weapons = visitor.post("login/download_weapon.php").dictionary("user_weapon");
    const uint32_t chara = own(charas, 0), weapon = own(weapons, 0), other = own(weapons, 1);
    constexpr uint32_t Nobody = 9999;
    const auto sale = [](uint32_t first, uint32_t second) {
        return Dictionary{{"weapon_uid1", first}, {"weapon_uid2", second}};
    };
    // Makes a dictionary within a dictionary, with the uid as key and 1 as the wanted state: for
    // uid 5, {"lock_data": {"5": 1}}.
    const auto lock = [](uint32_t u_id) {
        return Dictionary{{"lock_data", Dictionary{{toText(int64_t{u_id}), 1}}}};
    };
    // The order matters. The second weapon is equipped before it is sold, the weapon sold in the
    // pair cannot be sold again, and twelve pieces of ore are sold after thirteen were too many
    // and before one more is.
    const struct {
        const char* path;
        Dictionary request;
        bool isRight;
    } Cases[] = {
        {"chara/set_lock.php", lock(chara), true},
        {"chara/set_lock.php", lock(weapon), false},
        {"weapon/set_equip.php", {{"weapon_uid", other}, {"chara_uid", chara}}, true},
        {"weapon/set_equip.php", {{"weapon_uid", Nobody}, {"chara_uid", chara}}, false},
        {"weapon/set_equip.php", {{"weapon_uid", other}, {"chara_uid", Nobody}}, false},
        {"chara/set_strongest.php", {{"selected_flg", 3}}, false},
        {"weapon/set_sale.php", sale(weapon, weapon), false},
        {"weapon/set_sale.php", sale(0, 0), false},
        {"weapon/set_sale.php", sale(Nobody, 0), false},
        {"weapon/set_sale.php", sale(weapon, other), true},
        {"weapon/set_sale.php", sale(weapon, 0), false},
        {"material/set_sale.php", {{"material_id", 1}, {"sale_num", 13}}, false},
        {"material/set_sale.php", {{"material_id", 1}, {"sale_num", 12}}, true},
        {"material/set_sale.php", {{"material_id", 1}, {"sale_num", 1}}, false},
        {"material/set_sale.php", {{"material_id", 2}, {"sale_num", 0}}, false},
    };
    for (const auto& [path, request, isRight] : Cases) {
        SCOPED_TRACE(path);
        // The test goes on after a wrong row, and the request is printed because several rows
        // share a path.
        EXPECT_EQ(visitor.post(path, request).number("code") == Success, isRight) << Json::write(request);
    }
    // Two weapons for 600 each, and twelve pieces of ore for 10.
    EXPECT_EQ(visitor.post("login/download_user.php").dictionary("user_status").number("money"),
              10000 + 2 * 600 + 12 * 10);
    // A sold weapon has left its carrier.
    const Dictionary after = visitor.post("login/download_chara.php").dictionary("user_chara");
    EXPECT_EQ(after.dictionary(toText(int64_t{chara})).number("weapon_uid"), 0);
    // The lock was set by the first row, and the refused requests and the sale have not undone it.
    EXPECT_EQ(after.dictionary(toText(int64_t{chara})).number("lock_flg"), 1);
}

TEST(Things, AreGivenByTheConsole)
{
    Visitor visitor;
    visitor.enter();
    const auto count = [&] {
        return visitor.post("login/download_weapon.php").dictionary("user_weapon").size();
    };
    const size_t before = count();
    // The last number is how many are given, so this one command adds 500 entries.
    EXPECT_EQ(visitor.server().command("give 2:41:500"), "");
    EXPECT_EQ(count(), before + 500);
    // The first is not in the form at all, and the others name an id that does not exist. Each
    // must return a message, and the count afterwards shows that none of them gave anything.
    for (const char* nothing : {"sword", "2:9999:1", "1:9999:1"})
        EXPECT_NE(visitor.server().command(std::string("give ") + nothing), "") << nothing;
    EXPECT_EQ(count(), before + 500);
}
