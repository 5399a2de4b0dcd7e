#pragma once

#include "ui/lists/ListScreen.h"

// The stages of a story. Each opens its map.
class CharaStoryStageListScene final : public ListScreen {
public:
    explicit CharaStoryStageListScene(int32_t story_id);

private:
    void goBack() override;
};
