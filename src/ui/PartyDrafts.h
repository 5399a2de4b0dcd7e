#pragma once

#include "engine/Action.h"
#include "engine/Layer.h"

// Each sends the changes of parties that an editing screen has left as a draft, and closes down to the screen
// below. A player who gives up keeps the parties that the server knows.
void sendPartyDraft(Layer& caller);
void sendExploreDraft(Layer& caller);
// Sends both, as far as there are any. What follows in a sequence waits until that is done. It is to run on
// the caller or a child of it.
RefPtr<Action> sendDrafts(Layer& caller);
