/*
 * Shows a row of tabs, one for each kind of story, above a list of banners. A tab stores its kind
 * and reloads the list, whose collect callback filters the stories by the stored kind. A tap on a
 * banner moves on to the stages of that story.
 */
#include "quest/CharaStoryListScene.h"

#include "engine/nodes/Scene.h"
#include "quest/CharaStoryStageListScene.h"
#include "records/quest/CharaStoryLib.h"
#include "ui/Banner.h"
#include "ui/MainMusic.h"

namespace {

// By their kinds, from 1 on.
constexpr const char* Kinds[] = {"CharaStory/KindChara.png", "CharaStory/KindGroup.png",
                                 "CharaStory/KindEvent.png"};

}  // namespace

CharaStoryListScene::CharaStoryListScene()
{
    addFooter();
    addBackBar(ReturnLib::Length::Long, "StorySelect.png", Align::Left);

    std::vector<RefPtr<MenuItem>> tabs;
    // Kinds count from 1 and the array from 0, hence the kind - 1.
    for (int16_t kind = 1; kind <= std::ssize(Kinds); ++kind)
        tabs.push_back(MenuItem::create(Sprite::create(Kinds[kind - 1]),
                                        bind(this, [this, kind] { showKind(kind); }), {1.1f, 1.1f}));
    // The 12 leaves 6 free above and below the tabs. The height is read here because the tabs are
    // moved into the menu next.
    const float row = tabs.front()->height() + 12;
    auto menu = Menu::create(std::move(tabs));
    menu->alignHorizontally(4);
    menu->setPosition(width() / 2, area().y + area().height - row / 2);
    addChild(std::move(menu));
    // The room of the tabs is taken away before the rows are added, so that the list begins below
    // them.
    takeFromTop(row);

    addRows<_CharaStoryData>(
        {.collect =
             [this] {
                 std::vector<_CharaStoryData> stories = CharaStoryLib::readAllData();
                 std::erase_if(stories,
                               [this](const _CharaStoryData& story) { return story.kind != m_kind; });
                 return stories;
             },
         .make =
             [](const _CharaStoryData& story) {
                 return Banner::create(CharaStoryLib::getStoryBannerPath(story.story_id), Banner::Entry);
             },
         .tapped =
             [this](const _CharaStoryData& story) {
                 changeTo(Scene::with(make<CharaStoryStageListScene>(story.story_id)));
             },
         .note = "目前沒有公開中的故事"},
        28);
    playMainMusic();
}

void CharaStoryListScene::showKind(int16_t kind)
{
    // The kind must be stored before the reload, as the filter compares each story with m_kind.
    m_kind = kind;
    reload();
}
