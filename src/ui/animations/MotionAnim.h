#pragma once

#include <cstdint>

#include "engine/nodes/Animation.h"

// The animations that screens share. Each is drawn in the size of its pictures, with its middle on its
// position, and is tagged with its id.
namespace MotionLib {

enum class Motion {
    New,
    MagicCircle,
    Npc,
    Emot,
    NextIcon,
    Title,
    Warning,
    RankUp,
    CharaLvUp,
    LoginBonus,
    LoginStamp,
    FlickLeft,
    FlickRight,
    HandIcon,
    FaceIcon,
    AttackButton,
    LimitOverInduction,
    AwakingInduction,
    Reward,
    Count,
};

// Buttons and hints play from the beginning, over and over; the others wait to be played.
RefPtr<Animation> makeAnim(Motion motion, int id = 0, AnimationListener* listener = nullptr);
// With the stamp of a day's login.
RefPtr<Animation> makeLoginStampAnim(int id, AnimationListener* listener, int stamp);
// Any other file, in the same size and place.
RefPtr<Animation> makeAnim(const std::string& path, int id = 0, AnimationListener* listener = nullptr);

// Pictures for places of an animation. Places are numbered from the second on: "Place.png", "Place_2.png",
// and so on; the pictures by their place less a shift.
struct Pictures {
    const char* place;
    const char* picture;
    int first = 1;
    int last = 1;
    int shift = 0;
};
void putPictures(Animation& animation, const Pictures& pictures);
std::string placeName(const std::string& place, int number);

// A picture of its own for who wears the animation. Where it is missing there is a gap, not the picture that
// was there before; one that not everybody has is not reported.
void putPart(Animation& animation, const std::string& place, const std::string& path,
             bool isOptional = false);

// Places for a number's digits: that of the ones, and that of the highest digit, before or after it.
struct Digits {
    const char* place;
    int ones;
    int highest;
    const char* picture;
};
// A number that has too many digits shows only nines, one below 1 a zero.
void putNumber(Animation& animation, const Digits& digits, int64_t number);

}  // namespace MotionLib
