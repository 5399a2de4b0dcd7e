/*
 * Reseeds the random numbers, shows one centred picture and, when its seconds are up, fades to
 * what next() builds.
 */
#include "startup/InitPicture.h"

#include "engine/Director.h"
#include "engine/nodes/Sprite.h"
#include "engine/Random.h"

InitPicture::InitPicture(const std::string& picture, float seconds)
{
    Random::reseedFromClock();
    addChild(Sprite::create(picture))->setPosition(contentSize().middle());
    once(&InitPicture::nextScene, seconds);
}

void InitPicture::nextScene()
{
    Director::get().fadeTo(next(), 0.25f);
}
