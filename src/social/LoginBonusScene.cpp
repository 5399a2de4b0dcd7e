/*
 * Fills a calendar animation with the rewards of seven days, stamps the days gone by, and then
 * lets the animation run. The constructor prepares the pictures and starts two timers, one for the
 * start of the animation and one for accepting taps. From there the ends of the animation's
 * sections lead from "start" over "stamp" to the repeating state, and a tap can jump straight to
 * that. Leaving goes either to the login campaigns or back to the scene below.
 */
#include "social/LoginBonusScene.h"

#include <algorithm>

#include "core/Base.h"
#include "core/KeypadLayer.h"
#include "core/ShareLib.h"
#include "engine/data/Fill.h"
#include "engine/Director.h"
#include "social/LoginCampaignScene.h"
#include "ui/animations/MotionAnim.h"
#include "ui/TapSign.h"
#include "ui/thumbnails/RewardThum.h"

namespace {

enum Id { Calendar = 1, Stamp = 2 };
constexpr float Wait = 0.25f;
constexpr const char* Nothing = "All/Dot.png";

// Of the calendar's pictures, in the order of the days; the last one is today's.
constexpr const char* RewardPlaces[] = {"", "_3", "_7", "_6", "_4", "_2", "_5"};
constexpr const char* RewardToday = "_8";
constexpr int LastDay = static_cast<int>(std::size(RewardPlaces));

// The lower-left corner of a day's stamp, from the middle of the window, and what is added on a tall one.
// That of today is an animation, and larger.
struct Corner {
    float x, y, tall;
};
constexpr Corner Days[] = {{-99, -162, 28}, {-25, -162, 28}, {49, -162, 28}, {-135, -220, 40},
                           {-61, -220, 40}, {13, -220, 40},  {87, -220, 40}};
constexpr Corner Today[] = {{-120, -180, 32}, {-46, -180, 32}, {28, -180, 32}, {-157, -237, 44},
                            {-83, -237, 44},  {-9, -237, 44},  {65, -237, 44}};

Point place(const Corner& corner, Point middle)
{
    // Heights follow the screen's ratio, and tall counts only above 1. With a ratio of 1.2 the
    // first day's y is -162 * 1.2 + 28 = -166.4; with 1 it stays -162.
    const float ratio = Base::getRatio().height;
    return middle + Point{corner.x, corner.y * ratio + (ratio > 1 ? corner.tall : 0)};
}

// The last of five places has the ones. A sign stands before the number, and nothing before that.
void putAmount(Animation& calendar, int firstPlace, int amount)
{
    constexpr int Places = 5;
    // Limited to what five digits can hold; at 99999 all places are taken and no sign is shown.
    int rest = std::clamp(amount, 0, 99999);
    bool isSign = false;
    // Runs from the ones to the left. For 120 from place 1, places 5, 4 and 3 get 0, 2 and 1,
    // place 2 the sign and place 1 the empty picture. An amount of 0 still shows its 0, because
    // the last place is always a digit.
    for (int i = Places - 1; i >= 0; --i, rest /= 10) {
        const bool isDigit = rest > 0 || i == Places - 1;
        const int number = firstPlace + i;
        calendar.replacePicture("Login_36x36" + (number > 1 ? fill("_%d", number) : "") + ".png",
                                isDigit ? fill("All/Number/One/ThumNum/%d.png", rest % 10)
                                : std::exchange(isSign, true) ? Nothing
                                                              : "All/Number/GenericCross.png");
    }
}

}  // namespace

LoginBonusScene::LoginBonusScene()
    : m_day(share().bonusCnt),
      m_calendar(addChild(MotionLib::makeAnim(MotionLib::Motion::LoginBonus, Calendar, this))),
      m_sign(addTapSign(*this))
{
    KeypadLayer::addCallbackFuncNull(this);
    m_calendar->setPosition(contentSize().middle() + Point{0, 32});
    fillIn();
    addStamps();
    once(&LoginBonusScene::play, Wait);
    setTouchEnabled(true);
    // Taps count from half a second on, a quarter after the animation has started, so a tap can't
    // hurry what hasn't begun.
    once(&LoginBonusScene::answer, 2 * Wait);
}

// What there is no record of stays empty.
void LoginBonusScene::fillIn()
{
    if (m_day >= 1 && m_day <= LastDay)
        m_calendar->replacePicture("Login_58x84_8.png", fill("LoginBonus/Common/LoginNumber_%d.png", m_day));
    // Better chests, closed and open.
    if (const int chest = m_day == 5 ? 2 : m_day == 7 ? 3 : 0) {
        m_calendar->replacePicture("Login_142x116.png", fill("All/Treasure/%d.png", chest));
        m_calendar->replacePicture("Login_142x116_2.png", fill("All/Reward/Treasure/Open%d.png", chest));
    }
    const auto putReward = [this](const char* place, const _LoginBonusData& thing) {
        const std::string path = RewardLib::thumPath(thing.kind, static_cast<uint32_t>(thing.pri_id));
        if (!path.empty()) m_calendar->replacePicture(fill("Login_114x118%s.png", place), path);
    };
    for (const _LoginBonusData& thing : LoginBonusLib::readAllData()) {
        if (thing.day < 1 || thing.day > LastDay) continue;
        putReward(RewardPlaces[thing.day - 1], thing);
        // Five pictures a day: day 1 has places 1 to 5, day 7 has 31 to 35, and today's large one
        // 36 to 40. Today's reward is therefore filled in twice, once in its row and once there.
        putAmount(*m_calendar, 5 * (thing.day - 1) + 1, thing.num);
        if (thing.day != m_day) continue;
        putReward(RewardToday, thing);
        putAmount(*m_calendar, 5 * LastDay + 1, thing.num);
    }
}

void LoginBonusScene::addStamps()
{
    // Only the days before today: on day 4 the stamps are on 1, 2 and 3. The limit keeps the index
    // within Days when the count goes beyond 7.
    for (int day = 1; day < std::min(m_day, LastDay + 1); ++day) {
        auto stamp = Sprite::create("LoginBonus/LoginStamp1.png");
        stamp->setAnchor(0, 0);
        stamp->setScale(1.1f / Director::get().contentScale());
        stamp->setPosition(place(Days[day - 1], contentSize().middle()));
        addChild(std::move(stamp));
    }
}

void LoginBonusScene::addStampToday()
{
    if (m_day < 1 || m_day > LastDay) return;
    m_stamp = addChild(makeStruckStamp(Stamp, this, 1));
    m_stamp->setPosition(place(Today[m_day - 1], contentSize().middle()));
}

void LoginBonusScene::animationEnded(int id, const std::string& section)
{
    // The calendar and the stamp report to the same listener and both have a section named
    // "start", so the id has to be checked along with the name.
    if (id == Calendar && section == "start") {
        m_calendar->play("stamp");
        addStampToday();
    } else if (id == Calendar && section == "stamp") {
        finish();
    } else if (id == Stamp && section == "start") {
        m_stamp->play("repeat", true);
    }
}

void LoginBonusScene::touchBegan(const Touch&)
{
    // Clears the flag as it reads it, so of several quick taps one counts; the timer sets it again
    // after a quarter of a second.
    if (!std::exchange(m_answers, false)) return;
    once(&LoginBonusScene::answer, Wait);
    if (m_isDone) return leave();
    finish();
}

void LoginBonusScene::finish()
{
    // Reached from the end of the "stamp" section or from a tap. From here on the next accepted
    // tap leaves.
    m_calendar->play("repeat", true);
    m_isDone = true;
    m_sign->setVisible(true);
}

void LoginBonusScene::leave()
{
    share().loginActionFlg = false;
    m_sign->setVisible(false);
    // The campaigns are pushed on top of this scene, which stays beneath them; with none to show,
    // it takes itself off.
    if (auto campaigns = LoginCampaignScene::open(*this))
        Director::get().push(std::move(campaigns));
    else
        Director::get().pop();
}
