/*
 * Builds numbers, signs and boxes from pictures. The number functions choose a Sheet, and makeNum
 * cuts the digits out of it and sets them side by side; makeRow and makeBox then join such pieces
 * with signs. Groups stand by their centre, while their parts are placed from the lower-left
 * corner. Negative values show as 0, since a sheet is cut into ten digits and nothing else.
 */
#include "ui/NumberLib.h"

#include <algorithm>
#include <vector>

#include "ui/Place.h"

namespace {

// The share of a digit's width that lies over its neighbour.
constexpr float Overlap = 0.2f;

const char* inkName(NumberLib::Ink ink)
{
    using NumberLib::Ink;
    switch (ink) {
        case Ink::Blue:
            return "Blue";
        case Ink::Red:
            return "Red";
        case Ink::White:
            return "White";
        case Ink::Green:
            return "Green";
        default:
            return "Yellow";
    }
}

const char* signName(NumberLib::Sign sign)
{
    // Indexed by the value of Sign, so a new sign needs its name at the same place. The values 0,
    // 1 and 7 share one picture.
    constexpr const char* Names[] = {"Plus",     "Plus", "Slash", "Comma", "Right", "ParenStart",
                                     "ParenEnd", "Plus", "Yen",   "Cross", "Colon", "Infinity",
                                     "Dot",      "NT",   "HK",    "MyCard"};
    return Names[static_cast<size_t>(sign)];
}

// A group that stands by its centre, though its parts are placed from its lower-left corner.
RefPtr<Node> makeGroup(Size size)
{
    auto group = Node::create();
    group->setContentSize(size);
    group->setAnchor(0.5f, 0.5f);
    return group;
}

// A value, a slash and a maximum at the right end of a box.
RefPtr<Sprite> makeBox(const std::string& box, RefPtr<Node> value, RefPtr<Node> slash, RefPtr<Node> maximum)
{
    auto frame = Sprite::create(box);
    float y = (frame->height() - maximum->height()) / 2 - 3.5f;
    // Placed from the right end leftwards, so that a longer value grows to the left: in a frame of
    // 100, with widths of 30, 6 and 20, the maximum starts at 65, the slash at 58.5 and the value
    // at 37.5.
    float maximumX = frame->width() - maximum->width() - 5;
    float slashX = maximumX - slash->width() - 0.5f;
    float valueX = slashX - value->width() - 1;
    placeCorner(*frame, std::move(maximum), {maximumX, y});
    placeCorner(*frame, std::move(slash), {slashX, y});
    placeCorner(*frame, std::move(value), {valueX, y});
    return frame;
}

std::string smallPicture(const char* what, NumberLib::Ink ink)
{
    // Comma in red gives All/Number/SmallCommaRed.png.
    return std::string("All/Number/Small") + what + inkName(ink) + ".png";
}

constexpr const char* XSmallDigits = "All/Number/XSmallNumWhite.png";

}  // namespace

RefPtr<Node> NumberLib::makeNum(const Sheet& sheet, int64_t value)
{
    value = std::max<int64_t>(value, 0);
    std::string digits = std::to_string(value);
    auto picture = Texture::load(sheet.digits);
    auto separator = sheet.separator.empty() ? nullptr : Sprite::create(sheet.separator);
    Size sheetSize = picture->points();
    // A sheet holds the digits 0 to 9 side by side in equal widths.
    float width = sheetSize.width / 10;
    float overlap = width * sheet.overlap;
    float step = width - overlap;
    float separatorWidth = separator ? separator->width() : 0;
    size_t count = digits.size();

    // With digits 20 wide, an overlap of 4 and a separator of 5, 1234567 takes 7 * 16 + 2 * 5 =
    // 122. The units' picture sticks out to the right of that by the overlap; isShifted moves all
    // digits left by half of it, so that both ends stick out equally.
    auto number =
        makeGroup({step * static_cast<float>(count) + separatorWidth * static_cast<float>((count - 1) / 3),
                   sheetSize.height});
    // From the units leftwards, so that a number is right-aligned in its place.
    float x = number->width() - (sheet.isShifted ? overlap / 2 : 0);
    for (size_t i = 1; i <= count; ++i) {
        x -= step;
        auto digit = static_cast<float>(digits[count - i] - '0');
        placeCorner(*number, Sprite::create(picture, {width * digit, 0, width, sheetSize.height}), {x, 0});
        // No separator goes before the first digit, so 123456 gets one and not two.
        if (!separator || i == count || i % 3 != 0) continue;
        x -= separatorWidth;
        // The separator sprite only lends its texture, as a long number needs it several times.
        placeCorner(*number, Sprite::create(separator->texture()), {x, 0});
    }
    return number;
}

NumberLib::Sheet NumberLib::smallSheet(Ink ink)
{
    return {smallPicture("Num", ink), Overlap};
}

RefPtr<Node> NumberLib::makeBigNum(int64_t value, bool isGold)
{
    return makeNum({isGold ? "All/Number/BigNumGold.png" : "All/Number/BigNumBrown.png"}, value);
}

RefPtr<Node> NumberLib::makeNormalNum(int64_t value)
{
    return makeNum({"All/Number/NormalNumRed.png", Overlap}, value);
}

RefPtr<Node> NumberLib::makeSmallNum(int64_t value, Ink ink)
{
    return makeNum(smallSheet(ink), value);
}

RefPtr<Node> NumberLib::makeSmallNumComma(int64_t value, Ink ink)
{
    Sheet sheet = smallSheet(ink);
    sheet.separator = smallPicture("Comma", ink);
    return makeNum(sheet, value);
}

RefPtr<Node> NumberLib::makeXSmallNum(int64_t value)
{
    return makeNum({XSmallDigits}, value);
}

RefPtr<Node> NumberLib::makeXSmallNumComma(int64_t value)
{
    // The 0 and false stand for overlap and shift, given here only to reach the separator.
    return makeNum({XSmallDigits, 0, false, "All/Number/XSmallCommaWhite.png"}, value);
}

RefPtr<Node> NumberLib::makeExpNum(int64_t value)
{
    return makeNum({"All/Exp/Num.png"}, value);
}

RefPtr<Node> NumberLib::makeThumNum(int64_t value)
{
    // Half of each digit lies over the next, and the shift keeps the number in the middle.
    return makeNum({"All/Number/ThumNum.png", 0.5f, true}, value);
}

RefPtr<Node> NumberLib::makeMediumYellowNum(int64_t value)
{
    return makeNum({"All/Number/YellowMediumNum.png"}, value);
}

RefPtr<Node> NumberLib::makeLomixNum(int64_t value)
{
    return makeNum({"Shop/LomixNumber.png"}, value);
}

RefPtr<Sprite> NumberLib::makeSmallSign(Sign sign, Ink ink)
{
    return Sprite::create(smallPicture(signName(sign), ink));
}

RefPtr<Sprite> NumberLib::makeXSmallSlash()
{
    return Sprite::create("All/Number/XSmallSlashWhite.png");
}

RefPtr<Sprite> NumberLib::makeExpPercent()
{
    return Sprite::create("All/Exp/Percent.png");
}

RefPtr<Node> NumberLib::makeRow(const std::vector<RefPtr<Node>>& pieces, float gap)
{
    // Starting at -gap takes off the gap after the last piece: 10 and 20 with a gap of 2 give 32.
    Size size{-gap, 0};
    for (const auto& piece : pieces)
        size = {size.width + piece->width() + gap, std::max(size.height, piece->height())};
    auto row = makeGroup(size);
    float x = 0;
    for (const auto& piece : pieces)
        x += placeCorner(*row, piece, {x, (size.height - piece->height()) / 2})->width() + gap;
    return row;
}

RefPtr<Node> NumberLib::makeThumCrossNum(int64_t value)
{
    // A gap of -1 lets the two pieces overlap by a point.
    return makeRow({Sprite::create("All/Number/GenericCross.png"), makeThumNum(value)}, -1);
}

RefPtr<Node> NumberLib::makeMediumYellowPerNum(int64_t value)
{
    return makeRow({makeMediumYellowNum(value), Sprite::create("All/Number/Percent.png")}, 2);
}

RefPtr<Node> NumberLib::makeStarPicture(int count)
{
    auto star = Texture::load("All/Icon/Star.png");
    // At least one star is shown, even for 0.
    count = std::max(count, 1);
    float width = star->points().width;
    auto row = makeGroup({width * static_cast<float>(count), star->points().height});
    for (int i = 0; i < count; ++i)
        placeCorner(*row, Sprite::create(star), {width * static_cast<float>(i), 0});
    return row;
}

RefPtr<Sprite> NumberLib::makeBlackBox(const std::string& box, int64_t value, int64_t maximum, Ink valueInk,
                                       Ink maximumInk)
{
    return makeBox(box, makeSmallNum(value, valueInk), makeSmallSign(Sign::Slash),
                   makeSmallNum(maximum, maximumInk));
}

RefPtr<Sprite> NumberLib::makeBlackBoxXsmall(const std::string& box, int64_t value, int64_t maximum)
{
    return makeBox(box, makeXSmallNum(value), makeXSmallSlash(), makeXSmallNum(maximum));
}

RefPtr<Sprite> NumberLib::makeBlackNoBox(int64_t value)
{
    auto frame = Sprite::create("All/Frame/BlackBox.png");
    auto label = Sprite::create("All/Label/No.png");
    auto number = makeXSmallNum(value);
    // Each part is centred by its own height and then set 3.5 lower, the same offset as in
    // makeBox.
    auto raised = [&](const Node& part) { return (frame->height() - part.height()) / 2 - 3.5f; };
    // The places are taken before the parts are moved away, as they need their sizes.
    Point left{10, raised(*label)}, right{frame->width() - number->width() - 10, raised(*number)};
    placeCorner(*frame, std::move(label), left);
    placeCorner(*frame, std::move(number), right);
    return frame;
}
