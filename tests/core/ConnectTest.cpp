/*
 * Sends requests through the one Connect client to a scripted Backend and checks what the client
 * makes of the answers. A test first tells the backend its answers by path; then init readies the
 * client, connectPost or connectGet starts a request, settle lets it finish, and getJsonDictionary
 * gives the reply or an error code. The order matters, because a client that is not back at Idle
 * refuses the next request until init.
 */
#include "core/Connect.h"

#include <gtest/gtest.h>

#include "engine/data/Json.h"
#include "tests/core/Backend.h"

using Log = std::vector<std::string>;

TEST(Connect, TellsHowAnExchangeEnded)
{
    Phone phone;
    Backend backend(phone);
    phone.giveConstants();
    std::string good = backend.seal(R"({"code":100})"), other = backend.seal(R"({"code":101})");
    Dictionary envelope = Json::parse(good);
    // Keeps the data of the good reply and swaps only its h, so these cases can fail on nothing
    // but the signature.
    auto sign = [&](const std::string& signature) {
        return Json::write({{"data", envelope.text("data")}, {"h", signature}});
    };
    using End = server::HttpAnswer::End;
    struct Case {
        const char* name;
        server::HttpAnswer answer;
        int code;
        int status;
        // Whether it says what has become of the request, and whether the server may have done it unheard.
        bool hasHeard = false, isLost = true;
    };
    // giveConstants numbers the reply codes from 100, so 100 is the first of them and 101 the
    // next. An HTTP error becomes -(10 * status + 110007): 404 gives -114047. 504 counts as lost
    // and 503 does not, as a gateway that gave up waiting can't tell whether the server did the
    // work.
    const Case cases[] = {
        {"good", {.body = good}, 100, Connect::Idle, true, false},
        {"in trouble", {.body = other}, 101, Connect::Idle, false, false},
        {"not JSON", {.body = "<html>"}, -3, Connect::Received},
        {"an array", {.body = "[1]"}, -3, Connect::Received},
        {"without h", {.body = sign("")}, -4, Connect::Received},
        {"short h", {.body = sign("AAAA")}, -5, Connect::Received},
        {"another reply's h", {.body = sign(Json::parse(other).text("h"))}, -5, Connect::Received},
        {"404", {.status = 404}, -(10 * 404 + 110007), Connect::Refused, false, false},
        {"503", {.status = 503}, -(10 * 503 + 110007), Connect::Refused, false, false},
        {"504", {.status = 504}, -(10 * 504 + 110007), Connect::Refused},
        {"silence", {.end = End::Silent}, -1, Connect::Silent},
    };
    int number = 0;
    for (auto& [name, answer, code, status, hasHeard, isLost] : cases) {
        SCOPED_TRACE(name);
        const std::string path = "reply" + std::to_string(++number);
        backend.raw(path, answer);
        Connect& client = Connect::get();
        client.init();
        ASSERT_TRUE(client.connectPost(path, {}));
        EXPECT_FALSE(client.connectPost(path, {}));
        backend.settle();
        EXPECT_EQ(client.getJsonDictionary().number("code"), code);
        EXPECT_EQ(client.getStatus(), status);
        EXPECT_EQ(client.hasHeard(), hasHeard);
        EXPECT_EQ(client.isLost(), isLost);
        // Asked without init on purpose: a new request starts only if the client is back at Idle.
        EXPECT_EQ(client.connectGet(path), status == Connect::Idle);
        backend.settle();
    }
}

TEST(Connect, SaysWhoAsks)
{
    Phone phone;
    Backend backend(phone);
    Connect& client = Connect::get();
    client.connectPost("a.php", {});
    backend.settle();
    // The largest unsigned 32-bit number goes out as -1, its signed form. a.php was sent before
    // there was an id and carries none.
    share().ownId = 4294967295;
    client.init();
    client.connectPost("b.php", {{"name", "七\"\n"}});
    backend.settle();
    EXPECT_EQ(backend.takeAsked(), (Log{"a.php", "b.php name=七\"\n own_id=-1"}));
}

TEST(Connect, WithoutAKeyNothingIsSent)
{
    Phone phone;
    Backend backend(phone);
    Files::remove(phone.assets() + "public_key.der");
    EXPECT_FALSE(Connect::get().connectPost("a.php", {}));
    EXPECT_EQ(Connect::get().getStatus(), Connect::Failed);
}

TEST(Connect, ALateReplyIsNobodysReply)
{
    Phone phone;
    Backend backend(phone);
    phone.giveConstants();
    backend.reply("late.php", {{"name", "late"}});
    backend.reply("next.php", {{"name", "next"}});
    Connect& client = Connect::get();
    client.connectPost("late.php", {});
    // Gives up late.php before settle has run, so its answer can only come when the client already
    // waits for next.php.
    client.init();
    client.connectPost("next.php", {});
    backend.settle();
    EXPECT_EQ(client.getJsonDictionary().text("name"), "next");
}

TEST(Connect, ARequestWithoutAnAnswerIsSentAgainByteForByte)
{
    Phone phone;
    Backend backend(phone);
    phone.giveConstants();
    backend.raw("buy.php", {.end = server::HttpAnswer::End::Silent});
    backend.raw("buy.php", {.body = "<html>"});
    backend.reply("buy.php", {{"code", define().DEF_RETURN_CODE_TIMEOUT_ERROR}});
    backend.reply("buy.php");
    Connect& client = Connect::get();
    const auto post = [&](const std::string& path, int count) {
        client.init();
        client.connectPost(path, {{"count", count}});
        backend.settle();
        client.getJsonDictionary();
        return backend.bodies().back();
    };
    const std::string first = post("buy.php", 1);
    // The scripted answers are used up in order. Silence, a body that is no JSON and the timeout
    // code each leave the request open, so the next post repeats it; only the fourth answer closes
    // it.
    for (int again = 0; again < 3; ++again) EXPECT_EQ(post("buy.php", 1), first);
    // Its answer has come.
    const std::string second = post("buy.php", 1);
    EXPECT_NE(second, first);
    backend.forget("buy.php");
    const std::string third = post("buy.php", 2);
    post("other.php", 2);
    // The request for other.php took the place of the kept one, so the same question is built
    // anew.
    EXPECT_NE(post("buy.php", 2), third);
}
