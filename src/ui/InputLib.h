#pragma once

#include "engine/EditBox.h"
#include "engine/Menu.h"

// What stands in windows where the player types. Headings, fields and boxes are laid out downwards: each
// stands below a height in the window, and its own position is its lower-left corner.
namespace InputLib {

inline constexpr float Margin = 31;
inline constexpr Color Ink{75, 62, 22};

Node* addHeading(Node& window, const std::string& text, float below);
// A text that is there to be read.
Node* addField(Node& window, const std::string& text, float below);
EditBox* addBox(Node& window, const std::string& placeholder, int maximum, Keyboard keyboard, float below);
// Off until what has been typed will do.
MenuItem* addDecisionButton(Node& window, MenuItem::Callback callback);

}  // namespace InputLib
