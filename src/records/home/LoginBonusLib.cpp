/*
 * Keeps the login calendar in one record file and sorts it on reading, so the file's own order
 * does not matter.
 */
#include "records/home/LoginBonusLib.h"

#include "records/Sort.h"

namespace {

constexpr RecordFile calendarFile{"LoginBonusMaster.plist"};

}  // namespace

bool LoginBonusLib::writeData(const Dictionary& days) { return calendarFile.writeOrEmpty(days); }
std::vector<_LoginBonusData> LoginBonusLib::readAllData()
{
    return sorted(readKeys<_LoginBonusData>(calendarFile.read()), &_LoginBonusData::day, Order::Ascending);
}
