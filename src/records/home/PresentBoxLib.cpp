/*
 * Keeps the waiting gifts and the accepted ones in two files with the same record type. Both
 * readers go through readGifts, so a change to its order affects both lists.
 */
#include "records/home/PresentBoxLib.h"

#include "records/Sort.h"

namespace {

constexpr RecordFile giftFile{"MyPresentData.plist"};
constexpr RecordFile acceptedFile{"MyPresentLogsData.plist"};

std::vector<_PresentData> readGifts(const RecordFile& file)
{
    // Gifts past their delete_date are not filtered out here.
    return sorted(readKeys<_PresentData>(file.read()), &_PresentData::make_date, Order::Descending);
}

}  // namespace

bool PresentBoxLib::writeData(const Dictionary& gifts) { return giftFile.writeOrEmpty(gifts); }
std::vector<_PresentData> PresentBoxLib::readAllData() { return readGifts(giftFile); }

bool PresentBoxLogsLib::writeData(const Dictionary& gifts) { return acceptedFile.writeOrEmpty(gifts); }
std::vector<_PresentLogsData> PresentBoxLogsLib::readAllData() { return readGifts(acceptedFile); }
