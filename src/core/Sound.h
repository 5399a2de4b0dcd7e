#pragma once

#include <string>

#include "engine/sound/Audio.h"

// The game's sounds by their paths: one piece of music, and any number of effects.
namespace Sound {

using Audio::preloadEffect;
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
// Whether this was the last music begun, stopped or not.
bool isPlayFileBGM(const std::string& path);

}  // namespace Sound
