#pragma once

#include "engine/nodes/Scene.h"
#include "records/home/PictureBookLib.h"

// The lists in which the player finds a story of the collection book. Each leads on to the next one and back
// to the one before.
namespace StoryLists {

// Said by an empty one.
inline constexpr const char* Nothing = "沒有可以選擇的故事\n只有已經完成任務的部分會被顯示";

RefPtr<Scene> countries();

RefPtr<Scene> charas();
RefPtr<Scene> charaStages(uint32_t story_area_id);

RefPtr<Scene> periods();
RefPtr<Scene> eventStages(const PictureBookEventStoryListDetail& event);

}  // namespace StoryLists
