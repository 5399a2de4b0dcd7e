#pragma once

#include <cstddef>

#include "engine/nodes/Layer.h"

struct _PartyData;

// What the tutorial's screens tell the server, each over a still picture of its caller, and the screen that
// follows. Whoever gives up comes to the title, and goes on from there with what the server has heard of.

// The story of the choice has ended with this answer: its companion comes.
void sendCompanion(Layer& caller, size_t answer);
// The first party has been formed.
void sendFirstParty(Layer& caller, const _PartyData& party);
// The last story has been told: the game begins.
void endTutorial(Layer& caller);
