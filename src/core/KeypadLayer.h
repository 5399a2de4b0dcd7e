#pragma once

#include <functional>

#include "engine/nodes/Layer.h"

// The phone's back key. Of the layers that have asked for it, only the latest that is still there hears it,
// even when it does nothing. None hears it within half a second of its opening or of the last press.
namespace KeypadLayer {

void addCallbackFunc(Layer* layer, std::function<void()> callback);
// The key does nothing while this layer is the latest.
void addCallbackFuncNull(Layer* layer);
// Asks whether the player wants to quit.
void addCallbackFuncQuit(Layer* layer);
// True in the tick in which the key is answered: a tap in the same moment would be one too many.
bool isClickBlock();

}  // namespace KeypadLayer
