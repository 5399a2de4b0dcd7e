/*
 * Fetches a map from the server and shows it as a board that scrolls sideways, with the story
 * points and the words of the main character around it. load makes the request and builds the
 * scene from the reply. The board decides what a tap means and calls back here, where either the
 * stage or a refusal opens as a popup. Both first store how far the map is scrolled, and the next
 * scene for the same map starts from that offset.
 */
#include "quest/CharaStoryMapScene.h"

#include "core/DefineLib.h"
#include "core/Str.h"
#include "engine/data/Fill.h"
#include "engine/Director.h"
#include "engine/nodes/ScrollView.h"
#include "quest/CharaStoryStage.h"
#include "quest/CharaStoryStageListScene.h"
#include "ui/Banner.h"
#include "ui/BattleBGLib.h"
#include "ui/MainMusic.h"
#include "ui/Place.h"
#include "ui/popups/Popup.h"
#include "ui/requests/Ask.h"
#include "ui/thumbnails/CharaThum.h"

namespace {

constexpr Color Ink{72, 37, 0};

}  // namespace

RefPtr<Scene> CharaStoryMapScene::load(uint32_t map_id, uint32_t story_id)
{
    // The reply comes after load has returned, so the callback holds its own copy of story_id. The
    // reply is turned into one CharaStoryMap, which the scene copies, and the new scene then
    // replaces all that are open.
    return askScene(
        {.request = {.path = "chara_story/map_download.php",
                     .keys = {{"map_id", map_id}},
                     .parts = {optional("chara_story_map_stage_need_data")},
                     .onlyReads = true},
         .next =
             [story_id](Layer&, const Dictionary& reply) {
                 const CharaStoryMap map{
                     CharaStoryLib::setCharaStoryMapData(reply.dictionary("chara_story_map_data")),
                     CharaStoryLib::setUserConditionsData(reply.dictionary("user_conditions_data")),
                     CharaStoryLib::setUserCharaStoryPointData(
                         reply.dictionary("user_chara_story_point_data"))};
                 Director::get().replaceAll(Scene::with(make<CharaStoryMapScene>(map, story_id)));
             },
         .giveUp = routes().title,
         .look = {.picture = "All/BG/Red.png", .delay = 0.25f}});
}

CharaStoryMapScene::CharaStoryMapScene(const CharaStoryMap& map, uint32_t story_id)
    : m_map(map), m_story(story_id)
{
    // A background that cannot be made is left out, and the rest of the scene is built without it.
    if (auto place = BattleBGLib::create(map.data.bg_id))
        placeMiddle(*this, std::move(place), contentSize().middle());
    addBoard();
    // The footer and the bar come before the points and the words, which are placed by the area
    // that is left.
    addFooter();
    addBackBar(ReturnLib::Length::Long, "Story.png", Align::Left);
    auto title = Banner::create(CharaStoryLib::getCharaStoryTitleImgPath(map.data.map_id), Banner::Name);
    const Point corner{width() - title->width() - 20, height() - title->height() - 20};
    placeCorner(*this, std::move(title), corner);
    addPoints();
    addWords();
    playMainMusic();
}

void CharaStoryMapScene::addBoard()
{
    auto board = make<CharaStoryBoard>(
        m_map, CharaStoryBoard::Answers{.chosen = bind(this, &CharaStoryMapScene::askStage),
                                        .barred = bind(this, &CharaStoryMapScene::refuseWay)});
    // The pointer is taken before the board is moved into the land. The view holds the land and
    // the land the board, so it stays good as long as the view does.
    m_board = board.get();
    auto land = Node::create();
    // The land is 30 wider than the board, which leaves 15 free at either end, and just as high as
    // the screen, so there is nothing to scroll upwards.
    land->setContentSize({board->width() + 30, height()});
    placeCorner(*land, std::move(board), {15, height() / 2 - 64});
    m_view = addChild(ScrollView::create(contentSize(), std::move(land), Direction::Horizontal));
    // The stored offset is brought within the range of this view, so that it never opens beyond
    // the edge of the map.
    m_view->setOffset(m_view->withinRange(CharaStoryMapLib::readSelectMapOffSetData(m_map.data.map_id)));
}

// The player's own story points, and those of the map.
void CharaStoryMapScene::addPoints()
{
    const _CharaStoryMapData& map = m_map.data;
    // An id of 0 means that the place is unused; with both at 0 the icon is left out as well.
    if (map.user_point_id[0] || map.user_point_id[1]) {
        auto frame = Sprite::create("CharaStory/Map/UserPointManageFrame.png");
        float y = frame->height() - 40;
        for (size_t i = 0; i < map.user_point_id.size(); ++i) {
            // A place without a picture takes up no row, as y has not moved yet: in a frame 100
            // high the first icon shown lies at 60 and the second at 40, whichever places they
            // come from.
            if (!map.user_point_img_id[i]) continue;
            auto icon = Sprite::create(CharaStoryLib::getCharaStoryPointIconPath(map.user_point_img_id[i]));
            const int32_t held = CharaStoryLib::getPoint(m_map.points, map.user_point_id[i]);
            // The number is placed first because it needs the icon's width, and the icon is moved
            // away just after.
            placeMiddle(*frame, makeText(fill("×%d", held), 10, Ink), {20 + icon->width() / 2 + 20, y});
            placeMiddle(*frame, std::move(icon), {20, y});
            y -= 20;
        }
        addPointIcon("UserPointManageIcon.png", std::move(frame));
    }
    if (map.world_point_id[0] || map.world_point_id[1])
        addPointIcon("WorldPointManageIcon.png", Sprite::create("CharaStory/Map/WorldPointManageFrame.png"));
}

// A tap on the icon opens its frame beside it, and closes the other one.
void CharaStoryMapScene::addPointIcon(const std::string& icon, RefPtr<Node> frame)
{
    const float top = area().y + area().height - 6;
    Node* opened = frame.get();
    // A frame becomes visible only if it is the one tapped and was hidden, so a second tap closes
    // it again. The list is read at the time of the tap and therefore also holds frames that were
    // added after this button.
    auto button = MenuItem::create("CharaStory/Map/" + icon, bind(this, [this, opened] {
                                       for (Node* one : m_pointFrames)
                                           one->setVisible(one == opened && !one->isVisible());
                                   }));
    const Size size = button->contentSize();
    placeButton(*this, std::move(button), {10 + size.width / 2, top - size.height / 2});
    // Anchored at its upper-left corner, the frame hangs down from the same height as the top of
    // the icon, whatever its own size.
    frame->setAnchor(0, 1);
    frame->setPosition(10 + size.width + 4, top);
    frame->setVisible(false);
    m_pointFrames.push_back(addChild(std::move(frame), 1));
    // What the icon took is removed from the area, so the next icon lands below this one with a
    // gap of 4.
    takeFromTop(size.height + 4);
}

void CharaStoryMapScene::addWords()
{
    const _CharaStoryMapData& map = m_map.data;
    auto frame = Sprite::create("CharaStory/CharaWordsFrame.png");
    auto thum = CharaLib::makeThum({static_cast<uint32_t>(map.main_chara_id), map.main_chara_tribe_id,
                                    map.main_chara_attr_id, map.main_chara_rare_id});
    const float half = thum->width() / 2, middle = frame->height() / 2;
    placeMiddle(*frame, std::move(thum), {half + 14, middle});

    std::vector<Block> words{{map.main_chara_name, 14, Ink}};
    // The message marks its line breaks with "#n"; each piece becomes a line of its own below the
    // name.
    for (const std::string& line : Str::split(map.msg, "#n")) words.emplace_back(line, 12, Ink);
    auto text = makeColumn(words, 3, Align::Left);
    text->setAnchor(0, 0.5f);
    // The portrait reaches from 14 to 14 + 2 * half, so the text begins 10 to the right of it.
    text->setPosition(2 * half + 24, middle);
    frame->addChild(std::move(text));
    const float y = area().y + middle + 10;
    placeMiddle(*this, std::move(frame), {width() / 2, y});
}

void CharaStoryMapScene::askStage(size_t chip)
{
    const auto stage_id = static_cast<uint32_t>(m_board->chip(chip).map_stage_id);
    const auto stage = CharaStoryLib::readCharaStoryMapChipStageNeedData(stage_id);
    // Without data for the stage the tap has no effect, and the offset is not stored either.
    if (!stage) return;
    // The offset is stored before the popup opens, because the stage chosen there may lead away
    // from this scene.
    keepOffset();
    // The request names the map as its area, and carries the story along with the stage. The
    // conditions come from the state of the chip, not of the stage.
    showPopup(*this, makeStoryStage(*stage, m_map.stateOf(chip),
                                    {.area_id = static_cast<uint32_t>(m_map.data.map_id),
                                     .stage_id = stage_id,
                                     .story_id = m_story,
                                     .kind = define().DEF_QUEST_KIND_CHARA_STORY}));
}

void CharaStoryMapScene::refuseWay()
{
    keepOffset();
    showPopup(*this, {.lines = {{"如果要繼續向前進，就", 12}, {"先把眼前的關卡通關吧", 12}}});
}

// The map opens again where it stood.
void CharaStoryMapScene::keepOffset()
{
    // The offset is kept under the id of the map, so each map remembers its own place.
    CharaStoryMapLib::writeSelectMapOffSetData(m_map.data.map_id, m_view->offset());
}

void CharaStoryMapScene::goBack()
{
    // The list is built anew from the story id, which is the only reason that this scene keeps it
    // besides handing it to the stage.
    Director::get().replace(Scene::with(make<CharaStoryStageListScene>(m_story)));
}
