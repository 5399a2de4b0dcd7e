/*
 * Lists the countries, highest id first, and locks those beyond the one the player has reached. A
 * tap does not hand the country on but stores it in the records, from which the area screen reads
 * it.
 */
#include "quest/QuestCountryScene.h"

#include "core/UserLib.h"
#include "engine/Director.h"
#include "records/quest/QuestLib.h"
#include "records/Sort.h"
#include "ui/LayoutLib.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"

namespace {

RefPtr<Node> makeEntry(const _QuestCountryData& country, bool isLocked)
{
    auto window = LayoutLib::makeWindow(LayoutLib::Window::CreamFrame, LayoutLib::CreamFrameLong);
    Node* icon = placeMiddle(*window, Sprite::create("Quest/Icon/CountryIcon.png"), {26, 26});
    if (isLocked)
        placeMiddle(*icon, Sprite::create("All/Icon/Lock.png"), icon->contentSize().middle() + Point{-6, 4});
    const Point middle = window->contentSize().middle() + Point{0, 2};
    Node* label = placeMiddle(*window, Sprite::create("Quest/Label/Chapter.png"), middle);
    auto number = NumberLib::makeBigNum(country.country_id, false);
    // Puts the number 2 to the right of the label. Two middles lie half of both widths apart, so a
    // label 80 wide and a number 20 wide give 50 + 2 = 52 from the middle.
    const float x = middle.x + (label->width() + number->width()) / 2 + 2;
    placeMiddle(*window, std::move(number), {x, middle.y});
    return window;
}

}  // namespace

QuestCountryScene::QuestCountryScene() : QuestTopScene("Quest/BG/Normal.png")
{
    // One test serves both the lock sign and isOff, so that the two cannot disagree. With country
    // 3 reached, 3 is open and 4 is locked.
    const auto isLocked = [reached = static_cast<uint32_t>(UserLib::readStatusData().country_id)](
                              auto& country) { return country.country_id > reached; };
    addRows<_QuestCountryData>(
        {.collect =
             [] {
                 return sorted(QuestLib::readCountryData(), &_QuestCountryData::country_id,
                               Order::Descending);
             },
         .make = [isLocked](auto& country) { return makeEntry(country, isLocked(country)); },
         .tapped =
             [](auto& country) {
                 // Has to be written before the next screen is made, because that one reads the
                 // country while it is being built.
                 QuestLib::writeSelectCountryData(static_cast<int32_t>(country.country_id));
                 Director::get().replace(routes().quests());
             },
         .isOff = isLocked},
        20);
}
