/*
 * Fills routes that are still empty with placeholder screens. Places lists plain screens with the
 * name to show and the way back, while fillPlace and fillOverlay handle routes that take arguments
 * or lie over a caller. Closing pops the scene when another lies below it and otherwise changes to
 * the screen of m_back.
 */
#include "ui/StandInScene.h"

#include "core/Sound.h"
#include "ui/WaitSceneChange.h"

namespace {

constexpr struct {
    Routes::Screen Routes::*route;
    const char* name;
    Routes::Screen Routes::*back = &Routes::home;
} Places[] = {
    {&Routes::tutorialGacha, "首次召喚", &Routes::title},
    {&Routes::tutorialMypage, "首頁導覽", &Routes::title},
    {&Routes::eventExtra, "活動"},
    {&Routes::eventExtraAfter, "活動結果"},
    {&Routes::eventRaidTimes, "討伐活動"},
    {&Routes::eventTowerStages, "高塔活動"},
    {&Routes::eventRaid, "討伐活動"},
    {&Routes::eventRaidEntry, "參加討伐活動"},
    {&Routes::eventTower, "高塔活動"},
    {&Routes::eventTowerEntry, "參加高塔活動"},
    {&Routes::eventTowerAfter, "高塔活動結果"},
};

RefPtr<Scene> makePlace(const std::string& name, Routes::Screen Routes::*back = &Routes::home)
{
    auto layer = make<StandInScene>(name, back);
    // The -1 puts the background behind what the constructor has already added.
    layer->addChild(Sprite::create("All/BG/Brown.png"), -1)->setPosition(layer->contentSize().middle());
    return Scene::with(std::move(layer));
}

// The arguments are deduced from the route's type and ignored. Only the pointer to the name is
// kept, so the text has to outlive the route, as a literal does.
template <class... Arguments>
void fillPlace(std::function<RefPtr<Scene>(Arguments...)>& route, const char* name)
{
    if (!route) route = [name](Arguments...) { return makePlace(name); };
}

template <class... Arguments>
void fillOverlay(std::function<RefPtr<Scene>(Layer&, Arguments...)>& route, const char* name)
{
    if (!route)
        route = [name](Layer& caller, Arguments...) {
            return StillScene::over(caller, make<StandInScene>(name));
        };
}

}  // namespace

void StandInScene::fillRoutes()
{
    Routes& all = routes();
    // The entry can be captured by reference because Places lives as long as the program.
    for (const auto& place : Places)
        if (!(all.*place.route)) all.*place.route = [&place] { return makePlace(place.name, place.back); };
    // This takes the title route as it is now, so title must be set before; tutorialStory looks it
    // up when called.
    if (!all.tutorialBattle) all.tutorialBattle = all.title;
    if (!all.tutorialStory) all.tutorialStory = [](int) { return routes().title(); };
    fillPlace(all.eventExtraStages, "活動");
    fillPlace(all.eventRaidStory, "討伐活動");
    fillOverlay(all.actHeal, "回復行動力");
    fillOverlay(all.exploreHaste, "縮短探索時間");
}

StandInScene::StandInScene(const std::string& name, Routes::Screen Routes::*back)
    : Popup({.frame = PopupLib::makeFrame(PopupLib::Frame::Normal),
             .lines = {Sprite::create("All/Npc/ZuzivaveIcon.png"), {name, 24}, {"準備中", 18}}}),
      m_back(back)
{
}

void StandInScene::cancel()
{
    if (Director::get().depth() > 1) {
        Popup::cancel();
        return;
    }
    Sound::playEffect("SE/All/ReturnSelect.wav");
    WaitSceneChange::change(*this, (routes().*m_back)());
}
