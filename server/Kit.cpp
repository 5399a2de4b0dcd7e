#include "server/Kit.h"

#include <algorithm>

#include "engine/data/Digest.h"
#include "engine/data/Json.h"
#include "server/Envelope.h"
#include "server/KitCalls.h"
#include "server/Text.h"

namespace server {

using Kit::failed;

namespace {

constexpr size_t GameKeyLength = 16;
constexpr int64_t MonthlyCardSeconds = 30 * 24 * 60 * 60;

enum Failure {
    NotKept = 1002,
    BadKey = 10001,
    BadRequest = 10002,
    BadSignature = 10005,
    LoginRefused = 20001,
    AlreadyPaid = 60105,
    PaymentRefused = 60120,
    NoSuchProduct = 60140,
    NoSuchCode = 60161,
    NoCardProduct = 62110,
    NoSuchArea = 62120,
};

// The last word of a product tells how much it brings, or that it is a card for a month.
bool isMonthlyCard(const std::string& product)
{
    return product.find('m', product.rfind('_') + 1) != std::string::npos;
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

Dictionary fastRegister(Realm& realm, const Dictionary& request)
{
    if (request.text("device_id").empty()) return failed(BadRequest);
    if (request.text("key").size() != GameKeyLength) return failed(BadKey);
    return realm.accounts.addPhone();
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
    const std::string code = Accounts::secret(), order = Accounts::secret();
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
    if (isMonthlyCard(product)) {
        // After the one that still runs.
        const int64_t from = std::max(realm.accounts.cards.number(request.text("uid")), realm.now());
        const int64_t until = from + MonthlyCardSeconds;
        sold.set("card_from", from);
        sold.set("card_until", until);
        realm.accounts.cards.set(request.text("uid"), until);
    }
    realm.accounts.orders.set(order, std::move(sold));
    return {{"id", order}};
}

Dictionary monthlyCard(Realm& realm, const Dictionary& request)
{
    constexpr int64_t Day = 24 * 60 * 60;
    const int64_t left = realm.accounts.cards.number(request.text("uid")) - realm.now();
    return {{"data", Dictionary{{"surplus_day", std::max<int64_t>(0, (left + Day - 1) / Day)}}}};
}

constexpr Kit::Call Calls[] = {
    {"app/sdk_version", sdkVersion},   {"app/game_version", gameVersion}, {"app/fast_reg", fastRegister},
    {"app/fast_login", fastLogin},     {"app/productid", productId},      {"app/payment", payment},
    {"app/monthly_card", monthlyCard}, {"app/mycard_pay", myCardCode},    {"app/test", test},
    {"app/error", reportError},
};

const Kit::Call* find(const std::string& path)
{
    for (const auto& calls : {std::span<const Kit::Call>(Calls), Kit::memberCalls()})
        for (const Kit::Call& call : calls)
            if (call.path == path) return &call;
    return nullptr;
}

}  // namespace

bool Kit::serves(const std::string& path)
{
    return find(path);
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
    const Call* call = find(path);
    if (!call) return {.status = 404};
    const Accounts before = realm.accounts;
    Dictionary result = call->answer(realm, request);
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

}  // namespace server
