#pragma once

#include "ui/requests/RequestScene.h"

// Tells the server that a part of the tutorial is over, and opens the next one.
class TutorialInterChangeDownload final : public RequestScene {
public:
    enum class Over { Battle, Stories, Gacha };
    explicit TutorialInterChangeDownload(Over over);

private:
    Request request() override;
    void done() override;
    void giveUp() override { giveUpAnswered(); }

    Over m_over;
};
