/*
 * Fills three pages with thumbnails, panels and bars made by the libraries of the game's own
 * screens, from data written here instead of loaded. Within a page, the pieces go one by one to a
 * GalleryRows, which sets them from left to right and starts a new row when the next does not fit;
 * next() forces a new row where another group begins. The same data is passed to several makers,
 * so their results can be compared side by side.
 */
#include "app/GalleryPages.h"
#include "app/GalleryRows.h"
#include "core/DefineLib.h"
#include "ui/LayoutLib.h"
#include "ui/StatusPanel.h"
#include "ui/thumbnails/CharaThum.h"
#include "ui/thumbnails/MaterialThum.h"
#include "ui/thumbnails/RewardThum.h"
#include "ui/thumbnails/Thumbnail.h"
#include "ui/thumbnails/ThumLabelLib.h"
#include "ui/thumbnails/WeaponThum.h"
#include "ui/WeaponSkillText.h"

namespace {

constexpr uint32_t Knight = 1, Elf = 3, Demon = 12, Bear = 25;

}  // namespace

void GalleryPages::charaThums(Node& page, Gallery&)
{
    // With a gap of 6 on a page 320 wide, things 74 wide stand at x 6, 86, 166 and 246. The fourth
    // ends exactly at 320 and still fits; the fifth goes to a new row.
    GalleryRows rows(page);
    // The third value runs 1, 2, 3, 0, 1 and the last one 19, 39, 59, 79, 99.
    for (int rarity : {1, 2, 3, 4, 5})
        rows.add(CharaLib::makeThum({Knight, 1, rarity % 4, rarity, rarity * 20 - 1}));
    rows.add(CharaLib::makeThum({Demon, 4, 0, 4}, true));
    rows.add(CharaLib::makeThum({Bear, 5, 1, 5, 1}, true, true));
    rows.add(CharaLib::makeThum({0, 0, 0, 0}));
    rows.add(CharaLib::makeThumSimpleRare(Elf, 4));
    rows.add(CharaLib::makeThumSimpleRare(0, 0));
    rows.add(CharaLib::makeThumStatus({Elf, 2, 3, 4, 30}, 1, 1234));
    rows.add(CharaLib::makeThumStatus({Elf, 2, 3, 4, 30}, 2, 99999, true));
    rows.add(CharaLib::makeThumStatus({0, 0, 0, 0}, 1, 0));
    rows.add(CharaLib::makeThumNumber({Demon, 4, 0, 4}, 12));
    rows.add(CharaLib::makeThumNumber({0, 0, 0, 0}, 13));
    // The loop counts through the labels as numbers, so it needs them to be numbered without gaps,
    // with Dimmed as the last. A label added after Dimmed would not be shown.
    for (int label = 0; label <= static_cast<int>(ThumLabelLib::Label::Dimmed); ++label) {
        // Each label needs a thumbnail of its own, since the cover is put on it and the row then
        // takes it over.
        auto thumbnail = CharaLib::makeThum({Knight, 1, 1, 3, 5});
        Thumbnail::cover(*thumbnail, ThumLabelLib::create(static_cast<ThumLabelLib::Label>(label)));
        rows.add(std::move(thumbnail));
    }
    for (int number : {0, 1, 12}) {
        auto thumbnail = CharaLib::makeThum({Bear, 5, 2, 3, 5});
        Thumbnail::cover(*thumbnail, CharaLib::makeThumTarget(number));
        rows.add(std::move(thumbnail));
    }
}

void GalleryPages::charaPanels(Node& page, Gallery&)
{
    _CharaData chara;
    chara.chara_id = Elf;
    chara.name = "薇菈";
    chara.tribe_id = 2;
    chara.attr_id = 3;
    chara.rare_id = 4;
    chara.lv = 42;
    // The experience lies between the two bounds: 300 of the 1000 from prev_exp to next_exp, or
    // 30%.
    chara.exp = 1300;
    chara.prev_exp = 1000;
    chara.next_exp = 2000;
    chara.at = 1850;
    chara.total_at = 2150;
    chara.hp = 12400;
    chara.total_hp = 13900;

    GalleryRows rows(page);
    rows.add(CharaLib::makeMyFrame());
    rows.add(CharaLib::makeMyStatusFrame(chara));
    rows.add(CharaLib::makeMyStatusFrame(chara, 400, 400));
    rows.add(CharaLib::makeMyStatusFrame(chara, 5000, 5000));
    rows.next();
    rows.add(CharaLib::makeSimpleFrame());
    rows.add(CharaLib::makeSimpleStatusFrame(chara));
    rows.next();
    // Against a maximum of 100, -10 lies below the range and 200 above it, so the bar is also
    // shown for values it cannot fill.
    for (float value : {-10.0f, 30.0f, 200.0f}) rows.add(CharaLib::makeExpBarAqua(value, 100, 74));
    rows.add(CharaLib::makeExpBarPurple(60, 100, 74));
    rows.next();
    rows.add(CharaLib::makeLvLimitOverRest(1));
    rows.add(CharaLib::makeArousalRest(3));
    rows.add(CharaLib::makeRareStr(4));
    rows.add(CharaLib::makeRareStr(5));
    rows.next();
    auto bustUp = CharaLib::makeBustUpChara(Elf);
    bustUp->setScale(0.6f);
    // The factor 0.3 is half the scale of 0.6: a picture 400 high shows 240 high, and its middle
    // at 120 puts its lower edge on the page's bottom. It is placed by hand, outside the rows.
    bustUp->setPosition(page.width() / 2, bustUp->height() * 0.3f);
    page.addChild(std::move(bustUp));
}

void GalleryPages::thingThums(Node& page, Gallery&)
{
    GalleryRows rows(page);
    // The cast is needed because braces do not allow an int variable to become unsigned.
    for (int rarity : {1, 2, 3, 4})
        rows.add(WeaponLib::makeThum({uint32_t(rarity), rarity - 1, rarity}, rarity == 4));
    rows.add(WeaponLib::makeThum({0, 0, 0}));
    _WeaponData weapon;
    weapon.weapon_id = 2;
    weapon.attr_id = 1;
    weapon.rare_id = 5;
    weapon.special_flg = define().DEF_WEAPON_SPECIAL_FLG_ALCHEMY;
    rows.add(WeaponLib::makeThumStatus(weapon, 1, 320));
    rows.add(WeaponLib::makeThumStatus(weapon, 2, 4100));
    rows.add(MaterialLib::makeThumStatus(1, 1, 12));
    rows.add(MaterialLib::makeThumStatus(4, 4, 999));
    rows.add(MaterialLib::makeThum(0, 3));
    const _Define& constants = define();
    // The product is reckoned in int, not int8_t, so a kind of 8 gives 512 without overflow.
    for (int8_t kind :
         {constants.DEF_REWARD_KIND_CHARA, constants.DEF_REWARD_KIND_WEAPON,
          constants.DEF_REWARD_KIND_MATERIAL, constants.DEF_REWARD_KIND_ITEM, constants.DEF_REWARD_KIND_GOLD,
          constants.DEF_REWARD_KIND_LOMIX, constants.DEF_REWARD_KIND_GLORY, constants.DEF_REWARD_KIND_FATE})
        rows.add(RewardLib::makeRewardThum(kind, 1, 1, 1, 3, 0, kind * kind * kind));
    rows.next();

    _MaterialData material;
    material.material_id = 3;
    material.rare_id = 2;
    material.name = "森林深處的老熊留下的尖爪";
    rows.add(MaterialLib::makeThumNameFrame(material));
    _WeaponCreateData recipe;
    recipe.weapon_id = 3;
    recipe.attr_id = 2;
    recipe.rare_id = 3;
    recipe.name = "旅人的長槍";
    recipe.at = 120;
    recipe.hp = 1300;
    rows.add(WeaponLib::makeMyStatusFrame(recipe));
    rows.next();

    // The weapon shown above is used again, now with the fields of its skill.
    weapon.weapon_skill_id = 1;
    weapon.weapon_skill_rate = 150;
    weapon.weapon_skill_value = 30;
    // The doubled backslash leaves a written backslash and n in the text, not a line break, and %d
    // marks the places for numbers.
    weapon.battle_detail = "發動率[%d%%]\\n對惡魔系(%d%%)的傷害";
    for (auto& look : {WeaponLib::ShortSkill, WeaponLib::SmallSkill, WeaponLib::NormalSkill}) {
        auto window = LayoutLib::makeWindow(LayoutLib::Window::GrayShadow, Size{300, 36});
        auto* text = window->addChild(WeaponLib::layoutWeaponSkillDetail(weapon, look));
        text->setPosition(8, 18);
        rows.add(std::move(window));
    }
}
