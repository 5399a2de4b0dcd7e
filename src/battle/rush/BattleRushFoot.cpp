/*
 * Lays out the ground picture, the face, and the gauge's frame and bar, which share one place. The
 * order counts, as the gauge's place is worked out from the face.
 */
#include "battle/rush/BattleRushFoot.h"

#include "battle/rush/BattleRushConst.h"
#include "ui/Place.h"

BattleRushFoot::BattleRushFoot(int rushChara, Point face)
{
    setAnchor(0.5f, 0.5f);
    auto foot = Sprite::create("Battle/BG/Foot.png");
    setContentSize(foot->contentSize());
    placeMiddle(*this, std::move(foot), contentSize().middle());
    // Seen when the ground trembles.
    placeMiddle(*this, Sprite::create("Battle/BG/Foot.png"), {width() / 2, -height() / 2})->setZ(-1);

    m_face = addChild(BattleEffectLib::create(BattleEffectLib::Kind::RushFace));
    m_face->setPosition(Point{m_face->width() / 2, m_face->height() / 2} + face);
    m_face->setVisible(true);
    changeChara(rushChara);

    auto frame = Sprite::create("Battle/Rush/RushGaugeFrame.png");
    // The frame overlaps the face by 26: with a face 240 wide at x 120 and a frame 400 wide, the
    // middle is 120 + 320 - 26 = 414, so the frame begins at 214 while the face ends at 240.
    const Point place{m_face->position().x + (m_face->width() + frame->width()) / 2 - 26, height() / 2 - 10};
    m_frame = placeMiddle(*this, std::move(frame), place);
    m_bar = placeMiddle(*this, ProgressBar::create("Battle/Rush/RushGaugeNow.png"), place);
}

void BattleRushFoot::changeChara(int rushChara)
{
    // Without an icon the face keeps the picture it has.
    if (const std::string icon = BattleRushConst::getRushCharaIconName(rushChara); !icon.empty())
        m_face->replacePicture("RushFace_240x277.png", icon);
}
