#pragma once

#include <cstdint>
#include <string>
#include <vector>

// The lists whose filter and order the player chooses on drums. Each remembers its choice in a file of its
// own. A new one goes last, its drums in the same place of Lists in DrumrollLib.cpp.
enum class SortList {
    PartyEdit,
    CharaList,
    PowerupBase,
    PowerupChara,
    CharaSale,
    Friend,
    FriendApply,
    CreateWeapon,
    SaleWeapon,
    MaterialList,
    MaterialSale,
    CharaWeaponEquip,
    CharaWeaponSelect,
    ExploreEdit,
    PresentBox,
    PictureBookChara,
    PictureBookCharaStory,
    EventRaidAssistChara,
    AlchemyWeapon,
    ArousalChara,
    Count,
};

// What the drums offer, and what has been chosen on them. A choice is the number of its row; two empty rows
// stand above the first one, so that this is row 2.
namespace DrumrollLib {

inline constexpr int FirstRow = 2;
// Rows of the filter drum and the sort drum.
struct Rows {
    int where = FirstRow;
    int sort = FirstRow;
};
Rows readRows(SortList list);
bool writeRows(SortList list, Rows rows);

// Captions may have a line break.
std::vector<std::string> whereCaptions(SortList list);
std::vector<std::string> sortCaptions(SortList list);
// Lists with one drum have no choice on the other.
bool hasWhere(SortList list);
bool hasSort(SortList list);

// A row as the record libraries take it: the kind of filter with its value, and the kind of order. 0 for
// none.
struct Filter {
    int8_t kind = 0;
    int8_t value = 0;
};
Filter getWhere(SortList list, int row);
int8_t getSort(SortList list, int row);

// The destination last chosen for an expedition party; 0 before there was one.
int readExploreStage(int party);
bool writeExploreStage(int party, int row);

// By what a party or a character's weapon is to be chosen automatically. The choice waits in its file until
// the screen that asked for it takes it.
enum class Auto { Edit, Equip };
std::vector<std::string> autoCaptions(Auto what);
bool writeAuto(Auto what, int row);
bool dropAuto(Auto what);
// The constant that the server knows the criterion by, or 0 when none waits.
int8_t takeAuto(Auto what);

}  // namespace DrumrollLib
