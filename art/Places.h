#pragma once

#include "art/Land.h"

// The landscapes. Each has one thing that makes it, and a way that leads there.
namespace Places {

// Under the sky
void field(Land&);
// The same, with a long way to the mill.
void farMill(Land&);
void castle(Land&);
void dawn(Land&);
void town(Land&);
void sea(Land&);
void wreck(Land&);
void canyon(Land&);
void volcano(Land&);
void sunset(Land&);
void night(Land&);
void bell(Land&);
void tower(Land&);
void starTower(Land&);

// Under leaves, stone, water or nothing
void forest(Land&);
void swamp(Land&);
void worldTree(Land&);
void cave(Land&);
void sewer(Land&);
void temple(Land&);
void dimension(Land&);
void space(Land&);

}  // namespace Places
