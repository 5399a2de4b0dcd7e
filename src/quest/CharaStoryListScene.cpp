#include "quest/CharaStoryListScene.h"

#include "core/Routes.h"
#include "core/Sound.h"
#include "engine/Director.h"
#include "records/CharaStoryLib.h"
#include "ui/Banner.h"
#include "ui/FooterLib.h"
#include "ui/Place.h"

namespace {

// By their kinds, from 1 on.
constexpr const char* Kinds[] = {"CharaStory/KindChara.png", "CharaStory/KindGroup.png",
                                 "CharaStory/KindEvent.png"};

void playMusic()
{
    if (!Sound::isPlayFileBGM("BGM/All/Main.m4a")) Sound::playBGM("BGM/All/Main.m4a", true);
}

}  // namespace

CharaStoryListScene::CharaStoryListScene()
{
    addFooter();
    addBackBar(ReturnLib::Length::Long, "StorySelect.png", Align::Left);

    std::vector<RefPtr<MenuItem>> tabs;
    for (int16_t kind = 1; kind <= std::ssize(Kinds); ++kind)
        tabs.push_back(MenuItem::create(Sprite::create(Kinds[kind - 1]),
                                        bind(this, [this, kind] { showKind(kind); }), {1.1f, 1.1f}));
    const float row = tabs.front()->height() + 12;
    auto menu = Menu::create(std::move(tabs));
    menu->alignHorizontally(4);
    menu->setPosition(width() / 2, area().y + area().height - row / 2);
    addChild(std::move(menu));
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
                 Sound::playEffect("SE/All/ContentSelect.wav");
                 changeTo(Scene::with(make<CharaStoryStageListScene>(story.story_id)));
             },
         .note = "目前沒有公開中的故事"},
        28);
    playMusic();
}

void CharaStoryListScene::showKind(int16_t kind)
{
    m_kind = kind;
    reload();
}

CharaStoryStageListScene::CharaStoryStageListScene(int32_t story_id)
{
    addFooter();
    addBackBar(ReturnLib::Length::Long, "StorySelect.png", Align::Left);
    addRows<_CharaStoryStageData>(
        {.collect = [story_id] { return CharaStoryLib::readCharaStoryStageData(story_id); },
         .make =
             [](const _CharaStoryStageData& stage) {
                 return Banner::create(CharaStoryLib::getStoryStageBannerPath(stage.stage_id), Banner::Entry);
             },
         .tapped =
             [](const _CharaStoryStageData& stage) {
                 Sound::playEffect("SE/All/ContentSelect.wav");
                 Director::get().replace(routes().charaStoryMap(stage.map_id, stage.story_id));
             }});
    playMusic();
}

void CharaStoryStageListScene::goBack()
{
    Director::get().replace(routes().charaStories());
}
