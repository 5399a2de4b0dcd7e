/*
 * Lists the stages of one story as banners. A tap on a banner replaces this scene with the map of
 * that stage, and going back replaces it with the list of stories.
 */
#include "quest/CharaStoryStageListScene.h"

#include "core/Routes.h"
#include "engine/Director.h"
#include "records/quest/CharaStoryLib.h"
#include "ui/Banner.h"
#include "ui/MainMusic.h"

CharaStoryStageListScene::CharaStoryStageListScene(int32_t story_id)
{
    addFooter();
    addBackBar(ReturnLib::Length::Long, "StorySelect.png", Align::Left);
    // The story's number is captured by value, so that collect does not depend on the
    // constructor's argument still being there.
    addRows<_CharaStoryStageData>(
        {.collect = [story_id] { return CharaStoryLib::readCharaStoryStageData(story_id); },
         .make =
             [](const _CharaStoryStageData& stage) {
                 return Banner::create(CharaStoryLib::getStoryStageBannerPath(stage.stage_id), Banner::Entry);
             },
         .tapped =
             [](const _CharaStoryStageData& stage) {
                 Director::get().replace(routes().charaStoryMap(stage.map_id, stage.story_id));
             }});
    playMainMusic();
}

void CharaStoryStageListScene::goBack()
{
    Director::get().replace(routes().charaStories());
}
