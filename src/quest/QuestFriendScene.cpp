#include "quest/QuestFriendScene.h"

#include <algorithm>

#include "core/DefineLib.h"
#include "core/Routes.h"
#include "core/Sound.h"
#include "engine/Director.h"
#include "quest/StageLists.h"
#include "records/QuestLib.h"
#include "records/SkillLib.h"
#include "ui/CharaThum.h"
#include "ui/Column.h"
#include "ui/LayoutLib.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/WeaponThum.h"

namespace {

// A labelled number.
void addValue(Node& window, const char* label, int64_t value, float x)
{
    auto pair = sideBySide({Sprite::create(label), NumberLib::makeSmallNum(value)}, 4);
    const float middle = x + pair->width() / 2;
    placeMiddle(window, std::move(pair), {middle, window.height() / 2});
}

}  // namespace

QuestFriendScene::QuestFriendScene(const QuestChoice& choice) : m_choice(choice)
{
    addHeader();
    addFooter();
    addBackBar(ReturnLib::Length::Long, "QuestLabel.png", Align::Left);
    const auto count = static_cast<int64_t>(QuestLib::readHelpUser().size());
    addToBar(NumberLib::makeBlackBox(
        NumberLib::NumBox, count, define().DEF_BATTLE_FRIEND_LIST_MAX + define().DEF_BATTLE_NORMAL_LIST_MAX));
    addHint("請選擇一起參加戰鬥的幫手\n若選擇好友當幫手，就能使用幫手的領隊技能 ", 2);
    addRows<_QuestHelpUser>({.collect = [] { return QuestLib::readHelpUser(); },
                             .make = [this](auto& helper) { return makeEntry(helper); },
                             .tapped =
                                 [this](auto& helper) {
                                     m_choice.helper_id = static_cast<uint32_t>(helper.own_id);
                                     Director::get().replace(routes().partyChoice(m_choice));
                                 }},
                            18);
}

RefPtr<Node> QuestFriendScene::makeEntry(const _QuestHelpUser& helper)
{
    const auto& [chara, weapon] = helper.leader;
    const bool hasBonus = SkillLib::isWeaponEclsSkill(weapon, chara);
    const auto details = [this](auto makeScreen) {
        return bind(this, [this, makeScreen = std::move(makeScreen)] {
            Sound::playEffect("SE/All/ContentSelect.wav");
            open(makeScreen());
        });
    };
    auto entry = Sprite::create("All/Frame/ListButton.png");
    const float middle = entry->height() / 2 + 2;

    auto face = CharaLib::makeThum(chara);
    float x = face->width() / 2 - 8;
    const float step = face->width();
    placeButton(*entry, MenuItem::create(std::move(face), details([own_id = helper.own_id] {
                                             // All of them, from this one on.
                                             std::vector<_DetailData> leaders;
                                             size_t index = 0;
                                             for (const _QuestHelpUser& one : QuestLib::readHelpUser()) {
                                                 if (one.own_id == own_id) index = leaders.size();
                                                 leaders.push_back(one.leader);
                                             }
                                             return routes().charaDetail(index, leaders, true);
                                         })),
                {x, middle});
    x += step;
    placeButton(*entry,
                MenuItem::create(WeaponLib::makeThum(weapon, hasBonus), details([leader = helper.leader] {
                                     return routes().weaponDetail(0, {leader}, true);
                                 })),
                {x, middle})
        ->setEnabled(chara.weapon_uid);
    x += step / 2 + 4;

    constexpr float Left = 6;
    auto makeWindow = [] { return LayoutLib::makeWindow(LayoutLib::Window::Brown, LayoutLib::BrownMedium); };
    auto upper = makeWindow();
    auto name = makeText(helper.name, 10, Black);
    const float nameX = Left + name->width() / 2;
    placeMiddle(*upper, std::move(name), {nameX, upper->height() / 2});
    auto glory =
        sideBySide({Sprite::create("All/Icon/Glory.png"), NumberLib::makeSmallSign(NumberLib::Sign::Plus),
                    NumberLib::makeSmallNum(helper.sp)});
    const float gloryX = Left + 92 + glory->width() / 2;
    placeMiddle(*upper, std::move(glory), {gloryX, upper->height() / 2});
    placeCorner(*entry, std::move(upper), {x, middle + 3});

    auto lower = makeWindow();
    addValue(*lower, "All/Label/At.png", DetailLib::getViewStatusNum(1, helper.leader, hasBonus), Left);
    addValue(*lower, "All/Label/Hp.png", DetailLib::getViewStatusNum(2, helper.leader, hasBonus), Left + 70);
    const float lowerY = middle - 1 - lower->height();
    placeCorner(*entry, std::move(lower), {x, lowerY});
    if (helper.friend_flg) {
        auto mark = Sprite::create("Quest/Icon/Friend.png");
        const Point corner{entry->width() - mark->width() + 16, entry->height() - mark->height() / 2};
        placeCorner(*entry, std::move(mark), corner);
    }
    return entry;
}

void QuestFriendScene::goBack()
{
    if (auto list = stageListOf(m_choice)) Director::get().replace(std::move(list));
}
