#pragma once

#include "ui/lists/ListScreen.h"

// The stories of characters, of groups and of events: one kind at a time.
class CharaStoryListScene final : public ListScreen {
public:
    CharaStoryListScene();

private:
    void showKind(int16_t kind);

    int16_t m_kind = 1;
};
