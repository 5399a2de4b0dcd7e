/*
 * Drives a running server through a Visitor, which speaks to it with sealed posts, plain requests,
 * file fetches or raw bytes, and checks both the answers and what the server has noted about the
 * requests. The server keeps complaints, read with takeRefused(), apart from its log of requests,
 * read with requests(). Faults are planted with fail() before the call that is to meet them, and
 * are used up by it, so the order of planting and posting matters. Some tests also start the
 * server again or move its clock, to see what it remembers.
 */
#include <gtest/gtest.h>

#include <set>

#include "core/DefineLib.h"
#include "engine/data/Digest.h"
#include "engine/data/Json.h"
#include "server/Assets.h"
#include "server/Features.h"
#include "tests/server/Visitor.h"

namespace {

constexpr int Success = 100;
constexpr int BadAccess = 912;
constexpr int Maintenance = 802;

// Turns an HTTP status into the code that the game ends up with: 404 gives -(4040 + 110007) =
// -114047, and 503 gives -115037. Being negative, these cannot be taken for a code such as 100 or
// 802.
constexpr int notOk(int status)
{
    return -(10 * status + 110007);
}

}  // namespace

// The first half goes through the Visitor, which seals its posts; the second half builds an
// envelope by hand, so that only the proof is wrong.
TEST(Server, SealsItsRepliesAndRefusesWhatIsNotSealed)
{
    Visitor visitor;
    const Dictionary reply = visitor.post("define/download.php");
    EXPECT_EQ(reply.number("code"), Success);
    // Comparing two whole sets finds a key that the server leaves out as well as one that the list
    // of keys does not have. DEFINE_KEYS calls KEY once for each entry, and #name turns the
    // entry's name into a string.
    std::set<std::string> told, known;
    for (const auto& [key, value] : reply.dictionary("define_data")) told.insert(key);
#define KEY(type, name) known.insert(#name);
    DEFINE_KEYS(KEY)
#undef KEY
    EXPECT_EQ(told, known);

    const std::string text = "{\"uid\":\"1\"}";
    // The proof is well-formed base64 of 256 bytes, so the request is refused for what the proof
    // says and not because it cannot be read.
    const std::string proof = Digest::base64Encode(std::string(256, 'x'));
    const std::string body = Json::write({{"data", Digest::base64Encode(text)}, {"h", proof}});
    const std::string answer =
        visitor.send("POST /define/download.php HTTP/1.1\r\nContent-Length: " + std::to_string(body.size()) +
                     "\r\n\r\n" + body);
    // The JSON begins after the blank line that ends the headers, and the 4 skips the two line
    // ends themselves. The refusal comes in an envelope too, so its data has to be decoded before
    // the code can be read.
    const Dictionary envelope = Json::parse(answer.substr(answer.find("\r\n\r\n") + 4));
    EXPECT_EQ(Json::parse(Digest::base64Decode(envelope.text("data"))).number("code"), BadAccess);
    // The whole list is compared, so a second complaint about the same request would fail here.
    EXPECT_EQ(visitor.server().takeRefused(), std::vector<std::string>{"define/download.php: not sealed"});
}

TEST(Server, RefusesWhatNoGameSays)
{
    const Dictionary flags{{"not_ver_chk", 0}, {"not_mainte_chk", 0}};
    // Takes the request by value, so flags stays as it is and can be the base of several cases.
    const auto with = [](Dictionary request, const Dictionary& more) {
        for (const auto& [key, value] : more) request.set(key, value);
        return request;
    };
    const struct {
        const char* path;
        Dictionary request;
        const char* fault;
    } Cases[] = {
        {"push/set_device_token.php", with(flags, {{"token", "t"}}), "unknown: token"},
        {"push/set_device_token.php", flags, "missing: device_token"},
        {"push/set_device_token.php", {{"device_token", "t"}}, "missing: not_ver_chk"},
        {"push/set_device_token.php", with(flags, {{"device_token", Dictionary()}}), "no text: device_token"},
        {"define/download.php",
         {{"not_ver_chk", 0}, {"not_mainte_chk", 2}},
         "neither 0 nor 1: not_mainte_chk"},
        {"push/set_token.php", flags, "nobody serves it"},
    };
    Visitor visitor;
    visitor.enter();
    // These go through say(), which sends the request as given. post() would add the two flags
    // itself, and the case that lacks not_ver_chk could not be made.
    for (const auto& [path, request, fault] : Cases) {
        EXPECT_NE(visitor.say(path, request).number("code"), Success);
        const std::vector<std::string> refused = visitor.server().takeRefused();
        // One request may earn several complaints: the one with token has a key too many and also
        // lacks device_token. The expected one therefore has to be in the list, but need not be
        // alone there.
        EXPECT_TRUE(std::ranges::count(refused, path + std::string(": ") + fault)) << fault;
    }
}

// The server may have been written with the same mistake as the game; the texts were not.
TEST(Server, HoldsWhatItUnderstandsAgainstTheTextsAsItComes)
{
    Visitor visitor;
    visitor.say("define/download.php", {{"not_ver_chk", 0}, {"not_mainte_chk", 0}, {"rcvr_flg", 1}});
    visitor.server().requests();
    // Reading the log in between must neither lose the complaint about the extra rcvr_flg nor add
    // another one.
    EXPECT_EQ(visitor.server().takeRefused().size(), 1u);

    // The closing brace is missing on purpose, since each case puts its own pairs behind the flags
    // before the brace is added. The second case becomes
    // {"not_ver_chk":"1","not_mainte_chk":"1","item_id":"1"}.
    const char* const Flags = R"({"not_ver_chk":"1","not_mainte_chk":"1")";
    const struct {
        const char* path;
        const char* more;
        bool isRight;
    } Cases[] = {
        {"shop/get_lomix_end.php", "", true},
        {"shop/get_lomix_end.php", R"(,"item_id":"1")", false},
        {"define/download.php", "", false},
        {"cache/set_dl_list.php", R"(,"1":"img/a.png","2":"img/b.png")", true},
        {"cache/set_dl_list.php", R"(,"1":"img/a.png","second":"img/b.png")", false},
        {"cache/set_dl_list.php", "", false},
        {"no/line.php", "", false},
    };
    // findFault() returns the text of the fault, so an empty result means that the request fits.
    // It is called directly here, without a server in between.
    for (const auto& [path, more, isRight] : Cases)
        EXPECT_EQ(Requests::findFault({.path = path, .request = Json::parse(Flags + std::string(more) + "}")})
                      .empty(),
                  isRight)
            << path << more;
}

TEST(Server, ServesNothingThatHasNoText)
{
    // The lambda is generic because handlers and openers need not be lists of the same type; it
    // asks only that an element has a path.
    const auto check = [](const auto& handlers) {
        for (const auto& handler : handlers)
            EXPECT_FALSE(Requests::forPath(handler.path).empty()) << handler.path;
    };
    for (const server::Feature* feature : server::features()) {
        check(feature->handlers);
        check(feature->openers);
    }
}

TEST(Server, ActsOnceWhenItsAnswerIsLost)
{
    const std::string path = "menu/serial/set_input.php";
    const Dictionary code{{"serial_id", 2}, {"code", "11223344"}};
    Visitor visitor;
    visitor.enter();
    // The size of the box before the code is used is the measure for what follows: two posts of
    // the same code together may add one present, not two.
    const size_t before = visitor.post("login/download_present.php").dictionary("user_present").size();
    visitor.server().fail(path, "cut");
    EXPECT_NE(visitor.post(path, code).number("code"), Success);
    // This repeats the post whose answer was cut off. It has to succeed although the code works
    // only once, so the server must know the request again instead of refusing it as a used code.
    const Dictionary told = visitor.post(path, code);
    EXPECT_EQ(told.number("code"), Success);
    EXPECT_EQ(told.dictionary("user_present").size(), before + 1);
    // A new envelope is a new request, and the code is used up.
    EXPECT_NE(visitor.post(path, code).number("code"), Success);

    // Captures the visitor by reference, so that the same call reaches the new server after
    // startServer(). The repeat has to work even after a restart and an hour on the clock, which
    // means that what is needed for it cannot live in the server's memory alone.
    const auto name = [&] { return visitor.post("menu/mystatus/set_name.php", {{"new_name", "星"}}); };
    visitor.server().fail("menu/mystatus/set_name.php", "badsign");
    EXPECT_NE(name().number("code"), Success);
    visitor.startServer();
    visitor.server().step(3600);
    EXPECT_EQ(name().dictionary("user_status").text("name"), "星");
}

TEST(Server, ForgetsNothingWhenItStartsAgain)
{
    Visitor visitor;
    const uint32_t ownId = visitor.enter();
    // An id of 0 would make the comparisons further down prove nothing, so the test stops here.
    ASSERT_NE(ownId, 0u);
    EXPECT_EQ(visitor.post("push/set_device_token.php", {{"device_token", "t"}}).number("code"), Success);
    visitor.startServer();
    EXPECT_EQ(visitor.post("push/set_device_token.php", {{"device_token", "t"}}).number("code"), Success);
    EXPECT_EQ(visitor.post("regist/register.php", {{"uid", ownId}}).number("own_id"), ownId);
    // This request is not sealed, and its answer is parsed as plain JSON. Another device must get
    // an id of its own after the restart, not the one already given out.
    const std::string other = visitor.ask("app/fast_reg?device_id=phone&key=0123456789abcdef");
    EXPECT_NE(Json::parse(other).number("uid"), ownId);
}

TEST(Server, KnowsTheOnePhoneThatPlays)
{
    Visitor visitor;
    const uint32_t ownId = visitor.enter();
    EXPECT_EQ(visitor.post("cache/set_dl_list.php").number("code"), Success);
    // The second time it has been started again before it heard the answer.
    for (int time = 0; time < 2; ++time)
        EXPECT_EQ(visitor.post("login/set_user_agent.php", {{"new_user_agent", "new"}}).number("code"),
                  Success);
    // The server has taken the new agent while the phone still sends the old one, so the very call
    // that worked before the change is now refused.
    EXPECT_EQ(visitor.post("cache/set_dl_list.php").number("code"), 803);
    share().userAgent = "new";
    EXPECT_EQ(visitor.post("cache/set_dl_list.php").number("code"), Success);
    share().userAgent = "another";
    EXPECT_EQ(visitor.post("cache/set_dl_list.php").number("code"), 803);
    share().ownId = ownId + 1;
    // The agent is still the wrong one here, so getting 904 instead of 803 shows that the id is
    // judged before the agent.
    EXPECT_EQ(visitor.post("cache/set_dl_list.php").number("code"), 904);
}

TEST(Server, FailsAsItIsTold)
{
    struct Case {
        const char* what;
        int code;
    };
    // The codes below zero are for answers that do not arrive whole or cannot be believed;
    // MAINTENANCE is an answer of the server itself, with its own code.
    const Case cases[] = {{"404", notOk(404)}, {"503", notOk(503)}, {"empty", 2},
                          {"badsign", -5},     {"silent", -1},      {"MAINTENANCE", Maintenance}};
    Visitor visitor;
    for (const auto& [what, code] : cases) {
        SCOPED_TRACE(what);
        EXPECT_EQ(visitor.server().command("fail define/download.php " + std::string(what)), "");
        EXPECT_EQ(visitor.post("define/download.php").number("code"), code);
        // Each fault is meant for one request, so the next one must succeed. If it were left
        // standing, it would also spoil the following case.
        EXPECT_EQ(visitor.post("define/download.php").number("code"), Success);
    }
    // MAINTENANCE and badsign are known faults, as the table above shows, but app/fast_reg cannot
    // have them. The rest have an unknown fault, or lack an argument or a usable one.
    for (const char* wrong : {"fail define/download.php NONSENSE", "fail app/fast_reg MAINTENANCE",
                              "fail app/fast_reg badsign", "fail", "clock", "clock soon"})
        EXPECT_TRUE(visitor.server().command(wrong).starts_with("error")) << wrong;

    // A request may ask to be spared the check.
    visitor.server().fail("*", "MAINTENANCE", 2);
    // The fault was planted for two requests, so one is left for the next post even if this one
    // uses up a turn.
    EXPECT_EQ(visitor.post("define/download.php", {{"not_mainte_chk", 1}}).number("code"), Success);
    // The spared request is answered but still leaves a complaint. As it is the only one, nothing
    // in the loops above has left any.
    EXPECT_EQ(visitor.server().takeRefused().size(), 1u);
    EXPECT_EQ(visitor.post("define/download.php").number("code"), Maintenance);
}

TEST(Server, FilesFailOnceHoweverTheyAreFetched)
{
    Visitor visitor;
    visitor.addAsset("img/item/1.png", std::string(100'000, 'p'));
    for (const char* what : {"404", "silent", "cut", "empty"}) {
        SCOPED_TRACE(what);
        // On a connection that is kept from the last file.
        EXPECT_EQ(visitor.get("img/item/1.png").value_or("").size(), 100'000u);
        // Counted after the good fetch, so that only the failing one can raise it.
        const int before = visitor.server().gets("img/item/1.png");
        visitor.server().fail("img/item/1.png", what);
        EXPECT_EQ(visitor.get("img/item/1.png"), std::nullopt);
        // Exactly one more: a client that quietly tried again would find the fault used up and get
        // the file.
        EXPECT_EQ(visitor.server().gets("img/item/1.png"), before + 1);
    }
}

TEST(Server, ServesNothingButItsAssets)
{
    Visitor visitor;
    visitor.addAsset("a b.png", "picture");
    // The name is decoded before it is looked up, so %20 finds the file with a blank in its name.
    // For the same reason %2e%2e below has to be treated like two plain dots.
    EXPECT_EQ(visitor.get("a%20b.png"), "picture");
    for (const char* path : {"../server/key.der", "%2e%2e/server/accounts.plist", "/etc/passwd", "", "."})
        EXPECT_EQ(visitor.get(path), std::nullopt) << path;
    EXPECT_EQ(server::Assets("").read("etc/passwd"), std::nullopt);
}

TEST(Server, HasAPageForEachNoticeAndOneForAll)
{
    constexpr const char* First = "歡迎來到冒險者公會";
    constexpr const char* Second = "精選召喚「紅蓮與潮歌」";
    const struct {
        const char* path;
        bool hasFirst, hasSecond;
    } Cases[] = {{"webview/info/index.php", true, true},
                 {"webview/info/index.php?r=1", true, true},
                 {"webview/info/detail.php?info_id=1", true, false},
                 {"webview/info/detail.php?info_id=3", false, true}};
    Visitor visitor;
    for (const auto& [path, hasFirst, hasSecond] : Cases) {
        SCOPED_TRACE(path);
        // A missing page counts as an empty one here, yet cannot pass unseen, because each case
        // expects at least one of the two texts.
        const std::string page = visitor.get(path).value_or("");
        EXPECT_EQ(page.find(First) != page.npos, hasFirst);
        EXPECT_EQ(page.find(Second) != page.npos, hasSecond);
    }
    EXPECT_FALSE(visitor.get("webview/info/detail.php?info_id=99"));
}

TEST(Server, LivesOnAfterRubbish)
{
    Visitor visitor;
    // The string that starts with a zero byte is given its length, or it would end before its
    // first byte. Among the lengths, -1 is no length, 99999999999 is more than 32 bits hold, and
    // 100 promises more than the single byte that comes. The one with 8 bytes is complete, but its
    // JSON breaks off.
    const std::string rubbish[] = {
        "",
        "\r\n\r\n",
        std::string("\0\xff\xfe", 3),
        "GET",
        "GET  HTTP/1.1\r\n\r\n",
        "GET /%zz%% HTTP/1.1\r\n\r\n",
        "GET / HTTP/1.1\r\n" + std::string(100'000, 'h') + "\r\n\r\n",
        "POST /define/download.php HTTP/1.1\r\nContent-Length: -1\r\n\r\n",
        "POST /define/download.php HTTP/1.1\r\nContent-Length: 99999999999\r\n\r\n",
        "POST /define/download.php HTTP/1.1\r\nContent-Length: 100\r\n\r\n{",
        "POST /define/download.php HTTP/1.1\r\nContent-Length: 8\r\n\r\n{\"data\":",
        "POST /app/payment HTTP/1.1\r\nContent-Length: 5\r\n\r\n&=&=%",
        "POST /app/none HTTP/1.1\r\nContent-Length: 0\r\n\r\n",
    };
    // What comes back does not matter; the test is whether the same server still answers a proper
    // post afterwards.
    for (const std::string& bytes : rubbish) visitor.send(bytes);
    EXPECT_FALSE(visitor.server().takeRefused().empty());
    EXPECT_EQ(visitor.post("define/download.php").number("code"), Success);
}

TEST(Server, TellsWhatItWasAsked)
{
    Visitor visitor;
    visitor.enter();
    // Empties the log of what enter() has sent, so that the two requests below stand alone in it.
    visitor.server().requests();
    visitor.post("push/set_device_token.php", {{"device_token", "secret"}});
    visitor.get("img/item/1.png");
    // The log has the names of the values but not the values, so "secret" does not show up. Both
    // flags and own_id were added by post().
    EXPECT_EQ(visitor.server().command("requests"),
              "POST push/set_device_token.php not_ver_chk not_mainte_chk device_token own_id\n"
              "GET img/item/1.png\n");
    EXPECT_EQ(visitor.server().command("requests"), "");
    // The count of posts is kept apart from the log and survives its being read.
    EXPECT_EQ(visitor.server().posts("push/set_device_token.php"), 1);
}
