/*
 * Tells story scripts one after the other in front of a background. tell() pushes the story of the
 * first script on top of this scene, and goOn() changes to a new scene that holds the rest. When
 * play() finds no script left, it opens the screen that was given for afterwards.
 */
#include "book/MenuPictureBookAdvScene.h"

#include "core/KeypadLayer.h"
#include "engine/Director.h"
#include "ui/BattleBGLib.h"
#include "ui/WaitSceneChange.h"

void MenuPictureBookAdvScene::play(Layer& from, uint8_t bg_id, std::vector<std::string> scripts,
                                   Routes::Screen then)
{
    WaitSceneChange::change(from, scripts.empty() ? then()
                                                  : Scene::with(make<MenuPictureBookAdvScene>(
                                                        bg_id, std::move(scripts), std::move(then))));
}

MenuPictureBookAdvScene::MenuPictureBookAdvScene(uint8_t bg_id, std::vector<std::string> scripts,
                                                 Routes::Screen then)
    : m_place(bg_id), m_scripts(std::move(scripts)), m_then(std::move(then))
{
    KeypadLayer::addCallbackFuncNull(this);
    if (auto place = BattleBGLib::create(bg_id)) addChild(std::move(place));
    once(&MenuPictureBookAdvScene::tell);
}

void MenuPictureBookAdvScene::tell()
{
    // Needs at least one script. play() sees to that, as it builds this scene only for a list that
    // is not empty.
    Director::get().push(routes().story(*this, {m_scripts.front()}));
    once(&MenuPictureBookAdvScene::goOn);
}

void MenuPictureBookAdvScene::goOn()
{
    play(*this, m_place, {m_scripts.begin() + 1, m_scripts.end()}, m_then);
}
