#include "core/Sound.h"

#include "engine/PerRun.h"

namespace {

PerRun<std::string> current;

}  // namespace

void Sound::playBGM(const std::string& path, bool loop)
{
    *current = path;
    Audio::playMusic(path, loop);
}

bool Sound::isPlayFileBGM(const std::string& path)
{
    return *current == path;
}
