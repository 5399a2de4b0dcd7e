/*
 * Tests how weapons are made, combined, taken apart and given new skills, by what the server
 * answers. Each test enters its own visitor, posts to the weapon pages and looks at the replies or
 * at the weapons held afterwards; materials and weapons to fill the room come from the server's
 * give command. Order matters throughout: a request uses up materials, weapons or room, so the
 * same one can succeed at first and be refused or answered differently later.
 */
#include "tests/server/Visitor.h"

namespace {

constexpr int Success = 100;

// Keyed by the weapon's uid as text, which is why callers use toNumber before they send one back.
Dictionary weaponsOf(Visitor& visitor)
{
    return visitor.post("login/download_weapon.php").dictionary("user_weapon");
}

Dictionary mix(int main, int first, int second)
{
    return {{"main_material", main}, {"sub_material", Dictionary{{"0", first}, {"1", second}}}};
}

}  // namespace

TEST(Forge, WorksOnlyWithWhatThePlayerHas)
{
    Visitor visitor;
    visitor.enter();
    // Iron and wood that nobody carries.
    ASSERT_EQ(visitor.server().command("give 2:5:1"), "");
    ASSERT_EQ(visitor.server().command("give 2:1:1"), "");
    // All that the twenty-first weapon takes, which no stage has shown yet.
    ASSERT_EQ(visitor.server().command("give 3:17:1,3:13:2,3:9:3,3:7:5,5:0:20000"), "");
    // Taken after the gifts, so that the count at the end differs only by what the cases do.
    const Dictionary weapons = weaponsOf(visitor);
    uint32_t free = 0, poor = 0, carried = 0;
    for (const auto& [u_id, value] : weapons) {
        const Dictionary& weapon = *value.dictionary();
        // Whoever is carried counts as that, whatever the rarity; only the rest is split into
        // rarer than 1 and not. Later weapons overwrite earlier ones, so the last of each kind
        // stays.
        uint32_t& kind = weapon.number("chara_uid") ? carried : weapon.number("rare_id") > 1 ? free : poor;
        kind = static_cast<uint32_t>(toNumber(u_id));
    }
    // A 0 means that none of the kind was found, and the cases below would then be refused for the
    // wrong reason.
    ASSERT_TRUE(free && poor && carried);
    // The cases share one player and run in this order. Weapons 5 and 6 use 12 - 5 - 5 and leave
    // two of the material, so the second 5 is refused. The free weapon gets its new skill before
    // it is taken apart, since afterwards its uid is gone, as the last case shows.
    const struct {
        const char* path;
        Dictionary request;
        bool isRight;
    } Cases[] = {
        // Twelve of the first material, of which each takes five.
        {"weapon/set_create.php", {{"weapon_id", 5}}, true},
        {"weapon/set_create.php", {{"weapon_id", 6}}, true},
        {"weapon/set_create.php", {{"weapon_id", 5}}, false},
        {"weapon/set_create.php", {{"weapon_id", 1}}, false},
        {"weapon/set_create.php", {{"weapon_id", 21}}, false},
        {"weapon/set_alchemy.php", mix(2, 3, 4), false},
        {"weapon/set_alchemy.php", mix(1, 5, 4), false},
        {"weapon/set_alchemy.php", mix(1, 4, 4), false},
        {"weapon/set_alchemy.php", mix(1, 3, 47), false},
        {"weapon/set_alchemy.php", mix(1, 3, 4), true},
        {"tw_weapon/result.php", {{"weapon_uid", carried}}, false},
        {"tw_weapon_reset/result.php", {{"weapon_uid", carried}}, false},
        {"tw_weapon/result.php", {{"weapon_uid", poor}}, false},
        {"tw_weapon_reset/result.php", {{"weapon_uid", free}}, true},
        {"tw_weapon/result.php", {{"weapon_uid", free}}, true},
        {"tw_weapon/result.php", {{"weapon_uid", free}}, false},
    };
    // A refusal may have any code but Success. Path and request are printed because the comparison
    // alone would show two truth values.
    for (const auto& [path, request, isRight] : Cases)
        EXPECT_EQ(visitor.post(path, request).number("code") == Success, isRight)
            << path << Json::write(request);
    // Two made and one combined, less the one taken apart: 2 + 1 - 1.
    EXPECT_EQ(weaponsOf(visitor).size(), weapons.size() + 2);
}

TEST(Forge, SendsAWeaponWithoutRoomToTheGiftBox)
{
    Visitor visitor;
    visitor.enter();
    // A player holds 50 weapons at most. With 8 at the start, 41 more make 49, so the first new
    // weapon fits and the second does not.
    const auto room = 50 - weaponsOf(visitor).size();
    ASSERT_EQ(visitor.server().command("give 2:41:" + std::to_string(room - 1)), "");
    for (const bool isFull : {false, true}) {
        const Dictionary reply = visitor.post("weapon/set_create.php", {{"weapon_id", 5}});
        EXPECT_EQ(reply.number("present_flg"), isFull);
        EXPECT_EQ(reply.has("user_present"), isFull);
        // The weapon made is told in both cases, wherever it went.
        EXPECT_EQ(reply.dictionary("result_data").number("create_weapon_id"), 5);
    }
    // Still 50, since the second one is in the gift box and not among the weapons.
    EXPECT_EQ(weaponsOf(visitor).size(), 50u);
}

TEST(Forge, SendsATableOnlyWhenItIsNew)
{
    Visitor visitor;
    visitor.enter();
    for (const auto& [path, name] : {std::pair("tw_weapon/download.php", "tw_demolition_list"),
                                     {"tw_weapon_reset/download.php", "tw_remake_list"}}) {
        const Dictionary first = visitor.post(path, {{"tw_md5_key", ""}});
        EXPECT_FALSE(first.dictionary(name).empty());
        // Wood is worth nothing, and has no skill.
        EXPECT_FALSE(first.dictionary(name).has("1"));
        // Sends back the key from the first reply, by which the server knows that the phone has
        // this table already.
        EXPECT_FALSE(visitor.post(path, {{"tw_md5_key", first.text("tw_md5_key")}}).has(name));
    }
}

TEST(Forge, AGreatWeaponIsAsGreatFromTheGiftBox)
{
    Visitor visitor;
    visitor.enter();
    // All as rare as the first one.
    ASSERT_EQ(visitor.server().command("give 3:7:2,3:8:2,3:26:2,3:28:2,5:0:100000"), "");
    // Each call uses up one of each of the four materials. Two of each were given, for one weapon
    // that finds room and one that does not.
    const auto makeGreat = [&] {
        return visitor.post(
            "weapon/set_alchemy.php",
            {{"main_material", 7}, {"sub_material", Dictionary{{"0", 8}, {"1", 26}, {"2", 28}}}});
    };
    const Dictionary made = makeGreat().dictionary("result_data");
    // Everything below compares with this weapon, so the test ends here if it is not a great one.
    ASSERT_EQ(made.number("great_flg"), 1);
    const auto room = 50 - weaponsOf(visitor).size();
    // Fills every place this time, so that the next weapon has to go to the gift box.
    ASSERT_EQ(visitor.server().command("give 2:41:" + std::to_string(room)), "");
    const Dictionary reply = makeGreat();
    ASSERT_EQ(reply.number("present_flg"), 1);

    uint32_t sold = 0, gift = 0;
    // Any of the weapons given as filling will do. Its sale makes the room that accepting the gift
    // needs.
    for (const auto& [u_id, weapon] : weaponsOf(visitor))
        if (weapon.dictionary()->number("weapon_id") == 41) sold = static_cast<uint32_t>(toNumber(u_id));
    visitor.post("weapon/set_sale.php", {{"weapon_uid1", sold}, {"weapon_uid2", 0}});
    // The box may hold other presents too; the highest uid is taken as that of the newest.
    for (const auto& [u_id, present] : reply.dictionary("user_present"))
        gift = std::max(gift, static_cast<uint32_t>(toNumber(u_id)));
    ASSERT_EQ(visitor.post("presentbox/accept.php", {{"present_uid", gift}}).number("code"), Success);
    // And it carries the mark of alchemy, as no other does.
    int great = 0, marked = 0;
    // A weapon counts as great only if its id and both skill values equal those of the first. Two
    // are expected, the one that was kept at once and the one from the gift box, and just as many
    // marks.
    for (const auto& [u_id, weapon] : weaponsOf(visitor)) {
        marked += weapon.dictionary()->number("special_flg") == 1;
        great += weapon.dictionary()->number("weapon_id") == made.number("create_weapon_id") &&
                 weapon.dictionary()->number("weapon_skill_rate") == made.number("weapon_skill_rate") &&
                 weapon.dictionary()->number("weapon_skill_value") == made.number("weapon_skill_value");
    }
    EXPECT_EQ(great, 2);
    EXPECT_EQ(marked, 2);

    // A new skill leaves it.
    for (const auto& [u_id, weapon] : weaponsOf(visitor)) {
        // The loop goes over one download, which the requests inside it do not change.
        if (weapon.dictionary()->number("special_flg") != 1) continue;
        const auto reply = visitor.post("tw_weapon_reset/result.php", {{"weapon_uid", toNumber(u_id)}});
        EXPECT_EQ(reply.dictionary("user_weapon").dictionary(u_id).number("special_flg"), 1);
    }
}
