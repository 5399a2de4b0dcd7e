#pragma once

#include "battle/stage/BattleEffectLib.h"
#include "engine/nodes/ProgressBar.h"

// The bar below a battle and below its rushes: the face of who has the rush, and a gauge. It stands by its
// middle.
class BattleRushFoot : public Node {
public:
    void changeChara(int rushChara);

protected:
    // The face stands in the lower left corner, so much beside it.
    BattleRushFoot(int rushChara, Point face);

    BattleEffectLib* m_face;
    Sprite* m_frame;
    ProgressBar* m_bar;
};
