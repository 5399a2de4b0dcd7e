/*
 * Stores recommended sites and gives back those whose time it is, sorted for display.
 */
#include "records/home/ExtLinkLib.h"

#include "core/Time.h"
#include "records/Sort.h"

namespace {

constexpr RecordFile linkFile{"ExtLinkData.plist"};

}  // namespace

namespace ExtLinkLib {

bool writeExtLinkData(const Dictionary& links) { return linkFile.write(links); }

std::vector<_ExtLinkData> readAllData()
{
    std::vector<_ExtLinkData> links = readKeys<_ExtLinkData>(linkFile.read());
    // Dates are checked at reading, so a stored site can appear or vanish without a new download.
    std::erase_if(links, [](const auto& one) { return !Time::isBetween(one.start_date, one.end_date); });
    return sorted(std::move(links), &_ExtLinkData::sort_id, Order::Descending);
}

}  // namespace ExtLinkLib
