#pragma once

#include "engine/nodes/Node.h"
#include "records/battle/BattleFieldEffect.h"

namespace BattleFieldEffect {

// Tells what holds from now on: up to two rules by their names, more of them only that they are there. None
// for none. As wide as the window.
RefPtr<Node> makeActiveEfffectFrame(const std::vector<FieldEffectViewData>& view);

}  // namespace BattleFieldEffect
