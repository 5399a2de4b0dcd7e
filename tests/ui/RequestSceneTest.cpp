/*
 * Plays server conversations through RequestScene and checks what is sent, stored and shown. A
 * test queues answers in the Backend and calls ask(), which pushes an Asking over a still Screen
 * and lets the exchange settle. The end shows in phone.log as an error code, "done" or "gave up",
 * and takeAsked() lists the requests in the order they were sent. Both logs are emptied by taking
 * them, so each check covers what happened since the one before. After an error, tap(1) tries
 * again and tap(2) gives up.
 */
#include "ui/requests/RequestScene.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "core/File.h"
#include "core/Routes.h"
#include "core/StillScene.h"
#include "core/UserLib.h"
#include "engine/data/Fill.h"
#include "tests/core/Backend.h"
#include "ui/popups/PopupLib.h"

using Log = std::vector<std::string>;

namespace {

// A screen that counts its frames.
class Screen : public Layer {
public:
    Screen() { everyFrame(&Screen::update); }
    void update() { ++frames; }
    int frames = 0;
};

// In place of the error pop-up: the log names the code, and the buttons are the same.
RefPtr<Node> noteError(Stage& stage, int code, const MenuItem::Callback& callback)
{
    stage.log.push_back("error " + std::to_string(code));
    auto popup = Node::create();
    // Both buttons share one callback and differ by tag, which is how tap() picks between them.
    for (int tag : {PopupLib::Retry, PopupLib::GiveUp})
        popup->addChild(MenuItem::create(Node::create(), callback), 0, tag);
    return popup;
}

// Does what a test tells it, and says in the log how it ended.
class Asking : public RequestScene {
public:
    Asking(Stage& stage, Requests requests, const RequestLook& look = {})
        : RequestScene(look), m_stage(stage), m_requests(std::move(requests))
    {
    }
    Requests requests() override { return m_requests; }
    void done() override
    {
        // Popping itself brings the caller back on top, so a finished request leaves a depth of 1.
        m_stage.log.push_back("done");
        Director::get().pop();
    }
    // Reached when giving up loses nothing. Once the server may have changed something, the scene
    // goes to the title without this call, and the log lacks "gave up".
    void giveUp() override
    {
        m_stage.log.push_back("gave up");
        RequestScene::giveUp();
    }
    RefPtr<Node> errorPopup(int code, MenuItem::Callback buttons) override
    {
        return noteError(m_stage, code, buttons);
    }

private:
    Stage& m_stage;
    Requests m_requests;
};

class RequestSceneTest : public testing::Test {
protected:
    // The constants hold the return codes by which replies are judged, and the title is where some
    // errors lead. Both must be there before the first request.
    RequestSceneTest()
    {
        phone.giveConstants();
        routes().title = [] { return Scene::with(Layer::create()); };
        phone.show(Scene::with(screen));
    }
    // On return the scene has either finished and popped itself, or stands with an error waiting
    // for tap().
    void ask(Requests requests, const RequestLook& look = {})
    {
        Director::get().push(StillScene::over(*screen, make<Asking>(phone, std::move(requests), look)));
        backend.settle();
    }
    void ask(const Request& request, const RequestLook& look = {})
    {
        // The lambda keeps its own copy, since a step is called when its turn comes and again for
        // another try.
        ask(Requests{[request] { return request; }}, look);
    }
    // A button of the error pop-up.
    void tap(int button)
    {
        // A failed ASSERT leaves this function, not the test: without such a button nothing
        // settles and the checks that follow still run.
        ASSERT_TRUE(phone.press(button));
        backend.settle();
    }

    Phone phone;
    Backend backend{phone};
    RefPtr<Screen> screen = make<Screen>();
    // The fields that the log shows after a path. Ordinary requests send 0 for both, the report of
    // fetched files sends 1.
    const std::string checks = " not_ver_chk=0 not_mainte_chk=0",
                      noChecks = " not_ver_chk=1 not_mainte_chk=1";
};

}  // namespace

TEST_F(RequestSceneTest, EachStepIsTriedAgainOnItsOwnAndTheCallerStandsStill)
{
    // Answers for one path are used in the order they were queued: the first try gets the 503, the
    // second the reply.
    backend.raw("chara/set_lock.php", {.status = 503});
    // One reply sets off all the later steps: login_check leads to the login bonus, and the list
    // of two files to the downloads.
    backend.reply("chara/set_lock.php", {{"user_chara", Dictionary{{"1", "lock"}}},
                                         {"login_check", 1},
                                         {"dl_num", 2},
                                         {"dl_list", Dictionary{{"1", "img/1.png"}, {"2", "img/2.png"}}}});
    backend.reply("login_bonus/give.php");
    backend.raw("img/1.png", {.body = "one"});
    backend.raw("img/2.png", {.status = 404});
    backend.raw("img/2.png", {.body = "two"});

    // The finger is still down when the request begins; the caller must not go on because of it.
    Director::get().touchDown({10, 10});
    ask({"chara/set_lock.php", {{"lock", 7}}, {{"user_chara", Part::Required, [](const Dictionary& charas) {
                                                    return File::writeDictionary("MyChara.plist", charas);
                                                }}}});
    EXPECT_EQ(phone.takeLog(), Log{"error -115037"});
    int frames = screen->frames;
    phone.tick(40);
    // The back key is no answer to the error: nothing more is sent and the log stays empty until
    // the tap.
    Director::get().backKey();
    phone.tick(2);
    tap(1);
    // The second try gets through the request, the bonus and the first picture, then stops at the
    // 404 of the second.
    EXPECT_EQ(phone.takeLog(), Log{"error -114047"});
    // Of the 42 frames since the count was taken, none has reached the screen below.
    EXPECT_EQ(screen->frames, frames);
    tap(1);
    EXPECT_EQ(phone.takeLog(), Log{"done"});
    // Only the step that failed is repeated: set_lock.php after its 503 and img/2.png after its
    // 404. The bonus and img/1.png appear once, and the report comes after the last file.
    EXPECT_EQ(backend.takeAsked(),
              (Log{"chara/set_lock.php" + checks + " lock=7", "chara/set_lock.php" + checks + " lock=7",
                   "login_bonus/give.php" + checks + " file_version=", "img/1.png", "img/2.png", "img/2.png",
                   "cache/set_dl_list.php" + noChecks + " 1=img/1.png 2=img/2.png"}));
    EXPECT_EQ(File::readDictionary("MyChara.plist"), (Dictionary{{"1", "lock"}}));
    EXPECT_EQ(File::readBinary("img/2.png"), "two");
    EXPECT_EQ(Director::get().depth(), 1u);
}

TEST_F(RequestSceneTest, WhatTheServerHasDoneIsNeverAskedForAgain)
{
    backend.reply("shop/set_heal.php", {{"user_status", Dictionary{{"money", 5}}}});
    // A directory that is not empty takes the name of the file, so storing the status fails until
    // it is removed.
    std::filesystem::create_directories(phone.files() + "UserStatus.plist/in the way");
    Request buy{"shop/set_heal.php", {}, {{"user_status", Part::Required, UserLib::writeStatusData}}};
    const std::string fileError = "error -6";
    ask(buy);
    tap(1);
    // The retry repeats the writing and not the purchase; sending it again could charge the player
    // twice.
    EXPECT_EQ(phone.takeLog(), (Log{fileError, fileError}));
    std::filesystem::remove_all(phone.files() + "UserStatus.plist");
    tap(1);
    EXPECT_EQ(phone.takeLog(), Log{"done"});
    EXPECT_EQ(UserLib::readStatusData().money, 5);
    EXPECT_EQ(backend.takeAsked().size(), 1u);

    // Giving up leads away from the shop.
    std::filesystem::remove_all(phone.files() + "UserStatus.plist");
    std::filesystem::create_directories(phone.files() + "UserStatus.plist/in the way");
    // The reply queued once serves this purchase too, since the last answer for a path stays until
    // it is forgotten.
    ask(buy);
    tap(2);
    EXPECT_EQ(phone.takeLog(), Log{fileError});
    // The server has sold something that the phone could not store, so the shop would show stale
    // data. The title replaces the whole stack instead.
    EXPECT_NE(Director::get().scene()->layer(), screen.get());
    EXPECT_EQ(Director::get().depth(), 1u);
}

TEST_F(RequestSceneTest, StoresEachPartAsItIsNeeded)
{
    Dictionary part{{"a", 1}};
    struct Case {
        const char* name;
        Part::Need need;
        bool isThere, isWritten;
        Log log;
    };
    // Nothing says that the phone has no room.
    std::string error = "error " + std::to_string(define().DEF_RETURN_CODE_BAD_ACCESS);
    // The need decides who is called and whose word counts. A required part goes to its writer
    // even when missing, and the writer's result decides. A missing optional part is dropped
    // instead. ResultIgnored goes on after a failed write, BeforeCode does not.
    const Case cases[] = {
        {"required", Part::Required, true, true, {"write", "done"}},
        {"required, not written", Part::Required, true, false, {"write", error}},
        {"required, its writer does without", Part::Required, false, true, {"write", "done"}},
        {"required and missing", Part::Required, false, false, {"write", error}},
        {"optional", Part::Optional, true, true, {"write", "done"}},
        {"optional, not written", Part::Optional, true, false, {"write", error}},
        {"optional and missing", Part::Optional, false, true, {"drop", "done"}},
        {"ignored", Part::ResultIgnored, true, false, {"write", "done"}},
        {"before the code, not written", Part::BeforeCode, true, false, {"write", error}},
    };
    int number = 0;
    for (auto& [name, need, isThere, isWritten, log] : cases) {
        SCOPED_TRACE(name);
        // Each case has its own path, because the answer of the case before would otherwise still
        // be first in line.
        std::string path = "part" + std::to_string(++number) + ".php";
        backend.reply(path, isThere ? Dictionary{{"part", part}} : Dictionary());
        auto write = [&, isWritten = isWritten](const Dictionary& dictionary) {
            phone.log.push_back("write");
            EXPECT_EQ(dictionary.exists(), isThere);
            return isWritten;
        };
        ask({path, {}, {{"part", need, write, [&] { phone.log.push_back("drop"); }}}});
        EXPECT_EQ(phone.takeLog(), log);
        // Giving up takes the error away but leads to the title, so show() puts the counting
        // screen back for the next case.
        if (log.back() == error) tap(2);
        phone.takeLog();
        phone.show(Scene::with(screen));
    }
}

// The suffix DeathTest makes GoogleTest run this suite ahead of the others.
TEST(RequestDeathTest, APartThatNobodyKeepsEndsTheGameAndIsNamed)
{
    // A part given by name alone brings no writer. An unknown name ends the process while the Part
    // is built, before anything is sent, so a misspelt one cannot lose data silently.
    EXPECT_DEATH(Part("user_charas"), "no line in ReplyParts.cpp for user_charas");
}

TEST_F(RequestSceneTest, AReplyOfNoUseMayHaveACodeOfItsOwn)
{
    // With 0 the request has no code of its own and the general one for bad access is shown;
    // 550025 is shown as it is.
    for (int useless : {0, 550025}) {
        backend.reply("tw_weapon/download.php");
        ask(Request{.path = "tw_weapon/download.php",
                    .read = [](const Dictionary&) { return false; },
                    .useless = useless});
        EXPECT_EQ(phone.takeLog(),
                  Log{fill("error %d", useless ? useless : define().DEF_RETURN_CODE_BAD_ACCESS)});
    }
}

TEST_F(RequestSceneTest, ANewVersionReplacesItsFilesAndIsKeptAfterTheLastOne)
{
    struct Case {
        const char* name;
        const char *before, *received;
        bool lists;
        const char* after;
        size_t fetched;
    };
    // old.png is on the phone and new.png is not. An equal version, or none stored before, fetches
    // just the missing file; a different or empty one fetches both. The new version is kept when
    // one came together with files: "1" to "2" without a list stays "1", so the files are still
    // due next time.
    const Case cases[] = {
        {"the same", "1", "1", true, "1", 1},  {"another", "1", "2", true, "2", 2},
        {"the first", "", "2", true, "2", 1},  {"no files", "1", "2", false, "1", 0},
        {"no version", "1", "", true, "1", 2},
    };
    backend.raw("old.png", {.body = "new"});
    backend.raw("new.png", {.body = "new"});
    int number = 0;
    for (auto& [name, before, received, lists, after, fetched] : cases) {
        SCOPED_TRACE(name);
        std::string path = "shop" + std::to_string(++number) + ".php";
        // The files outlive a case, so each one starts again with the old picture, without the new
        // one, and with the version it names.
        File::dropFile("Version.plist");
        File::dropFile("new.png");
        File::writeBinary("old.png", "old");
        UserLib::writeVersion(UserLib::ShopVersion, before);
        backend.reply(path, {{"file_version", received},
                             {"dl_num", lists},
                             {"dl_list", Dictionary{{"1", "old.png"}, {"2", "new.png"}}}});
        // Without a report no request follows the downloads, so everything asked after the first
        // line is a file.
        ask(Request{.path = path, .version = UserLib::ShopVersion, .report = Request::Report::None},
            {.wait = RequestLook::Wait::LoadingScreenForFiles});
        EXPECT_EQ(UserLib::readVersion(UserLib::ShopVersion), after);
        Log asked = backend.takeAsked();
        // What is sent is the version from before the reply, which may be empty.
        EXPECT_EQ(asked.front(), path + checks + " file_version=" + before);
        EXPECT_EQ(asked.size() - 1, fetched);
        EXPECT_EQ(phone.takeLog().back(), "done");
    }
}

TEST_F(RequestSceneTest, AChainAsksInTurnAndFetchesOnceAtTheEnd)
{
    // Without constants the phone cannot tell that 3 means success. They come in the very reply
    // that has this code.
    File::dropFile("DefineData.plist");
    DefineLib::setData(Dictionary::none());
    auto list = [](const char* path) {
        return Dictionary{{"code", 3}, {"dl_num", 1}, {"dl_list", Dictionary{{"1", path}}}};
    };
    Dictionary constants{{"DEF_RETURN_CODE_SUCCESS", 3}, {"DEF_RETURN_CODE_MAINTENANCE", 4}};
    backend.reply("define/download.php", {{"code", 3}, {"define_data", constants}});
    backend.reply("login/a.php", list("a.png"));
    backend.raw("login/b.php", {.end = server::HttpAnswer::End::Silent});
    backend.reply("login/b.php", list("b.png"));
    backend.raw("a.png", {.body = "a"});
    backend.raw("b.png", {.body = "b"});
    std::string seen;
    ask({
        [] {
            // BeforeCode stores the constants before the code of the same reply is judged; in the
            // other order the 3 would count as an error.
            return Request{.path = "define/download.php",
                           .parts = {{"define_data", Part::BeforeCode}},
                           .isFollowed = true};
        },
        [] { return Request{}; },
        [&] {
            // Reading fills seen for the next step. That works because each step is a function
            // called in its turn, so login/b.php is built after this reply and sends seen=3.
            return Request{
                .path = "login/a.php",
                .read = [&](const Dictionary& reply) { return !(seen = reply.text("code")).empty(); },
                .isFollowed = true};
        },
        [&] {
            return Request{.path = "login/b.php", .keys = {{"seen", seen}}};
        },
    });
    // The silence of login/b.php stops the chain there, and the retry asks it alone; the constants
    // and login/a.php are not asked for again.
    EXPECT_EQ(phone.takeLog(), Log{"error -1"});
    tap(1);
    EXPECT_EQ(phone.takeLog(), Log{"done"});
    Log asked = backend.takeAsked();
    // a.png was listed before login/b.php was asked, yet it waits for the end of the chain, where
    // both files are fetched and share one report.
    EXPECT_EQ(asked, (Log{"define/download.php" + checks, "login/a.php" + checks,
                          "login/b.php" + checks + " seen=3", "login/b.php" + checks + " seen=3", "a.png",
                          "b.png", "cache/set_dl_list.php" + noChecks + " 1=a.png 2=b.png"}));
}

TEST_F(RequestSceneTest, AListOfSeveralPagesGoesOnWhereItStopped)
{
    const auto answer = [&](const char* name, int next) {
        backend.reply("friends.php", {{"friends", Dictionary{{"name", name}}},
                                      {"next", next},
                                      {"dl_num", 1},
                                      {"dl_list", Dictionary{{"1", std::string(name) + ".png"}}}});
    };
    // Four answers for three pages: page 1, a failure for page 2, page 2 again, then page 3, whose
    // next of 0 ends the list.
    answer("a", 2);
    backend.raw("friends.php", {.status = 503});
    answer("b", 3);
    answer("c", 0);
    for (const char* file : {"a.png", "b.png", "c.png"}) backend.raw(file, {.body = "face"});

    const auto store = [&](const Dictionary& friends) {
        phone.log.push_back(friends.text("name"));
        return true;
    };
    // The function refers to itself and is captured by reference in the requests it makes, so it
    // has to live until the last page is answered.
    std::function<Request(int)> page = [&](int number) {
        return Request{.path = "friends.php",
                       .keys = {{"page", number}},
                       .parts = {{"friends", Part::Required, store}},
                       .nextPage = [&](const Dictionary& reply) {
                           const auto next = static_cast<int>(reply.number("next"));
                           // An empty request means that no page follows.
                           return next == 0 ? Request() : page(next);
                       }};
    };
    ask(page(1));
    // Page 1 is stored before page 2 is asked for. The retry goes on at page 2, so "a" is not
    // written again.
    EXPECT_EQ(phone.takeLog(), (Log{"a", "error -115037"}));
    tap(1);
    EXPECT_EQ(phone.takeLog(), (Log{"b", "c", "done"}));
    const std::string post = "friends.php" + checks + " page=";
    // Page 2 appears twice because of the 503. The pictures of all pages wait for the last one.
    EXPECT_EQ(backend.takeAsked(),
              (Log{post + "1", post + "2", post + "2", post + "3", "a.png", "b.png", "c.png",
                   "cache/set_dl_list.php" + noChecks + " 1=a.png 2=b.png 3=c.png"}));
}

TEST_F(RequestSceneTest, AnUnusableReplyIsAskedForAnewWhereNothingHappensOnTheServer)
{
    // The first reply lacks the names, which makes read return false; the second has them.
    backend.reply("ranking.php");
    backend.reply("ranking.php", {{"names", Dictionary{{"1", "a"}}}});
    const Request look{.path = "ranking.php",
                       .read = [](const Dictionary& reply) { return reply.dictionary("names").exists(); },
                       .onlyReads = true};
    const std::string error = "error " + std::to_string(define().DEF_RETURN_CODE_BAD_ACCESS);
    ask(look);
    EXPECT_EQ(phone.takeLog(), Log{error});
    // For a request that only reads, trying again means asking again. A purchase would merely have
    // its stored reply read once more.
    tap(1);
    EXPECT_EQ(phone.takeLog(), Log{"done"});
    EXPECT_EQ(backend.takeAsked().size(), 2u);

    // Who gives up has lost nothing, and need not go to the title.
    backend.forget("ranking.php");
    backend.reply("ranking.php");
    ask(look);
    tap(2);
    EXPECT_EQ(phone.takeLog(), (Log{error, "gave up"}));

    // Nor does it matter to ask twice for what is the same then. But the server has done it.
    phone.show(Scene::with(screen));
    Request set = look;
    set.onlyReads = false;
    set.mayRepeat = true;
    // Empties the list of what the given-up request sent, so that the 2 below counts this one
    // alone.
    backend.takeAsked();
    ask(set);
    tap(1);
    EXPECT_EQ(phone.takeLog(), (Log{error, error}));
    EXPECT_EQ(backend.takeAsked().size(), 2u);
    tap(2);
    // mayRepeat allows a second request, but giving up still goes to the title: giveUp() is not
    // called, so nothing is logged.
    EXPECT_EQ(phone.takeLog(), Log{});
}

TEST_F(RequestSceneTest, WhatIsNoRequestHasItsTurnToo)
{
    // Waits for a kit that has no answer the first time.
    class WithKit : public RequestScene {
    public:
        explicit WithKit(Stage& stage) : m_stage(stage) {}

    private:
        Requests requests() override
        {
            // The middle step does work of its own. hold() keeps the chain from passing over its
            // empty request, and look() later either goes on or fails with a code.
            return {[] { return Request{.path = "a.php"}; },
                    [this] {
                        hold();
                        once(&WithKit::look, 0.1f);
                        return Request();
                    },
                    [] { return Request{.path = "b.php"}; }};
        }
        void look() { m_isReady ? goOn() : fail(91912); }
        RefPtr<Node> errorPopup(int code, MenuItem::Callback buttons) override
        {
            // The error itself makes the kit ready, so the first look fails and the one after the
            // retry succeeds.
            m_isReady = true;
            return noteError(m_stage, code, buttons);
        }
        void done() override { Director::get().pop(); }
        Stage& m_stage;
        bool m_isReady = false;
    };
    backend.reply("a.php");
    backend.reply("b.php");
    StillScene::push<WithKit>(*screen, phone);
    backend.settle();
    // look() waits for a timer, which needs frames to run.
    phone.tick(10);
    EXPECT_EQ(phone.takeLog(), Log{"error 91912"});
    tap(1);
    phone.tick(10);
    backend.settle();
    // The retry repeats the waiting step and not the request before it, so a.php appears once.
    EXPECT_EQ(backend.takeAsked(), (Log{"a.php" + checks, "b.php" + checks}));
    EXPECT_EQ(Director::get().depth(), 1u);
}

TEST_F(RequestSceneTest, MaintenanceLeavesEverythingForItsPage)
{
    RefPtr<Scene> page = Scene::with(Layer::create());
    // Hands out one and the same scene, which lets the check below compare pointers.
    routes().maintenance = [&] { return page; };
    backend.reply("a.php", {{"code", define().DEF_RETURN_CODE_MAINTENANCE}});
    ask(Request{.path = "a.php"});
    EXPECT_EQ(Director::get().scene(), page.get());
    // The page takes the place of the whole stack, the asking scene and its caller included.
    EXPECT_EQ(Director::get().depth(), 1u);
    // The routes outlive the test, and this one refers to a local variable.
    routes().maintenance = nullptr;
}

TEST_F(RequestSceneTest, TheLoginCheckSaysWhatTheHomeScreenShows)
{
    struct Case {
        const char* name;
        Dictionary reply;
        bool isUsable, loginActionFlg, campaignFlg;
    };
    // Adds the five parts that a complete bonus reply carries, empty, so that the cases differ in
    // their numbers alone.
    const auto whole = [](Dictionary reply) {
        for (const char* part : {"login_bonus_data", "campaign_data", "campaign_item_data", "user_present",
                                 "login_campaign_data"})
            reply.set(part, Dictionary());
        return reply;
    };
    // bonus_cnt above 0 sets loginActionFlg and campaign_flg sets campaignFlg. A bonus also needs
    // local_time: with a count of 2 and no time the reply is unusable, although the flag is set by
    // then. With a count of 0 the time may be absent.
    const Case cases[] = {
        {"a bonus", whole({{"bonus_cnt", 2}, {"local_time", 9}}), true, true, false},
        {"a campaign", whole({{"bonus_cnt", 0}, {"campaign_flg", 1}}), true, false, true},
        {"a bonus without a time", whole({{"bonus_cnt", 2}}), false, true, false},
    };
    int number = 0;
    for (auto& [name, reply, isUsable, loginActionFlg, campaignFlg] : cases) {
        SCOPED_TRACE(name);
        phone.device().takeLog();
        // The flags are shared by the whole game, so those of the case before are cleared.
        share() = {};
        std::string path = "a" + std::to_string(++number) + ".php";
        backend.reply(path, {{"login_check", 1}});
        backend.forget("login_bonus/give.php");
        backend.reply("login_bonus/give.php", reply);
        ask(Request{.path = path});
        // Giving up an unusable bonus does not undo the request that led to it, which still ends
        // in "done". The device hears of a completed login just for a usable bonus.
        if (!isUsable) tap(2);
        EXPECT_EQ(phone.takeLog().back(), "done");
        EXPECT_EQ(phone.device().takeLog(), isUsable ? Log{"sendLoginCompleted"} : Log{});
        EXPECT_EQ(share().loginActionFlg, loginActionFlg);
        EXPECT_EQ(share().campaignFlg, campaignFlg);
    }
}

TEST_F(RequestSceneTest, ALoginBonusWhosePictureIsMissingIsShownOnce)
{
    constexpr const char* Give = "login_bonus/give.php";
    // No answer is queued for img/7.png, so each attempt to fetch it fails.
    Dictionary bonus{{"bonus_cnt", 2},
                     {"campaign_flg", 1},
                     {"local_time", 9},
                     {"dl_num", 1},
                     {"dl_list", Dictionary{{"1", "img/7.png"}}}};
    for (const char* part :
         {"login_bonus_data", "campaign_data", "campaign_item_data", "user_present", "login_campaign_data"})
        bonus.set(part, Dictionary());
    backend.reply(Give, bonus);
    backend.reply("first.php", {{"login_check", 1}});
    backend.reply("later.php");
    // Whether the bonus is asked for, and shown.
    const auto comesWith = [&](const char* path) {
        // Cleared before each request, so a flag found afterwards was set by this one.
        share().loginActionFlg = share().campaignFlg = false;
        backend.takeAsked();
        ask(Request{.path = path});
        // More than two scenes mean that an error is standing; giving up lets the request finish
        // without the picture.
        if (Director::get().depth() > 2) tap(2);
        const Log asked = backend.takeAsked();
        EXPECT_EQ(share().loginActionFlg, share().campaignFlg);
        return std::pair(std::ranges::any_of(asked, [&](auto& line) { return line.starts_with(Give); }),
                         share().loginActionFlg);
    };
    share().ownId = 7;
    // first.php asks for a login check, so the bonus is fetched. Its picture fails, yet both flags
    // are set and the player sees the bonus.
    EXPECT_EQ(comesWith("first.php"), std::pair(true, true));
    // Another player has nothing to do with it.
    share().ownId = 8;
    EXPECT_EQ(comesWith("later.php"), std::pair(false, false));
    // later.php has no login check. The bonus is asked for again because it is remembered as
    // unfinished for player 7, but it is not shown a second time.
    share().ownId = 7;
    // It gets one more chance, and no more errors come of it.
    EXPECT_EQ(comesWith("later.php"), std::pair(true, false));
    EXPECT_EQ(comesWith("later.php"), std::pair(false, false));
    // The next day has a bonus of its own.
    EXPECT_EQ(comesWith("first.php"), std::pair(true, true));
}
