#pragma once

#include <vector>

#include "records/chara/CharaLib.h"
#include "records/home/PresentBoxLib.h"

// Which characters and gifts a list shows.
namespace WhereSortLib {

// By attribute (1), tribe (2) or rarity (3), those in a party (4), favourites (7); any other kind shows all.
std::vector<_CharaData> whereCharaData(std::vector<_CharaData> charas, int8_t kind, int32_t value);
// The same of the player's own, and those in an expedition party (5), in the order of the parties.
std::vector<_CharaData> whereCharaData(const Dictionary& charas, int8_t kind, int32_t value);
// What one of the constants DEF_PRESENT_BOX_ACCEPT_... lets through.
std::vector<_PresentData> wherePresentData(std::vector<_PresentData> gifts, int8_t filter);

}  // namespace WhereSortLib
