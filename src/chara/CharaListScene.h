#pragma once

#include "records/DetailLib.h"
#include "ui/GridScreen.h"

// All characters of the player, with the weapons they carry. A tap opens the details of one, from where all
// others can be leafed through.
class CharaListScene final : public GridScreen {
public:
    CharaListScene();

private:
    int collect(DrumrollLib::Filter where, int8_t sort) override;
    RefPtr<Node> makeThumbnail(int index, int8_t view) override;
    void select(int index) override;
    void hasCollected() override;

    std::vector<_DetailData> m_charas;
    // The upper right corner of the box with their number.
    Point m_corner;
    Node* m_box = nullptr;
};
