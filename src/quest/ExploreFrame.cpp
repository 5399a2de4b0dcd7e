/*
 * Builds the pieces that panels of expedition parties are made of: the frame with its numbered
 * badge, the row of members and the labelled buttons. The frame and the button are handed to the
 * caller to place, while the row goes straight into the window it is given.
 */
#include "quest/ExploreFrame.h"

#include "core/Sound.h"
#include "engine/nodes/Sprite.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/thumbnails/CharaThum.h"

RefPtr<Node> ExploreFrame::make(Window window, Pixels size, const std::string& icon, int party_id)
{
    auto frame = LayoutLib::makeWindow(window, size);
    auto state = Sprite::create("Explore/" + icon);
    placeMiddle(*state, NumberLib::makeSmallNum(party_id, NumberLib::Ink::White),
                {state->width() - 14, state->height() / 2});
    // Taken before the badge is moved into the frame. The raised Z keeps the badge above what
    // callers add to the frame later.
    const Point middle{state->width() / 2 - 1, frame->height() - 8};
    placeMiddle(*frame, std::move(state), middle)->setZ(1);
    return frame;
}

Node* ExploreFrame::addMembers(Node& window, const std::vector<_DetailData>& members,
                               std::function<void(int place)> tapped)
{
    auto row = Menu::create();
    for (size_t i = 0; i < members.size(); ++i) {
        // Each item keeps its own copy of the callback and its place, as both are needed long
        // after this function has returned.
        auto member = MenuItem::create(CharaLib::makeThum(members[i].chara), [tapped, i](MenuItem*) {
            Sound::playEffect("SE/All/ContentSelect.wav");
            tapped(static_cast<int>(i));
        });
        // An empty place cannot be tapped, but it stays in the row, so the places of the others
        // and their spacing do not shift.
        member->setEnabled(members[i].chara.chara_id != 0);
        row->addChild(std::move(member));
    }
    row->alignHorizontally(6);
    row->setPosition(window.contentSize().middle());
    // The pointer does not own the row; its children are the members in order, one for each place.
    return window.addChild(std::move(row));
}

RefPtr<MenuItem> ExploreFrame::makeButton(Window window, Pixels size, const std::string& label,
                                          MenuItem::Callback pressed)
{
    auto face = LayoutLib::makeWindow(window, size);
    placeMiddle(*face, Sprite::create("Explore/" + label), face->contentSize().middle() + Point{0, 1});
    return MenuItem::create(std::move(face), std::move(pressed));
}
