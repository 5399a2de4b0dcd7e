#pragma once

#include "gacha/DrawShow.h"

class Guide;

// The crystal of the first draw breaks, and the player's companion stands there.
class TutorialGachaAnimScene final : public DrawShow {
public:
    // The type of the draw, DEF_GACHA_TYPE_...
    explicit TutorialGachaAnimScene(int8_t type);

private:
    void listed() override;
    void next() override;
    void endGuide();

    Guide* m_guide = nullptr;
};
