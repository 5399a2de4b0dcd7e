#pragma once

#include "engine/Animation.h"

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
    Heal,
    Warning,
    RankUp,
    CharaLvUp,
    Percent,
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
};

// Buttons and hints play from the beginning, over and over; the others wait to be played.
RefPtr<Animation> makeAnim(Motion motion, int id = 0, AnimationListener* listener = nullptr);
// With the stamp of a day's login.
RefPtr<Animation> makeLoginStampAnim(int id, AnimationListener* listener, int stamp);
// Any other file, in the same size and place.
RefPtr<Animation> makeAnim(const std::string& path, int id = 0, AnimationListener* listener = nullptr);

}  // namespace MotionLib
