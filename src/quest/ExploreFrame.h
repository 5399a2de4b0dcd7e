#pragma once

#include <functional>

#include "engine/nodes/Menu.h"
#include "records/chara/DetailLib.h"
#include "ui/LayoutLib.h"

// What the panels of an expedition party share.
namespace ExploreFrame {

using Window = LayoutLib::Window;

// For a row of members, for a time, and for the buttons beside it.
inline constexpr Pixels PartySize{535, 69}, TimeSize{255, 53}, ButtonSize{283, 53}, HalfButtonSize{138, 53};

// The panel, with the state of the party and its number in the corner. The picture is under "Explore/".
RefPtr<Node> make(Window window, Pixels size, const std::string& icon, int party_id);
// The members in a row, in the middle of their window. A tap gives the place.
Node* addMembers(Node& window, const std::vector<_DetailData>& members,
                 std::function<void(int place)> tapped);
// A window with a label, under "Explore/", that is a button.
RefPtr<MenuItem> makeButton(Window window, Pixels size, const std::string& label, MenuItem::Callback pressed);

}  // namespace ExploreFrame
