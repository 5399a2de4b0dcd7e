#pragma once

#include "engine/nodes/Menu.h"
#include "records/chara/DetailLib.h"

// The panels that tell of a character, as wide as the window.
namespace CharaDetailFrameLib {

// Level, attack, hit points and skills. With the weapon's share, and a button for the weapon, when it can be
// changed.
RefPtr<Node> makeStatusFrame(const _DetailData& pair, MenuItem::Callback changeWeapon);
// The character alone.
RefPtr<Node> makeStatusFrameBook(const _CharaData& chara);
// Who it is.
RefPtr<Node> makeProfileFrame(const _CharaData& chara);

}  // namespace CharaDetailFrameLib
