/*
 * Checks the forms in which texts come and go: JSON, property lists, filled-in patterns, MD5 and
 * Base64. The two parsers turn a text into a Dictionary whose numbers and truth values are texts,
 * and give a value that does not exist for a text they refuse. Property lists and Base64 are also
 * written and read back, so that both directions are held to each other.
 */
#include <gtest/gtest.h>

#include "engine/data/Digest.h"
#include "engine/data/Fill.h"
#include "engine/data/Json.h"
#include "engine/data/PropertyList.h"

TEST(Json, ConvertsEveryKindOfValue)
{
    // Whole numbers lose their fraction, others get six digits, and zero has no sign. A null in an
    // array is dropped, so [1,null,"a"] has two entries.
    const std::pair<const char*, Value> cases[] = {
        {"1", "1"},
        {"12.0", "12"},
        {"1.25", "1.250000"},
        {"-0.0", "0"},
        {"4294967295", "4294967295"},
        {"18446744073709551615", "18446744073709551615"},
        {"1e20", "100000000000000000000"},
        {"true", "true"},
        {"false", "false"},
        {"\"\\u9053\\n\\\"\"", "道\n\""},
        {"[1,null,\"a\"]", Array{"1", "a"}},
        {"{}", Dictionary()},
        {"{\"b\":{\"c\":[[]]},\"a\":2}",
         Dictionary{{"b", Dictionary{{"c", Array{Value(Array())}}}}, {"a", "2"}}},
    };
    // Each value is wrapped in an object, because the parser takes nothing else at the top.
    for (const auto& [text, value] : cases)
        EXPECT_EQ(Json::parse(std::string("{\"key\": ") + text + "}"), (Dictionary{{"key", value}})) << text;
    EXPECT_EQ(Json::parse("{\"a\":null}"), Dictionary());
    // When a key comes twice, the later value counts.
    EXPECT_EQ(Json::parse("{\"a\":1,\"b\":2,\"a\":3}"), (Dictionary{{"b", 2}, {"a", 3}}));
}

TEST(Json, RefusesWhatIsNoObject)
{
    const std::string deep = "{\"a\":" + std::string(100000, '[');
    // The text with a zero byte is given its length, 4, so that what follows the zero is seen and
    // refused. The deep one must be refused without using up the stack.
    for (const std::string& text : {std::string(), std::string("null"), std::string("1"), std::string("[1]"),
                                    std::string("{"), std::string("{} x"), std::string("{}\0x", 4), deep})
        EXPECT_FALSE(Json::parse(text).exists()) << text.substr(0, 20);
}

TEST(Json, WritesTextsAndObjectsInOrder)
{
    EXPECT_EQ(Json::write(Dictionary::none()), "{}");
    // Numbers are written as quoted texts and the list is left out. Quotes, backslashes and
    // control characters are escaped; the slash and letters beyond ASCII are not.
    const Dictionary dictionary{{"not_ver_chk", 0},
                                {"own_id", 42},
                                {"list", Array{1}},
                                {"in\"ner", Dictionary{{"text", "a\nb\\c\"d\x01/道"}}}};
    EXPECT_EQ(Json::write(dictionary),
              R"({"not_ver_chk":"0","own_id":"42","in\"ner":{"text":"a\nb\\c\"d\u0001/道"}})");
}

TEST(PropertyList, KeepsOrderAndOddCharacters)
{
    std::string bytes;
    // Holds each byte once, also zero and those that are not valid UTF-8 by themselves.
    for (int byte = 0; byte < 256; ++byte) bytes += char(byte);
    Dictionary dictionary{{"z", "  spaces \r\n\t"},
                          {"", ""},
                          {"<a&b>", bytes},
                          {"道具", Array{"✕〜◎", Array(), Dictionary(), Dictionary{{"&amp;", "&#65;"}}}},
                          {"a", Dictionary{{"b", 1}}}};
    dictionary.set("z", "again");
    EXPECT_EQ(PropertyList::parse(PropertyList::write(dictionary)), dictionary);
}

TEST(PropertyList, ReadsFilesOfOtherHands)
{
    // The dict in the comment must not be opened, and the space in the empty array's tag must not
    // matter. Entities are read by number and by name.
    const char* text = R"(<?xml version="1.0"?>
        <!DOCTYPE plist PUBLIC "-//X//Y" "http://localhost/p.dtd"><!-- <dict> -->
        <plist version="1.0"><dict>
          <key>n</key><integer>12</integer><key>yes</key><true/> <key>empty</key><string/>
          <key>t</key><string>&#x9053;&quot;&apos;</string><key>d</key><dict/><key>l</key><array />
        </dict></plist>)";
    EXPECT_EQ(
        PropertyList::parse(text),
        (Dictionary{
            {"n", 12}, {"yes", "true"}, {"empty", ""}, {"t", "道\"'"}, {"d", Dictionary()}, {"l", Array()}}));
}

TEST(PropertyList, RefusesEveryTextThatWasCutOrIsNested100000Deep)
{
    const Dictionary dictionary{{"a&", Array{"b", Dictionary{{"c", "\r"}}}}};
    const std::string whole = PropertyList::write(dictionary);
    // The longest cut lacks two characters, so the text without only its last one is not tried.
    for (size_t length = 0; length < whole.size() - 1; ++length) {
        // A copy of its own, so that reading one byte too far is seen.
        const std::vector<char> cut(whole.begin(), whole.begin() + length);
        EXPECT_FALSE(PropertyList::parse({cut.data(), cut.size()}).exists()) << length;
    }
    std::string deep = "<plist><dict><key>a</key>";
    for (int level = 0; level < 100000; ++level) deep += "<array>";
    EXPECT_FALSE(PropertyList::parse(deep).exists());
    // The outermost value must be a dictionary, so a list alone is refused though it is well
    // formed.
    EXPECT_FALSE(PropertyList::parse("<plist><array></array></plist>").exists());
}

TEST(Fill, PutsValuesIntoTheirPlaces)
{
    EXPECT_EQ(fill("%s 等級%d / %u", "道", 5, 7u), "道 等級5 / 7");
    EXPECT_EQ(fill("%02d:%02ld %3d %03d|", 5, 123, 7, -4), "05:123   7 -04|");
    EXPECT_EQ(fill("100%% %d%%", 50), "100% 50%");
    // A place without an argument stays empty, and an argument without a place is ignored. A text
    // put in is not searched for places again, so "%d" comes out as it went in.
    EXPECT_EQ(fill("%d and %s.", 1), "1 and .");
    EXPECT_EQ(fill("%s", "%d", 3), "%d");
    // Unknown places are copied as they are. A width beyond measure is held to 64 characters.
    EXPECT_EQ(fill("50% %n %x %", 1), "50% %n %x %");
    EXPECT_EQ(fill("%99999999999999999999d", 1).size(), 64u);
}

TEST(Digest, KnownAnswers)
{
    EXPECT_EQ(Digest::md5(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(Digest::md5("abc"), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(Digest::base64Encode("Tesm"), "VGVzbQ==\n");
    // 54 bytes make a line of 72 characters, so the 55th begins a second line. Each line ends in a
    // line feed, the last one too.
    EXPECT_EQ(
        Digest::base64Encode(std::string(55, 'a')),
        std::string("YWFhYWFhYWFhYWFhYWFhYWFhYWFhYWFhYWFhYWFhYWFhYWFhYWFhYWFhYWFhYWFhYWFhYWFh") + "\nYQ==\n");
    std::string bytes;
    for (int byte = 0; byte < 256; ++byte) {
        bytes += char(byte);
        // The bytes grow by one each round, so every length of padding occurs many times.
        ASSERT_EQ(Digest::base64Decode(Digest::base64Encode(bytes)), bytes);
    }
    // Characters outside the alphabet are passed over when decoding.
    EXPECT_EQ(Digest::base64Decode(" VG\nVz*b\tQ=="), "Tesm");
}
