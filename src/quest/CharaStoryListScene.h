#pragma once

#include "ui/ListScreen.h"

// The stories of characters, of groups and of events: one kind at a time.
class CharaStoryListScene final : public ListScreen {
public:
    CharaStoryListScene();

private:
    void showKind(int16_t kind);

    int16_t m_kind = 1;
};

// The stages of a story. Each opens its map.
class CharaStoryStageListScene final : public ListScreen {
public:
    explicit CharaStoryStageListScene(int32_t story_id);

private:
    void goBack() override;
};
