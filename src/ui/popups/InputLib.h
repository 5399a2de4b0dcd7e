#pragma once

#include "engine/nodes/EditBox.h"
#include "ui/Column.h"

// What stands in windows where the player types.
namespace InputLib {

inline constexpr float Margin = 31;
inline constexpr Color Ink{75, 62, 22};

Block heading(const std::string& text);
// A text that is there to be read.
RefPtr<Node> makeField(const std::string& text);
RefPtr<EditBox> makeBox(const std::string& placeholder, int maximum, Keyboard keyboard = Keyboard::Any);
// One below the other, from a height in the window on.
void addColumn(Node& window, const std::vector<Block>& blocks, float top);
// Off until what has been typed will do.
MenuItem* addDecisionButton(Node& window, MenuItem::Callback callback);

}  // namespace InputLib
