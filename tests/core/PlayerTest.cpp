/*
 * Checks what the player's libraries keep in files and work out from them: status, ids, versions,
 * settings and reminders. What a test writes is read back through the library or straight from the
 * plist, in one test after a restart that leaves nothing but files. Tests that reckon with time
 * freeze the Clock first and release it at their end, so that later tests see it running.
 */
#include <gtest/gtest.h>

#include "core/File.h"
#include "core/NotificationLib.h"
#include "core/UserLib.h"
#include "engine/Clock.h"
#include "tests/core/Phone.h"

using Log = std::vector<std::string>;

TEST(Player, TheStatusIsStoredWithoutThePassword)
{
    Phone phone;
    EXPECT_FALSE(UserLib::isStatusFile());
    EXPECT_EQ(UserLib::readStatusData().name, "使用者名稱");
    EXPECT_TRUE(UserLib::writeStatusData({{"purchase_lomix", 30}, {"pass", "secret"}, {"give_lomix", 12}}));
    EXPECT_FALSE(UserLib::writeStatusData(Dictionary::none()));
    EXPECT_EQ(UserLib::readStatusData().lomix, 42);
    EXPECT_EQ(Files::read(phone.files() + "UserStatus.plist")->find("secret"), std::string::npos);
}

TEST(Player, ActionPointsComeBackWithTimeUpToTheirMaximum)
{
    Phone phone;
    struct Case {
        int secondsPerPoint, act, actMax;
        int64_t seconds;
        int result;
    };
    Clock::freeze(2'000'000'000);
    // Only whole intervals count: 1199 / 300 is 3, so 10 becomes 13, and 299 seconds give nothing.
    // Recovery stops at the maximum of 50 but leaves a higher 60 as it is, and an interval of 0
    // gives no points.
    for (auto& [secondsPerPoint, act, actMax, seconds, result] : std::initializer_list<Case>{
             {300, 10, 50, 1199, 13},
             {300, 10, 50, 299, 10},
             {300, 10, 50, 100'000, 50},
             {300, 10, 50, 1'900'000'000, 50},
             {300, 60, 50, 1199, 60},
             {0, 10, 50, 1199, 10},
         }) {
        DefineLib::setData({{"DEF_USER_ACT_RECOVERY_TIME", secondsPerPoint}});
        auto status = UserLib::setStatusData(
            {{"act", act}, {"act_max", actMax}, {"rcvr_time", Clock::now() - seconds}});
        // Reckoned once from rcvr_time and the frozen clock, once from the seconds handed in.
        EXPECT_EQ(UserLib::actAfterRecoveryNum(status), result);
        EXPECT_EQ(UserLib::actAfterRecoveryNum(status, seconds), result);
    }
    Clock::release();
}

TEST(Player, VersionsStandSideBySideAndAreNeverEmpty)
{
    Phone phone;
    EXPECT_TRUE(UserLib::writeVersion(UserLib::ShopVersion, "1"));
    EXPECT_TRUE(UserLib::writeVersion(UserLib::gachaVersion("screen"), "2"));
    // An empty version reports success but leaves the stored 1 alone.
    EXPECT_TRUE(UserLib::writeVersion(UserLib::ShopVersion, ""));
    EXPECT_EQ(UserLib::readVersion(UserLib::ShopVersion), "1");
    EXPECT_EQ(UserLib::readVersion(UserLib::stageVersion("result", 7)), "");
    EXPECT_EQ(File::readDictionary("Version.plist"), (Dictionary{{"shop", "1"}, {"gacha_screen", "2"}}));
}

TEST(Player, WhoItIsOutlivesTheProcess)
{
    Phone phone;
    // Above 2,147,483,647, so a signed 32-bit number anywhere on the way to the file and back
    // would spoil it.
    UserLib::writeOwnId(4'000'000'000);
    UserLib::writeUserAgent("agent");
    phone.start();
    EXPECT_EQ(UserLib::readOwnId(), 4'000'000'000);
    EXPECT_EQ(UserLib::readUserAgent(), "agent");
}

TEST(Settings, MissingOnesHaveTheirDefaults)
{
    Phone phone;
    File::writeDictionary("VolumeSetting.plist", {{"bgm", "0.25"}});
    auto volume = SettingLib::readVolumeSetting();
    EXPECT_EQ(volume.bgm, 0.25f);
    EXPECT_EQ(volume.se, 0.5f);
    EXPECT_EQ(volume.text_speed, 0.8f);
    // Most tenths have no exact float, so the check goes through all eleven steps: each must come
    // back as the same whole number.
    for (int speed = 0; speed <= 10; ++speed) {
        volume.text_speed = static_cast<float>(speed) / 10;
        SettingLib::writeVolumeSetting(volume);
        SettingLib::influenceVolumeSetting();
        EXPECT_EQ(AdvLib::_msgNowSpeed, speed);
    }
}

TEST(Settings, TheConstantsSayWhichPushBitIsWhose)
{
    Phone phone;
    DefineLib::setData({{"DEF_PUSH_ACT_RECOVER", 1}, {"DEF_PUSH_GAME", 2}, {"DEF_PUSH_MANAGEMENT", 3}});
    // The constants are bit places counted from 1. 5 is binary 101, so places 1 and 3 are set and
    // 2 is not.
    EXPECT_TRUE(SettingLib::writePushSettingForUserSetting({{"push_flg", 5}}));
    EXPECT_EQ(File::readDictionary("PushSetting.plist"),
              (Dictionary{{"act_push", 1}, {"game_push", 0}, {"management_push", 1}}));
    // DEF_PUSH_ACT_RECOVER is gone from the table and reads as 0, and -3 is no bit place either.
    // Both stay off although -1 has every bit set.
    DefineLib::setData({{"DEF_PUSH_GAME", -3}});
    EXPECT_TRUE(SettingLib::writePushSettingForUserSetting({{"push_flg", -1}}));
    EXPECT_FALSE(SettingLib::readPushSetting().act);
    EXPECT_FALSE(SettingLib::readPushSetting().game);
    EXPECT_FALSE(SettingLib::writePushSettingForUserSetting(Dictionary::none()));
    File::writeDictionary("PushSetting.plist", {{"act_push", -1}, {"game_push", 2}});
    EXPECT_FALSE(SettingLib::readPushSetting().act);
    EXPECT_TRUE(SettingLib::readPushSetting().game);
}

TEST(Notifications, ComeAMinuteLateUnlessTheyAreSwitchedOff)
{
    Phone phone;
    Clock::freeze(1'000'000'000);
    phone.device().takeLog();
    NotificationLib::setLocalAct(Clock::now() + 30);
    NotificationLib::setLocalAct(Clock::now());
    NotificationLib::setLocalAct(-1);
    NotificationLib::setLocalExplore(Clock::now() + 5, 3);
    // A minute is added: 30 + 60 = 90 and 5 + 60 = 65. A time of now or -1 sets nothing. Party 3
    // has the number 10 + 3 = 13, which is cancelled before it is set.
    EXPECT_EQ(phone.device().takeLog(),
              (Log{"cancelStatusNotification 1", "setStatusNotification 90 行動值已經完全恢復了喔！ 1",
                   "cancelStatusNotification 13", "setStatusNotification 65 第3隊伍從探索中回來了喔！ 13"}));
    phone.giveConstants({{"DEF_EXPLORE_PARTY_MAX", 3}});
    NotificationLib::setSetting({.act = true, .game = true});
    EXPECT_EQ(phone.device().takeLog(), (Log{"cancelStatusNotification 1", "cancelStatusNotification 11",
                                             "cancelStatusNotification 12", "cancelStatusNotification 13"}));
    NotificationLib::setLocalAct(Clock::now() + 30);
    NotificationLib::setLocalExplore(Clock::now() + 5, 3);
    EXPECT_EQ(phone.device().takeLog(), Log{});
    Clock::release();
}
