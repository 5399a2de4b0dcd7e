#pragma once

#include "engine/nodes/Action.h"
#include "engine/nodes/Layer.h"

// Each sends the changes of parties that an editing screen has left as a draft, if there are any, and closes
// down to the screen below. A player who gives up goes on with the parties that the server knows; what it has
// not heard of the parties for battles is sent the next time.
void sendPartyDraft(Layer& caller);
void sendExploreDraft(Layer& caller);
// Sends both. What follows in a sequence waits until that is done. To be run on the caller or a child of it.
RefPtr<Action> sendDrafts(Layer& caller);
