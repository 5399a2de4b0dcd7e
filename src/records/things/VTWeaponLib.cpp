/*
 * Keeps the decomposition and re-roll tables in files and the digest of each in the key-value
 * store, and reads the entries of single weapons out of them. The digest methods give what a
 * request has to carry, and the matching Set method takes the reply and stores its table only when
 * the digest differs. After that a caller gets the table once and passes it with a weapon id to
 * setDecomposeData or setRemakeData.
 */
#include "records/things/VTWeaponLib.h"

#include "core/Str.h"
#include "engine/data/KeyValueStore.h"

namespace {

constexpr RecordFile decomposeTable{"WeaponDecomposeMaterialTable.plist"};
constexpr RecordFile remakeTable{"WeaponRemakeWeaponTable.plist"};
constexpr const char* decomposeKey = "tw_weapon_decompose_md5";
constexpr const char* remakeKey = "tw_weapon_remake_md5";

// The table goes first: with the old digest, a later visit asks for it again.
bool store(const RecordFile& file, const Dictionary& table, const char* key, const std::string& digest)
{
    if (!file.write(table)) return false;
    KeyValueStore::set(key, digest);
    KeyValueStore::flush();
    return true;
}

// Without the table the server must send it again, whatever was said of it.
std::string digestOf(const RecordFile& file, const char* key)
{
    return file.read().exists() ? KeyValueStore::text(key) : "";
}

}  // namespace

namespace VTWeaponLib {

std::string decomposeDigest() { return digestOf(decomposeTable, decomposeKey); }
std::string remakeDigest() { return digestOf(remakeTable, remakeKey); }

bool SetWeaponDecomposeMaterialTable(const Dictionary& reply)
{
    const std::string& digest = reply.text("tw_md5_key");
    // An equal digest ends the test here, so the file is not written again. Otherwise the result
    // is that of store, which keeps the old digest when the write fails.
    return digest == decomposeDigest() ||
           store(decomposeTable, reply.dictionary("tw_demolition_list"), decomposeKey, digest);
}

bool SetWeaponRemakeWeaponTable(const Dictionary& reply)
{
    const std::string& digest = reply.text("tw_md5_key");
    const Dictionary& table = reply.dictionary("tw_remake_list");
    // The middle test keeps an absent table from replacing the stored one. The old digest stays as
    // well, so remakeDigest goes on giving it.
    return digest == remakeDigest() || !table.exists() || store(remakeTable, table, remakeKey, digest);
}

Dictionary GetWeaponDecomposeMaterialTable() { return decomposeTable.read(); }
Dictionary GetWeaponRemakeWeaponTable() { return remakeTable.read(); }
DecomposeData setDecomposeData(const Dictionary& table, uint32_t weapon_id)
{
    const Dictionary& entry = table.dictionary(toText(int64_t(weapon_id)));
    DecomposeData data{static_cast<int32_t>(entry.number("money")), {}};
    for (size_t slot = 0; slot < data.items.size(); ++slot) {
        // Slots count from 0, but the keys of the table from 1: "item1", "num1" and "rare_id1"
        // fill slot 0.
        std::string place = toText(int64_t(slot + 1));
        // Its kind and its id.
        std::vector<int32_t> item = Str::splitNumbers(entry.text("item" + place), ":");
        // When the text holds fewer than two numbers, resize adds zeros, so both can be read
        // below. "3:205" with a "num1" of 2 makes kind 3, id 205 and count 2.
        item.resize(2);
        data.items[slot] = {static_cast<int8_t>(item[0]),
                            static_cast<uint32_t>(item[1]),
                            static_cast<int32_t>(entry.number("num" + place)),
                            0,
                            0,
                            static_cast<int8_t>(entry.number("rare_id" + place))};
    }
    return data;
}
RemakeData setRemakeData(const Dictionary& table, uint32_t weapon_id)
{
    return readEntry<RemakeData>(table, weapon_id);
}

std::vector<_DropItemData> setDropItemArray(const Array& items)
{
    std::vector<_DropItemData> records;
    // The record is added first and filled in place, so the result has one for each element, in
    // the same order.
    for (const Value& item : items) readMember(&item, records.emplace_back());
    return records;
}

}  // namespace VTWeaponLib
