#pragma once

#include <cstdint>

#include "core/DefineLib.h"

// What a sold character brings.
namespace SaleLib {

int32_t getSaleGold(float sale, int lv);
int getSaleFate(int8_t rare_id, int8_t tribe_id, const _Define& constants = define());

}  // namespace SaleLib
