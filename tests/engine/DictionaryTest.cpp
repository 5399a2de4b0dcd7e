/*
 * Checks the ordered Dictionary, its nested values, and the reading of numbers from text. Order is
 * part of its behaviour: iteration follows the order of setting, and the tests compare it through
 * keys(). Copies, nested ones included, must not affect each other, and lookups of missing or
 * unsuitable values give empty results that can be asked further. The number tests pin down where
 * reading stops, what is refused and what happens beyond the range.
 */
#include "engine/data/Dictionary.h"

#include <gtest/gtest.h>

#include "engine/data/Json.h"
#include "engine/data/Real.h"

namespace {

// Joins the keys in the order of iteration, each followed by a space, so one comparison covers
// both content and order.
std::string keys(const Dictionary& dictionary)
{
    std::string all;
    for (const auto& [key, value] : dictionary) all += key + " ";
    return all;
}

}  // namespace

TEST(Dictionary, AKeySetAgainMovesToTheEnd)
{
    Dictionary dictionary{{"a", 1}, {"b", 2}, {"c", 3}};
    dictionary.set("a", "new");
    EXPECT_EQ(keys(dictionary), "b c a ");
    EXPECT_EQ(dictionary.text("a"), "new");
    EXPECT_TRUE(dictionary.erase("c"));
    EXPECT_FALSE(dictionary.erase("c"));
    EXPECT_EQ(keys(dictionary), "b a ");
    EXPECT_EQ(dictionary.size(), 2u);
}

TEST(Dictionary, ALargeOneKeepsOrderAndFindsEveryKeyThroughManyChanges)
{
    constexpr int Count = 5000;
    Dictionary dictionary{{"x", ""}, {"y", ""}};
    dictionary.erase("x");
    dictionary.set("", "no name");
    dictionary.erase("y");
    // Every set moves its key to the end, so after a full round the order is 0 to 4999 again. The
    // last round leaves id + 2 as the value.
    for (int round = 0; round < 3; ++round)
        for (int id = 0; id < Count; ++id) dictionary.set(std::to_string(id), id + round);
    // Removes the even numbers. The 2500 odd ones must keep their order, which the loop below
    // follows from 1 in steps of 2.
    for (int id = 0; id < Count; id += 2) EXPECT_TRUE(dictionary.erase(std::to_string(id)));
    EXPECT_EQ(dictionary.text(""), "no name");
    EXPECT_TRUE(dictionary.erase(""));
    ASSERT_EQ(dictionary.size(), Count / 2u);
    int id = 1;
    for (const auto& [key, value] : dictionary) {
        ASSERT_EQ(key, std::to_string(id));
        ASSERT_EQ(dictionary.number(key), id + 2);
        ASSERT_FALSE(dictionary.has(std::to_string(id - 1)));
        id += 2;
    }
}

TEST(Dictionary, FindsKeysInAnyOrderWhileItFollowsTheirOwn)
{
    Dictionary dictionary{{"a", "A"}, {"gone", ""}, {"b", "B"}, {"c", "C"}};
    dictionary.erase("gone");
    DictionaryIterator next = dictionary.begin();
    // The same iterator goes from call to call. Keys that repeat, go backwards, were erased or
    // never existed must not lead it astray: the result has to be the very entry that a plain find
    // gives.
    for (const char* key : {"a", "b", "a", "c", "gone", "c", "b", "none", "c"}) {
        const Value* value = dictionary.find(key, next);
        EXPECT_EQ(value, dictionary.find(key)) << key;
    }
    // There is no entry at this position, so the search must cope with an iterator that is already
    // at the end.
    next = Dictionary::none().begin();
    EXPECT_EQ(Dictionary::none().find("a", next), nullptr);
}

TEST(Dictionary, CopiesAreIndependent)
{
    Dictionary inner{{"level", 1}};
    Dictionary outer{{"inner", inner}, {"list", Array{"a"}}};
    Dictionary copy = outer;
    Array list = copy.array("list");
    list.add("b");
    // outer took its own copy of inner, so it still says 1 afterwards. In the same way, list can
    // grow without the array in outer growing.
    inner.set("level", 2);
    // Put into itself, it stores what it held before the call. The nested one therefore has no key
    // "other", and there is no circle.
    copy.set("other", copy);
    EXPECT_EQ(keys(outer), "inner list ");
    EXPECT_EQ(outer.dictionary("inner").number("level"), 1);
    EXPECT_EQ(outer.array("list").size(), 1u);
    EXPECT_EQ(keys(copy.dictionary("other")), "inner list ");
}

TEST(Dictionary, BearsWhatIsMissingOrOfAnotherKind)
{
    const Dictionary dictionary{{"text", "12"}, {"list", Array{"1", Dictionary{{"a", 1}}}}};
    // "text" is no dictionary, so the first call gives one that doesn't exist. That can be asked
    // again, and the chain ends in 0 with no check in between.
    EXPECT_EQ(dictionary.dictionary("text").dictionary("deeper").number("x"), 0);
    EXPECT_FALSE(dictionary.dictionary("text").exists());
    EXPECT_FALSE(dictionary.array("none").exists());
    EXPECT_EQ(dictionary.text("list"), "");
    EXPECT_EQ(dictionary.array("list").dictionary(1).number("a"), 1);
    EXPECT_EQ(dictionary.array("list").text(7), "");
    EXPECT_EQ(keys(Dictionary::none()), "");
    // Setting a key makes this copy exist, while the shared none() stays as it was.
    Dictionary started = Dictionary::none();
    started.set("a", 1);
    EXPECT_TRUE(started.exists());
    EXPECT_FALSE(Dictionary::none().exists());
}

TEST(Dictionary, AnArrayWithoutEntriesIsOneToo)
{
    // JSON writes [] without saying which kind was meant. It can therefore be read as an existing,
    // empty dictionary, while an array with entries can't.
    const Dictionary reply = Json::parse(R"({"weapons": [], "areas": ["1"], "pages": [[], ["1"]]})");
    EXPECT_TRUE(reply.dictionary("weapons").exists());
    EXPECT_TRUE(reply.dictionary("weapons").empty());
    EXPECT_FALSE(reply.dictionary("areas").exists());
    EXPECT_TRUE(reply.array("pages").dictionary(0).exists());
    EXPECT_FALSE(reply.array("pages").dictionary(1).exists());
}

TEST(Real, IsTakenOffWithAllItsDigits)
{
    const struct {
        std::string_view text;
        double number;
        std::string_view rest;
    } Cases[] = {{"0.1", 0.1, ""},
                 {"-12.75 8", -12.75, " 8"},
                 {".5", 0.5, ""},
                 {"3.", 3, ""},
                 {"1.5e-3x", 0.0015, "x"},
                 {"2E+2", 200, ""},
                 {"7e", 7, "e"},
                 {"1.2.3", 1.2, ".3"},
                 {"100000000000000000000000", 1e23, ""},
                 {"0.3333333333333333333333333333", 1.0 / 3, ""},
                 {"1e-999", 0, ""}};
    for (const auto& [text, number, rest] : Cases) {
        // takeReal cuts the number off the front of the view it is given. From "1.2.3" it takes
        // 1.2 and leaves ".3"; in "7e" the e has no digits after it and stays behind.
        std::string_view left = text;
        // None of the expected numbers is -1, so a refusal can't pass for a match.
        EXPECT_DOUBLE_EQ(takeReal(left).value_or(-1), number) << text;
        EXPECT_EQ(left, rest) << text;
    }
    // Signs of plus and leading spaces are refused here, though toNumber and toReal accept them.
    // Too large a number is refused as well, whereas 1e-999 above, too small, becomes 0.
    for (std::string_view none : {"", "-", ".", "e5", "+1", " 1", "nan", "inf", "1e999", "9e2147483647"})
        EXPECT_FALSE(takeReal(none)) << none;
}

TEST(Dictionary, ReadsNumbersAsFarAsTheyGo)
{
    // Spaces and a single sign may come first, then digits count up to the first other character:
    // "0x10" gives 0 and "12.9" gives 12. Beyond 64 bits the result stays at the nearest limit.
    const std::pair<const char*, int64_t> cases[] = {{"42", 42},
                                                     {" \t-7x", -7},
                                                     {"+5", 5},
                                                     {"+-5", 0},
                                                     {"", 0},
                                                     {"-", 0},
                                                     {"12.9", 12},
                                                     {"x1", 0},
                                                     {"0x10", 0},
                                                     {"007", 7},
                                                     {"4294967295", 4294967295},
                                                     {"99999999999999999999", INT64_MAX},
                                                     {"-99999999999999999999", INT64_MIN}};
    for (const auto& [text, number] : cases) EXPECT_EQ(toNumber(text), number) << text;

    // Words such as nan and inf give 0, so what toReal returns for them can be calculated with.
    const std::pair<const char*, float> reals[] = {
        {"1.5", 1.5f}, {" -.25a", -.25f}, {"+2e2", 200}, {"nan", 0}, {"-inf", 0}, {".", 0}, {"3.", 3}};
    for (const auto& [text, number] : reals) EXPECT_EQ(toReal(text), number) << text;

    EXPECT_EQ(*Value(1.25).text(), "1.250000");
    EXPECT_EQ(*Value(uint32_t(4294967295)).text(), "4294967295");
}

// In the time that the text takes to read, not in its square.
TEST(Dictionary, KeysMayAllBeThereTwice)
{
    constexpr int Count = 100'000;
    std::string text = "{";
    // Writes 200,000 entries with 100,000 different keys. "7" comes first with 7 and later with
    // 100007, and the later one must win.
    for (int i = 0; i < 2 * Count; ++i)
        text += (i ? ",\"" : "\"") + std::to_string(i % Count) + "\":\"" + std::to_string(i) + "\"";
    const Dictionary all = Json::parse(text + "}");
    EXPECT_EQ(all.size(), size_t(Count));
    EXPECT_EQ(all.number("7"), Count + 7);
}
