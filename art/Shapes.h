#pragma once

#include <string>

#include "art/Pen.h"

// A few outlines in a field of 100 x 100, with their tip above. Materials, rare weapons and what rare
// characters wear are made of them.
Path shapeNamed(const std::string& name);
// Its surface is smooth, or it is
//   cut      a stone's facets
//   ribbed   a leaf or a feather
//   ridged   a blade, one side of which lies in the shade
//   fanned   a shell
//   ringed   a horn
void drawShape(Pen& pen, const std::string& name, Color color, const std::string& surface, float outline);
