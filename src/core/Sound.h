#pragma once

#include <string>

#include "engine/sound/Audio.h"

// The game's sounds by their paths: one piece of music, and any number of effects.
namespace Sound {

using Audio::pauseEffect;
using Audio::preloadEffect;
using Audio::resumeEffect;
using Audio::stopAllEffects;
using Audio::stopEffect;
using Audio::unloadEffect;

// Gives a handle to stop it by.
inline int playEffect(const std::string& path, bool loop = false)
{
    return Audio::playEffect(path, loop);
}

inline void preloadBGM(const std::string& path)
{
    Audio::preloadMusic(path);
}
// From the start, even when it is playing: isPlayFileBGM tells.
void playBGM(const std::string& path, bool loop);
inline void stopBGM()
{
    Audio::stopMusic();
}
void restartBGM();
// Whether this was the last music begun, stopped or not.
bool isPlayFileBGM(const std::string& path);

// The sounds of the app's package by their numbers, from 1 on. There is "", or 0, for one without.
std::string GetSE(int id);
int GetSE(const std::string& path);
std::string GetBGM(int id);
int GetBGM(const std::string& path);
inline int playEffect(int id, bool loop = false)
{
    return playEffect(GetSE(id), loop);
}
inline void playBGM(int id, bool loop)
{
    playBGM(GetBGM(id), loop);
}

}  // namespace Sound
