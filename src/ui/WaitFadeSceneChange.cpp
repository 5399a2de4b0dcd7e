/*
 * Replaces all running scenes by a still picture of the old screen, and after the delay fades to
 * the next scene, which it holds until then.
 */
#include "ui/WaitFadeSceneChange.h"

#include "core/KeypadLayer.h"
#include "core/StillScene.h"
#include "engine/drawing/Texture.h"

void WaitFadeSceneChange::change(Layer& from, RefPtr<Scene> next, float fadeSeconds, float delay)
{
    // The picture of the old screen is taken in here, so this has to come before its scenes are
    // popped.
    auto transition = make<WaitFadeSceneChange>(from, std::move(next), fadeSeconds, delay);
    Director::get().popToRoot();
    Director::get().replace(Scene::with(std::move(transition)));
}

WaitFadeSceneChange::WaitFadeSceneChange(Layer& from, RefPtr<Scene> next, float fadeSeconds, float delay)
    : m_next(std::move(next)), m_fadeSeconds(fadeSeconds)
{
    KeypadLayer::addCallbackFuncNull(this);
    addChild(StillScene::picture(from), -1);
    once(&WaitFadeSceneChange::fade, delay);
}

void WaitFadeSceneChange::fade()
{
    // The old scenes have been replaced by now, so textures that only they used can go before the
    // fade.
    Texture::dropUnused();
    Director::get().fadeTo(std::move(m_next), m_fadeSeconds);
}
