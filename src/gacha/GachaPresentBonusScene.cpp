/*
 * Shows the bonuses one at a time in a popup over a darkened screen, and closes itself after the
 * last. showNext() does all the stepping: the constructor calls it for the first bonus, and each
 * accepted touch calls it again. m_next is the index of the bonus to show next, and m_frame is the
 * popup in view, or null when there is none.
 */
#include "gacha/GachaPresentBonusScene.h"

#include <utility>

#include "core/DefineLib.h"
#include "core/KeypadLayer.h"
#include "engine/data/Fill.h"
#include "engine/Director.h"
#include "engine/nodes/ColorLayer.h"
#include "ui/Column.h"
#include "ui/Place.h"
#include "ui/popups/PopupLib.h"
#include "ui/TapSign.h"
#include "ui/thumbnails/RewardThum.h"

namespace {

// Gold is worded here, and every other kind by RewardLib. Without a name the line stays empty,
// instead of saying that nothing in particular was received.
std::string nameOf(const _GachaPresentBonusData& bonus)
{
    const std::string name = bonus.kind == define().DEF_REWARD_KIND_GOLD
                                 ? fill("%d金幣", bonus.num)
                                 : RewardLib::makeRewardName(bonus.kind, bonus.num, bonus.name);
    return name.empty() ? "" : name + "已獲得！";
}

}  // namespace

GachaPresentBonusScene::GachaPresentBonusScene(std::vector<_GachaPresentBonusData> bonuses)
    : m_bonuses(std::move(bonuses)), m_sign(addTapSign(*this))
{
    KeypadLayer::addCallbackFuncNull(this);
    setTouchEnabled(true);
    addChild(ColorLayer::create({0, 0, 0, 160}));
    showNext();
}

void GachaPresentBonusScene::showNext()
{
    // Clears m_frame along with the old popup. On the last call it stays null, so touches during
    // the wait are ignored and close() is scheduled only once.
    removeChild(std::exchange(m_frame, nullptr));
    // Compared before m_next moves on, so the sign is still there for the last bonus and goes when
    // none is left.
    m_sign->setVisible(m_next < m_bonuses.size());
    // With two bonuses, the third call ends up here. An empty list does so at once, from the
    // constructor.
    if (m_next == m_bonuses.size()) return once(&GachaPresentBonusScene::close, 1);
    const _GachaPresentBonusData& bonus = m_bonuses[m_next++];
    m_frame =
        placeMiddle(*this, PopupLib::open(PopupLib::Frame::Normal, PopupLib::makeCongratulationRibbon()),
                    contentSize().middle());
    // Two thirds of the way up the popup. The texts and the thumbnail are all placed by their
    // distance below this line.
    const float line = m_frame->height() / 1.5f;
    const auto addText = [&](const std::string& text, float size, float below) {
        auto label = makeText(text, size, Black);
        // Half the width plus 21 lines all texts up at the same left edge.
        const Point middle{21 + label->width() / 2, line - below};
        placeMiddle(*m_frame, std::move(label), middle);
    };
    addText("轉蛋的獎勵：", 12, 0);
    addText(nameOf(bonus), 12, 20);
    addText("※獎勵已送至禮物盒。", 10, 40);
    // Not every bonus need have a thumbnail; without one the texts stand alone.
    if (auto thumbnail = RewardLib::makeRewardThum(bonus, bonus.num))
        placeMiddle(*m_frame, std::move(thumbnail), {m_frame->width() / 2, line - 90});
}

void GachaPresentBonusScene::touchBegan(const Touch&)
{
    // It may still be opening.
    if (m_frame && m_frame->scale() >= 1) showNext();
}

void GachaPresentBonusScene::close()
{
    // Uncovers the scene that this one was pushed on.
    Director::get().pop();
}
