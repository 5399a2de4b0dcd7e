/*
 * Lists the areas of the country kept in the records, and a tap opens the stages of an area.
 * Country and status are read once, when the screen is made, and decide which sign each entry
 * bears. Two icons lead to the event quests and to the choice of countries.
 */
#include "quest/QuestAreaScene.h"

#include "core/DefineLib.h"
#include "engine/Director.h"
#include "quest/Progress.h"
#include "quest/QuestCountryScene.h"
#include "quest/QuestEventAreaScene.h"
#include "quest/StageLists.h"
#include "ui/Banner.h"
#include "ui/Place.h"

namespace {

RefPtr<Node> makeEntry(const _QuestAreaData& area, bool isNew)
{
    auto banner = Banner::create(QuestLib::getAreaListPath(area.area_id), Banner::Entry);
    auto mark = isNew ? Progress::makeNew() : Progress::makeClear();
    const Size size = mark->drawnSize();
    // The corner is the sign's upper left, measured from that of the banner. For a new sign the
    // height cancels out: at 40 high corner.y is 10, and the middle lands 10 below the banner's
    // upper edge, as it does for any other height.
    const Point corner = isNew ? Point{0, -10 + size.height / 2} : Point{6, -9};
    placeMiddle(*banner, std::move(mark),
                {corner.x + size.width / 2, banner->height() + corner.y - size.height / 2});

    auto drops = Progress::makeDrops(area);
    drops->setScale(0.65f);
    // Measured after the scaling, because the place depends on the size as drawn.
    const Size strip = drops->drawnSize();
    placeMiddle(*banner, std::move(drops),
                {banner->width() - strip.width / 2 - 10, banner->height() - strip.height / 2 - 12});
    return banner;
}

}  // namespace

QuestAreaScene::QuestAreaScene() : QuestTopScene("Quest/BG/Normal.png")
{
    const int32_t country = QuestLib::readSelectCountryData();
    const _UserStatus status = UserLib::readStatusData();
    const bool hasNew = Progress::hasNewStage(status);
    addIcon(Sprite::create("Quest/Icon/Event.png"), Align::Right,
            [country] { return Scene::with(make<QuestEventAreaScene>(country)); });
    MenuItem* countries = addIcon(Sprite::create("Quest/Icon/Country.png"), Align::Left,
                                  [] { return Scene::with(make<QuestCountryScene>()); });
    // Points to another country only. If the new stage lies in the country shown, the entry of its
    // area bears the sign instead.
    if (hasNew && country != status.country_id) {
        auto mark = Progress::makeNew();
        // Multiplies, so that the scale the sign was made with still counts.
        mark->setScale(0.4f * mark->scale());
        placeMiddle(*countries, std::move(mark), {8, countries->height() - 8});
    }
    // At most the area where the player stands is marked as new; the others get the clear sign,
    // and so does that one once its newest stage is cleared.
    addRows<_QuestAreaData>(
        {.collect = [country] { return QuestLib::readAreaData(country); },
         .make = [=](auto& area) { return makeEntry(area, hasNew && area.area_id == status.area_id); },
         .tapped =
             [country](auto& area) {
                 Director::get().replace(stageListOf({.origin = static_cast<uint32_t>(country),
                                                      .area_id = static_cast<uint32_t>(area.area_id),
                                                      .kind = define().DEF_QUEST_KIND_NORMAL}));
             },
         .note = NoQuests},
        20);
}
