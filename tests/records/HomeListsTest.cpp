/*
 * Checks which banners, links and menu entries the home screen may offer. One set of entries goes
 * through both the banner and the link files with the clock frozen at 1000, while the menu tests
 * compare version texts and look at generated ids.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cctype>

#include "core/ObjCMyStd.h"
#include "core/Phone.h"
#include "engine/Clock.h"
#include "records/home/ExtLinkLib.h"
#include "records/home/InfoLib.h"
#include "records/home/MenuLib.h"

TEST(HomeLists, BannersAndSitesShowInTheirPeriodBothEndsIncluded)
{
    Phone phone;
    Clock::freeze(1000);
    Dictionary entries;
    // Each entry carries both ids, so the same dictionary can serve either library.
    auto add = [&](int id, int first, int64_t last) {
        entries.set(toText(int64_t(id)), Dictionary{{"myp_bnr_id", id},
                                                    {"ext_link_id", id},
                                                    {"sort_id", id},
                                                    {"start_date", first},
                                                    {"end_date", last}});
    };
    // Long after 2038.
    add(5, 1000, int64_t{1} << 32);
    add(4, 1001, 2000);
    add(3, 0, 1000);
    add(2, 0, 999);
    // An end of 0 is long past at 1000 and does not mean without end.
    add(1, 0, 0);
    InfoLib::writeBannerData(entries);
    ExtLinkLib::writeExtLinkData(entries);

    auto banners = InfoLib::readAllData();
    ASSERT_EQ(banners.size(), 2u);
    EXPECT_EQ(banners[0].myp_bnr_id, 3);
    EXPECT_EQ(banners[1].myp_bnr_id, 5);
    auto links = ExtLinkLib::readAllData();
    ASSERT_EQ(links.size(), 2u);
    EXPECT_EQ(links[0].ext_link_id, 5);
    EXPECT_EQ(links[1].ext_link_id, 3);
    Clock::release();
}

TEST(HomeLists, AReviewedBuildOffersLess)
{
    Phone phone;
    // Only the very same version counts as reviewed. An empty one is not reviewed but hides things
    // all the same, and a longer one does neither.
    std::string version = ObjCMyStd::getAppVersion();
    EXPECT_TRUE(MenuLib::isReviewed(version));
    EXPECT_TRUE(MenuLib::needHide(version));
    EXPECT_FALSE(MenuLib::isReviewed(""));
    EXPECT_TRUE(MenuLib::needHide(""));
    EXPECT_FALSE(MenuLib::isReviewed(version + ".1"));
    EXPECT_FALSE(MenuLib::needHide(version + ".1"));
}

TEST(MenuLib, AnInquiryIsKnownByLettersAndDigits)
{
    EXPECT_EQ(MenuLib::createInquiryID(0), "");
    const std::string id = MenuLib::createInquiryID(200);
    EXPECT_EQ(id.size(), 200u);
    // std::isalnum is undefined for negative values, hence the unsigned char.
    EXPECT_TRUE(std::ranges::all_of(id, [](unsigned char letter) { return std::isalnum(letter); }));
    EXPECT_NE(id, MenuLib::createInquiryID(200));
}
