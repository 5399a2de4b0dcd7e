/*
 * Translates between sound numbers and package paths, and begins, restarts and recognises the
 * background music. Two fixed tables hold the paths, and a pair of helpers searches them in either
 * direction, so effects and music follow the same rules for numbers and for unknown values.
 * Playback itself is left to Audio; what is remembered here is the path of the music last begun.
 * playBGM writes that path and isPlayFileBGM compares with it, so music started directly through
 * Audio goes unnoticed by the comparison.
 */
#include "core/Sound.h"

#include <algorithm>
#include <iterator>
#include <span>

#include "engine/PerRun.h"

namespace {

// The path last given to playBGM. Stopping or restarting the music leaves it as it is, so it tells
// which piece was begun, not whether anything can be heard.
PerRun<std::string> current;

// By their numbers, from 1 on.
constexpr const char* Effects[] = {"SE/All/AnimFireworks.wav",
                                   "SE/All/AnimSuccess.wav",
                                   "SE/All/AnimThumAppear.wav",
                                   "SE/All/AnimThumChange.wav",
                                   "SE/All/AnimThumMove.wav",
                                   "SE/All/ContentChange.wav",
                                   "SE/All/ContentDecision.wav",
                                   "SE/All/ContentSelect.wav",
                                   "SE/All/MenuSelect.wav",
                                   "SE/All/ReturnSelect.wav",
                                   "SE/All/Up.wav",
                                   "SE/Battle/ActSkillAqua.wav",
                                   "SE/Battle/ActSkillAtDown.wav",
                                   "SE/Battle/ActSkillAtUp.wav",
                                   "SE/Battle/ActSkillFlame.wav",
                                   "SE/Battle/ActSkillHeal.wav",
                                   "SE/Battle/ActSkillMax.wav",
                                   "SE/Battle/ActSkillStop.wav",
                                   "SE/Battle/ActSkillThunder.wav",
                                   "SE/Battle/ActSkillUse.wav",
                                   "SE/Battle/ActSkillWind.wav",
                                   "SE/Battle/AttackAx.wav",
                                   "SE/Battle/AttackMace.wav",
                                   "SE/Battle/AttackSpear.wav",
                                   "SE/Battle/AttackSword.wav",
                                   "SE/Battle/BattleStart.wav",
                                   "SE/Battle/BossStart.wav",
                                   "SE/Battle/Damage.wav",
                                   "SE/Battle/DieOut.wav",
                                   "SE/Battle/DragonBreath.wav",
                                   "SE/Battle/DragonClaw.wav",
                                   "SE/Battle/DragonCrow.wav",
                                   "SE/Battle/DragonDown.wav",
                                   "SE/Battle/DragonFootStep.wav",
                                   "SE/Battle/DragonWince.wav",
                                   "SE/Battle/FootStep.wav",
                                   "SE/Battle/GetTreasure.wav",
                                   "SE/Battle/GolemDown.wav",
                                   "SE/Battle/GolemPunch.wav",
                                   "SE/Battle/GolemRush.wav",
                                   "SE/Battle/GolemStarting.wav",
                                   "SE/Battle/GolemUnion.wav",
                                   "SE/Battle/GolemWince.wav",
                                   "SE/Battle/Heal.wav",
                                   "SE/Battle/LargeNormalEntry.wav",
                                   "SE/Battle/NextWave.wav",
                                   "SE/Battle/PositionChange.wav",
                                   "SE/Battle/Rush/RushAlchemyBoiling1.wav.m4a",
                                   "SE/Battle/Rush/RushAlchemyBoiling2.wav.m4a",
                                   "SE/Battle/Rush/RushAlchemyEnd.wav.m4a",
                                   "SE/Battle/Rush/RushAlchemyStart.wav.m4a",
                                   "SE/Battle/Rush/RushBear.wav.m4a",
                                   "SE/Battle/Rush/RushDashEnd.wav.m4a",
                                   "SE/Battle/Rush/RushDashStart.wav.m4a",
                                   "SE/Battle/Rush/RushDollFall.wav.m4a",
                                   "SE/Battle/Rush/RushFlameBack.wav.m4a",
                                   "SE/Battle/Rush/RushFlameFront.wav.m4a",
                                   "SE/Battle/Rush/RushMoonHeal.wav.m4a",
                                   "SE/Battle/Rush/RushSlash.wav.m4a",
                                   "SE/Battle/Rush/RushStarAttack.wav.m4a",
                                   "SE/Battle/Rush/RushTornadoEnd.wav.m4a",
                                   "SE/Battle/Rush/RushTornadoLoop.wav.m4a",
                                   "SE/Battle/Rush/RushTornadoStart.wav.m4a",
                                   "SE/Gacha/CrystalBreak.wav",
                                   "SE/Gacha/CrystalCrack.wav",
                                   "SE/Reward/OpenNormal.wav",
                                   "SE/Reward/OpenRare.wav",
                                   "SE/Shop/BuyDecision.wav",
                                   "SE/Title/StartSelect.wav",
                                   "SE/WeaponCreate/ApperMaterial.wav",
                                   "SE/WeaponCreate/ChangeMaterial.wav",
                                   "SE/WeaponCreate/Mix.wav",
                                   "SE/WeaponCreate/MoveMaterial.wav",
                                   "Voice/Orvanti/Zovodi.wav",
                                   "Voice/Orvanti/Zodedudo.wav",
                                   "Voice/Orvanti/Zarur.wav",
                                   "Voice/Battle/Next1.wav",
                                   "Voice/Battle/Next2.wav",
                                   "Voice/Battle/Next3.wav",
                                   "Voice/Battle/Rush1.wav",
                                   "Voice/Battle/Rush2.wav",
                                   "Voice/Battle/Rush3.wav",
                                   "Voice/Battle/Rush4.wav",
                                   "Voice/Battle/Rush5.wav",
                                   "Voice/Login/Zarur2.wav",
                                   "Voice/Quest/Start1.wav",
                                   "Voice/Quest/Start2.wav",
                                   "Voice/Title/Zovodi1.wav",
                                   "Voice/Title/Zodedudo1.wav",
                                   "Voice/Title/Zarur1.wav",
                                   "Voice/Tutorial/7/finish.wav.m4a",
                                   "Voice/Tutorial/7/go.wav.m4a",
                                   "Voice/Tutorial/7/groan.wav.m4a",
                                   "Voice/Tutorial/7/shout1.wav.m4a",
                                   "Voice/Tutorial/7/shout2.wav.m4a",
                                   "Voice/Tutorial/7/shout3.wav.m4a",
                                   "Voice/Tutorial/7/yell.wav.m4a",
                                   "Voice/Tutorial/8/finish.wav.m4a",
                                   "Voice/Tutorial/8/go.wav.m4a",
                                   "Voice/Tutorial/8/groan.wav.m4a",
                                   "Voice/Tutorial/8/shout1.wav.m4a",
                                   "Voice/Tutorial/8/shout2.wav.m4a",
                                   "Voice/Tutorial/8/shout3.wav.m4a",
                                   "Voice/Tutorial/8/yell.wav.m4a",
                                   "Voice/Tutorial/12/finish.wav.m4a",
                                   "Voice/Tutorial/12/go.wav.m4a",
                                   "Voice/Tutorial/12/groan.wav.m4a",
                                   "Voice/Tutorial/12/shout1.wav.m4a",
                                   "Voice/Tutorial/12/shout2.wav.m4a",
                                   "Voice/Tutorial/12/shout3.wav.m4a",
                                   "Voice/Tutorial/12/yell.wav.m4a",
                                   "Voice/Tutorial/100/finish.wav.m4a",
                                   "Voice/Tutorial/100/go.wav.m4a",
                                   "Voice/Tutorial/100/groan.wav.m4a",
                                   "Voice/Tutorial/100/shout1.wav.m4a",
                                   "Voice/Tutorial/100/shout2.wav.m4a",
                                   "Voice/Tutorial/100/shout3.wav.m4a",
                                   "Voice/Tutorial/100/yell.wav.m4a",
                                   "Voice/WeaponCreate/Flag2.wav",
                                   "Voice/WeaponCreate/GreatResult.wav",
                                   "Voice/WeaponCreate/NormalResult.wav",
                                   "Voice/WeaponCreate/Start.wav"};
constexpr const char* Music[] = {"BGM/All/Main.m4a",
                                 "BGM/Battle/Boss1.m4a",
                                 "BGM/Battle/Boss2.m4a",
                                 "BGM/Battle/GameOver.m4a",
                                 "BGM/Battle/Normal1.m4a",
                                 "BGM/Battle/Normal2.m4a",
                                 "BGM/Battle/Normal3.m4a",
                                 "BGM/Battle/Rush.m4a",
                                 "BGM/Reward/Result.m4a",
                                 "BGM/Title/Title.m4a",
                                 "BGM/Jingle/All/Get.m4a",
                                 "BGM/Jingle/All/Lvup.m4a",
                                 "BGM/Jingle/Battle/Clear.m4a",
                                 "BGM/Jingle/Battle/GameOver.m4a"};

// Takes a span so that tables of different lengths fit one function and bring their own size to
// the range check.
std::string pathOf(std::span<const char* const> sounds, int id)
{
    // Zero, negative numbers and numbers past the end give an empty path. std::ssize is signed, so
    // a negative id is not turned into a huge unsigned one by the comparison. With the 14 pieces
    // of music, 14 reads index 13 and 15 gives the empty path. The cast is reached only after the
    // check, when id - 1 cannot be negative.
    return id > 0 && id <= std::ssize(sounds) ? sounds[static_cast<size_t>(id - 1)] : "";
}

// The reverse of pathOf, by a walk from the front of the table. The match is exact, so folder,
// case and the whole ending count: SE/Battle/Rush/RushBear.wav without its .m4a finds nothing.
int idOf(std::span<const char* const> sounds, const std::string& path)
{
    // The std::string operand makes this a comparison of characters; two plain const char pointers
    // would be compared by address.
    const auto sound = std::ranges::find(sounds, path);
    // A path that is not found becomes 0, which pathOf in turn answers with an empty path. The
    // title music is found at offset 9 and becomes 10.
    return sound == sounds.end() ? 0 : static_cast<int>(sound - sounds.begin()) + 1;
}

}  // namespace

// Playing an effect by number goes through here, so a number outside the table reaches Audio as an
// empty path.
std::string Sound::GetSE(int id)
{
    return pathOf(Effects, id);
}

// For a number in the table, GetSE(GetSE(n)) is n again, since no path stands there twice.
int Sound::GetSE(const std::string& path)
{
    return idOf(Effects, path);
}

// Playing music by number fetches the path here and then goes the same way as playing it by path,
// so isPlayFileBGM also recognises music begun by number.
std::string Sound::GetBGM(int id)
{
    return pathOf(Music, id);
}

// Searches the music alone: the path of an effect gives 0 here, just as the path of a piece of
// music gives 0 in GetSE.
int Sound::GetBGM(const std::string& path)
{
    return idOf(Music, path);
}

// The path is noted before Audio is called, and stays noted whatever comes of the call, since no
// result is looked at. A number outside the table arrives here as an empty path, which is noted
// and passed on like any other.
void Sound::playBGM(const std::string& path, bool loop)
{
    *current = path;
    Audio::playMusic(path, loop);
}

// Compares paths without asking Audio. After BGM/Title/Title.m4a was begun and then stopped, the
// answer for it is still true, so a caller who wants it to sound again must not skip playBGM
// because of that.
bool Sound::isPlayFileBGM(const std::string& path)
{
    return *current == path;
}

// Needs neither the path nor the loop setting, as it works on the music that Audio already has.
// The noted path is untouched, so isPlayFileBGM answers as before.
void Sound::restartBGM()
{
    Audio::pauseMusic();
    // Stands between pause and resume so that the jump back falls while the music is held, and
    // playing goes on from the start.
    Audio::rewindMusic();
    Audio::resumeMusic();
}
