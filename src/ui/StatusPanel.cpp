/*
 * Builds the small brown panels that show a character or a weapon: thumbnail, labels, values and,
 * for characters, level or experience. A frame function first sets up the window with its labels,
 * and a status function then lays the values beside them at fixed heights. The character's large
 * frame is the weapon's with a level label added, so moving a label there shifts both. Experience
 * is drawn by addExperience, which joins two cropped bars in one frame.
 */
#include "ui/StatusPanel.h"

#include <algorithm>

#include "core/Base.h"
#include "records/battle/SkillLib.h"
#include "records/chara/PowerupLib.h"
#include "ui/LayoutLib.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/Text.h"
#include "ui/thumbnails/CharaThum.h"
#include "ui/thumbnails/WeaponThum.h"

namespace {

// What a weapon gives is green for the character it is made for.
NumberLib::Ink inkOfWeapon(const _DetailData& pair)
{
    // Both makeStrength functions ask here, so a plus sign and the number after it share a colour.
    return SkillLib::isWeaponEclsSkill(pair.weapon, pair.chara) ? NumberLib::Ink::Green
                                                                : NumberLib::Ink::Blue;
}

// From the right edge, at a height from below.
void addValue(Node& panel, int32_t value, float y)
{
    auto number = NumberLib::makeSmallNum(value);
    float x = panel.width() - number->width() - 10;
    placeCorner(panel, std::move(number), {x, y});
}

Node* addThumbnail(Node& panel, RefPtr<Node> thumbnail)
{
    // The height is read in a statement of its own: the order in which arguments are set up is not
    // fixed, and the pointer might already have been moved from.
    float y = panel.height() - thumbnail->height() - 2;
    return placeCorner(panel, std::move(thumbnail), {4, y});
}

void addAttackAndHitPoints(Node& panel, int32_t at, int32_t hp)
{
    // These heights count from the top, while makeMyFrame sets its labels from the middle, so a
    // window of another height would part the values from their labels.
    addValue(panel, at, panel.height() - 44);
    addValue(panel, hp, panel.height() - 56);
}

RefPtr<Sprite> makeExpBar(const char* picture, float value, float maximum, float width)
{
    auto bar = Sprite::create(picture);
    // The picture is cropped, not scaled: a ratio of 0.25 and a width of 100 show its left 25
    // points.
    bar->setPiece({0, 0, width * Base::getBarRatio(value, maximum), bar->height()});
    return bar;
}

// How far the character is on its way through a level, with its bar and what it gains.
void addExperience(Node& panel, const _CharaData& chara, int64_t gain, RefPtr<Node> number, int percent,
                   float x)
{
    // Progress counts from the start of the level: exp 150 between 100 and 300 gives 50 done of
    // 200. The cast comes first so that the subtraction is done in 64 bits.
    auto done = static_cast<float>(static_cast<int64_t>(chara.exp) - chara.prev_exp);
    auto whole = static_cast<float>(static_cast<int64_t>(chara.next_exp) - chara.prev_exp);

    auto* frame = placeCorner(panel, Sprite::create("All/Exp/BarFrame.png"), {x, panel.height() - 32});
    float above = frame->position().y + frame->height() + 1;
    if (number) placeCorner(panel, std::move(number), {x + 18, above});
    auto sign = NumberLib::makeExpPercent();
    auto digits = NumberLib::makeExpNum(percent);
    float right = x + frame->width() - sign->width();
    placeCorner(panel, std::move(sign), {right, above});
    right -= digits->width();
    placeCorner(panel, std::move(digits), {right, above});

    float width = frame->width() - 2;
    auto* bar = placeCorner(*frame, CharaLib::makeExpBarAqua(done, whole, width), {1, 1.5f});
    if (gain > 0) {
        // The gain is cut to what the level still lacks, so the purple piece does not run past the
        // frame: 50 done of 200 with a gain of 500 draws 150.
        float rest = std::max(whole - std::max(done, 0.0f), 0.0f);
        placeCorner(*frame, CharaLib::makeExpBarPurple(std::min(float(gain), rest), whole, width),
                    {1 + bar->width(), 1.5f});
    }
}

}  // namespace

RefPtr<Node> withStrengthLabel(int8_t type, RefPtr<Node> number)
{
    return NumberLib::makeRow(
        {Sprite::create(type == 1 ? "All/Label/At.png" : "All/Label/Hp.png"), std::move(number)}, 5);
}

namespace CharaLib {

RefPtr<Node> makeMyFrame()
{
    auto frame = WeaponLib::makeMyFrame();
    auto level = Sprite::create("All/Label/Lv.png");
    float levelY = frame->height() - level->height() - 3;
    placeCorner(*frame, std::move(level), {65, levelY});
    return frame;
}

RefPtr<Node> makeSimpleFrame()
{
    auto frame = LayoutLib::makeWindow(LayoutLib::Window::Brown, LayoutLib::BrownMediumChara);
    auto* hitPoints = placeCorner(*frame, Sprite::create("All/Label/Hp.png"), {46, 5});
    placeCorner(*frame, Sprite::create("All/Label/At.png"), {46, 5 + hitPoints->height() + 3});
    return frame;
}

RefPtr<Node> makeSimpleStatusFrame(const _CharaData& chara)
{
    auto frame = makeSimpleFrame();
    auto thumbnail = makeThum({chara.chara_id, chara.tribe_id, chara.attr_id, chara.rare_id});
    constexpr float Scale = 0.7f;
    thumbnail->setScale(Scale);
    // The node's width leaves its scale out, so it is applied by hand. A thumbnail 60 wide takes
    // 42, has its middle at 24 and lets the name begin at 48.
    float width = thumbnail->width() * Scale;
    placeMiddle(*frame, std::move(thumbnail), {3 + width / 2, frame->height() / 2});
    auto name = makeText(chara.name, 8, Black);
    float nameY = frame->height() - name->height() - 2;
    placeCorner(*frame, std::move(name), {3 + width + 3, nameY});
    addValue(*frame, chara.hp, 5);
    addValue(*frame, chara.at, 19);
    return frame;
}

RefPtr<Node> makeMyStatusFrame(const _CharaData& chara, int32_t gain, int32_t number)
{
    auto frame = makeMyFrame();
    auto* thumbnail = addThumbnail(*frame, makeThum(chara));
    addValue(*frame, chara.lv, frame->height() - 14);
    // The percentage is asked for without the gain, which only the purple bar shows. A number of 0
    // or less is left out.
    addExperience(*frame, chara, gain, number > 0 ? NumberLib::makeExpNum(number) : nullptr,
                  PowerupLib::previewExp(chara, 0).percent, thumbnail->width() + 8);
    addAttackAndHitPoints(*frame, chara.total_at, chara.total_hp);
    return frame;
}

RefPtr<Node> makeGrowthFrame(const _CharaData& chara, int64_t gain, std::function<void()> details)
{
    auto frame = makeMyFrame();
    auto thumbnail =
        MenuItem::create(makeThum({chara.chara_id, chara.tribe_id, chara.attr_id, chara.rare_id}),
                         [details = std::move(details)](MenuItem*) { details(); });
    // With id 0 there is no character whose details a tap could open.
    thumbnail->setEnabled(chara.chara_id != 0);
    const Size size = thumbnail->contentSize();
    placeButton(*frame, std::move(thumbnail), {4 + size.width / 2, frame->height() - 2 - size.height / 2});

    auto level = NumberLib::makeRow({NumberLib::makeSmallNum(chara.lv),
                                     NumberLib::makeSmallSign(NumberLib::Sign::Slash),
                                     NumberLib::makeSmallNum(chara.lv_max)});
    const Point corner{frame->width() - level->width() - 10, frame->height() - 14};
    placeCorner(*frame, std::move(level), corner);
    // The bar takes the gain from the preview, the number above it the gain as passed in, and the
    // percentage is the one after the gain.
    const auto preview = PowerupLib::previewExp(chara, gain);
    addExperience(*frame, chara, preview.gain, NumberLib::makeExpNum(gain), preview.percentAfter,
                  size.width + 8);
    addAttackAndHitPoints(*frame, chara.at, chara.hp);
    return frame;
}

RefPtr<Sprite> makeExpBarAqua(float value, float maximum, float width)
{
    return makeExpBar("All/Exp/BarAqua.png", value, maximum, width);
}
RefPtr<Sprite> makeExpBarPurple(float value, float maximum, float width)
{
    return makeExpBar("All/Exp/BarPurple.png", value, maximum, width);
}

RefPtr<Node> makeStrength(const _DetailData& pair, int8_t type)
{
    using namespace NumberLib;
    // Reads like 120(+35), with the plus and the 35 in the weapon's ink. WeaponLib is spelled out
    // because the plain name would call this very function again.
    return makeRow({makeSmallNum(getViewStatusNum(type, pair.chara)), makeSmallSign(Sign::ParenStart),
                    makeSmallSign(Sign::Plus, inkOfWeapon(pair)), WeaponLib::makeStrength(pair, type),
                    makeSmallSign(Sign::ParenEnd)});
}

}  // namespace CharaLib

namespace WeaponLib {

RefPtr<Node> makeStrength(const _DetailData& pair, int8_t type)
{
    // The same test stands in inkOfWeapon, so the value and its colour agree on whether the weapon
    // is made for the character.
    const bool isExclusive = SkillLib::isWeaponEclsSkill(pair.weapon, pair.chara);
    return NumberLib::makeSmallNum(getViewStatusNum(type, pair.weapon, isExclusive), inkOfWeapon(pair));
}

RefPtr<Node> makeMyFrame()
{
    auto frame = LayoutLib::makeWindow(LayoutLib::Window::Brown, LayoutLib::BrownBigChara);
    // In a frame 120 high with labels 10 high, attack stands at 45 and hit points at 45 - 11 = 34.
    auto* attack = placeCorner(*frame, Sprite::create("All/Label/At.png"), {65, frame->height() / 2 - 15});
    placeCorner(*frame, Sprite::create("All/Label/Hp.png"),
                {64, attack->position().y - attack->height() * 1.1f});
    return frame;
}

RefPtr<Node> makeMyStatusFrame(const _WeaponCreateData& recipe)
{
    auto frame = makeMyFrame();
    addThumbnail(*frame, makeThum(recipe));
    placeCorner(*frame, makeText(recipe.name, 9, Black, {85, 40}, Align::Left), {65, 20});
    addAttackAndHitPoints(*frame, recipe.at, recipe.hp);
    return frame;
}

}  // namespace WeaponLib
