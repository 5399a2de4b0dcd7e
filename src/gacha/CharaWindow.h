#pragma once

#include "records/shop/GachaLib.h"
#include "ui/LayoutLib.h"

// Presents a character that can be had: its picture, itself in motion, how strong it is at first and at best,
// and its skills. It stands by its middle.
class CharaWindow final : public Node {
public:
    // The picture stands so high above the window's lower edge.
    CharaWindow(const _GachaDetailData& chara, Pixels size, float ground);

private:
    void showFigure();

    uint8_t m_motion_id;
    uint32_t m_chara_id;
    Point m_figurePlace;
};
