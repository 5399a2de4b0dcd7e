#include "server/Kit.h"

#include <algorithm>
#include <random>
#include <tuple>

#include "engine/data/Digest.h"
#include "engine/data/Json.h"
#include "server/Envelope.h"
#include "server/Text.h"

namespace server {

namespace {

constexpr int FirstPlayer = 100'000'001;
constexpr size_t GameKeyLength = 16;
constexpr int64_t MonthlyCardSeconds = 30 * 24 * 60 * 60;

enum Failure {
    NotKept = 1002,
    BadKey = 10001,
    BadRequest = 10002,
    BadSignature = 10005,
    LoginRefused = 20001,
    NoSuchMail = 30201,
    NotForgotten = 30301,
    WrongResetKey = 30303,
    WrongPassword = 30401,
    NoAddress = 40003,
    AlreadyPaid = 60105,
    PaymentRefused = 60120,
    NoSuchProduct = 60140,
    NoSuchCode = 60161,
    NoCardProduct = 62110,
    NoSuchArea = 62120,
};

Dictionary failed(int code)
{
    return {{"succ", code}, {"errorMsg", "error " + std::to_string(code)}};
}

// The last word of a product tells how much it brings, or that it is a card for a month.
bool isMonthlyCard(const std::string& product)
{
    return product.find('m', product.rfind('_') + 1) != std::string::npos;
}

std::string secret()
{
    std::random_device chance;
    std::string bytes;
    for (int count = 0; count < 8; ++count) bytes += std::to_string(chance());
    return Digest::md5(bytes);
}

Dictionary sdkVersion(Realm&, const Dictionary&)
{
    constexpr int Stays = 2;
    return {{"stage", Stays}, {"stage_version", "1.1.0"}, {"sdk_domain", ""},
            {"sdk_data", ""}, {"sdk_stage_domain", ""},   {"sdk_stage_data", ""}};
}

Dictionary gameVersion(Realm& realm, const Dictionary& request)
{
    constexpr int Live = 1;
    const Dictionary addresses{
        {"site", realm.address}, {"server", realm.address}, {"html", realm.address + "/webview"}};
    return {{"stage", Live},
            {"stage_version", request.text("game_version")},
            {"game_url", realm.define().DEF_URL_GOOGLE_PLAY},
            {"game_data", Json::write(addresses)},
            {"game_stage_url", ""},
            {"game_stage_data", ""}};
}

Dictionary newPhone(Realm& realm)
{
    const std::string uid = std::to_string(FirstPlayer + realm.accounts.phones.size());
    const Dictionary account{{"fast_id", secret()}, {"sign", secret()}, {"uid", uid}};
    realm.accounts.phones.set(uid, account);
    return account;
}

Dictionary fastRegister(Realm& realm, const Dictionary& request)
{
    if (request.text("device_id").empty()) return failed(BadRequest);
    if (request.text("key").size() != GameKeyLength) return failed(BadKey);
    return newPhone(realm);
}

Dictionary fastLogin(Realm& realm, const Dictionary& request)
{
    for (const auto& [uid, value] : realm.accounts.phones) {
        const Dictionary& account = *value.dictionary();
        if (account.text("fast_id") == request.text("fast_id") &&
            account.text("sign") == request.text("sign"))
            return account;
    }
    return failed(LoginRefused);
}

// By what else than their phone players sign in: an e-mail address with a password, or a Facebook account.
struct Family {
    // In requests; and in accounts.
    const char *name, *id, *sign;
    // When there is an account already, when there is none, and when its signature is wrong.
    int taken, unknown, forged;
    // The phone is unknown, or its signature wrong; who is known elsewhere has another phone, or the phone
    // another owner.
    int binding;
};
constexpr Family Mail{"email", "email_id", "sign", 20100, WrongPassword, 30001, 30100};
constexpr Family Face{"facebook_id", "fb_id", "fb_sign", 50001, 50101, 50201, 50301};

std::string memberOf(const Family& family, const Dictionary& request)
{
    return std::string(family.name) + " " + request.text(family.name);
}

// The password itself is not kept.
std::string mark(const Family& family, const Dictionary& request, const char* password)
{
    return Digest::md5(memberOf(family, request) + ":" + request.text(password));
}

// What a reply tells of a member.
Dictionary accountOf(const Family& family, const Dictionary& member)
{
    return {{family.id, member.text("id")}, {"sign", member.text("sign")}, {"uid", member.text("uid")}};
}

Dictionary enrol(Realm& realm, const Family& family, const Dictionary& request, const std::string& uid)
{
    const Dictionary member{
        {"id", secret()}, {"sign", secret()}, {"uid", uid}, {"pass", mark(family, request, "passwd")}};
    realm.accounts.members.set(memberOf(family, request), member);
    return accountOf(family, member);
}

template <const Family& family>
Dictionary registerMember(Realm& realm, const Dictionary& request)
{
    if (request.text(family.name).empty()) return failed(NoAddress);
    if (realm.accounts.members.has(memberOf(family, request))) return failed(family.taken);
    return enrol(realm, family, request, newPhone(realm).text("uid"));
}

template <const Family& family>
Dictionary bind(Realm& realm, const Dictionary& request)
{
    enum Reason { NoPhone, Forged, IsBound, PhoneIsBound };
    const auto& [phones, members] = std::tie(realm.accounts.phones, realm.accounts.members);
    const auto phone = std::ranges::find_if(phones, [&](const auto& entry) {
        return entry.value.dictionary()->text("fast_id") == request.text("fast_id");
    });
    if (request.text(family.name).empty()) return failed(NoAddress);
    if (phone == phones.end()) return failed(family.binding + NoPhone);
    if (phone->value.dictionary()->text("sign") != request.text("fast_sign"))
        return failed(family.binding + Forged);
    if (members.has(memberOf(family, request))) return failed(family.binding + IsBound);
    for (const auto& [name, member] : members)
        if (name.starts_with(family.name) && member.dictionary()->text("uid") == phone->key)
            return failed(family.binding + PhoneIsBound);
    return enrol(realm, family, request, phone->key);
}

template <const Family& family>
Dictionary login(Realm& realm, const Dictionary& request)
{
    const Dictionary& member = realm.accounts.members.dictionary(memberOf(family, request));
    if (member.text("pass") != mark(family, request, "passwd")) return failed(family.unknown);
    return accountOf(family, member);
}

template <const Family& family>
Dictionary play(Realm& realm, const Dictionary& request)
{
    for (const auto& [name, value] : realm.accounts.members) {
        const Dictionary& member = *value.dictionary();
        if (name.starts_with(family.name) && member.text("id") == request.text(family.id) &&
            member.text("sign") == request.text(family.sign))
            return accountOf(family, member);
    }
    return failed(family.forged);
}

// The key to a new password goes out by mail.
Dictionary forget(Realm& realm, const Dictionary& request)
{
    Dictionary member = realm.accounts.members.dictionary(memberOf(Mail, request));
    if (!member.exists()) return failed(NoSuchMail);
    member.set("reset_key", secret());
    realm.accounts.members.set(memberOf(Mail, request), member);
    return {};
}

Dictionary setPassword(Realm& realm, const Dictionary& request, Dictionary member)
{
    member.set("pass", mark(Mail, request, "new_passwd"));
    member.erase("reset_key");
    realm.accounts.members.set(memberOf(Mail, request), member);
    return {};
}

Dictionary reset(Realm& realm, const Dictionary& request)
{
    const Dictionary& member = realm.accounts.members.dictionary(memberOf(Mail, request));
    if (!member.has("reset_key")) return failed(NotForgotten);
    if (member.text("reset_key") != request.text("reset_key")) return failed(WrongResetKey);
    return setPassword(realm, request, member);
}

Dictionary updatePassword(Realm& realm, const Dictionary& request)
{
    const Dictionary& member = realm.accounts.members.dictionary(memberOf(Mail, request));
    if (member.text("pass") != mark(Mail, request, "old_passwd")) return failed(WrongPassword);
    return setPassword(realm, request, member);
}

// Says that somebody listens, and where.
Dictionary test(Realm& realm, const Dictionary&)
{
    return {{"staging", "0"}, {"url", realm.address}, {"download_url", ""}, {"is_download", 0}};
}

Dictionary reportError(Realm&, const Dictionary& request)
{
    return request.text("error_id").empty() ? failed(BadRequest) : Dictionary();
}

Dictionary productId(Realm& realm, const Dictionary&)
{
    Array products;
    for (const auto& [id, product] : realm.world.table("products")) {
        Dictionary listed{{"product_id", id}};
        for (const auto& [key, value] : *product.dictionary()) listed.set(key, value);
        products.add(listed);
    }
    return {{"data", products}};
}

// The code pays for this product, once.
Dictionary myCardCode(Realm& realm, const Dictionary& request)
{
    constexpr std::string_view Areas[] = {"tw", "hk"};
    if (!std::ranges::count(Areas, request.text("area"))) return failed(NoSuchArea);
    if (!realm.world.table("products").has(request.text("product_id"))) return failed(NoCardProduct);
    if (request.text("key").size() != Digest::md5("").size()) return failed(BadKey);
    const std::string code = secret(), order = secret();
    realm.accounts.codes.set(
        code,
        Dictionary{{"uid", request.text("uid")}, {"product", request.text("product_id")}, {"order", order}});
    return {{"auth_code", code}, {"id", order}};
}

Dictionary payment(Realm& realm, const Dictionary& request)
{
    std::string order = request.text("appsorderid");
    const std::string& receipt = request.text("receipt");
    std::string product = Json::parse(receipt).text("productId");
    // MyCard's code stands for both, and only iPhones have receipts without a signature.
    if (order.empty()) {
        const Dictionary& code = realm.accounts.codes.dictionary(receipt);
        if (!code.exists() || code.text("uid") != request.text("uid")) return failed(NoSuchCode);
        order = code.text("order");
        product = code.text("product");
    } else if (const std::string& signature = request.text("signature");
               signature != Digest::md5(receipt) && !(signature.empty() && request.text("os_sys") == "1")) {
        return failed(BadSignature);
    }
    if (!realm.accounts.phones.has(request.text("uid"))) return failed(PaymentRefused);
    if (!realm.world.table("products").has(product)) return failed(NoSuchProduct);
    if (realm.accounts.orders.has(order)) return failed(AlreadyPaid);
    // The game's server credits it at the player's next request.
    Dictionary sold{{"uid", request.text("uid")}, {"product_id", product}};
    if (isMonthlyCard(product)) sold.set("card", 1);
    realm.accounts.orders.set(order, std::move(sold));
    if (isMonthlyCard(product)) {
        const std::string card = request.text("uid");
        realm.accounts.cards.set(
            card, std::max(realm.accounts.cards.number(card), realm.now()) + MonthlyCardSeconds);
    }
    return {{"id", order}};
}

Dictionary monthlyCard(Realm& realm, const Dictionary& request)
{
    constexpr int64_t Day = 24 * 60 * 60;
    const int64_t left = realm.accounts.cards.number(request.text("uid")) - realm.now();
    return {{"data", Dictionary{{"surplus_day", std::max<int64_t>(0, (left + Day - 1) / Day)}}}};
}

constexpr struct {
    std::string_view path;
    Dictionary (*answer)(Realm& realm, const Dictionary& request);
} Calls[] = {
    {"app/sdk_version", sdkVersion},
    {"app/game_version", gameVersion},
    {"app/fast_reg", fastRegister},
    {"app/fast_login", fastLogin},
    {"app/productid", productId},
    {"app/payment", payment},
    {"app/monthly_card", monthlyCard},
    {"app/mycard_pay", myCardCode},
    {"app/email_reg", registerMember<Mail>},
    {"app/email_bind", bind<Mail>},
    {"app/email_login", login<Mail>},
    {"app/email_play", play<Mail>},
    {"app/email_forget", forget},
    {"app/email_reset", reset},
    {"app/email_passwd_update", updatePassword},
    {"app/fb_reg", registerMember<Face>},
    {"app/fb_bind", bind<Face>},
    {"app/fb_login", login<Face>},
    {"app/fb_play", play<Face>},
    {"app/test", test},
    {"app/error", reportError},
};

}  // namespace

bool Kit::serves(const std::string& path)
{
    return std::ranges::any_of(Calls, [&](const auto& call) { return call.path == path; });
}

Dictionary Kit::read(const HttpAsk& ask)
{
    Dictionary request;
    for (std::string_view pairs = ask.method == "POST" ? ask.body : ask.query; !pairs.empty();) {
        std::string_view value = takeUntil(pairs, "&");
        const std::string_view key = takeUntil(value, "=");
        if (!key.empty()) request.set(std::string(key), withoutEscapes(value));
    }
    return request;
}

HttpAnswer Kit::answer(Realm& realm, const std::string& path, const Dictionary& request)
{
    for (const auto& [name, call] : Calls) {
        if (name != path) continue;
        const Accounts before = realm.accounts;
        Dictionary result = call(realm, request);
        if (realm.accounts != before && !realm.accounts.save()) {
            realm.accounts = before;
            result = failed(NotKept);
        }
        Dictionary reply{{"succ", 1}};
        for (const auto& [key, value] : result) reply.set(key, value);
        reply.set("runtime", 0.001);
        return {.type = "application/json",
                .body = toJson(reply, {"succ", "runtime", "stage", "surplus_day", "is_download"})};
    }
    return {.status = 404};
}

}  // namespace server
