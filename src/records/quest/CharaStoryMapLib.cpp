/*
 * Turns the text of a story map into chips and remembers, for each map, the chip index and the
 * scroll offset. Both are kept in files named after map_id, so maps do not overwrite each other.
 */
#include "records/quest/CharaStoryMapLib.h"

#include "core/File.h"
#include "core/Str.h"
#include "engine/data/Fill.h"

namespace {

std::string chipFile(int32_t map_id) { return fill("SelectMapChipData%d.plist", map_id); }
std::string offsetFile(int32_t map_id) { return fill("SelectMapOffSetData%d.plist", map_id); }

}  // namespace

namespace CharaStoryMapLib {

std::vector<_CharaStoryMapChipData> mapChipAnalysys(const std::string& map_chip)
{
    std::vector<_CharaStoryMapChipData> chips;
    if (map_chip.empty()) return chips;
    for (const std::string& chip : Str::split(map_chip, ",")) {
        std::vector<int32_t> numbers = Str::splitNumbers(chip, ":");
        // Fills a short entry up with zeros, and cuts a long one, so that the six reads below stay
        // in range. "12:1:0:1" becomes 12, 1, 0, 1, 0, 0: stage 12, type 1, with a road to the
        // right only.
        numbers.resize(6);
        chips.push_back(
            {numbers[0], numbers[1], numbers[2] > 0, numbers[3] > 0, numbers[4] > 0, numbers[5] > 0});
    }
    return chips;
}

bool writeSelectMapChipData(int32_t map_id, int32_t index)
{
    return File::writeDictionary(chipFile(map_id), {{"chip_cnt", index}});
}
int32_t readSelectMapChipData(int32_t map_id)
{
    Dictionary stored = File::readDictionary(chipFile(map_id));
    // An index of 0 can be stored too, so a missing file needs an answer of its own.
    return stored.exists() ? static_cast<int32_t>(stored.number("chip_cnt")) : -1;
}

bool writeSelectMapOffSetData(int32_t map_id, Point offset)
{
    return File::writeDictionary(offsetFile(map_id), {{"pos_x", offset.x}, {"pos_y", offset.y}});
}
Point readSelectMapOffSetData(int32_t map_id)
{
    Dictionary stored = File::readDictionary(offsetFile(map_id));
    return {stored.real("pos_x"), stored.real("pos_y")};
}

}  // namespace CharaStoryMapLib
