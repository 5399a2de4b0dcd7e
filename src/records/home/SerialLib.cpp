/*
 * Stores the serial code campaigns and sorts them on reading; entry_end_date is plain text, so no
 * campaign is filtered by it.
 */
#include "records/home/SerialLib.h"

#include "records/Sort.h"

namespace {

constexpr RecordFile campaignFile{"SerialInputData.plist"};

}  // namespace

namespace SerialLib {

bool writeData(const Dictionary& campaigns) { return campaignFile.write(campaigns); }
std::vector<_SerialData> sortReadAllSerialData()
{
    return sorted(readKeys<_SerialData>(campaignFile.read()), &_SerialData::sort_id, Order::Descending);
}

}  // namespace SerialLib
