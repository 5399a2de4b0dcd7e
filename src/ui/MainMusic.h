#pragma once

#include "core/Sound.h"

// What is heard on all lists and maps; from one to the next it goes on.
inline void playMainMusic()
{
    constexpr const char* Music = "BGM/All/Main.m4a";
    if (!Sound::isPlayFileBGM(Music)) Sound::playBGM(Music, true);
}
