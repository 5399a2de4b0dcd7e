/*
 * Shows the player's status at the top of a screen and counts recovering action points on by
 * itself. showStatus() reads the status and rebuilds everything on the background; afterwards
 * recover() runs each second and redraws only the action part through showAction(). Both work on
 * m_status, a copy that recover() changes without storing it. While the bar is touched, a window
 * with the missing experience is visible.
 */
#include "ui/bars/HeaderLib.h"

#include <algorithm>

#include "core/Base.h"
#include "core/DefineLib.h"
#include "core/Routes.h"
#include "core/Sound.h"
#include "engine/Clock.h"
#include "engine/data/Fill.h"
#include "engine/Director.h"
#include "ui/bars/Bar.h"
#include "ui/LayoutLib.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/WaitSceneChange.h"

namespace {

constexpr int Priority = -129;
constexpr float StatusScale = 0.9f;

// A picture of which only the filled part shows.
RefPtr<Sprite> makeFilled(const std::string& path, float rate)
{
    // Cuts off the right part instead of squeezing the picture: a rate of 0.25 leaves its left
    // quarter.
    auto bar = Sprite::create(path);
    bar->setPiece({0, 0, bar->width() * rate, bar->height()});
    return bar;
}

float experienceRate(const _UserStatus& status)
{
    // Counts from the start of the current level, which is 0 at level 1. With now_lv_exp 100,
    // next_exp 300 and exp 150, the bar stands for 50 out of 200.
    float from = status.lv > 1 ? static_cast<float>(status.now_lv_exp) : 0;
    float span = static_cast<float>(status.next_exp) - from;
    // The last level has no next one.
    return span > 0 ? Base::getBarRatio(static_cast<float>(status.exp) - from, span) : 1;
}

}  // namespace

HeaderLib::HeaderLib()
{
    setTouchPriority(Priority);
    setTouchEnabled(true);
    m_background = addChild(Bar::make("All/Header/DefaultBG.png"));
    setContentSize(m_background->contentSize());
    showStatus();
}

void HeaderLib::showStatus()
{
    m_background->removeAllChildren();
    // The old node went with the other children, and showAction() would otherwise hand a stale
    // pointer to removeChild().
    m_action = nullptr;
    m_status = UserLib::readStatusData();
    m_recoversFrom = m_status.rcvr_time;
    // Comes before showAction() and recover(), which use the places and the countdown text set
    // here.
    makeStatus();
    makeMenuButton();
    makeExperienceWindow();
    showAction();
    // Scheduled before the direct call, because recover() stops the timer itself when the points
    // are full. The other way round the timer would be started after that stop.
    every(&HeaderLib::recover, 1);
    recover();
}

void HeaderLib::makeStatus()
{
    Node* bar = m_background;
    auto rank = Sprite::create("All/Label/Rank.png");
    Size rankSize = rank->contentSize();
    // The label ends at x = 28 whatever its width, and the level follows from there.
    Node* label = placeCorner(*bar, std::move(rank), {28 - rankSize.width, height() - rankSize.height - 6});
    float line = label->position().y;
    auto level = NumberLib::makeSmallNum(m_status.lv);
    level->setScale(StatusScale);
    Node* levelPlace = placeCorner(*bar, std::move(level), {label->position().x + rankSize.width, line});

    Point bars{label->position().x, rankSize.height + 14};
    Node* under = placeCorner(*bar, Sprite::create("All/Header/ExpUnderBar.png"), {bars.x, bars.y});
    placeCorner(*bar, makeFilled("All/Header/ExpBar.png", experienceRate(m_status)), {bars.x, bars.y});

    constexpr float NameRoom = 64, Gap = 3;
    Node* name = placeCorner(*bar, makeText(m_status.name, 10, Brown), {levelPlace->position().x + 20, line});
    // Long names shrink to 61 wide, so one of 122 gets scale 0.5, and short ones keep their size.
    // The lower bound of 1 prevents a division by zero for an empty name.
    name->setScale(std::min(1.0f, (NameRoom - Gap) / std::max(name->width(), 1.0f)));
    Node* action =
        placeCorner(*bar, Sprite::create("All/Header/Action.png"), {name->position().x + NameRoom, line});
    // Kept as members because showAction() draws here again after each recovery.
    m_actionPlace = {action->position().x + action->width(), line};
    m_actionBarPlace = {bars.x + under->width() + 4, bars.y};
    placeCorner(*bar, Sprite::create("All/Header/ActUnderBar.png"), {m_actionBarPlace.x, bars.y});
    m_countdown = placeCorner(*bar, makeText("00:00", 10, Brown), {Director::get().winSize().width - 98, 32});

    Bar::Counter counters[] = {{"All/Icon/Lomix.png", m_status.lomix},
                               {"All/Icon/Glory.png", m_status.sp},
                               {"All/Icon/Gold.png", m_status.money}};
    Pixels size{152, 29};
    Bar::addCounters(*bar, counters, size, {bars.x + 4, bars.y + under->height() - 24});
}

void HeaderLib::makeMenuButton()
{
    auto button = MenuItem::create("All/Header/MenuButton.png", bind(this, &HeaderLib::openMenu));
    button->setPosition(width() - button->width() / 2, height() / 3 + 2);
    m_background->addChild(Menu::create({std::move(button)}))->setTouchPriority(Priority - 1);
}

void HeaderLib::makeExperienceWindow()
{
    auto window = LayoutLib::makeWindow(LayoutLib::Window::KhakiBlack, Pixels{279, 113});
    // Hangs below the bar: its upper edge lies 4 under the bar's lower one.
    window->setPosition(74, -window->height() / 2 - 4);
    window->setVisible(false);
    // The last level has no next one.
    const int32_t needed = m_status.next_exp - m_status.exp;
    const auto add = [&](const std::string& text, float size, Point place) {
        window->addChild(makeText(text, size))->setPosition(place);
    };
    // With next_exp 300 and exp 150 it names 150; at zero or less it says that the highest level
    // is reached.
    if (needed > 0) {
        add("距下個角色等級尚有", 12, {64, window->height() - 14});
        add(fill("%d", needed), 14, {72, window->height() - 34});
    } else {
        add("已達最高角色等級", 12, window->contentSize().middle());
    }
    m_experience = m_background->addChild(std::move(window));
}

void HeaderLib::showAction()
{
    // Only this node is exchanged, so the rest of the bar, with its countdown and open window,
    // stays as it is.
    m_background->removeChild(m_action);
    m_action = m_background->addChild(Node::create());
    auto now = NumberLib::makeSmallNum(m_status.act);
    auto slash = NumberLib::makeSmallSign(NumberLib::Sign::Slash);
    auto most = NumberLib::makeSmallNum(m_status.act_max);
    now->setScale(StatusScale);
    most->setScale(StatusScale);
    // The pen moves right by the width of each piece, so the row closes up for any number of
    // digits.
    Point pen = m_actionPlace;
    pen.x += placeCorner(*m_action, std::move(now), pen)->width();
    pen.x += placeCorner(*m_action, std::move(slash), {pen.x, pen.y - 1})->width();
    placeCorner(*m_action, std::move(most), pen);
    auto caption = makeText("剩餘時間", 8, Brown);
    pen.x += caption->width() / 2 + 4;
    placeCorner(*m_action, std::move(caption), pen);

    // What exceeds the maximum lies over the full bar in gray.
    float rate =
        m_status.act_max > 0 ? static_cast<float>(m_status.act) / static_cast<float>(m_status.act_max) : 0;
    const char* picture = "All/Header/ActBar.png";
    placeCorner(*m_action, makeFilled(picture, std::clamp(rate, 0.0f, 1.0f)),
                {m_actionBarPlace.x, m_actionBarPlace.y});
    // 150 points of 100 give a rate of 1.5: a full bar with its left half in gray. Below the
    // maximum this piece has no width.
    auto over = makeFilled(picture, std::clamp(rate - 1, 0.0f, 1.0f));
    over->setColor({166, 166, 166});
    placeCorner(*m_action, std::move(over), {m_actionBarPlace.x, m_actionBarPlace.y});
}

// The points that come while the bar is shown are its own: the server tells the status.
void HeaderLib::recover()
{
    int64_t span = define().DEF_USER_ACT_RECOVERY_TIME;
    // A span below 1 also ends here, before it could be a divisor in the remainder below.
    if (m_status.act >= m_status.act_max || span < 1) {
        m_countdown->setText("00:00");
        stop(&HeaderLib::recover);
        return;
    }
    int64_t now = Clock::now();
    // Never negative, even if the clock stands before the time from which recovery counts.
    int64_t elapsed = std::max<int64_t>(now - m_recoversFrom, 0);
    int64_t remaining = span - elapsed % span;
    // With a span of 300 and 700 elapsed, the points for 700 are added, the start moves to 100
    // before now, and 200 remain, shown as 03:20. Moving the start keeps the same time from being
    // counted twice.
    if (elapsed >= span) {
        m_status.act = static_cast<int16_t>(UserLib::actAfterRecoveryNum(m_status, elapsed));
        m_recoversFrom = now - elapsed % span;
        // Shows 00:00 at once; the next call finds the points full and stops the timer.
        if (m_status.act >= m_status.act_max) remaining = 0;
        showAction();
    }
    m_countdown->setText(fill("%02d:%02d", remaining / 60, remaining % 60));
}

bool HeaderLib::takesTouch(const Touch& touch) const
{
    // Only the bar itself counts, not the experience window that hangs below it.
    return m_background->boundingBox().contains(touch.in(*this));
}

void HeaderLib::touchBegan(const Touch&)
{
    m_experience->setVisible(true);
}

void HeaderLib::touchEnded(const Touch&)
{
    m_experience->setVisible(false);
}

void HeaderLib::openMenu(MenuItem* button)
{
    // Keeps a second tap from asking for the menu again while the screen changes.
    button->setEnabled(false);
    Sound::playEffect("SE/All/MenuSelect.wav");
    WaitSceneChange::change(*scene()->layer(), routes().menu());
}
