/*
 * Loads the music and effects of a battle when constructed and unloads the effects when destroyed.
 * The lifetime of the object is thus the time in which the effects are held ready.
 */
#include "battle/stage/BattleSounds.h"

#include "core/Sound.h"
#include "engine/data/Fill.h"

namespace {

// Bare names, from which both loops build the same path: "Heal" becomes "SE/Battle/Heal.wav". A
// name added here is therefore loaded and unloaded alike.
constexpr const char* Effects[] = {
    "ActSkillAqua",  "ActSkillAtDown",  "ActSkillAtUp", "ActSkillFlame", "ActSkillHeal",   "ActSkillMax",
    "ActSkillStop",  "ActSkillThunder", "ActSkillUse",  "ActSkillWind",  "AttackAx",       "AttackMace",
    "AttackSpear",   "AttackSword",     "BattleStart",  "BossStart",     "Damage",         "DieOut",
    "DragonBreath",  "DragonClaw",      "DragonCrow",   "DragonDown",    "DragonWince",    "DragonFootStep",
    "FootStep",      "GetTreasure",     "GolemDown",    "GolemWince",    "GolemPunch",     "GolemRush",
    "GolemStarting", "GolemUnion",      "Heal",         "NextWave",      "PositionChange", "LargeNormalEntry",
};
// Whole paths, since the pieces lie in two folders, BGM and Jingle.
constexpr const char* Music[] = {
    "BGM/Battle/Normal1.m4a",  "BGM/Battle/Normal2.m4a",     "BGM/Battle/Boss1.m4a",
    "BGM/Battle/Boss2.m4a",    "BGM/Battle/GameOver.m4a",    "BGM/Battle/Rush.m4a",
    "Jingle/Battle/Clear.m4a", "Jingle/Battle/GameOver.m4a",
};

}  // namespace

BattleSounds::BattleSounds()
{
    for (const char* music : Music) Sound::preloadBGM(music);
    for (const char* effect : Effects) Sound::preloadEffect(fill("SE/Battle/%s.wav", effect));
}

// The music stays for the next battle.
BattleSounds::~BattleSounds()
{
    for (const char* effect : Effects) Sound::unloadEffect(fill("SE/Battle/%s.wav", effect));
}
