/*
 * Stores the home screen's banners in a record file and reads them back. A read filters by time
 * and then sorts, so its result can change without a new write.
 */
#include "records/home/InfoLib.h"

#include "core/AssetPath.h"
#include "core/DefineLib.h"
#include "core/Time.h"
#include "records/Sort.h"

namespace {

constexpr RecordFile bannerFile{"BannerData.plist"};

}  // namespace

namespace InfoLib {

bool writeBannerData(const Dictionary& banners) { return bannerFile.write(banners); }

std::vector<_InfoBannerData> readAllData()
{
    std::vector<_InfoBannerData> banners = readKeys<_InfoBannerData>(bannerFile.read());
    // Banners outside their dates leave only the returned list; the file keeps them.
    std::erase_if(banners, [](const auto& one) { return !Time::isBetween(one.start_date, one.end_date); });
    return sorted(std::move(banners), &_InfoBannerData::sort_id, Order::Ascending);
}

std::string getBanner(const _InfoBannerData& banner)
{
    return assetPath(define().DEF_IMG_INFO_BANNER_PATH, banner.img_path);
}

}  // namespace InfoLib
