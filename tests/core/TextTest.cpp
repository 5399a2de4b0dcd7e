/*
 * Checks the helpers for text, time and error messages. They are called without a Phone or any
 * other preparation. Many cases stand at the edges: an empty search text, broken UTF-8, a date
 * before 1970, an unknown code.
 */
#include <gtest/gtest.h>

#include <tuple>

#include "core/Str.h"
#include "core/TesmirErrors.h"
#include "core/Time.h"

using Pieces = std::vector<std::string>;

TEST(Str, ReplacesAndCountsWithoutOverlap)
{
    // The search goes on behind each match and does not look at its own output: aaa is one match
    // of aa and a left-over a, which makes aa.
    EXPECT_EQ(Str::strReplace("aaa", "aa", "a"), "aa");
    EXPECT_EQ(Str::strReplace("a", "a", "aa"), "aa");
    EXPECT_EQ(Str::strReplace("a-b-", "-", "+"), "a+b+");
    EXPECT_EQ(Str::strErase("第1回", "1"), "第回");
    EXPECT_EQ(Str::getSearchCnt("aaa", "aa"), 1);
    for (std::string text : {"", "a"}) {
        EXPECT_EQ(Str::strReplace(text, "", "b"), text);
        EXPECT_EQ(Str::getSearchCnt(text, ""), 0);
    }
}

TEST(Str, CutsPaths)
{
    EXPECT_EQ(Str::getExtension("img/a.b/7.zip"), "zip");
    EXPECT_EQ(Str::getExtension("zip"), "zip");
    EXPECT_EQ(Str::getFileCutDirPath("img/chara/7.zip"), "img/chara/");
    EXPECT_EQ(Str::getFileCutDirPath("7.zip"), "");
}

TEST(Str, GroupsDigits)
{
    for (auto& [number, text] : std::map<int, std::string>{
             {0, "0"}, {999, "999"}, {1000, "1,000"}, {-999, "-999"}, {-1234567, "-1,234,567"}})
        EXPECT_EQ(Str::intToCommaSeparateString(number), text);
}

TEST(Str, CountsAndCutsCharacters)
{
    // The byte order mark in front is not counted, which leaves two Chinese characters and an a.
    EXPECT_EQ(Str::getStringNum("\xEF\xBB\xBF"
                                "行動a"),
              3);
    // Continuation bytes without a start byte count one by one.
    EXPECT_EQ(Str::getStringNum("\x80\x80"), 2);
    EXPECT_EQ(Str::splitLenStr("一二三四五", 2), (Pieces{"一二", "三四", "五"}));
    EXPECT_EQ(Str::splitChar("aé四😀"), (Pieces{"a", "é", "四", "😀"}));
    EXPECT_EQ(Str::split("a,b,", ","), (Pieces{"a", "b", ""}));
    EXPECT_EQ(Str::split("", ","), (Pieces{""}));
    // A character cut at the end ends there.
    EXPECT_EQ(Str::splitChar("a\xE5\x9B"), (Pieces{"a", "\xE5\x9B"}));
    EXPECT_EQ(Str::getStringNum("a\xE5\x9B"), 2);
}

TEST(Time, SpansAndWeekdays)
{
    EXPECT_EQ(Time::strConvertTime("01:02:03"), 3723);
    // A lone number means hours: 2 * 3600.
    EXPECT_EQ(Time::strConvertTime("2"), 7200);
    auto span = Time::timeConvertArray(90061);
    EXPECT_EQ(span.day, 1);
    EXPECT_EQ(span.hour, 1);
    EXPECT_EQ(span.minute, 1);
    EXPECT_EQ(span.second, 1);
    EXPECT_EQ(Time::getWeekName(Time::getWeekId(2016, 2, 29)), "月");
    // A Wednesday, three days after Sunday. The day lies before the Unix epoch and must still not
    // give a negative weekday.
    EXPECT_EQ(Time::getWeekId(1969, 12, 31), 3);
    EXPECT_EQ(Time::getWeekName(-1), "");
}

TEST(TesmirErrors, AreToldInTwoLanguages)
{
    TesmirErrors::SetString(7, "Seven", "七");
    // 101 already has texts of its own, which win over these; 7 has none and takes what is set. 8
    // has neither and falls back to the text of 0.
    TesmirErrors::SetString(101, "Other", "別的");
    for (const auto& [code, chinese, english] : {std::tuple(0, "沒有錯誤。", "No Error."),
                                                 {101, "行動值不足", "No Action Power."},
                                                 {7, "七", "Seven"},
                                                 {8, "沒有錯誤。", "No Error."}}) {
        EXPECT_EQ(TesmirErrors::GetString(static_cast<int16_t>(code), TesmirErrors::Chinese), chinese);
        EXPECT_EQ(TesmirErrors::GetString(static_cast<int16_t>(code), 1), english);
    }
}
