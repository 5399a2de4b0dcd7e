/*
 * Runs a change of screens as a chain of steps, each started by the end of a curtain section or by
 * the next frame. The section "start" plays over the old picture, showNext swaps in the new one,
 * "close" plays over that, and finish hands over to the real scene. The next scene is held here
 * all the while and given away only at the end, since showNext still draws from it.
 */
#include "ui/WaitSceneChange.h"

#include "core/KeypadLayer.h"
#include "core/StillScene.h"
#include "engine/Director.h"

namespace {

enum Tag { Picture = 1, Curtain = 2 };

}  // namespace

void WaitSceneChange::change(Layer& from, RefPtr<Scene> next)
{
    // Takes the picture of the old screen, so it must come before replaceAll lets that screen go.
    auto transition = make<WaitSceneChange>(from, std::move(next));
    Director::get().replaceAll(Scene::with(std::move(transition)));
}

WaitSceneChange::WaitSceneChange(Layer& from, RefPtr<Scene> next) : m_next(std::move(next))
{
    KeypadLayer::addCallbackFuncNull(this);
    addChild(StillScene::picture(from), -1, Picture);
    m_curtain = addChild(Animation::create("All/Scene/SceneChange.sam", Curtain, this), 1, Curtain);
    // Cancels the content scale: at 2 the curtain is drawn at half its size.
    float scale = 1 / Director::get().contentScale();
    m_curtain->setScale(scale);
    m_curtain->setPosition(contentSize().middle() * scale);
    once(&WaitSceneChange::start);
}

void WaitSceneChange::start()
{
    play("start");
}

// A curtain that cannot move must not hold up the game.
void WaitSceneChange::play(const std::string& section)
{
    if (m_curtain->hasSection(section))
        m_curtain->play(section);
    else
        animationEnded(Curtain, section);
}

// Each step waits for the next frame, so that none runs inside the player's report.
void WaitSceneChange::animationEnded(int, const std::string& section)
{
    m_curtain->pause();
    // The name of the section alone picks the next step; one with another name would end the chain
    // here.
    if (section == "start")
        once(&WaitSceneChange::showNext);
    else if (section == "close")
        once(&WaitSceneChange::finish);
}

void WaitSceneChange::showNext()
{
    // The old picture goes before the new one takes over its tag, so that the tag stands for one
    // child.
    removeChild(Picture);
    addChild(StillScene::picture(*m_next), -1, Picture);
    once(&WaitSceneChange::close);
}

void WaitSceneChange::close()
{
    // With the old picture removed, textures that only the old screen used can be freed before the
    // curtain moves again.
    Texture::dropUnused();
    play("close");
}

void WaitSceneChange::finish()
{
    Director::get().replace(std::move(m_next));
}
