/*
 * Loads the kettle animation and exchanges the pictures in it, addressing them by the names they
 * have in the animation. makeAnim() sets those that are the same for all recipes.
 * changeImageParts() comes after it and fills in what depends on the recipe, one slot at a time,
 * then the weapon that comes out.
 */
#include "weapon/ForgeAnim.h"

#include "engine/data/Fill.h"
#include "records/things/MaterialLib.h"
#include "ui/animations/MotionAnim.h"
#include "ui/thumbnails/Thumbnail.h"

namespace {

using Places = std::array<const char*, 4>;

// What follows one thing on its way through the animation, by its slot.
constexpr Places Grounds{"114x118_4", "114x118_7", "114x118", "114x118_10"};
// Ordered by slot and not by suffix: slot 0 has the face 114x118_5 and slot 2 has 114x118_2.
// Sorting a row would mix up the things.
constexpr Places Faces{"114x118_5", "114x118_8", "114x118_2", "114x118_11"};
constexpr Places Frames{"114x118_6", "114x118_9", "114x118_3", "114x118_12"};
constexpr struct {
    Places places;
    const char* picture;
} Lights[] = {
    {{"128x128_2", "128x128_3", "128x128", "128x128_4"}, "All/Anim/AlEf/AlEf3.png"},
    {{"256x256_2", "256x256_3", "256x256", "256x256_4"}, "All/Anim/AlEf/AlEf2.png"},
    {{"512x512_2", "512x512_3", "512x512", "512x512_4"}, "All/Anim/AlEf/AlEf1.png"},
};

void put(Animation& kettle, const char* place, const std::string& picture)
{
    // The place "433x416" becomes the name "Alchemy_433x416.png".
    kettle.replacePicture(fill("Alchemy_%s.png", place), picture);
}

}  // namespace

RefPtr<Animation> WeaponLib::makeAnim(int id, AnimationListener* listener)
{
    auto kettle = MotionLib::makeAnim("Weapon/Create/CreateAnim/Alchemy.sam", id, listener);
    put(*kettle, "524x683", "All/Npc/Zarur.png");
    put(*kettle, "433x416", "All/Anim/AlchemyKettle/1.png");
    put(*kettle, "453x397", "All/Anim/AlchemyKettle/2.png");
    put(*kettle, "147x168", "All/Anim/AlchemyKettle/3.png");
    return kettle;
}

void WeaponLib::changeImageParts(Animation& kettle, const _WeaponCreateData& recipe, Ingredients ingredients)
{
    const bool areWeapons = ingredients == Ingredients::Weapons;
    // Must not pass 4, the length of the tables above. Slots beyond the count are left untouched.
    const auto count = static_cast<size_t>(getWeaponCreateMaterialTypes(recipe));
    for (size_t slot = 0; slot < count; ++slot) {
        // The same id field holds a material's id or a weapon's id; the ingredients argument tells
        // which, and so where the face is found.
        const int32_t id = recipe.material_id[slot], rarity = recipe.material_rare[slot];
        const std::string face =
            areWeapons ? getWeaponThumPath(static_cast<uint32_t>(id)) : MaterialLib::getThumPath(id);
        put(kettle, Grounds[slot], rarity > 2 ? "All/Thum/BG/-1_2.png" : "All/Thum/BG/-1_1.png");
        // An id of 0 shows the empty thumbnail, and a rarity of 0 leaves the frame's picture as it
        // was.
        put(kettle, Faces[slot], id ? face : Thumbnail::None);
        if (rarity) put(kettle, Frames[slot], Thumbnail::framePath(rarity));
        for (const auto& [places, picture] : Lights) put(kettle, places[slot], picture);
    }
    if (areWeapons) {
        put(kettle, "101x98", "Vantrel/Remake/Remake_1.png");
        put(kettle, "99x97", "Vantrel/Remake/Remake_2.png");
    }
    put(kettle, "378x218", getWeaponAllPath(recipe.weapon_id));
}
