/*
 * Reads, filters, sorts and describes the player's weapons and the recipes for new ones, and finds
 * the pictures and sounds that go with them. Dictionaries are written to files as they come and
 * become records when read. The filters and sorts take a list by value and return it, so they can
 * be chained. Only the table of pictures is held in memory: the first look-up or a write fills it,
 * and both kinds of picture path go through it.
 */
#include "records/things/WeaponLib.h"

#include "core/AssetPath.h"
#include "core/DefineLib.h"
#include "core/Str.h"
#include "engine/data/Files.h"
#include "engine/PerRun.h"
#include "records/Sort.h"

namespace {

constexpr RecordFile ownedWeapons{"MyWeaponData.plist"};
constexpr RecordFile recipeFile{"WeaponCreateData.plist"};
constexpr RecordFile imageFile{"WpnImD.plist"};
constexpr RecordFile alchemyBase{"AlchemyBase.plist"};

// sortWeaponData passes its kind on unchanged along with this table, so the order of the keys
// belongs to the meaning of the kinds.
constexpr SortKey<_WeaponData> weaponKeys[] = {
    sortKey<&_WeaponData::u_id>,
    sortKey<&_WeaponData::at>,
    sortKey<&_WeaponData::hp>,
    sortKey<&_WeaponData::rare_id>,
};
constexpr SortKey<_WeaponCreateData> recipeKeys[] = {
    sortKey<&_WeaponCreateData::at>,
    sortKey<&_WeaponCreateData::hp>,
    sortKey<&_WeaponCreateData::rare_id>,
};

// Takes the text up to the mark, and the mark with it.
std::string cut(std::string& text, std::string_view mark)
{
    // Without the mark, end is npos: the piece is then the whole text, and the text is left empty.
    size_t end = text.find(mark);
    std::string piece = text.substr(0, end);
    text.erase(0, end == std::string::npos ? end : end + mark.size());
    return piece;
}

// Which picture each weapon has. Read from its file once, for every thumbnail asks.
Dictionary& weaponImages()
{
    struct Images {
        Dictionary ids = Dictionary::none();
    };
    static PerRun<Images> images;
    // Handed out by reference, so that getWeaponImageId can fill it and writeWeaponImageData can
    // replace it.
    return images->ids;
}

std::string picture(const std::string& pattern, uint32_t weapon_id)
{
    std::string path = assetPath(pattern, WeaponLib::getWeaponImageId(weapon_id));
    // A weapon whose picture is not on the device gets picture 0 of the same pattern.
    return Files::exists(path) ? path : assetPath(pattern, 0);
}

// 5 and 20 make "5~20", and 0 and 20 make "0~20"; only when both are 0 is there a single "0".
std::string range(int32_t least, int32_t most) { return least || most ? fill("%d~%d", least, most) : "0"; }

}  // namespace

namespace WeaponLib {

_WeaponData setData(const Dictionary& weapon) { return readRecord<_WeaponData>(weapon); }
_WeaponData setData(const Dictionary& weapons, uint32_t u_id)
{
    // Id 0 gives the empty weapon without a look-up.
    return u_id ? readEntry<_WeaponData>(weapons, u_id) : _WeaponData();
}
std::vector<_WeaponData> setAllData(const Dictionary& weapons) { return readKeys<_WeaponData>(weapons); }
_WeaponData setDetailData(const Dictionary& weapon) { return readRecord<_WeaponData>(weapon, Form::Detail); }
Dictionary dicSetData(const _WeaponData& weapon) { return writeRecord(weapon); }

bool writeData(const Dictionary& weapons) { return ownedWeapons.write(weapons); }
Dictionary readData() { return ownedWeapons.read(); }
// Reads all the weapons to find one. For several, call readData once and pass its result to
// setData.
_WeaponData readData(uint32_t u_id) { return setData(readData(), u_id); }
std::vector<_WeaponData> readAllData() { return setAllData(readData()); }

std::vector<_WeaponData> sortWeaponData(std::vector<_WeaponData> weapons, int8_t kind)
{
    return sortedByType(std::move(weapons), weaponKeys, kind);
}

std::vector<_WeaponData> whereWeaponData(std::vector<_WeaponData> weapons, int8_t kind, int32_t value)
{
    std::erase_if(weapons, [&](const _WeaponData& weapon) {
        // Kind 1 compares the rarity and kind 2 the weapon's own kind; with other kinds all
        // weapons stay.
        return (kind == 1 && int32_t(weapon.rare_id) != value) || (kind == 2 && weapon.kind != value);
    });
    return weapons;
}

int32_t getViewStatusNum(int8_t type, const _WeaponData& weapon, bool exclusive)
{
    if (type == 1) return weapon.at + (exclusive ? weapon.ecls_at_add : 0);
    if (type == 2) return weapon.hp + (exclusive ? weapon.ecls_hp_add : 0);
    return 0;
}

SkillDetail getWeaponSkillDetail(const _WeaponData& weapon)
{
    if (!weapon.weapon_id || !weapon.weapon_skill_id) return {};
    // The rate is in tenths of a per cent and the division drops the rest, so 255 shows as 25. The
    // value goes in as it is.
    std::string text = fill(weapon.battle_detail, weapon.weapon_skill_rate / 10, weapon.weapon_skill_value);
    // The doubled backslash means the two characters backslash and n as they stand in the text,
    // not a real line break.
    text = Str::strErase(text, "\\n");
    SkillDetail detail;
    // The cuts must follow the order of the marks, as each shortens the text for the next. "At
    // times [25%] strikes (40%) harder" becomes "At times ", "25", "%", " strikes ", "40", "%" and
    // " harder". Text without marks ends up whole in the first piece, and the others are empty.
    detail[0] = cut(text, "[");
    detail[1] = cut(text, "%]");
    detail[2] = detail[1].empty() ? "" : "%";
    detail[3] = cut(text, "(");
    detail[4] = cut(text, "%)");
    detail[5] = detail[4].empty() ? "" : "%";
    detail[6] = text;
    return detail;
}

SkillDetail getWeaponSkillDetail(const _WeaponData& weapon, const _WeaponSkillData& bounds)
{
    SkillDetail detail = getWeaponSkillDetail(weapon);
    // Only the two numbers are replaced; the words and per cent signs stay those of the weapon's
    // present skill. Rates of 100 to 300 show as "10~30", while the values are not divided.
    detail[1] = range(bounds.min_rate / 10, bounds.max_rate / 10);
    detail[4] = range(bounds.min_value, bounds.max_value);
    return detail;
}

_WeaponCreateData setWeaponAlchemyCreateData(const Dictionary& weapon)
{
    return readRecord<_WeaponCreateData>(weapon, Form::Detail);
}
_WeaponCreateResultData setResultData(const Dictionary& result)
{
    return readRecord<_WeaponCreateResultData>(result);
}
bool writeWeaponCreateData(const Dictionary& recipes) { return recipeFile.write(recipes); }
std::vector<_WeaponCreateData> readAllWeaponCreateData()
{
    return readKeys<_WeaponCreateData>(recipeFile.read());
}

std::vector<_WeaponCreateData> sortWeaponCreateData(std::vector<_WeaponCreateData> recipes, int8_t kind)
{
    // Kind 2 sorts by create_status and has no place in recipeKeys, so kind 3 is passed on as 1.
    if (kind == 2) return sorted(std::move(recipes), &_WeaponCreateData::create_status, Order::Descending);
    return sortedByType(std::move(recipes), recipeKeys, kind - 2);
}

std::vector<_WeaponCreateData> whereWeaponCreateData(std::vector<_WeaponCreateData> recipes, int8_t kind,
                                                     int32_t value)
{
    std::erase_if(recipes, [&](const _WeaponCreateData& recipe) {
        // The numbers are one higher than in whereWeaponData: 2 compares the rarity and 3 the
        // weapon's kind.
        return (kind == 2 && int32_t(recipe.rare_id) != value) || (kind == 3 && recipe.kind != value);
    });
    return recipes;
}

int getWeaponCreateMaterialTypes(const _WeaponCreateData& recipe)
{
    // The limit comes from the definitions, so it is clamped to the array's size; otherwise the
    // count below could run past its end. Four slots with 11, 0, 12 and 0 give 4 - 2 = 2.
    int slots = std::clamp<int>(define().DEF_WEAPON_MATERIAL_PTN_MAX, 0, recipe.material_id.size());
    return slots - std::count(recipe.material_id.begin(), recipe.material_id.begin() + slots, 0);
}

std::array<std::string, 4> getCreateWeaponNumsMaterial(const _WeaponCreateData& recipe)
{
    std::array<std::string, 4> texts;
    // Owned comes before needed: 3 owned of 5 needed show as "(3/5)". A slot that needs nothing
    // shows "(0/0)", whatever its owned count holds.
    for (size_t slot = 0; slot < texts.size(); ++slot)
        texts[slot] = recipe.material_num[slot]
                          ? fill("(%d/%d)", recipe.my_material_num[slot], recipe.material_num[slot])
                          : "(0/0)";
    return texts;
}

bool writeWeaponImageData(const Dictionary& images)
{
    // Replaced before the write, so look-ups in this run use the new table even if the file cannot
    // be written. An absent table leaves the one in memory alone.
    if (images.exists()) weaponImages() = images;
    return imageFile.write(images);
}

uint32_t getWeaponImageId(uint32_t weapon_id)
{
    Dictionary& images = weaponImages();
    // As long as no table could be read, each call tries the file again.
    if (!images.exists()) images = imageFile.read();
    const Value* image = images.find(toText(int64_t(weapon_id)));
    // A weapon without an entry, or with one that is not text, uses its own id. With "1203" mapped
    // to "1200", weapon 1203 shows picture 1200, and an unlisted weapon 77 shows 77.
    return image && image->text() ? toNumber(*image->text()) : weapon_id;
}

std::string getWeaponThumPath(uint32_t weapon_id)
{
    return picture(define().DEF_IMG_WEAPON_THUM_PATH, weapon_id);
}
std::string getWeaponAllPath(uint32_t weapon_id)
{
    return picture(define().DEF_IMG_WEAPON_ALL_PATH, weapon_id);
}
std::string getEffectFullPath(int32_t effect_id)
{
    // The "%s" is passed as the text to fill in, which leaves a place in the path for the caller.
    return assetPath(define().DEF_IMG_EFFECT_PATH, effect_id, "%s");
}
std::string getEffectSePath(int32_t kind)
{
    const _Define& constants = define();
    // The kinds are values read from the definitions, hence comparisons in place of a switch. Any
    // kind not named here sounds like a sword.
    if (kind == constants.DEF_WEAPON_KIND_SPEAR) return "SE/Battle/AttackSpear.wav";
    if (kind == constants.DEF_WEAPON_KIND_MACE) return "SE/Battle/AttackMace.wav";
    if (kind == constants.DEF_WEAPON_KIND_AX) return "SE/Battle/AttackAx.wav";
    return "SE/Battle/AttackSword.wav";
}
std::string getAttackFrameName(int32_t kind) { return fill("attack%d", kind); }

bool writeAlchemyBaseData(const Dictionary& materials) { return alchemyBase.write(materials); }
std::vector<int32_t> readAllAlchemyBaseData() { return readList<int32_t>(alchemyBase.read()); }

}  // namespace WeaponLib
