#pragma once

#include "engine/nodes/Animation.h"
#include "engine/nodes/Layer.h"
#include "records/shop/GachaLib.h"

// Tells what came with a draw, one after another, each until a touch.
class GachaPresentBonusScene final : public Layer {
public:
    explicit GachaPresentBonusScene(std::vector<_GachaPresentBonusData> bonuses);

    void touchBegan(const Touch& touch) override;

private:
    void showNext();
    void close();

    std::vector<_GachaPresentBonusData> m_bonuses;
    size_t m_next = 0;
    Animation* m_sign;
    Node* m_frame = nullptr;
};
