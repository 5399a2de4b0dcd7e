#include <gtest/gtest.h>

#include "core/File.h"
#include "device/MessageBox.h"
#include "tests/publisher/Customer.h"

using namespace Vantrel;

// Players who sign in by more than their phone, and pay by more than its store.
class MembersTest : public testing::Test {
protected:
    MembersTest()
    {
        customer.ask(FastRegister);
        customer.kit().save(FastRegister);
        phone = customer.kit().load(FastLogin);
    }
    // What the publisher says, which the player is told unless it is yes.
    int ask(const Api& api, const Dictionary& values)
    {
        const int succ = customer.ask(api, values).succ;
        EXPECT_EQ(MessageBox::closeFront(), succ != 1);
        return succ;
    }
    std::string uid(const Api& api) { return customer.kit().answer(api).values.text("uid"); }

    Customer customer;
    Dictionary phone;
};

TEST_F(MembersTest, AnAddressOpensTheSameAccountUnderEachNewPassword)
{
    const auto login = [&](const char* password) {
        return ask(EmailLogin, {{"email", "a@b.example"}, {"passwd", password}});
    };
    const Dictionary binding{{"fast_id", phone.text("fast_id")},
                             {"fast_sign", phone.text("sign")},
                             {"email", "a@b.example"},
                             {"passwd", "one"}};
    Dictionary forged = binding;
    forged.set("fast_sign", "x");
    EXPECT_EQ(ask(EmailBind, forged), 30101);
    EXPECT_EQ(ask(EmailBind, binding), 1);
    EXPECT_EQ(uid(EmailBind), phone.text("uid"));
    EXPECT_EQ(ask(EmailBind, binding), 30102);
    EXPECT_EQ(ask(EmailRegister, {{"email", "a@b.example"}, {"passwd", "x"}}), 20100);
    EXPECT_EQ(login("two"), 30401);
    EXPECT_EQ(login("one"), 1);

    EXPECT_EQ(
        ask(EmailPasswordUpdate, {{"email", "a@b.example"}, {"old_passwd", "one"}, {"new_passwd", "two"}}),
        1);
    EXPECT_EQ(login("one"), 30401);
    EXPECT_EQ(ask(EmailForget, {{"email", "nobody@b.example"}}), 30201);
    EXPECT_EQ(ask(EmailForget, {{"email", "a@b.example"}}), 1);
    const auto reset = [&](const std::string& key) {
        return ask(EmailReset, {{"email", "a@b.example"}, {"new_passwd", "three"}, {"reset_key", key}});
    };
    const std::string key = customer.server().command("mail a@b.example");
    EXPECT_EQ(reset("x"), 30303);
    EXPECT_EQ(reset(key), 1);
    EXPECT_EQ(reset(key), 30301);
    EXPECT_EQ(login("three"), 1);
    EXPECT_EQ(uid(EmailLogin), phone.text("uid"));

    ASSERT_TRUE(customer.kit().save(EmailLogin));
    customer.startServer();
    customer.kit().InitializePlatformInformation();
    EXPECT_EQ(ask(EmailPlay, customer.kit().load(EmailPlay)), 1);
    EXPECT_EQ(ask(EmailRegister, {{"email", "c@d.example"}, {"passwd", "x"}}), 1);
    EXPECT_NE(uid(EmailRegister), phone.text("uid"));
}

TEST_F(MembersTest, AFacebookAccountIsKeptAsSoonAsItIsBound)
{
    const auto bind = [&](const char* sign) {
        return ask(FBBind, {{"fast_id", phone.text("fast_id")}, {"fast_sign", sign}, {"facebook_id", "12"}});
    };
    EXPECT_EQ(bind("x"), 50302);
    EXPECT_FALSE(File::fileExists("faceinfo.plist"));
    EXPECT_EQ(bind(phone.text("sign").c_str()), 1);
    const Dictionary kept = File::readDictionary("faceinfo.plist");
    EXPECT_EQ(kept.text("uid"), phone.text("uid"));
    EXPECT_EQ(ask(FBPlay, {{"fb_id", kept.text("fb_id")}, {"fb_sign", kept.text("sign")}}), 1);
    EXPECT_EQ(ask(FBLogin, {{"facebook_id", "12"}}), 1);
    EXPECT_EQ(ask(FBLogin, {{"facebook_id", "13"}}), 50101);
    EXPECT_EQ(ask(FBRegister, {{"facebook_id", "13"}}), 1);
    EXPECT_EQ(File::readDictionary("faceinfo.plist").text("uid"), uid(FBRegister));
}

TEST_F(MembersTest, MyCardsCodePaysOnce)
{
    const Dictionary card{{"uid", phone.text("uid")}, {"product_id", "tesmir_jewel_g_ob_m"}};
    const auto days = [&] {
        customer.ask(MonthlyCard, {{"uid", phone.text("uid")}, {"action", "surplus_day"}});
        return customer.kit().answer(MonthlyCard).values.number("surplus_day");
    };
    EXPECT_FALSE(customer.kit().SetMyCardArea(3));
    EXPECT_EQ(ask(MyCardAuthCode, card), 62120);
    EXPECT_EQ(ask(MyCardPay, {{"uid", phone.text("uid")}}), 60161);
    EXPECT_TRUE(customer.kit().SetMyCardArea(1));
    EXPECT_EQ(ask(MyCardAuthCode, card), 1);
    EXPECT_EQ(ask(MyCardPay, {{"uid", phone.text("uid")}}), 1);
    EXPECT_EQ(days(), 30);
    EXPECT_EQ(ask(MyCardPay, {{"uid", phone.text("uid")}}), 60105);
}

TEST_F(MembersTest, OtherStoresSignNoReceipts)
{
    const Dictionary bought{{"uid", phone.text("uid")},
                            {"appsorderid", "1"},
                            {"receipt", R"({"productId":"tesmir_jewel_g_ob_100"})"}};
    EXPECT_EQ(ask(PaymentAppleStore, bought), 10005);
    customer.kit().SetOSType(1);
    EXPECT_EQ(ask(PaymentAppleStore, bought), 1);
}

TEST_F(MembersTest, TheServerHearsOfErrorsAndSaysWhereItIs)
{
    EXPECT_EQ(ask(ErrorReport, {{"uid", "7"}, {"error_id", "5"}, {"msg", "m"}, {"data", "d"}}), 1);
    EXPECT_EQ(ask(Domain, {}), 1);
    EXPECT_EQ(customer.kit().answer(Domain).values.text("url"), customer.server().address());
}
