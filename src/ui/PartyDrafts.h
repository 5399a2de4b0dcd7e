#pragma once

#include "engine/Layer.h"

// Each sends the changes of parties that an editing screen has left as a draft, and closes down to the screen
// below. A player who gives up keeps the parties that the server knows.
void sendPartyDraft(Layer& caller);
void sendExploreDraft(Layer& caller);
