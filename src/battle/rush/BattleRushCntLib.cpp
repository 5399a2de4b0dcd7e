/*
 * Swaps the pictures inside one counter animation, first the taps and then the earnings. The
 * pictures are to be replaced before showResult(), which only picks the section that has room for
 * them.
 */
#include "battle/rush/BattleRushCntLib.h"

#include "core/DefineLib.h"
#include "ui/animations/MotionAnim.h"

namespace {

constexpr const char* Digit = "All/Number/One/GoldBig/%d.png";
constexpr MotionLib::Digits Taps{"RushCount_58x84", 1, 3, Digit}, Amount{"RushCount_58x84", 4, 8, Digit};

}  // namespace

BattleRushCntLib::BattleRushCntLib() : BattleEffectLib(Kind::RushCount)
{
    replaceSlash(0);
}

void BattleRushCntLib::replaceSlash(int taps)
{
    MotionLib::putNumber(*this, Taps, taps);
}

void BattleRushCntLib::replaceReward(int32_t amount, int32_t kind)
{
    const _Define& d = define();
    if (kind == d.DEF_BATTLE_RUSH_REWARD_GOLD)
        replacePicture("RushCount_145x44.png", "Battle/Rush/RewardGold.png");
    // A kind that is neither of the two keeps the label as it was, though its amount is still put
    // in.
    if (kind == d.DEF_BATTLE_RUSH_REWARD_CHARA_EXP)
        replacePicture("RushCount_145x44.png", "Battle/Rush/RewardExp.png");
    MotionLib::putNumber(*this, Amount, amount);
}

void BattleRushCntLib::replaceTreasure(int32_t kind)
{
    const _Define& d = define();
    // 0 is the failed rush, and a kind not listed changes nothing.
    for (const auto& [known, picture] : {std::pair<int32_t, const char*>(0, "Failure"),
                                         {d.DEF_BATTLE_RUSH_REWARD_FATE, "Fate"},
                                         {d.DEF_BATTLE_RUSH_REWARD_BEAR, "Bear"}})
        if (kind == known)
            replacePicture("RushCount_192x128.png",
                           std::string("Battle/Rush/TreasureGet") + picture + ".png");
}

void BattleRushCntLib::showResult(bool hasAmount, bool hasTreasure, Ended ended)
{
    // Both give "fatestar2", an amount alone "result", a treasure alone "fatestar", and neither
    // "result2".
    start(hasAmount     ? hasTreasure ? "fatestar2" : "result"
          : hasTreasure ? "fatestar"
                        : "result2",
          [this, ended = std::move(ended)] {
              // Comes before ended(), so that the result is on the screen while the caller waits
              // for a tap.
              setVisible(true);
              ended();
          });
}
