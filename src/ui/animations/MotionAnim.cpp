/*
 * Builds animations from a table with one file per Motion, and exchanges their pictures by the
 * names of the places they fill. The makeAnim that takes a path sets scale, anchor and tag; the
 * one that takes a Motion builds on it and then applies the matching rows of AllPictures;
 * makeLoginStampAnim adds one picture more. Each later step replaces what an earlier one set. The
 * functions keep no state, so putPart and putNumber can be called again on an animation to change
 * what it shows.
 */
#include "ui/animations/MotionAnim.h"

#include <algorithm>
#include <cstdlib>

#include "core/AssetPath.h"
#include "core/DefineLib.h"
#include "engine/data/Files.h"
#include "engine/Director.h"

namespace {

// Put wherever a place is to look empty: a digit that is not needed, or a part whose file is
// missing.
constexpr const char* Nothing = "All/Dot.png";

struct File {
    const char* path;
    bool isHint = false;
    float scale = 1;
};
// Indexed by the value of Motion, so the rows must stand in the order of the enum. The assertion
// below compares only the counts: two exchanged rows would compile and play each other's file.
constexpr File AllFiles[] = {
    {"All/New/New.sam"},
    {"All/MagicCircle/MagicCircle/MagicCircle.sam"},
    {"Adv/Npc/Talk.sam"},
    {"Adv/Emotion/Emotion.sam"},
    {"Adv/TalkNext/TalkNext.sam"},
    {"Title/Title/Title.sam"},
    {"Battle/Warning/Warning.sam"},
    {"All/Result/Rankup/Rankup.sam"},
    {"All/Result/Lvup/Lvup.sam", false, 0.8f},
    {"LoginBonus/Login/Login.sam"},
    {"LoginBonus/LoginStamp/LoginStamp.sam"},
    {"All/Flick/FlickLeft/FlickLeft.sam", true},
    {"All/Flick/FlickRight/FlickRight.sam", true},
    {"Tutorial/HandIcon/HandIcon.sam"},
    {"Tutorial/FaceIcon/FaceIcon.sam"},
    {"Event/Extra/OrcAttackButton/OrcAttackButton.sam", true},
    {"Mypage/LimitOverIcon/LimitOverIcon.sam", true},
    {"Mypage/AwakeningIcon/AwakeningIcon.sam", true},
    {"All/Reward/Reward/Reward.sam"},
};
static_assert(std::size(AllFiles) == static_cast<size_t>(MotionLib::Motion::Count));

using enum MotionLib::Motion;
// A motion may have several rows, and they are applied from top to bottom. In LoginBonus the
// places 1 to 7 of Login_58x84 take the pictures 1 to 7, while place 8 with shift 7 takes picture
// 1 again. The fireworks there fill the places 2 to 20 with the pictures 1 to 19.
constexpr struct {
    MotionLib::Motion motion;
    MotionLib::Pictures pictures;
} AllPictures[] = {
    {MagicCircle, {"MagicCircle_500x500", "All/MagicCircle/MagicCircle.png"}},
    {Npc, {"Talk_524x683", "All/Npc/Zarur.png", 2, 2}},
    {RankUp, {"Rankup_256x256", "All/Anim/GoldGlitter/%d.png", 1, 9}},
    {RankUp, {"Rankup_175x175", "All/Anim/GoldLight/%d.png", 1, 8}},
    {RankUp, {"Rankup_197x202", "All/Anim/GoldLeafRight.png"}},
    {RankUp, {"Rankup_538x204", "All/Anim/GoldSwordLeaf.png"}},
    {RankUp, {"Rankup_640x146", "All/Anim/RedRibbon.png"}},
    {LoginBonus, {"Login_640x1136", "All/BG/Brown.png", 2, 2}},
    {LoginBonus, {"Login_640x131", "Popup/Ribbon/Ribbon.png"}},
    {LoginBonus, {"Login_58x84", "LoginBonus/Common/LoginNumber_%d.png", 1, 7}},
    {LoginBonus, {"Login_58x84", "LoginBonus/Common/LoginNumber_%d.png", 8, 8, 7}},
    {LoginBonus, {"Login_40x40", "LoginBonus/Common/LoginArrow.png"}},
    {LoginBonus, {"Login_56x56", "LoginBonus/Common/NumberBgBlack.png"}},
    {LoginBonus, {"Login_160x148", "LoginBonus/Common/NumberFrame.png"}},
    {LoginBonus, {"Login_276x60", "LoginBonus/Common/LoginGetText.png"}},
    {LoginBonus, {"Login_256x256", "All/Anim/Fireworks/%d.png", 2, 20, 1}},
    {LoginStamp, {"LoginStamp_256x256", "All/Anim/Fireworks/%d.png", 1, 19}},
    // The animation turns it where it points to the left.
    {FlickLeft, {"FlickLeft_36x59", "All/Flick/FlickRight.png"}},
    {FlickRight, {"FlickRight_36x59", "All/Flick/FlickRight.png"}},
    {Reward, {"Reward_175x175", "All/Anim/BlueLight/%d.png", 1, 8}},
};

}  // namespace

// The first place has no number: "Login_58x84" gives "Login_58x84.png" for 1 and
// "Login_58x84_8.png" for 8.
std::string MotionLib::placeName(const std::string& place, int number)
{
    return place + (number == 1 ? std::string() : fill("_%d", number)) + ".png";
}

void MotionLib::putPictures(Animation& animation, const Pictures& pictures)
{
    // Both ends are included, so equal ones fill a single place, and a first above the last fills
    // none.
    for (int i = pictures.first; i <= pictures.last; ++i)
        animation.replacePicture(placeName(pictures.place, i), fill(pictures.picture, i - pictures.shift));
}

void MotionLib::putPart(Animation& animation, const std::string& place, const std::string& path,
                        bool isOptional)
{
    // Emptied first, so that the picture of an earlier wearer cannot stay when the new one is
    // missing.
    animation.replacePicture(place, Nothing);
    // An optional file is looked up beforehand and not asked for when absent; a required one is
    // requested in any case.
    if (!isOptional || !Files::find(path).empty()) animation.replacePicture(place, path);
}

void MotionLib::putNumber(Animation& animation, const Digits& digits, int64_t number)
{
    // The step leads from the ones towards the highest digit. Ones at 3 and highest at 1 give step
    // -1 and three places, visited as 3, 2, 1.
    const int step = digits.highest < digits.ones ? -1 : 1,
              count = std::abs(digits.highest - digits.ones) + 1;
    // Becomes ten to the power of the number of places. With more than 18 places it would overflow
    // int64_t.
    int64_t limit = 1;
    for (int i = 0; i < count; ++i) limit *= 10;
    int64_t rest = std::clamp<int64_t>(number, 0, limit - 1);
    // With ones at 1 and highest at 3, 42 puts 2 in place 1, 4 in place 2 and Nothing in place 3.
    // The zero in 105 is drawn because the rest is still 10 there; the test for i == 0 lets a
    // plain 0 appear. 1042 was cut to 999 above.
    for (int i = 0; i < count; ++i, rest /= 10)
        animation.replacePicture(placeName(digits.place, digits.ones + i * step),
                                 rest > 0 || i == 0 ? fill(digits.picture, rest % 10) : Nothing);
}

RefPtr<Animation> MotionLib::makeAnim(const std::string& path, int id, AnimationListener* listener)
{
    auto animation = Animation::create(path, id, listener);
    animation->setScale(1 / Director::get().contentScale());
    animation->setAnchor(1, 1);
    animation->setTag(id);
    return animation;
}

RefPtr<Animation> MotionLib::makeAnim(Motion motion, int id, AnimationListener* listener)
{
    const File& file = AllFiles[static_cast<size_t>(motion)];
    auto animation = makeAnim(file.path, id, listener);
    // Replaces the scale set by the call above, so the content scale must be divided out again.
    // CharaLvUp at a content scale of 2 gets 0.8 / 2 = 0.4.
    animation->setScale(file.scale / Director::get().contentScale());
    for (const auto& [owner, pictures] : AllPictures)
        if (owner == motion) putPictures(*animation, pictures);
    // This path comes from define() at run time, so it cannot stand in the constexpr table, whose
    // row for the same picture fills only place 2.
    if (motion == LoginBonus)
        animation->replacePicture("Login_640x1136.png",
                                  assetPath(define().DEF_IMG_BATTLE_BG_PATH, define().DEF_IMG_BG_ID_CASTLE));
    if (file.isHint) animation->play("start", true);
    return animation;
}

RefPtr<Animation> MotionLib::makeLoginStampAnim(int id, AnimationListener* listener, int stamp)
{
    auto animation = makeAnim(LoginStamp, id, listener);
    animation->replacePicture("LoginStamp_160x160.png", fill("LoginBonus/LoginStamp%d.png", stamp));
    return animation;
}
