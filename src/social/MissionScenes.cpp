/*
 * Lists missions, hands out the reward of those achieved, and shows the progress by category. The
 * three screens replace one another instead of stacking up: the open missions lead to the
 * categories, a category leads to its missions, and each goBack() builds the screen before it.
 * Both mission lists share addMissions() and press(), where a category id of 0 stands for the
 * uncollected missions of all categories. That id travels from the list through the button to the
 * request's end, so that the player comes back to the same list.
 */
#include "social/MissionScenes.h"

#include <algorithm>

#include "core/Base.h"
#include "core/Sound.h"
#include "core/Str.h"
#include "core/Time.h"
#include "engine/data/Fill.h"
#include "engine/Director.h"
#include "records/home/MissionLib.h"
#include "ui/Column.h"
#include "ui/LayoutLib.h"
#include "ui/lists/QuestCells.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/popups/Popup.h"
#include "ui/requests/Ask.h"
#include "ui/thumbnails/RewardThum.h"

namespace {

constexpr Color Ink{155, 144, 111};
constexpr float Gap = 12;

// How far the player is, as a bar that turns yellow at the goal.
RefPtr<Node> makeBar(const _MissionData& mission)
{
    auto frame = Sprite::create("Mission/BarFrame.png");
    // A goal of 0 counts as reached at a count of 0, so that the ratio is not worked out with 0 as
    // its goal.
    const bool isAchieved = mission.cnt >= mission.max;
    auto bar = Sprite::create(isAchieved ? "Mission/BarYellow.png" : "Mission/BarBlue.png");
    const float done =
        isAchieved ? 1 : Base::getBarRatio(static_cast<float>(mission.cnt), static_cast<float>(mission.max));
    // The picture is cut, not squeezed: at a ratio of 0.25, one that is 200 wide shows its left
    // 50.
    bar->setPiece({0, 0, bar->width() * done, bar->height()});
    placeCorner(*frame, std::move(bar), {0, 0});
    return frame;
}

// The time that is left; for ever shows as infinity, and one that has run out as 0 minutes.
RefPtr<Node> makeTimeLeft(const _MissionData& mission)
{
    // Makes a new sign at each call, since the row needs two separate nodes.
    const auto infinity = [] { return NumberLib::makeSmallSign(NumberLib::Sign::Infinity); };
    if (mission.end_time < 1)
        return sideBySide({infinity(), Sprite::create("Quest/Label/Hour.png"), infinity(),
                           Sprite::create("Quest/Label/Minute.png")});
    // The difference turns negative once the end has passed, so it is held at 0.
    return QuestCells::makeTimeLeft(std::max<int64_t>(0, Time::getDiffTime(mission.end_time)));
}

RefPtr<Node> makeCell(const _MissionData& mission, MenuItem::Callback pressed)
{
    // Built from the bottom up: the time box and the button share the lower row, the title stands
    // above them, the reward at the right, and the tabs stick out at the top. Sizes are read
    // before a node is moved into its parent, because the pointer is empty afterwards.
    auto frame = LayoutLib::makeWindow(LayoutLib::Window::CreamFrame, Pixels{584, 156});
    const auto addTab = [&frame](const char* picture, bool isRight) {
        auto tab = Sprite::create(picture);
        // The tab overlaps the frame's upper edge by 4, which the height of the whole cell takes
        // into account below.
        const Point corner{isRight ? frame->width() - tab->width() : 0, frame->height() - 4};
        return placeCorner(*frame, std::move(tab), corner);
    };
    Node* tab = addTab("Mission/TopRightFrame.png", true);
    auto progress = sideBySide(
        {makeBar(mission),
         sideBySide({NumberLib::makeSmallNum(mission.cnt), NumberLib::makeSmallSign(NumberLib::Sign::Slash),
                     NumberLib::makeSmallNum(mission.max)})},
        4);
    const float progressX = 8 + progress->width() / 2;
    placeMiddle(*tab, std::move(progress), {progressX, tab->height() / 2});
    // The left tab marks missions that have both a start and an end; one without limits on either
    // side goes without it.
    if (mission.start_time > 0 && mission.end_time > 0) addTab("Mission/TopLeftFrame.png", false);

    auto time = LayoutLib::makeWindow(LayoutLib::Window::Brown, Pixels{206, 46});
    auto label = Sprite::create("Quest/Label/However.png");
    const float labelX = 6 + label->width() / 2, middle = time->height() / 2;
    placeMiddle(*time, std::move(label), {labelX, middle});
    auto left = makeTimeLeft(mission);
    const float leftX = time->width() - 6 - left->width() / 2;
    placeMiddle(*time, std::move(left), {leftX, middle});
    const Size timeSize = time->contentSize();
    placeCorner(*frame, std::move(time), {8, 15});

    // The button begins 4 to the right of the time box and is centred on the box's height.
    const float buttonX = 8 + timeSize.width + 4, y = 15 + timeSize.height / 2;
    const Size button = Pixels{219, 46}.points();
    // A mission already paid shows a label instead of a button, so pressed is never called for it.
    if (mission.clear_flg) {
        placeMiddle(*frame, Sprite::create("Mission/Clear.png"), {buttonX + button.width / 2, y});
    } else {
        // The same test decides in press() what a tap does. Change both together, or the label
        // will promise something else than what happens.
        const bool isAchieved = mission.isCollectable();
        auto face =
            LayoutLib::makeWindow(isAchieved ? LayoutLib::Window::Gold : LayoutLib::Window::Blue, button);
        placeMiddle(*face, Sprite::create(isAchieved ? "All/Label/Reward.png" : "All/Label/Detail.png"),
                    face->contentSize().middle() + Point{0, 1});
        placeButton(*frame, MenuItem::create(std::move(face), std::move(pressed)),
                    {buttonX + button.width / 2, y});
    }
    float textWidth = frame->width() - 24;
    if (auto reward = RewardLib::makeRewardThum(
            mission.reward_kind, static_cast<uint32_t>(mission.reward_pri_id), mission.reward_tribe_id,
            mission.reward_attr_id, mission.reward_rare_id, 0, mission.reward_num)) {
        // Without a reward picture the title keeps the full width, with 12 free on either side.
        textWidth -= reward->width() + 8;
        const Point place{frame->width() - reward->width() / 2 - 8, frame->height() / 2 + 2};
        placeMiddle(*frame, std::move(reward), place);
    }
    auto title = makeText(mission.title, 11, Ink);
    // Long titles shrink to fit and short ones keep their size: with 250 free, a title 500 wide is
    // scaled to 0.5, while one of 100 stays at 1.
    title->setScale(std::min(1.0f, textWidth / title->width()));
    // Halfway between the top of the time box and the top of the frame, less 2. With a box 23 high
    // in a frame 78 high that is (15 + 23 + 78) / 2 - 2 = 56.
    const float titleY = (15 + timeSize.height + frame->height()) / 2 - 2;
    // Anchored at its left edge, so that a shrunken title still begins at 12.
    title->setAnchor(0, 0.5f);
    title->setPosition(12, titleY);
    frame->addChild(std::move(title));

    // The tabs stand out at the top.
    auto cell = Node::create();
    cell->setContentSize({frame->width(), frame->height() + tab->height() - 4});
    cell->setAnchor(0.5f, 0.5f);
    placeCorner(*cell, std::move(frame), {0, 0});
    return cell;
}

int64_t countCollected(const std::vector<_MissionData>& missions)
{
    // A mission counts once clear_flg is set; one that is achieved but not yet collected doesn't.
    return std::ranges::count(missions, true, &_MissionData::clear_flg);
}

RefPtr<Scene> listOf(int8_t cate_id)
{
    // The one place that turns an id into a screen. Ids of 0 or less give the uncollected
    // missions, so MissionCateScene gets only positive ids from here.
    return cate_id > 0 ? Scene::with(make<MissionCateScene>(cate_id)) : Scene::with(make<MissionScene>());
}

std::vector<_MissionData> missionsOf(int8_t cate_id)
{
    std::vector<_MissionData> missions = MissionLib::readAllMissionData();
    std::erase_if(missions, [cate_id](const _MissionData& mission) {
        // A category keeps its collected missions, which the count in MissionCateScene relies on.
        // For 0 the collected ones are dropped, whatever their category.
        return cate_id > 0 ? mission.cate_id != cate_id : mission.clear_flg;
    });
    return missions;
}

}  // namespace

void MissionList::addMissions(int8_t cate_id)
{
    // The callbacks run after this method has returned, so they hold cate_id and the mission as
    // copies, not as references.
    addRows<_MissionData>(
        {.collect = [cate_id] { return missionsOf(cate_id); },
         .make =
             [this, cate_id](const _MissionData& mission) {
                 return makeCell(mission, bind(this, [this, mission, cate_id] { press(mission, cate_id); }));
             },
         .note = "沒有任何委託任務"},
        Gap);
}

void MissionList::press(const _MissionData& mission, int8_t cate_id)
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    // A mission that can't be collected ends here with its explanation, and nothing is sent.
    if (!mission.isCollectable())
        return showPopup(*this, {.frame = PopupLib::makeTitledFrame("詳情"),
                                 .lines = {{Str::strReplace(mission.detail, "#n", "\n"), 15}}});
    // Clears the whole stack of scenes and builds the list anew from the records as they then are.
    // Going back still works, since each goBack() makes its target itself and needs nothing
    // underneath.
    const auto open = [cate_id](Popup&) { Director::get().replaceAll(listOf(cate_id)); };
    // The two mission parts are required in the reply. The others are optional, as they depend on
    // what the reward was. The list is opened anew only when the congratulation has been closed.
    ask(*this, {.request = {.path = "mission/result.php",
                            .keys = {{"mission_id", mission.mission_id}},
                            .parts = {"user_mission", "mission_cnt_data", optional("user_status"),
                                      optional("user_chara"), optional("user_weapon"),
                                      optional("user_create_weapon"), optional("user_material"),
                                      optional("user_material_num"), optional("user_item"),
                                      optional("user_present")}},
                .next =
                    [open](Layer& asking, const Dictionary&) {
                        showPopup(asking, {.frame = PopupLib::open(PopupLib::Frame::Normal,
                                                                   PopupLib::makeCongratulationRibbon()),
                                           .lines = {{"已獲得報酬", 18}},
                                           .next = open});
                    },
                .giveUp = routes().title});
}

MissionScene::MissionScene()
{
    addHeader();
    addFooter();
    addBackBar(ReturnLib::Length::Long, "MissionLabel.png", Align::Left);
    auto face = LayoutLib::makeWindow(LayoutLib::Window::Blue, Pixels{504, 46});
    placeMiddle(*face, Sprite::create("Mission/ClearState.png"), face->contentSize().middle() + Point{0, 1});
    addBelow(MenuItem::create(std::move(face), bind(this, [] {
                                  Sound::playEffect("SE/All/ContentSelect.wav");
                                  Director::get().replace(Scene::with(make<MissionStateScene>()));
                              })));
    // 0 lists what is still to be collected, from all categories.
    addMissions(0);
}

MissionStateScene::MissionStateScene()
{
    addHeader();
    addFooter();
    addBackBar(ReturnLib::Length::Long, "MissionStateLabel.png", Align::Left);
    int64_t total = 0;
    // The total is the sum of the categories' own counts, while the collected ones are counted
    // from the missions: categories of 10 and 15 with 7 collected missions show 7 / 25.
    for (const _MissionCntData& category : MissionLib::readAllMissionCntData()) total += category.cnt;
    addHint(fill("全體　%d / %d", countCollected(MissionLib::readAllMissionData()), total));
    addRows<_MissionCntData>(
        {.collect = MissionLib::readAllMissionCntData,
         .make =
             [](const _MissionCntData& category) {
                 auto cell = LayoutLib::makeWindow(LayoutLib::Window::CreamFrame, Pixels{584, 106});
                 auto title = makeText(category.title, 14, Ink);
                 // Half the title's width is added because the place is that of its middle; thus
                 // all titles begin at 12.
                 const Point place{12 + title->width() / 2, cell->height() / 2 + 2};
                 placeMiddle(*cell, std::move(title), place);
                 return cell;
             },
         .tapped = [](const _MissionCntData& category) { Director::get().replace(listOf(category.cate_id)); },
         .note = "資料不存在"},
        Gap);
}

void MissionStateScene::goBack()
{
    Director::get().replace(listOf(0));
}

MissionCateScene::MissionCateScene(int8_t cate_id)
{
    addHeader();
    addFooter();
    addBackBar(ReturnLib::Length::Long, "MissionListLabel.png", Align::Left);
    const auto categories = MissionLib::readAllMissionCntData();
    const auto found = std::ranges::find(categories, cate_id, &_MissionCntData::cate_id);
    // An id that no category has falls back to an empty record, so the screen still opens. The
    // record is copied, so the hint doesn't depend on the iterator.
    const _MissionCntData category = found == categories.end() ? _MissionCntData() : *found;
    // Works for positive ids only: for 0, missionsOf() leaves out the very missions that are
    // counted here.
    addHint(fill("%s　%d / %d", category.title, countCollected(missionsOf(cate_id)), category.cnt));
    addMissions(cate_id);
}

void MissionCateScene::goBack()
{
    Director::get().replace(Scene::with(make<MissionStateScene>()));
}
