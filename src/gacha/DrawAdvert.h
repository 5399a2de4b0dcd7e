#pragma once

#include "engine/nodes/Animation.h"
#include "records/shop/GachaLib.h"

// The advert of a draw: its own pictures, and then one after another those who can be drawn, over and over.
// It stands by its lower-left corner, as large as its animation.
class DrawAdvert final : public Node, public AnimationListener {
public:
    DrawAdvert(uint32_t gacha_id, std::vector<_GachaDetailData> charas);

    // Those of another draw, from its own pictures on.
    void changeGacha(uint32_t gacha_id, std::vector<_GachaDetailData> charas);
    // Nobody is introduced: it stands still after the draw's own pictures.
    void setFreeOnly() { m_isFreeOnly = true; }

    // The still picture of a draw, or nothing when it has none.
    static RefPtr<Sprite> makePicture(uint32_t gacha_id);

    void animationEnded(int id, const std::string& section) override;

private:
    void introduce(const _GachaDetailData& chara);

    std::vector<_GachaDetailData> m_charas;
    // Who comes after the section that plays.
    size_t m_next = 0;
    bool m_isFreeOnly = false;
    Animation* m_film;
};
