#pragma once

#include "records/shop/AccountGradeLib.h"
#include "ui/Text.h"

namespace AccountGradeLib {

// The perks of a grade, a line each, their numbers in a colour of their own.
RefPtr<Node> getEffectStrLabel(float size, Color color, Color numberColor,
                               const std::map<int8_t, AccountGradeEffect>& effects);

}  // namespace AccountGradeLib
