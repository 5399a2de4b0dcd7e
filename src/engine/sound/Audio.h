#pragma once

#include <string>

// The one music track and the effects. Paths are found like pictures; what a file holds decides how it is
// decoded, not its name. Without a sound device everything runs, silently.
namespace Audio {

bool start();
void stop();

void preloadMusic(const std::string& path);
void playMusic(const std::string& path, bool loop);
void stopMusic();
void pauseMusic();
void resumeMusic();
void rewindMusic();
void setMusicVolume(float volume);

void preloadEffect(const std::string& path);
void unloadEffect(const std::string& path);
// Gives a handle, above 0, or 0 when there is no such file.
int playEffect(const std::string& path, bool loop);
void stopEffect(int handle);
void pauseEffect(int handle);
void resumeEffect(int handle);
void stopAllEffects();
void pauseAllEffects();
void resumeAllEffects();
void setEffectVolume(float volume);

}  // namespace Audio
