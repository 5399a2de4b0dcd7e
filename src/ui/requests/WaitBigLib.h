#pragma once

#include "engine/nodes/Label.h"
#include "engine/nodes/Layer.h"
#include "engine/nodes/ProgressBar.h"

// Fills the screen while many files are fetched: how far it is, a tip, and the news of the game. The page
// with the news lies above everything, so whoever shows this closes it before anything else comes.
class WaitBigLib final : public Layer {
public:
    static RefPtr<WaitBigLib> create() { return make<WaitBigLib>(); }
    WaitBigLib();

    // With several parts it also says which one is under way.
    void update(int done, int total, int part, int parts);

private:
    void addNews(float aboveTip);

    Label* m_count;
    ProgressBar* m_bar;
};
