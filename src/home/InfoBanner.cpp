/*
 * Opens what a banner points to, chosen by its scene number. open() looks the number up in
 * Targets, where most entries make a scene and pass it to change(), while the info page is pushed
 * over the current screen.
 */
#include "home/InfoBanner.h"

#include "core/Routes.h"
#include "core/Sound.h"
#include "engine/Director.h"
#include "ui/EventScreens.h"
#include "ui/WaitSceneChange.h"

namespace {

void change(Layer& screen, RefPtr<Scene> next)
{
    // Without a scene to go to, the current screen stays.
    if (next) WaitSceneChange::change(screen, std::move(next));
}

// By the scene numbers from 1 on.
constexpr void (*Targets[])(Layer& screen, const _InfoBannerData& banner) = {
    [](auto& screen, auto& banner) { change(screen, routes().draw(banner.gacha_id)); },
    [](auto& screen, auto&) { change(screen, routes().eventQuests()); },
    [](auto& screen, auto&) { change(screen, routes().shop()); },
    [](auto& screen, auto& banner) { Director::get().push(routes().info(screen, banner.info_no)); },
    [](auto& screen, auto&) { change(screen, routes().fate()); },
    [](auto& screen, auto&) { change(screen, routes().eventExtra()); },
    [](auto& screen, auto&) { change(screen, routes().externalLinks()); },
    [](auto& screen, auto&) { change(screen, EventLib::makeAfterScene(EventLib::readAfterData().kind)); },
    [](auto& screen, auto& banner) {
        change(screen, routes().collaboration(banner.img_path, banner.info_no));
    },
};

}  // namespace

RefPtr<Sprite> InfoLib::getBannerImg(const std::string& name)
{
    return Sprite::create(getBanner({.img_path = name}));
}

void InfoLib::open(Layer& screen, const _InfoBannerData& banner)
{
    Sound::playEffect("SE/All/MenuSelect.wav");
    // Number 1 is entry 0. Number 0 wraps round to a huge index, so the one check below turns away
    // both it and numbers past the end, and the tap only makes its sound.
    size_t index = banner.scene_no - 1u;
    if (index < std::size(Targets)) Targets[index](screen, banner);
}
