/*
 * Lists the possible helpers and adds the one tapped to the quest choice. That choice is what
 * links the screens: it comes in with the stage, gets its helper_id here and goes on whole to the
 * choice of a party. On the way back it serves to find the stage list again.
 */
#include "quest/QuestFriendScene.h"

#include "core/DefineLib.h"
#include "core/Routes.h"
#include "core/Sound.h"
#include "engine/Director.h"
#include "quest/StageLists.h"
#include "records/quest/QuestLib.h"
#include "ui/Column.h"
#include "ui/lists/PlayerRow.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"

QuestFriendScene::QuestFriendScene(const QuestChoice& choice) : m_choice(choice)
{
    addHeader();
    addFooter();
    addBackBar(ReturnLib::Length::Long, "QuestLabel.png", Align::Left);
    // Shows how many helpers there are against the sum of both limits: with limits of 20 and 10
    // the box counts towards 30.
    const auto count = static_cast<int64_t>(QuestLib::readHelpUser().size());
    addToBar(NumberLib::makeBlackBox(
        NumberLib::NumBox, count, define().DEF_BATTLE_FRIEND_LIST_MAX + define().DEF_BATTLE_NORMAL_LIST_MAX));
    addHint("請選擇一起參加戰鬥的幫手\n若選擇好友當幫手，就能使用幫手的領隊技能 ", 2);
    addRows<_QuestHelpUser>({.collect = [] { return QuestLib::readHelpUser(); },
                             .make = [this](auto& helper) { return makeEntry(helper); },
                             .tapped =
                                 [this](auto& helper) {
                                     // Set before the route is called, because the party screen
                                     // looks the helper up by this id.
                                     m_choice.helper_id = static_cast<uint32_t>(helper.own_id);
                                     Director::get().replace(routes().partyChoice(m_choice));
                                 }},
                            18);
}

RefPtr<Node> QuestFriendScene::makeEntry(const _QuestHelpUser& helper)
{
    // Wraps a maker of screens rather than a finished screen, so that the details are built at the
    // press and both thumbnails share the sound.
    const auto details = [this](auto makeScreen) {
        return bind(this, [this, makeScreen = std::move(makeScreen)] {
            Sound::playEffect("SE/All/ContentSelect.wav");
            open(makeScreen());
        });
    };
    auto glory =
        sideBySide({Sprite::create("All/Icon/Glory.png"), NumberLib::makeSmallSign(NumberLib::Sign::Plus),
                    NumberLib::makeSmallNum(helper.sp)});
    constexpr float NameWidth = 92;
    auto name = makeText(helper.name, 10, Black);
    // Fills the name up to 92, so that the glory begins at the same place in each row: a name 60
    // wide gets a gap of 32. Names too long for that keep a gap of 2 and push the glory to the
    // right.
    const float gap = std::max(2.0f, NameWidth - name->width());
    auto row = makePlayerRow({.leader = helper.leader,
                              .upper = sideBySide({std::move(name), std::move(glory)}, gap),
                              .lower = makePlayerStatus(helper.leader, 12),
                              .charaPressed = details([own_id = helper.own_id] {
                                  // All of them, from this one on.
                                  std::vector<_DetailData> leaders;
                                  // The helpers are read again at the press. Should this one no
                                  // longer be among them, the details begin with the first.
                                  size_t index = 0;
                                  for (const _QuestHelpUser& one : QuestLib::readHelpUser()) {
                                      // Taken before the push, the size is the index that this
                                      // leader is about to get.
                                      if (one.own_id == own_id) index = leaders.size();
                                      leaders.push_back(one.leader);
                                  }
                                  return routes().charaDetail(index, leaders, true);
                              }),
                              .weaponPressed = details([leader = helper.leader] {
                                  return routes().weaponDetail(0, {leader}, true);
                              })});
    if (!helper.friend_flg) return row;
    auto badge = Sprite::create("Quest/Icon/Friend.png");
    // The badge sticks out by 16 at the right and by half its height at the top.
    const Point corner{row->width() - badge->width() + 16, row->height() - badge->height() / 2};
    placeCorner(*row, std::move(badge), corner);
    return row;
}

void QuestFriendScene::goBack()
{
    // There may be no list for the choice; then this screen stays.
    if (auto list = stageListOf(m_choice)) Director::get().replace(std::move(list));
}
