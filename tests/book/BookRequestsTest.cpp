/*
 * Checks the requests of the picture book against a backend that answers with what a test has laid
 * down for each path, in that order. A test lays down the answers, starts a request, lets it
 * settle and then compares two logs: what the phone has shown and what the backend was asked.
 * Stories are replaced by a scene that closes itself, so that only their names and their order
 * remain. Failures stop at a popup, which the tests answer with press().
 */
#include "book/BookRequests.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "book/StoryLists.h"
#include "tests/core/Backend.h"
#include "ui/popups/PopupLib.h"

using Log = std::vector<std::string>;

namespace {

constexpr const char* Charas = "menu/picturebook/download_chara_book.php";
constexpr const char* Script = "menu/picturebook/download_adv.php";

// A story that is over at once.
class Story : public Layer {
public:
    Story() { once(&Story::end); }

private:
    void end() { Director::get().pop(); }
};

class BookRequestsTest : public testing::Test {
protected:
    BookRequestsTest()
    {
        phone.giveConstants();
        // The name of the script is logged when the scene is made, so the log has the order in
        // which the stories begin.
        routes().story = [this](Layer&, const Routes::Story& story) {
            phone.log.push_back(story.script);
            return Scene::with(make<Story>());
        };
        phone.show(Scene::with(page));
    }
    // Until the curtain of every change has opened again.
    void finish()
    {
        for (int change = 0; change < 8; ++change) {
            // Ticks and answers take turns, because a change of scene may send a request, and its
            // answer may start the next change.
            phone.tick(10);
            backend.settle();
        }
    }
    void press(int button)
    {
        ASSERT_TRUE(phone.press(button));
        finish();
    }
    Log replay()
    {
        // 7 and 2 go out as stage_id and event_flg. The function is called for the scene that
        // follows the last story, which puts "list" at the end of the log.
        BookRequests::replay(*page, 7, 2, [this] {
            phone.log.push_back("list");
            return Scene::with(page);
        });
        finish();
        return phone.takeLog();
    }

    Phone phone;
    // Needs the phone, and so has to be declared after it.
    Backend backend{phone};
    RefPtr<Layer> page = Layer::create();
};

Dictionary charaPage(int start, int count, int remaining)
{
    Dictionary charas;
    // The keys begin with 1 again on every page and chara_id repeats after three, so only book_id
    // tells the characters apart: a page from 200 holds 201 to 300.
    for (int i = 1; i <= count; ++i)
        charas.set(std::to_string(i), Dictionary{{"chara_id", i % 3}, {"book_id", start + i}});
    return {{"list_data", charas}, {"dl_remaining", remaining}};
}

}  // namespace

TEST_F(BookRequestsTest, APageThatFailsIsAskedForAgainAndEachCharacterComesOnce)
{
    constexpr int All = 700, PageSize = 100;
    // Three ways to fail: an error of the server, an answer without its list, and a whole page
    // whose remaining number is wrong, as 700 - 200 - 100 leaves 400 and not 500.
    const std::function<void()> faults[] = {
        [&] { backend.raw(Charas, {.status = 503}); },
        [&] {
            backend.reply(Charas, {{"dl_remaining", 400}});
        },
        [&] { backend.reply(Charas, charaPage(200, PageSize, 500)); },
    };
    for (const auto& fail : faults) {
        PictureBookLib::dropAll();
        backend.forget(Charas);
        backend.reply("menu/picturebook/download_chara_book_num.php", {{"all_num", All}});
        for (int start = 0; start < All; start += PageSize) {
            // The fault is laid down before the good answer for the same page, so the third page
            // fails once and the retry gets the good one.
            if (start == 200) fail();
            backend.reply(Charas, charaPage(start, PageSize, All - start - PageSize));
        }
        phone.show(Scene::with(page));
        BookRequests::openCharas(*page);
        backend.settle();
        // The two pages that did arrive must not show up yet: the list is written only when it is
        // complete.
        EXPECT_TRUE(PictureBookLib::readCharaList().empty());
        press(PopupLib::Retry);

        const std::vector<_CharaData> charas = PictureBookLib::readCharaList();
        ASSERT_EQ(charas.size(), size_t{All});
        // In order and without gaps or doubles, so the page asked for twice has been taken once.
        for (uint32_t i = 0; i < All; ++i) ASSERT_EQ(charas[i].book_id, i + 1);
        const Log asked = backend.takeAsked();
        // One request for the number, seven for the pages and one repeated.
        ASSERT_EQ(asked.size(), 9u);
        EXPECT_EQ(asked[1], std::string(Charas) + " dl_start=0 dl_remaining=700");
        EXPECT_EQ(asked[3], std::string(Charas) + " dl_start=200 dl_remaining=500");
        EXPECT_EQ(asked[4], asked[3]);
        EXPECT_EQ(asked[8], std::string(Charas) + " dl_start=600 dl_remaining=100");
    }
}

TEST_F(BookRequestsTest, PlaysWhatThereIsOfAStoryAndReturnsToItsList)
{
    // Scripts that are "false" or empty are left out, and the rest play in the order of their keys
    // as numbers: 9 comes before 10, which an order by text would turn round.
    const std::pair<Dictionary, Log> cases[] = {
        {{{"1", "A"}, {"2", "false"}, {"3", "B"}}, {"A", "B", "list"}},
        {{{"1", "false"}, {"3", "C"}, {"2", ""}}, {"C", "list"}},
        {{{"10", "J"}, {"9", "I"}}, {"I", "J", "list"}},
        {{{"1", "false"}}, {"list"}},
        {{}, {"list"}},
    };
    for (const auto& [scripts, told] : cases) {
        backend.forget(Script);
        backend.reply(Script, {{"adv_data", scripts}});
        EXPECT_EQ(replay(), told);
    }
    // Without any word of them it is a failure.
    backend.forget(Script);
    // An answer without adv_data differs from one with an empty list: it opens a popup, and the
    // list returns only after giving up.
    backend.reply(Script);
    EXPECT_EQ(replay(), Log());
    press(PopupLib::GiveUp);
    EXPECT_EQ(phone.takeLog(), Log{"list"});
}

TEST_F(BookRequestsTest, FetchesAndReportsOnlyTheFilesThatAreMissing)
{
    Files::write(phone.files() + "old.png", "picture");
    backend.reply(Script, {{"adv_data", Dictionary{{"1", "A"}}},
                           {"dl_num", 2},
                           {"dl_list", Dictionary{{"1", "old.png"}, {"2", "new.png"}}}});
    // The first try for the file fails and the second brings it.
    backend.raw("new.png", {.status = 503});
    backend.raw("new.png", {.body = "picture"});
    backend.reply("cache/set_dl_list.php");
    const std::string asks = std::string(Script) + " stage_id=7 event_flg=2";
    // No story begins while a file is missing, not even one whose script is already known.
    EXPECT_EQ(replay(), Log());
    press(PopupLib::Retry);
    EXPECT_EQ(phone.takeLog(), (Log{"A", "list"}));
    // The file that was there is neither fetched nor named in the report, and the retry does not
    // ask for the script again.
    EXPECT_EQ(backend.takeAsked(), (Log{asks, "new.png", "new.png",
                                        "cache/set_dl_list.php not_ver_chk=0 not_mainte_chk=0 1=new.png"}));
    EXPECT_EQ(Files::read(phone.files() + "new.png"), "picture");

    // With all of them there, nothing is reported.
    EXPECT_EQ(replay(), (Log{"A", "list"}));
    EXPECT_EQ(backend.takeAsked(), Log{asks});
}

TEST_F(BookRequestsTest, AnExtraEventHasPicturesOfItsOwn)
{
    phone.giveConstants({{"DEF_QUEST_KIND_EVENT_EXTRA", 2},
                         {"DEF_IMG_EVENT_PATH", "event_%d"},
                         {"DEF_IMG_EVENT_EXTRA_STAGE_PATH", "extra_stage_%d"},
                         {"DEF_IMG_EVENT_AREA_BG_PATH", "area_%d"},
                         {"DEF_IMG_EVENT_STAGE_PATH", "stage_%d"}});
    // Key 2 comes before key 10 as a number, so stage 8 is expected ahead of stage 7.
    PictureBookLib::writeEventStoryDetail(
        {{"10", Dictionary{{"stage_id", 7}}}, {"2", Dictionary{{"stage_id", 8}}}});
    // An extra event takes its picture by event_id, which is 3, and the other kind by img_id,
    // which is 4.
    for (const auto& [kind, pictures] : {std::pair(2, Log{"event_3", "extra_stage_8", "extra_stage_7"}),
                                         {1, Log{"area_4", "stage_8", "stage_7"}}}) {
        Missing::forget();
        phone.show(StoryLists::eventStages({.event_id = 3, .img_id = 4, .event_flg = kind}));
        // None is there, so each is named where it is looked for.
        Log named;
        for (const std::string& path : Missing::all())
            if (const std::string name = path.substr(path.rfind('/') + 1); std::ranges::count(pictures, name))
                named.push_back(name);
        EXPECT_EQ(named, pictures);
    }
}
