#include "battle/stage/BattleDirectionLib.h"

#include "ui/animations/MotionAnim.h"

void BattleDirectionLib::replaceWave(int wave, int count)
{
    // The places of the ones and the tens. A single digit has a place of its own.
    auto put = [this](int number, int alone, int ones, int tens) {
        auto digit = [this](int place, int value) {
            MotionLib::putPictures(
                *this, {"Direction_61x89", "All/Number/One/GoldMiddle/%d.png", place, place, place - value});
        };
        if (number < 0 || number > 99) return;
        digit(number < 10 ? alone : ones, number % 10);
        if (number > 9) digit(tens, number / 10);
    };
    put(wave, 2, 2, 3);
    put(count, 1, 4, 1);
}
