/*
 * Checks the HTTP client against a small local listener: what is sent, how each transfer ends and
 * who is told. Transfers run in the background, but callbacks run only inside deliver, on the
 * thread that calls it, so a test sends, waits and delivers until the client is no longer busy.
 * The clients are shared by all tests; ending a run drops what is still under way.
 */
#include "engine/web/HttpClient.h"

#include <gtest/gtest.h>
#include <netdb.h>

#include <atomic>
#include <chrono>

#include "engine/PerRun.h"
#include "engine/Ref.h"
#include "tests/engine/Listener.h"

namespace {

enum class NameServer { Unasked, Searching, Done };
// Atomic because the lookup sets it while the test's thread reads it.
std::atomic<NameServer> nameServer = NameServer::Unasked;

}  // namespace

// Listeners have no names, so only who asks for one waits for this slow name server.
extern "C" int getaddrinfo(const char*, const char*, const addrinfo*, addrinfo**)
{
    // Set before the sleep, so a test can tell that a lookup has begun and act while it lasts.
    nameServer = NameServer::Searching;
    std::this_thread::sleep_for(std::chrono::seconds(1));
    nameServer = NameServer::Done;
    return EAI_AGAIN;
}

namespace {

class HttpClientTest : public testing::Test {
protected:
    // The client outlives the fixture, so a test's short timeouts must not stay behind for the
    // next.
    ~HttpClientTest() override { client.setTimeouts(30, 60); }

    void send(const std::string& path)
    {
        client.send({.url = listener.host() + path},
                    [this](const HttpResponse& response) { responses.push_back(response); });
    }
    void deliverAll()
    {
        while (client.isBusy()) {
            // A failed ASSERT leaves only this function, not the test that called it. That is why
            // the tests check the number of responses before they index them.
            ASSERT_TRUE(client.wait(20));
            client.deliver();
        }
    }

    HttpClient& client = HttpClient::get();
    Listener listener;
    std::vector<HttpResponse> responses;
};

struct Screen : Ref {
    void heard(const HttpResponse& response) { body = response.body; }
    std::string body;
};

}  // namespace

TEST_F(HttpClientTest, TellsEveryEndOfATransferApart)
{
    // A status of -1 with an error text means that no usable response came; 404 and 302 are real
    // responses, unsuccessful but without an error. The second "/fine" shows that the client still
    // works after the failures.
    const struct {
        const char* path;
        bool succeeded;
        int status;
        const char* body;
    } cases[] = {{"/fine", true, 200, "fine"}, {"/missing", false, 404, "no"}, {"/moved", false, 302, ""},
                 {"/cut", false, -1, ""},      {"/empty", false, -1, ""},      {"/silent", false, -1, ""},
                 {"/fine", true, 200, "fine"}};
    client.setTimeouts(5, 1);
    for (const auto& one : cases) send(one.path);
    // Sending calls nobody back by itself.
    EXPECT_TRUE(responses.empty());
    deliverAll();
    ASSERT_EQ(responses.size(), std::size(cases));
    for (size_t at = 0; at < responses.size(); ++at) {
        // Transfers are numbered one after another and reported in the order they were sent,
        // however each of them ended.
        EXPECT_EQ(responses[at].transfer, responses[0].transfer + at);
        EXPECT_EQ(responses[at].succeeded, cases[at].succeeded) << cases[at].path;
        EXPECT_EQ(responses[at].status, cases[at].status) << cases[at].path;
        EXPECT_EQ(responses[at].body, cases[at].body) << cases[at].path;
        EXPECT_EQ(responses[at].error.empty(), cases[at].status != -1) << cases[at].path;
    }
    // None was sent twice, none followed.
    EXPECT_EQ(listener.requests().size(), std::size(cases));
    EXPECT_FALSE(client.wait(20));
}

TEST_F(HttpClientTest, WhatIsTooLargeDoesNotArrive)
{
    send("/endless");
    deliverAll();
    ASSERT_EQ(responses.size(), 1u);
    // The part that had already come is dropped too, so nobody mistakes it for a whole body.
    EXPECT_EQ(responses[0].status, -1);
    EXPECT_EQ(responses[0].body, "");
}

TEST_F(HttpClientTest, SendsWhatItWasGiven)
{
    // Only what may not stand in a URL is escaped: the braces, the blank, 道 as its three UTF-8
    // bytes, and the line break, which would otherwise end the request line. The existing %20, the
    // ".." and "[2]+" stay as they are.
    client.send({.method = HttpRequest::Method::Post,
                 .url = listener.host() + "/app/../a%20b?x={道 1}&y=[2]+\r\nZ:",
                 .headers = {"User-Agent: ", "Content-Type: application/json; charset=utf-8"},
                 .body = std::string("{\0}", 3)},
                nullptr);
    deliverAll();
    const std::string request = listener.requests().at(0);
    EXPECT_TRUE(request.starts_with("POST /app/../a%20b?x=%7B%E9%81%93%201%7D&y=[2]+%0D%0AZ: HTTP/1.1\r\n"))
        << request;
    // A header without a value is sent empty, not left out.
    EXPECT_NE(request.find("\r\nUser-Agent:\r\n"), std::string::npos) << request;
    EXPECT_NE(request.find("\r\nContent-Type: application/json; charset=utf-8\r\n"), std::string::npos)
        << request;
    // The 7 counts four bytes of line ends and three of body; without it the string would end at
    // the zero byte.
    EXPECT_TRUE(request.ends_with(std::string("\r\n\r\n{\0}", 7))) << request;
}

TEST_F(HttpClientTest, CallsBackOnTheMainThreadAndNobodyWhoIsGone)
{
    const auto main = std::this_thread::get_id();
    RefPtr<Screen> open = make<Screen>();
    RefPtr<Screen> closed = make<Screen>();
    int followers = 0;
    client.send({.url = listener.host()}, bind(closed.get(), &Screen::heard));
    client.send({.url = listener.host()}, bind(open.get(), &Screen::heard));
    client.send({.url = listener.host()}, [&](const HttpResponse&) {
        EXPECT_EQ(std::this_thread::get_id(), main);
        // What a callback sends does not arrive inside it.
        client.send({.url = listener.host()}, [&](const HttpResponse&) { ++followers; });
        // Gives the new transfer time to arrive, so the 0 shows that it is held back until the
        // next deliver.
        client.wait(20);
        EXPECT_EQ(followers, 0);
    });
    // Freed after sending but before anything is delivered, so its callback has to be skipped.
    closed = nullptr;
    deliverAll();
    EXPECT_EQ(open->body, "fine");
    EXPECT_EQ(followers, 1);
}

TEST_F(HttpClientTest, PagesHoldUpNothingAndLeaveTheLineWhenTheyAreClosed)
{
    HttpClient& pages = HttpClient::forPages();
    Listener silent;
    std::vector<std::string> heard;
    const auto ask = [&](const std::string& url) {
        return pages.send({.url = url},
                          [&heard, url](const HttpResponse& response) { heard.push_back(response.body); });
    };
    // The first one gets no answer and keeps the pages' client occupied, which must not delay the
    // main client below.
    const uint64_t underWay = ask(silent.host() + "/silent"), waiting = ask(listener.host() + "/page");
    ask(listener.host());
    while (silent.requests().empty()) std::this_thread::yield();
    send("/fine");
    deliverAll();
    EXPECT_EQ(responses.size(), 1u);
    EXPECT_TRUE(heard.empty());

    // Withdrawing works for a transfer that waits as well as for one under way. Neither calls
    // back, and the third comes through.
    pages.withdraw(waiting);
    pages.withdraw(underWay);
    while (pages.isBusy()) {
        ASSERT_TRUE(pages.wait(20));
        pages.deliver();
    }
    EXPECT_EQ(heard, std::vector<std::string>{"fine"});
}

TEST_F(HttpClientTest, TransfersOfAnEndedRunNeitherCallBackNorHoldUpTheNext)
{
    send("/silent");
    send("/fine");
    while (listener.requests().empty()) std::this_thread::yield();
    // At least one request has reached the listener, so the run ends in the middle of a transfer.
    // The client is free at once, and only the 404 of the new run is reported.
    Run::end();
    EXPECT_FALSE(client.isBusy());
    send("/missing");
    deliverAll();
    ASSERT_EQ(responses.size(), 1u);
    EXPECT_EQ(responses[0].status, 404);
}

TEST_F(HttpClientTest, ARunEndsThoughANameIsBeingLookedUp)
{
    nameServer = NameServer::Unasked;
    client.send({.url = "http://game.example"}, nullptr);
    while (nameServer == NameServer::Unasked) std::this_thread::yield();
    Run::end();
    // Still searching means that the end of the run did not wait for the lookup's full second. The
    // loop below lets the lookup finish, so that it does not reach into another test.
    EXPECT_EQ(nameServer, NameServer::Searching);
    while (nameServer != NameServer::Done) std::this_thread::yield();
}
