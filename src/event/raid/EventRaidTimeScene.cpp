/*
 * Lists the offers of longer battle time for a raid and carries the chosen one on to the choice of
 * a helper. The points are read once into m_points, which both the window above the list and the
 * test of what the player can pay use. Nothing is paid here: choose() only passes the offer's
 * time_id along with the ids of the raid's stage.
 */
#include "event/raid/EventRaidTimeScene.h"

#include "core/DefineLib.h"
#include "engine/data/Fill.h"
#include "engine/Director.h"
#include "event/raid/RaidFrames.h"
#include "records/quest/QuestChoice.h"
#include "ui/LayoutLib.h"
#include "ui/Place.h"

using LayoutLib::Window;

EventRaidTimeScene::EventRaidTimeScene()
    : EventListScene(routes().eventRaid), m_points(EventRaidLib::readUserData().assist_pt)
{
    addHeader();
    addFooter();
    addBackBar(ReturnLib::Length::Long, "TimeLabel.png", Align::Left);
    addBelow(EventRaidLib::makePointWindow(m_points));
    addHint(fill("使用%s之後，戰鬥的時間限制可以延長", define().DEF_NAME_POINT_EVENT_RAID));
    addRows<_EventRaidTimeData>({.collect =
                                     [] {
                                         // The first one is to fight without.
                                         std::vector<_EventRaidTimeData> offers =
                                             EventRaidLib::readAllTimeData();
                                         // The blank record goes in front of the real offers, and
                                         // makeEntry() words any offer of 0 points or less as not
                                         // used.
                                         offers.insert(offers.begin(), _EventRaidTimeData());
                                         return offers;
                                     },
                                 .make = [this](auto& offer) { return makeEntry(offer); },
                                 .tapped = [this](auto& offer) { choose(offer); },
                                 .isOff = [this](auto& offer) { return offer.point > m_points; }},
                                8);
}

RefPtr<Node> EventRaidTimeScene::makeEntry(const _EventRaidTimeData& offer) const
{
    constexpr int FramesPerSecond = 60;
    constexpr Color Ink{110, 98, 70};
    auto entry = LayoutLib::makeWindow(Window::CreamFrame, Pixels{563, 106});
    const float middle = entry->height() / 2;
    auto bulb = Sprite::create("Event/Raid/LightBulb.png");
    // Positions are taken from the bulb's width before the bulb is moved into the entry.
    const float bulbX = 6 + bulb->width() / 2, textX = bulbX + bulb->width() / 2 + 6;
    placeMiddle(*entry, std::move(bulb), {bulbX, middle + 2});

    auto price = LayoutLib::makeWindow(Window::Brown, Pixels{116, 34});
    placeMiddle(*price, EventRaidLib::makePoints(offer.point), price->contentSize().middle());
    // The text gets what is left between the bulb and the price. With an entry 280 wide, a price
    // 58 wide and textX at 40, priceX is 243 and room is 174.
    const float priceX = entry->width() - 8 - price->width() / 2, room = priceX - price->width() / 2 - textX;
    placeMiddle(*entry, std::move(price), {priceX, middle});

    // The division is one of whole numbers, so 150 frames are shown as about 2 seconds.
    const std::string text =
        offer.point <= 0 ? "不使用"
                         : fill("將戰鬥的時間限制延長%d(約%d秒)", offer.frame, offer.frame / FramesPerSecond);
    placeMiddle(*entry, makeText(text, 9, Ink, {room - 4, 0}, Align::Left), {textX + room / 2, middle});
    // The same comparison as isOff in the constructor, so the two must change together. An offer
    // that costs exactly m_points can still be had.
    if (offer.point > m_points)
        placeMiddle(*entry, Sprite::create("Event/Raid/Icon/Short.png"),
                    {entry->width() - 22, entry->height() - 4});
    return entry;
}

void EventRaidTimeScene::choose(const _EventRaidTimeData& offer)
{
    const _EventRaidStageData stage = EventRaidLib::readStageData();
    Director::get().replace(routes().helperChoice({.area_id = stage.area_id,
                                                   .stage_id = stage.stage_id,
                                                   .kind = define().DEF_QUEST_KIND_EVENT_RAID,
                                                   .time_id = offer.time_id}));
}
