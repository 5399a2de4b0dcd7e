/*
 * Builds the requests of the collection book and ties each to the screen that its answer opens.
 * The lists go through open(), which hands the request and the next screen to ask(). The
 * characters take a chain of requests: first their number, then page after page, each carrying
 * along what was read before it. replay() changes to a scene that asks for the scripts and passes
 * them on to MenuPictureBookAdvScene.
 */
#include "book/BookRequests.h"

#include <algorithm>

#include "book/MenuPictureBookAdvScene.h"
#include "book/MenuPictureBookCharaScene.h"
#include "book/StoryLists.h"
#include "ui/requests/Ask.h"
#include "ui/WaitSceneChange.h"

namespace {

// They change nothing on the server, and say nothing but their own keys.
Request bookRequest(const std::string& path, Dictionary keys = {}, std::vector<Part> parts = {})
{
    return {.path = "menu/picturebook/" + path + ".php",
            .keys = std::move(keys),
            .parts = std::move(parts),
            .flags = {},
            .checksLogin = false,
            .report = Request::Report::Fetched,
            .onlyReads = true};
}

void open(Layer& caller, Request request, Routes::Screen page)
{
    ask(caller, {.request = std::move(request),
                 .next = std::move(page),
                 .giveUpAnswered = Next::toRoot(),
                 .look = {.wait = RequestLook::Wait::LoadingScreenForFiles}});
}

// The characters come page by page, and are stored with the last one. What has come so far moves on with the
// next request alone: a page that fails, or that brings the end no nearer, is asked for again.
Request charaPage(std::vector<_CharaData> before, int64_t total, int64_t remaining)
{
    // The start is the number of characters already received: of 250 with 150 remaining it is 100.
    // On the first page the remaining number equals the total, so it starts at 0.
    Request page =
        bookRequest("download_chara_book", {{"dl_start", total - remaining}, {"dl_remaining", remaining}});
    // Works on a copy of the earlier characters, so that a page read a second time does not add
    // its own twice.
    const auto together = [before = std::move(before)](const Dictionary& reply) {
        std::vector<_CharaData> charas = before;
        std::ranges::move(PictureBookLib::setCharaList(reply.dictionary("list_data")),
                          std::back_inserter(charas));
        return charas;
    };
    page.read = [=](const Dictionary& reply) {
        const int64_t left = reply.number("dl_remaining");
        // Each page must bring the remaining number below the one it was asked with: asked at 150,
        // an answer of 150 is refused and one of 100 accepted. This is also what makes the chain
        // come to an end.
        if (!reply.dictionary("list_data").exists() || left >= remaining) return false;
        // While characters remain, nothing is stored. At 0 the whole list is written, and whether
        // that succeeds decides whether the page counts as read.
        return left > 0 || PictureBookLib::writeCharaList(together(reply));
    };
    page.nextPage = [=](const Dictionary& reply) {
        const int64_t left = reply.number("dl_remaining");
        return left > 0 ? charaPage(together(reply), total, left) : Request();
    };
    return page;
}

}  // namespace

void BookRequests::openCharas(Layer& caller)
{
    Request count = bookRequest("download_chara_book_num");
    count.nextPage = [](const Dictionary& reply) {
        const int64_t total = reply.number("all_num");
        // The first page starts from an empty list with everything remaining. A count of 0 gives
        // an empty request, so no page is built.
        return total > 0 ? charaPage({}, total, total) : Request();
    };
    open(caller, std::move(count), [] {
        return Scene::with(make<MenuPictureBookCharaScene>(MenuPictureBookCharaScene::Shows::Charas));
    });
}

void BookRequests::openCharaStories(Layer& caller)
{
    open(caller,
         bookRequest("download_chara_story_book", {},
                     {{"list_data", Part::Required, PictureBookLib::writeCharaStoryList},
                      {"detail_data", Part::Required, PictureBookLib::writeCharaStoryDetail}}),
         StoryLists::charas);
}

void BookRequests::openPeriods(Layer& caller)
{
    open(caller,
         bookRequest("download_event_book_list", {},
                     {{"list_data", Part::Required, PictureBookLib::writeEventStoryList}}),
         StoryLists::periods);
}

void BookRequests::openEvent(Layer& caller, const PictureBookEventStoryListDetail& event)
{
    // The event is caught by value, because the list is built only once the answer is there, when
    // the caller's reference may be gone.
    open(caller,
         bookRequest("download_event_book_detail", {{"book_event_id", event.book_event_id}},
                     {{"detail_data", Part::Required, PictureBookLib::writeEventStoryDetail}}),
         [event] { return StoryLists::eventStages(event); });
}

void BookRequests::replay(Layer& caller, int64_t stage_id, int32_t kind, Routes::Screen list)
{
    Request request = bookRequest("download_adv", {{"stage_id", stage_id}, {"event_flg", kind}});
    // What comes next reads the scripts without checking that they exist, so a reply without them
    // has to fail here.
    request.read = [](const Dictionary& reply) { return reply.dictionary("adv_data").exists(); };
    WaitSceneChange::change(
        caller,
        askScene({.request = std::move(request),
                  .next =
                      [list](Layer& asking, const Dictionary& reply) {
                          std::vector<std::string> scripts;
                          using Scripts = std::map<int64_t, std::string>;
                          // The map orders the scripts by the number of their place, so 10 comes
                          // after 2. Empty scripts and the text "false" are dropped; if none is
                          // left, play() goes straight to the list.
                          for (auto& [place, script] : readMap<Scripts>(reply.dictionary("adv_data")))
                              if (!script.empty() && script != "false") scripts.push_back(script);
                          const auto bg_id = static_cast<uint8_t>(reply.number("bg_id"));
                          MenuPictureBookAdvScene::play(asking, bg_id, scripts, list);
                      },
                  .giveUp = list,
                  .giveUpAnswered = list,
                  .look = {.isVeiled = false, .wait = RequestLook::Wait::LoadingScreen, .parts = 2}}));
}
