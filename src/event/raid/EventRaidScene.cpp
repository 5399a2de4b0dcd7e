/*
 * Builds the front screen of a raid: the boss with its life, time left and helpers, the player's
 * points, and the buttons that lead to the fight and to the friends' bosses. The constructor
 * copies the user's record into m_boss once, and the windows, isHunting() and watchTime() all work
 * from that copy. When the page stands, a sequence tells the earnings and then starts a check in
 * every frame, which reports a hunt whose time has run out. Whatever needs the server goes through
 * RaidRequests.
 */
#include "event/raid/EventRaidScene.h"

#include "core/DefineLib.h"
#include "core/StillScene.h"
#include "core/Time.h"
#include "engine/data/Fill.h"
#include "engine/Director.h"
#include "event/raid/EventRaidFriendScene.h"
#include "event/raid/RaidFrames.h"
#include "event/raid/RaidRequests.h"
#include "ui/LayoutLib.h"
#include "ui/NumberLib.h"
#include "ui/NumberTimeLib.h"
#include "ui/Place.h"
#include "ui/popups/Popup.h"

EventRaidScene::EventRaidScene()
    : EventTopScene(EventLib::readData(), Until::Ends), m_boss(EventRaidLib::readUserData())
{
    showPage({{makeBossWindow()},
              {EventRaidLib::makePointWindow(m_boss.assist_pt)},
              {makeButtons()},
              {makeDrawBanner()}});
    // When isOpen() says no, the page stays as built: no earnings are told and no time limit is
    // watched.
    if (!isOpen()) return;
    // The watch comes last in the sequence, so watchTime() cannot put up its message before
    // tellEarnings() has had its turn.
    run(Actions::sequence({Actions::delay(0.25f), StillScene::step([this] { tellEarnings(); }),
                           Actions::call([this](Node*) { everyFrame(&EventRaidScene::watchTime); })}));
}

RefPtr<Node> EventRaidScene::makeBossWindow() const
{
    using LayoutLib::Window;
    auto window = LayoutLib::makeWindow(Window::Wood, Pixels{633, 176});
    auto ribbon = Sprite::create("Event/Raid/Ribbon.png");
    placeMiddle(*ribbon, makeText("BOSS情報", 11, {255, 255, 0}),
                ribbon->contentSize().middle() + Point{0, 3});
    auto plate = LayoutLib::makeWindow(Window::Brown, Pixels{580, 112});

    const auto number = [](int64_t value) { return NumberLib::makeSmallNum(value); };
    auto life = makeColumn({{sideBySide({Sprite::create("All/Label/Lv2.png"), number(m_boss.lv)}, 4)},
                            {EventRaidLib::makeLife(m_boss.hp, m_boss.hp_max)},
                            {EventRaidLib::makeLifeBar(m_boss.hp, m_boss.hp_max)}},
                           4, Align::Left);
    auto help = makeColumn(
        {{Sprite::create("Event/Raid/Label/TimeLimit.png")},
         {NumberTimeLib::create(Time::getDiffTime(m_boss.end_date), true)},
         {sideBySide({number(m_boss.friend_cnt), Sprite::create("Event/Raid/Label/AssistNum.png")}, 4)}},
        5);
    const Point middle = plate->contentSize().middle();
    // The factors multiply half of the plate's width, so the life is centred at 32.5% of the width
    // and the time limit at 81%.
    placeMiddle(*plate, std::move(life), {middle.x * 0.65f, middle.y});
    placeMiddle(*plate, std::move(help), {middle.x * 1.62f, middle.y});
    placeMiddle(*window, std::move(plate), window->contentSize().middle() - Point{0, 5});

    auto block = Node::create();
    // The ribbon sits astride the window's edge. With a window 90 high and a ribbon 20 high the
    // block is 100 high and the ribbon's centre lies at 90, just where the window ends.
    block->setContentSize({window->width(), window->height() + ribbon->height() / 2});
    placeCorner(*block, std::move(window), {0, 0});
    // Worked out before the call, because the ribbon is moved away in the same argument list,
    // whose order of evaluation is not fixed.
    const float ribbonY = block->height() - ribbon->height() / 2;
    placeMiddle(*block, std::move(ribbon), {block->width() / 2, ribbonY});
    return block;
}

RefPtr<Node> EventRaidScene::makeButtons()
{
    auto face = Sprite::create("Event/Raid/Button/Attack.png");
    auto cost = sideBySide({Sprite::create("Quest/Stage/ActLabel.png"),
                            NumberLib::makeSmallNum(EventRaidLib::readStageData().act)},
                           4);
    placeMiddle(*face, std::move(cost), {face->width() / 2, 14});
    return sideBySide(
        {Block(makeButton(std::move(face), [this] { attack(); })).node,
         Block(makeButton(Sprite::create("Event/Raid/Button/Assist.png"),
                          [] { Director::get().replace(Scene::with(make<EventRaidFriendScene>())); }))
             .node},
        4);
}

bool EventRaidScene::isHunting() const
{
    // An end_date of 0 stands for no hunt. With exactly 0 left the hunt counts as over.
    return m_boss.end_date != 0 && Time::getDiffTime(m_boss.end_date) > 0;
}

void EventRaidScene::attack()
{
    // A running hunt already has its boss and goes straight to the choice of time. Otherwise the
    // server is asked for a boss first, and the same choice follows.
    if (isHunting())
        Director::get().replace(routes().eventRaidTimes());
    else
        RaidRequests::start(*this);
}

// Told once.
void EventRaidScene::tellEarnings()
{
    const _UserEventRaidIncentive earned = EventRaidLib::takeUserIncentiveData();
    if (earned.cnt < 1) return;
    showPopup(*this,
              {.lines = {{fill("%s等好友（們）\n已討伐成功了！", earned.name), 13},
                         {fill("支援成功次數 %d 回", earned.cnt), 13},
                         {fill("已獲得%s x %d", define().DEF_NAME_POINT_EVENT_RAID, earned.assist_pt), 13}}});
}

// Speaks up only when the time left has fallen below 0. RaidRequests keeps the end_date that was
// still in the record after the last report of an escape. If it equals this one, the server has
// already been told about this very limit.
void EventRaidScene::watchTime()
{
    // The end of the event is no defeat.
    if (m_boss.end_date == 0 || Time::getDiffTime(m_boss.end_date) >= 0 || hasEnded()) return;
    // Whoever's clock is fast is told once.
    if (m_boss.end_date == RaidRequests::stillRunsUntil()) return;
    // The condition stays true in later frames, so without this each of them would ask for another
    // popup.
    stop(&EventRaidScene::watchTime);
    sayThatItEscaped();
}

// The back key leaves the old boss on the screen until the next visit.
void EventRaidScene::sayThatItEscaped()
{
    showPopup(*this, {.lines = {{"超過時間限制，討伐失敗了", 14},
                                {fill("被支援的好友討伐成功之後\n將可獲得讓戰鬥時間限制\n延長的%s",
                                      define().DEF_NAME_POINT_EVENT_RAID),
                                 11}},
                      .buttons = {{PopupLib::ClosePicture, [](Popup& popup) { RaidRequests::giveUp(popup); },
                                   "SE/All/ReturnSelect.wav"}}});
}
