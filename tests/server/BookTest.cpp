/*
 * Asks the server for the pages of the picture book and checks how much each reply gives away. The
 * fixture enters a visitor of its own for every test, and all requests go through ask. One test
 * looks at the characters, the other compares the story pages before and after stages are won on
 * the server.
 */
#include <gtest/gtest.h>

#include "server/Visitor.h"

namespace {

class BookTest : public testing::Test {
protected:
    BookTest() { visitor.enter(); }
    // Takes the bare name of a page: "download_adv" becomes menu/picturebook/download_adv.php.
    Dictionary ask(const std::string& page, const Dictionary& values = {})
    {
        return visitor.post("menu/picturebook/" + page + ".php", values);
    }

    Visitor visitor;
};

}  // namespace

TEST_F(BookTest, HasEveryCharacterAndTellsOfThoseWhomThePlayerHasMet)
{
    const int64_t all = ask("download_chara_book_num").number("all_num");
    // Starting at 1 with all - 1 remaining fetches the whole book at once, so nothing is left over
    // and the list has all - 1 entries.
    const Dictionary reply = ask("download_chara_book", {{"dl_start", 1}, {"dl_remaining", all - 1}});
    EXPECT_EQ(reply.number("dl_remaining"), 0);
    const Dictionary& charas = reply.dictionary("list_data");
    ASSERT_EQ(charas.size(), size_t(all - 1));
    // The second one is there from the start, the seventh is not: only its attribute and the like are told.
    const Dictionary &met = charas.dictionary("2"), &unknown = charas.dictionary("7");
    EXPECT_EQ(met.text("name"), "瑟倫");
    EXPECT_EQ(met.number("chara_id"), 2);
    EXPECT_EQ(unknown.number("chara_id"), 0);
    EXPECT_EQ(unknown.number("book_id"), 7);
    EXPECT_GT(unknown.number("attr_id"), 0);
    EXPECT_FALSE(unknown.has("name"));
    EXPECT_NE(ask("download_chara_book", {{"dl_start", 1}, {"dl_remaining", all}}).number("code"),
              reply.number("code"));
}

TEST_F(BookTest, KeepsTheStoriesOfFinishedStagesAlone)
{
    // Goes by whether the story is in the reply, not by the code.
    const auto tells = [&](int stage) { return ask("download_adv", {{"stage_id", stage}}).has("adv_data"); };
    for (int stage : {1, 1001, 5301}) EXPECT_FALSE(tells(stage)) << stage;
    EXPECT_TRUE(ask("download_chara_story_book").dictionary("list_data").empty());
    EXPECT_TRUE(ask("download_event_book_list").dictionary("list_data").empty());

    for (int stage : {1, 1001, 5301}) visitor.server().win(stage);
    for (int stage : {1, 1001, 5301}) EXPECT_TRUE(tells(stage)) << stage;
    // Other stages near the won ones stay closed, so a win opens no more than its own story.
    for (int stage : {5, 1003, 5302}) EXPECT_FALSE(tells(stage)) << stage;

    const Dictionary stories = ask("download_chara_story_book");
    // The story_area_id found in this entry is the key under which detail_data lists the stages.
    const Dictionary& chara = stories.dictionary("list_data").dictionary("2");
    EXPECT_EQ(chara.number("chara_id"), 13);
    EXPECT_EQ(
        stories.dictionary("detail_data").dictionary(chara.text("story_area_id")).dictionary("stage_id"),
        (Dictionary{{"1", 5301}}));

    const Dictionary events = ask("download_event_book_list").dictionary("list_data").dictionary("1");
    ASSERT_EQ(events.size(), 1u);
    // The detail page is asked with the id from the list, so the two pages have to agree on it.
    const std::string event = events.dictionary("1").text("book_event_id");
    const Dictionary stages =
        ask("download_event_book_detail", {{"book_event_id", event}}).dictionary("detail_data");
    ASSERT_EQ(stages.size(), 1u);
    EXPECT_EQ(stages.dictionary("1").number("stage_id"), 1001);
}
