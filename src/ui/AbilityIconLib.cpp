/*
 * Builds one icon and one hidden detail box for each ability slot in use, and shows the box from
 * the touch on its icon until the finger lifts. The touch handlers find the icon through
 * abilityAt; lifting or cancelling hides every box, whichever was open.
 */
#include "ui/AbilityIconLib.h"

#include "engine/data/Fill.h"
#include "ui/LayoutLib.h"
#include "ui/Place.h"
#include "ui/Text.h"

AbilityIconLib::AbilityIconLib(const _CharaData& chara)
{
    setTouchEnabled(true);
    setTouchPriority(-129);
    Point place;
    for (size_t i = 0; i < chara.ability_id.size(); ++i) {
        // A slot with neither id is skipped before place moves down, so it leaves no gap.
        if (!chara.ability_id[i] && !chara.non_rel_ability_id[i]) continue;
        // An id in ability_id wins over the level. Without one, level 20 against a needed 30 is
        // Locked, and 30 itself is Releasable.
        State state = chara.ability_id[i]              ? State::Released
                      : chara.lv < chara.arousal_lv[i] ? State::Locked
                                                       : State::Releasable;
        std::string note = state == State::Released ? ""
                           : state == State::Locked ? fill("LV%d時可以覺醒", chara.arousal_lv[i])
                                                    : "可以覺醒";
        Node* icon = placeMiddle(*this, makeIcon(chara.abi_type[i], state), place);
        auto detail = makeDetailFrame(chara.abi_detail[i], note);
        detail->setVisible(false);
        detail->setZ(1);
        // Leaves 40 between the icon's middle and the box's right edge: a box 180 wide has its
        // middle 130 to the left.
        Point beside = place - Point{detail->width() / 2 + 40, 0};
        m_abilities.push_back({icon, placeMiddle(*this, std::move(detail), beside)});
        place.y -= 30;
    }
}

RefPtr<Sprite> AbilityIconLib::makeIcon(int type, State state)
{
    if (!type || state == State::Locked) return Sprite::create("Chara/Ability/0.png");
    return Sprite::create(fill("Chara/Ability/%d_%d.png", type, state == State::Releasable ? 0 : 1));
}

RefPtr<Node> AbilityIconLib::makeDetailFrame(const std::string& detail, const std::string& note)
{
    auto frame = LayoutLib::makeWindow(LayoutLib::Window::BrownWhite, Pixels{370, 100});
    Point middle = frame->contentSize().middle();
    Point apart{0, note.empty() ? 0.0f : 6.0f};
    if (!note.empty()) placeMiddle(*frame, makeText(note, 9, Black), middle + apart);
    placeMiddle(*frame, makeText(detail, 9, Black), middle - apart);
    return frame;
}

// touchBegan uses the result without a null check, so takesTouch has to accept the touch first.
const AbilityIconLib::Ability* AbilityIconLib::abilityAt(const Touch& touch) const
{
    for (auto& ability : m_abilities)
        if (ability.icon->boundingBox().contains(touch.in(*this))) return &ability;
    return nullptr;
}

void AbilityIconLib::hideDetails()
{
    for (auto& ability : m_abilities) ability.detail->setVisible(false);
}
