#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/nodes/Sprite.h"

// Numbers drawn from digit sheets: pictures with the ten digits side by side.
namespace NumberLib {

// The colours of small digits and signs.
enum class Ink { Yellow = 1, Blue = 2, Red = 3, White = 5, Green = 8 };
enum class Sign {
    Plus = 1,
    Slash = 2,
    Comma = 3,
    Right = 4,
    ParenStart = 5,
    ParenEnd = 6,
    Yen = 8,
    Cross = 9,
    Colon = 10,
    Infinity = 11,
    Dot = 12,
    NT = 13,
    HK = 14,
    MyCard = 15
};

// How digits stand beside each other: by which part of their width neighbours overlap, whether the number
// moves left by half of that, and the picture that parts groups of three, if any.
struct Sheet {
    std::string digits;
    float overlap = 0;
    bool isShifted = false;
    std::string separator = {};
};

// Below 1 all numbers are 0.
RefPtr<Node> makeNum(const Sheet& sheet, int64_t value);
Sheet smallSheet(Ink ink);

RefPtr<Node> makeBigNum(int64_t value, bool isGold);
RefPtr<Node> makeNormalNum(int64_t value);
RefPtr<Node> makeSmallNum(int64_t value, Ink ink = Ink::Yellow);
RefPtr<Node> makeSmallNumComma(int64_t value, Ink ink = Ink::Yellow);
RefPtr<Node> makeXSmallNum(int64_t value);
RefPtr<Node> makeXSmallNumComma(int64_t value);
RefPtr<Node> makeExpNum(int64_t value);
RefPtr<Node> makeThumNum(int64_t value);
RefPtr<Node> makeMediumYellowNum(int64_t value);
RefPtr<Node> makeLomixNum(int64_t value);

RefPtr<Sprite> makeSmallSign(Sign sign, Ink ink = Ink::Yellow);
RefPtr<Sprite> makeXSmallSlash();
RefPtr<Sprite> makeExpPercent();
// Numbers, signs and other pictures side by side, their middles at one height.
RefPtr<Node> makeRow(const std::vector<RefPtr<Node>>& pieces, float gap = 0);

// A cross and a count, as thumbnails carry it.
RefPtr<Node> makeThumCrossNum(int64_t value);
RefPtr<Node> makeMediumYellowPerNum(int64_t value);
// At least one star.
RefPtr<Node> makeStarPicture(int count);

// A black box with a value and its maximum. The boxes are named by what they count.
inline constexpr const char* NumBox = "All/Frame/BlackNumBox.png";
// Without room for a label.
inline constexpr const char* SlimBox = "All/Frame/BlackSlimBox.png";
inline constexpr const char* CharaBox = "All/Frame/BlackCharaBox.png";
inline constexpr const char* WeaponBox = "All/Frame/BlackWeaponBox.png";
inline constexpr const char* MaterialBox = "All/Frame/BlackMaterialBox.png";
inline constexpr const char* FriendBox = "All/Frame/BlackFriendBox.png";
inline constexpr const char* PictureBookCharaBox = "All/Frame/BlackPictureBookCharaBox.png";
RefPtr<Sprite> makeBlackBox(const std::string& box, int64_t value, int64_t maximum,
                            Ink valueInk = Ink::Yellow, Ink maximumInk = Ink::Yellow);
// In extra-small digits.
RefPtr<Sprite> makeBlackBoxXsmall(const std::string& box, int64_t value, int64_t maximum);
RefPtr<Sprite> makeBlackNoBox(int64_t value);

}  // namespace NumberLib
