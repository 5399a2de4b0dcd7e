/*
 * Stores the player's items in one file and gives them back singly by id or as a list to filter
 * and sort.
 */
#include "records/things/ItemLib.h"

#include "core/AssetPath.h"
#include "core/DefineLib.h"
#include "records/Sort.h"

namespace {

constexpr RecordFile itemFile{"MyItemData.plist"};

}  // namespace

namespace ItemLib {

bool writeData(const Dictionary& items) { return itemFile.write(items); }
Dictionary readDictionary() { return itemFile.read(); }
_ItemData setData(const Dictionary& items, uint32_t item_id) { return readEntry<_ItemData>(items, item_id); }
// Goes to the file for one item. A loop should call readDictionary once and then setData for each
// id.
_ItemData readData(uint32_t item_id) { return setData(readDictionary(), item_id); }
std::vector<_ItemData> readData() { return readKeys<_ItemData>(readDictionary()); }

std::vector<_ItemData> haveFileter(std::vector<_ItemData> items, int32_t kind)
{
    // With kind 2, an item of kind 2 and number 0 goes, while one of kind 3 and number 0 stays.
    std::erase_if(
        items, [kind](const _ItemData& item) { return item.num <= 0 && (kind == 0 || item.kind == kind); });
    return items;
}

std::vector<_ItemData> itemDataSortAsc(std::vector<_ItemData> items)
{
    return sorted(std::move(items), &_ItemData::sort_id, Order::Ascending);
}

std::string getThumPath(uint32_t item_id) { return assetPath(define().DEF_IMG_ITEM_PATH, item_id); }

}  // namespace ItemLib
