#pragma once

#include "engine/Label.h"
#include "engine/Layer.h"
#include "engine/ProgressBar.h"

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
