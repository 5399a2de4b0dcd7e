/*
 * Checks the publisher's kit against the test server, from the text of each request to what is
 * kept of each reply. A Customer supplies the phone's values, sends a request and waits for its
 * answer, or first tells the server what to reply. The kit keeps one answer for each Api, so a
 * later reply may build on an earlier one, and several tests depend on the order of their rounds.
 * Message boxes, the clock and the account files are looked at where a reply should touch them.
 */
#include <gtest/gtest.h>
#include <sys/stat.h>

#include "core/File.h"
#include "device/MessageBox.h"
#include "engine/Clock.h"
#include "engine/data/Digest.h"
#include "publisher/cServerResponseErrorHelper.h"
#include "tests/publisher/Customer.h"

using namespace Vantrel;

TEST(Kit, SaysWhatTheServerExpects)
{
    // The part that most requests share. The system number, device id and address are what
    // Customer has the phone say, and the timestamp is the frozen clock's.
    const std::string base =
        "os_sys=2&game=tesmir&system_number=5.1&device_id=phone&game_version=1.0.0&timestamp=1400000000&"
        "ip=10.0.0.1";
    // One request and the exact text that the server must receive. The order of the parameters
    // belongs to the Api, not to the values passed in: EmailPasswordUpdate is given the old
    // password first but sends the new one first.
    struct Case {
        const Api& api;
        Dictionary values;
        std::string method, path, text;
    };
    // Values left out get a default that depends on the Api: PaymentAppleStore sends NULL for a
    // missing receipt, MyCardPay an empty appsorderid. Given values go out unchanged, as o=1 and
    // %7B%7D show. The key of MyCardAuthCode is an MD5 over the values of its text in their order,
    // joined without names or separators, with the fixed key at the end: 7, 2, p, tw, 2, tesmir
    // and so on.
    const Case cases[] = {
        {SDKVersionCheck, {}, "GET", "sdk_version", base + "&sdk_version=1.1.0"},
        {GameVersionCheck, {}, "GET", "game_version", base},
        {FastRegister, {}, "GET", "fast_reg", base + "&key=0123456789abcdef"},
        {FastLogin, {{"fast_id", "f"}, {"sign", ""}}, "GET", "fast_login", "fast_id=f&" + base + "&sign="},
        {ProductID, {}, "GET", "productid", "os_sys=2&game=tesmir"},
        {MonthlyCard,
         {{"uid", "7"}, {"action", "surplus_day"}},
         "GET",
         "monthly_card",
         "os_sys=2&game=tesmir&uid=7&sid=2&product_id=tesmir_jewel_g_ob_m&action=surplus_day"},
        {Payment,
         {{"uid", "7"}, {"appsorderid", "o=1"}, {"receipt", "%7B%7D"}, {"signature", "s%2B"}},
         "POST",
         "payment",
         "uid=7&sid=2&appsorderid=o=1&receipt=%7B%7D&signature=s%2B&" + base},
        {MyCardAuthCode,
         {{"uid", "7"}, {"product_id", "p"}, {"area", "tw"}},
         "GET",
         "mycard_pay",
         "uid=7&sid=2&product_id=p&area=tw&" + base +
             "&key=" + Digest::md5("72ptw2tesmir5.1phone1.0.0140000000010.0.0.10123456789abcdef")},
        {PaymentAppleStore,
         {},
         "POST",
         "payment",
         "uid=0&sid=0&appsorderid=NULL&receipt=NULL&signature=&" + base},
        {MyCardPay,
         {{"uid", "7"}, {"receipt", "code"}},
         "GET",
         "payment",
         "uid=7&sid=2&appsorderid=&receipt=code&signature=&" + base},
        {EmailBind,
         {{"fast_id", "f"}, {"fast_sign", "s"}, {"email", "a@b"}, {"passwd", "p"}},
         "GET",
         "email_bind",
         "fast_id=f&email=a@b&passwd=p&" + base + "&fast_sign=s"},
        {EmailPasswordUpdate,
         {{"email", "a@b"}, {"old_passwd", "o"}, {"new_passwd", "n"}},
         "GET",
         "email_passwd_update",
         "&email=a@b&new_passwd=n&old_passwd=o&" + base},
    };
    // Frozen before the first request, since the timestamp is part of the text and, for
    // MyCardAuthCode, of the digest.
    Clock::freeze(1'400'000'000);
    Customer customer;
    for (const auto& [api, values, method, path, text] : cases) {
        customer.ask(api, values);
        const std::vector<GameServer::Asked> asked = customer.server().requests();
        // Exactly one request is expected in each round, so requests() has to forget those it has
        // handed out.
        ASSERT_EQ(asked.size(), 1u);
        EXPECT_EQ(asked[0].method, method);
        EXPECT_EQ(asked[0].path, "app/" + path);
        EXPECT_EQ(asked[0].text, text);
    }
    Clock::release();
}

TEST(Kit, SaysNothingForAPhoneThatDoesNotSayWhoItIs)
{
    Customer customer;
    // One empty value is enough to make the set-up fail, and after that the kit refuses to send.
    Device::provide(Device::Activity, "getAppVersion", "()Ljava/lang/String;", [] { return std::string(); });
    EXPECT_FALSE(customer.kit().InitializePlatformInformation());
    EXPECT_FALSE(customer.kit().send(SDKVersionCheck));
}

TEST(Kit, APhoneIsRegisteredOnceAndSignsInFromThenOn)
{
    Customer customer;
    cObjectManager& kit = customer.kit();
    EXPECT_FALSE(kit.load(FastLogin).exists());
    const Answer& registered = customer.ask(FastRegister);
    ASSERT_TRUE(registered.isSuccess());
    // A good reply alone doesn't make the phone registered; that takes the save below.
    EXPECT_FALSE(kit.IsFastRegisted());
    // An older file that others can read is put in the way. Saving must replace its content and
    // also narrow its mode to 0600, since the file holds the account's sign.
    Files::write(customer.phone().files() + "fastinfo.plist", "older");
    ::chmod((customer.phone().files() + "fastinfo.plist").c_str(), 0644);
    ASSERT_TRUE(kit.save(FastRegister));
    struct stat status;
    ASSERT_EQ(::stat((customer.phone().files() + "fastinfo.plist").c_str(), &status), 0);
    EXPECT_EQ(status.st_mode & 0777, 0600u);
    // With an account saved, the kit won't register the phone a second time.
    EXPECT_FALSE(kit.send(FastRegister));

    const Dictionary account = kit.load(FastLogin);
    EXPECT_EQ(account, registered.values);
    EXPECT_TRUE(customer.ask(FastLogin, account).isSuccess());
    // Registering the same uid twice must lead to the same player, so both calls have to return
    // the same own_id.
    const auto register_ = [&] {
        return customer.post("regist/register.php", {{"uid", account.text("uid")}}).text("own_id");
    };
    EXPECT_EQ(register_(), account.text("uid"));
    EXPECT_EQ(register_(), account.text("uid"));

    // A wrong sign is answered with 20001, which also raises a message. Closing it proves that it
    // was there and leaves none behind.
    EXPECT_EQ(customer.ask(FastLogin, {{"fast_id", account.text("fast_id")}, {"sign", "x"}}).succ, 20001);
    EXPECT_TRUE(MessageBox::closeFront());
}

TEST(Kit, AnIncompleteAccountIsNotKept)
{
    Customer customer;
    // Each reply counts as a success but can't be kept: the first has no uid, the second an empty
    // sign, and the third a uid that is a number instead of text.
    for (const char* reply : {R"({"succ": 1, "fast_id": "f", "sign": "s"})",
                              R"({"succ": 1, "fast_id": "f", "sign": "", "uid": "7"})",
                              R"({"succ": 1, "fast_id": "f", "sign": "s", "uid": 7})"}) {
        EXPECT_TRUE(customer.hear(FastRegister, reply).isSuccess());
        EXPECT_FALSE(customer.kit().save(FastRegister)) << reply;
    }
    customer.ask(FastRegister);
    EXPECT_TRUE(customer.kit().save(FastRegister));
}

TEST(Kit, AccountsLieInTheirFiles)
{
    Customer customer;
    cObjectManager& kit = customer.kit();
    const Dictionary account{{"email_id", "e"}, {"sign", "s"}, {"uid", "7"}};
    EXPECT_TRUE(kit.save(EmailLogin, account));
    // The file calls the sign email_sign. Loading turns the name back into sign, so the account
    // comes out as it went in.
    EXPECT_EQ(File::readDictionary("mailinfo.plist"),
              (Dictionary{{"email_id", "e"}, {"email_sign", "s"}, {"uid", "7"}}));
    EXPECT_EQ(kit.load(EmailPlay), account);
}

TEST(Kit, ReadsRepliesWithCare)
{
    using enum Answer::Reading;
    struct Case {
        const char* reply;
        int succ;
        const char* name;
        bool isShown;
        Answer::Reading reading;
    };
    // The order matters, because a refused reply leaves the earlier values alone: the third case
    // sends id c but still reads b from the second. Text around the outer braces is skipped, as
    // with abc and yz. A succ that is text instead of a number reads as -11, the same as when
    // there is no object at all.
    const Case cases[] = {
        {R"(abc{"succ": 1, "id": "a"}yz)", 1, "a", false, Done},
        {R"({"succ": 60105, "id": "b"})", 60105, "b", true, Done},
        {R"({"succ": 60120, "errorMsg": "no", "id": "c"})", 60120, "b", true, Refused},
        {R"({"succ": 60180})", 60180, "", false, Done},
        {R"({"succ": "1", "id": "d"})", -11, "d", false, Done},
        {R"({"succ": 1, "id": 5})", 1, "", false, Done},
        {R"({"succ": 1, })", -11, "", false, Broken},
        {R"({"succ": 1, )", -11, "", false, NoObject},
        {R"(}{)", -11, "", false, NoObject},
        {"maintenance", -11, "", false, NoObject},
    };
    Customer customer;
    for (const auto& [reply, succ, name, isShown, reading] : cases) {
        SCOPED_TRACE(reply);
        const Answer& answer = customer.hear(Payment, reply);
        EXPECT_EQ(answer.status, 200);
        EXPECT_EQ(answer.succ, succ);
        EXPECT_EQ(answer.values.text("id"), name);
        EXPECT_EQ(answer.errorMsg, reading == Refused ? "no" : "");
        EXPECT_EQ(answer.reading, reading);
        // closeFront tells whether there was a message and removes it, so the next round starts
        // without one. Code 60180 shows none, as its text is empty.
        EXPECT_EQ(MessageBox::closeFront(), isShown);
    }
    // The marker notfile= inside a value turns the reply into a failure although succ is 1, and
    // the whole reply is kept as the error.
    const char* missing = R"({"succ": 1, "id": "notfile="})";
    const Answer& answer = customer.hear(Payment, missing);
    EXPECT_FALSE(answer.isSuccess());
    EXPECT_EQ(answer.error, missing);
    // Who signs in needs all of it, and a list must be one.
    for (const auto& [api, reply, reading] :
         std::initializer_list<std::tuple<const Api*, const char*, Answer::Reading>>{
             {&FastLogin, R"({"succ": 1, "runtime": 0.5, "fast_id": "f", "sign": "s", "uid": "7"})", Done},
             {&FastLogin, R"({"succ": 1, "runtime": 12, "fast_id": "f", "sign": "s", "uid": "7"})",
              Incomplete},
             {&FastLogin, R"({"succ": 1, "runtime": 0.5, "fast_id": "f", "sign": "s"})", Incomplete},
             {&ProductID, R"({"succ": 1, "data": {}})", NoList},
             {&ProductID, R"({"succ": 1})", Incomplete},
             {&MonthlyCard, R"({"succ": 1, "data": {}})", Done}})
        EXPECT_EQ(customer.hear(*api, reply).reading, reading) << reply;
}

TEST(Kit, TellsWhenTheServerFails)
{
    Customer customer;
    // An empty reply still has status 200, so the status alone doesn't tell success. None of these
    // failures may raise a message.
    for (const auto& [what, status] : std::initializer_list<std::pair<const char*, int>>{
             {"silent", Answer::NoResponse}, {"cut", Answer::NoResponse}, {"503", 503}, {"empty", 200}}) {
        customer.server().fail("app/productid", what);
        const Answer& answer = customer.ask(ProductID);
        EXPECT_EQ(answer.status, status);
        EXPECT_FALSE(answer.isSuccess());
        EXPECT_FALSE(MessageBox::closeFront());
    }
    // Who looks at the answer again and again asks once a second.
    Clock::freeze(1'400'000'000);
    customer.server().fail("app/productid", "silent");
    customer.ask(ProductID);
    // After 0.5 seconds sendAgain does nothing, so the answer is still silent when the second
    // round begins. After 1.1 seconds in all it asks again, and since the failure was used up by
    // the first request, this one succeeds.
    for (const double seconds : {0.5, 0.6}) {
        EXPECT_TRUE(customer.kit().answer(ProductID).isSilent());
        Clock::step(seconds);
        customer.kit().sendAgain(ProductID);
        customer.wait();
    }
    EXPECT_TRUE(customer.kit().answer(ProductID).isSuccess());
    Clock::release();
}

TEST(Kit, AnOlderReplyIsNoAnswerToANewerRequest)
{
    Customer customer;
    customer.server().answerOnce("app/payment", R"({"succ": 60120})");
    customer.kit().send(Payment);
    // Lets the first reply come in without handing it over. It is delivered only after the second
    // request has been sent, and must then be dropped.
    HttpClient::get().wait(10);
    customer.server().answerOnce("app/payment", R"({"succ": 1})");
    customer.kit().send(Payment);
    HttpClient::get().deliver();
    EXPECT_NE(customer.kit().answer(Payment).succ, 60120);
    customer.wait();
    EXPECT_EQ(customer.kit().answer(Payment).succ, 1);
}

TEST(Kit, AReplyWithoutDataLeavesWhatIsKnown)
{
    Customer customer;
    // Reads the first product of the list, or "" if the list is empty.
    const auto first = [](const Answer& answer) {
        return answer.values.array("data").dictionary(0).text("product_id");
    };
    EXPECT_EQ(first(customer.ask(ProductID)), "tesmir_jewel_g_ob_100");
    // A reply without data, or with data that isn't a list, leaves the known products in place. An
    // empty list is still a list and does replace them, as the last check on products shows.
    EXPECT_EQ(first(customer.hear(ProductID, R"({"succ": 1})")), "tesmir_jewel_g_ob_100");
    EXPECT_EQ(first(customer.hear(ProductID, R"({"succ": 1, "data": {}})")), "tesmir_jewel_g_ob_100");
    // The 5 is no object and is left out, so p moves up to place 0. The price was sent as a number
    // and reads as 0.
    const Answer& list =
        customer.hear(ProductID, R"({"succ": 1, "data": [5, {"product_id": "p", "price": 3}]})");
    EXPECT_EQ(first(list), "p");
    EXPECT_EQ(list.values.array("data").dictionary(0).number("price"), 0);
    EXPECT_EQ(first(customer.hear(ProductID, R"({"succ": 1, "data": []})")), "");

    // The days left stay at 3 when a reply doesn't mention them, but become -1 when they come as
    // text.
    const auto days = [&](const char* reply) {
        return customer.hear(MonthlyCard, reply).values.number("surplus_day");
    };
    EXPECT_EQ(days(R"({"succ": 1, "data": {"surplus_day": 3}})"), 3);
    EXPECT_EQ(days(R"({"succ": 1, "data": {"uid": "7"}})"), 3);
    EXPECT_EQ(days(R"({"succ": 1, "data": {"surplus_day": "3"}})"), -1);
}

TEST(Kit, MovesToTheServerThatTheVersionCheckNames)
{
    // Nobody listens at the domains of these replies.
    struct Case {
        const char* reply;
        bool stays;
    };
    // Stage 3 takes sdk_stage_domain, while 1 and 7 take sdk_domain. Stage 2 stays where it is
    // even if both are named. A missing or empty domain moves nothing, and neither does a refused
    // reply.
    const Case cases[] = {
        {R"({"succ": 1, "stage": 1, "sdk_domain": ""})", true},
        {R"({"succ": 1, "stage": 1, "sdk_domain": "127.0.0.1:1"})", false},
        {R"({"succ": 1, "stage": 2, "sdk_domain": "127.0.0.1:1", "sdk_stage_domain": "127.0.0.1:1"})", true},
        {R"({"succ": 1, "stage": 3, "sdk_domain": "127.0.0.1:1"})", true},
        {R"({"succ": 1, "stage": 3, "sdk_stage_domain": "127.0.0.1:1"})", false},
        {R"({"succ": 1, "stage": 7})", true},
        {R"({"succ": 1, "stage": 7, "sdk_domain": "127.0.0.1:1"})", false},
        {R"({"succ": 14101, "errorMsg": "no", "stage": 1, "sdk_domain": "127.0.0.1:1"})", true},
    };
    Customer customer;
    for (const auto& [reply, stays] : cases) {
        SCOPED_TRACE(reply);
        // Leads the kit back to the test's server. Without it, a move in one round would make the
        // next round's version check fail.
        ASSERT_TRUE(customer.kit().InitializePlatformInformation());
        EXPECT_EQ(customer.hear(SDKVersionCheck, reply).status, 200);
        // A second request shows where the kit asks now: it succeeds only if the kit has stayed.
        EXPECT_EQ(customer.ask(GameVersionCheck).isSuccess(), stays);
    }
}

TEST(Kit, KnowsWhatCodesMean)
{
    using namespace cServerResponseErrorHelper;
    Customer customer;
    EXPECT_EQ(GetErrorStringByCode(20001), "登入錯誤！帳號驗證失敗。");
    // A code that isn't in the table gets a general text, whereas 60180 is in it with an empty
    // one.
    EXPECT_EQ(GetErrorStringByCode(12345), "找不到錯誤代碼！");
    EXPECT_EQ(GetErrorStringByCode(60180), "");
    EXPECT_STREQ(find(60105).english, "Transaction completed!");
    EXPECT_STREQ(find(10001).brief, "傳輸錯誤！請聯絡客服人員。");

    // New texts are taken for unknown codes only: 20001 keeps its own, and 12345 gets the new one.
    for (const int code : {20001, 12345}) SetErrorStringByCode({code, "新的", "New", "新"});
    EXPECT_EQ(GetErrorStringByCode(20001), "登入錯誤！帳號驗證失敗。");
    EXPECT_EQ(GetErrorStringByCode(12345), "新的");
    int calls = 0;
    RegiestErrorEvent(20001, [&] { ++calls; });
    // The handler belongs to 20001 alone, so 20002 must not add to the count.
    for (const int code : {20001, 20002}) CallbackErrorEvent(code);
    EXPECT_EQ(calls, 1);
}

TEST(Kit, EachKindOfPhoneHasItsMonthlyCard)
{
    Customer customer;
    for (const auto& [type, product] :
         {std::pair(1, "tesmir_jewel_i_ob_m"), {2, "tesmir_jewel_g_ob_m"}, {202, "tesmir_jewel_my_ob_m"}}) {
        // prepare returns the request's text without sending it, which is enough to see the
        // product chosen.
        customer.kit().SetOSType(type);
        EXPECT_NE(customer.kit().prepare(MonthlyCard).find(product), std::string::npos);
    }
    // There is no monthly card for this type, so the request is refused before it is sent.
    customer.kit().SetOSType(5);
    EXPECT_FALSE(customer.kit().send(MonthlyCard));
}

TEST(Kit, APasswordIsMadeOfThePhonesId)
{
    Customer customer;
    cObjectManager& kit = customer.kit();
    // Without a saved account there is no id to give; once one is saved, its fast_id is used.
    EXPECT_EQ(kit.CreateTesmirUUID(), "");
    kit.save(FastRegister, {{"fast_id", "f"}, {"sign", "s"}, {"uid", "7"}});
    EXPECT_EQ(kit.CreateTesmirUUID(), "f");
    // Nothing has been written yet, so there is nothing to load until SaveToFile has run.
    EXPECT_FALSE(kit.LoadFromFile());
    Device::provide(Device::Activity, "getUUID", "()Ljava/lang/String;", [] { return std::string("ab-1"); });
    // The phone's new id counts only after the set-up has run again.
    kit.InitializePlatformInformation();
    // The password is the id in Base64: ab- becomes YWIt, and the single 1 left over becomes MQ==.
    EXPECT_EQ(kit.CreateTesmirPWD(), "YWItMQ==");
    EXPECT_TRUE(kit.SaveToFile());
    EXPECT_EQ(File::readDictionary("pmgrinfo.plist"), (Dictionary{{"uuid", "ab-1"}, {"pwd", "YWItMQ=="}}));
    EXPECT_TRUE(kit.LoadFromFile());
}
