#pragma once

#include "records/RecordFile.h"

// An item the player can use or draw with, and how many there are.
struct _ItemData {
    uint32_t item_id = 0;
    uint32_t sort_id = 0;
    int32_t num = 0;
    std::string name;
    std::string detail;
    // DEF_ITEM_KIND_...
    int32_t kind = 0;
    int32_t price = 0;
};

template <>
inline constexpr auto fieldsOf<_ItemData> = fields(FIELDS(_ItemData, item_id, sort_id, num, name, detail,
                                                          kind, price));

namespace ItemLib {

bool writeData(const Dictionary& items);
// For several look-ups in a row.
Dictionary readDictionary();
// One that the player does not have has the number 0.
_ItemData setData(const Dictionary& items, uint32_t item_id);
_ItemData readData(uint32_t item_id);
std::vector<_ItemData> readData();

// Without the items of this kind that have run out; kind 0 stands for every kind.
std::vector<_ItemData> haveFileter(std::vector<_ItemData> items, int32_t kind);
std::vector<_ItemData> itemDataSortAsc(std::vector<_ItemData> items);

std::string getThumPath(uint32_t item_id);

}  // namespace ItemLib
