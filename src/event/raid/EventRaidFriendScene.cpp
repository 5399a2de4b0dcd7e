#include "event/raid/EventRaidFriendScene.h"

#include "core/DefineLib.h"
#include "core/Sound.h"
#include "core/Time.h"
#include "engine/data/Fill.h"
#include "engine/Director.h"
#include "event/raid/EventRaidFriendCharaScene.h"
#include "event/raid/RaidFrames.h"
#include "event/raid/RaidRequests.h"
#include "ui/LayoutLib.h"
#include "ui/NumberLib.h"
#include "ui/NumberTimeLib.h"
#include "ui/Place.h"
#include "ui/thumbnails/CharaThum.h"

namespace {

RefPtr<Node> makeLine(RefPtr<Node> left, RefPtr<Node> right)
{
    constexpr float Edge = 5;
    auto window = LayoutLib::makeWindow(LayoutLib::Window::Brown, Pixels{340, 32});
    const float middle = window->height() / 2, leftX = Edge + left->width() / 2,
                rightX = window->width() - Edge - right->width() / 2;
    placeMiddle(*window, std::move(left), {leftX, middle});
    placeMiddle(*window, std::move(right), {rightX, middle});
    return window;
}

}  // namespace

EventRaidFriendScene::EventRaidFriendScene() : EventListScene(routes().eventRaid)
{
    addHeader();
    addFooter();
    addBackBar(ReturnLib::Length::Long, "FriendLabel.png", Align::Left);
    auto refresh = MenuItem::create("Event/Raid/Button/Update.png", bind(this, [this] {
                                        Sound::playEffect("SE/All/ContentSelect.wav");
                                        RaidRequests::refreshFriends(*this);
                                    }));
    addToBar(std::move(refresh), Align::Right);
    addHint(fill("被支援的好友擊敗BOSS之後，可獲得%s", define().DEF_NAME_POINT_EVENT_RAID));
    addRows<_EventRaidAssistData>(
        {.collect = EventRaidLib::readAllAssistListData,
         .make = [this](auto& boss) { return makeEntry(boss); },
         .tapped =
             [](auto& boss) { Director::get().replace(Scene::with(make<EventRaidFriendCharaScene>(boss))); },
         .isOff = [](auto& boss) { return boss.user.chara.chara_id != 0; },
         .note = "找不到可以支援的好友"},
        12);
}

RefPtr<Node> EventRaidFriendScene::makeEntry(const _EventRaidAssistData& boss)
{
    constexpr float Edge = 8, Gap = 4;
    auto entry = LayoutLib::makeWindow(LayoutLib::Window::CreamFrame, Pixels{621, 152});
    const float middle = entry->height() / 2;
    float x = Edge;
    for (const _DetailData* pair : {&boss.owner, &boss.user}) {
        auto button = makeDetailButton(*pair);
        const float width = button->width();
        placeButton(*entry, std::move(button), {x + width / 2, middle});
        x += width + Gap;
    }

    auto level = sideBySide({Sprite::create("All/Label/Boss.png"), Sprite::create("All/Label/Lv2.png"),
                             NumberLib::makeSmallNum(boss.boss_lv)},
                            3);
    auto life = NumberLib::makeRow({NumberLib::makeSmallNum(boss.boss_hp),
                                    NumberLib::makeSmallSign(NumberLib::Sign::Slash),
                                    NumberLib::makeSmallNum(boss.boss_hp_max)});
    auto lines = makeColumn({{makeLine(std::move(level), makeText(boss.name, 10, Black))},
                             {makeLine(Sprite::create("All/Label/Hp2.png"), std::move(life))},
                             {makeLine(Sprite::create("Event/Raid/Label/TimeLimit.png"),
                                       NumberTimeLib::create(Time::getDiffTime(boss.end_date), true))}},
                            Gap);
    const float linesX = (x + entry->width() - Edge) / 2;
    placeMiddle(*entry, std::move(lines), {linesX, middle});
    if (boss.user.chara.chara_id)
        placeMiddle(*entry, Sprite::create("Event/Raid/Icon/Assist.png"),
                    {entry->width() - 24, entry->height() - 4});
    return entry;
}

RefPtr<MenuItem> EventRaidFriendScene::makeDetailButton(const _DetailData& pair)
{
    auto button = MenuItem::create(CharaLib::makeThum(pair.chara), bind(this, [this, pair] {
                                       Sound::playEffect("SE/All/ContentSelect.wav");
                                       open(routes().charaDetail(0, {pair}, true));
                                   }));
    button->setEnabled(pair.chara.chara_id != 0);
    return button;
}
