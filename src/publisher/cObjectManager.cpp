/*
 * Turns an Api description and some values into an HTTP request, sends it, and reads the JSON
 * reply into the Answer held for that Api. send runs prepare, which stores the request, and then
 * transmit; receive fills the answer later, and callers poll for it. Exchanges are keyed by the
 * address of the Api, and the special cases compare addresses too, so a copy of an Api counts as a
 * different one. m_known supplies what callers leave out. Account files are mapped through the
 * same word lists that replies are read by.
 */
#include "publisher/cObjectManager.h"

#include <rapidjson/document.h>

#include <algorithm>
#include <cstdio>

#include "core/Base.h"
#include "core/File.h"
#include "core/ObjCMyStd.h"
#include "core/Str.h"
#include "core/TesmirSettings.h"
#include "device/Device.h"
#include "engine/Clock.h"
#include "engine/data/Digest.h"
#include "engine/PerRun.h"
#include "publisher/cServerResponseErrorHelper.h"

namespace Vantrel {

namespace {

// Takes the place of "base" in an Api's word lists, so its order becomes the order in the request.
// Before :: lookup ignores variables, which is why Base::checkClockOver still finds the other
// Base.
constexpr const char* Base = "os_sys game system_number device_id game_version timestamp ip";
constexpr int IPhone = 1, Android = 2, MyCardPhone = 202;
constexpr const char* GameServer = "2";
constexpr const char* KitVersion = "1.1.0";
constexpr std::pair<int, const char*> MonthlyCards[] = {
    {IPhone, "tesmir_jewel_i_ob_m"}, {Android, "tesmir_jewel_g_ob_m"}, {MyCardPhone, "tesmir_jewel_my_ob_m"}};

// In the order of Answer::Reading.
constexpr const char* Readings[] = {"Parse JSON Data OK!",
                                    "JSON Document is not an Object!",
                                    "Parse JSON Document Error!",
                                    "Cannot Find Member Name!",
                                    "Object Is Not Array!",
                                    "Response Contents Error Message!",
                                    "Unknown Error!"};
// Catches a missing or surplus text, but not two that have changed places.
static_assert(std::size(Readings) == static_cast<size_t>(Answer::Reading::Unknown) + 1);

std::vector<std::string> words(std::string_view text)
{
    if (text.empty()) return {};
    return Str::split(Str::strReplace(text, "base", Base), " ");
}

// Needs a JSON object, since FindMember asserts that. Callers check for one first, or have parsed
// text that starts with a brace.
const rapidjson::Value* find(const rapidjson::Value& object, const std::string& key)
{
    const auto member = object.FindMember(key.c_str());
    return member == object.MemberEnd() ? nullptr : &member->value;
}

std::string textOf(const rapidjson::Value* value)
{
    return value && value->IsString() ? std::string(value->GetString(), value->GetStringLength()) : "";
}

// 0 when missing, -1 for anything but an integer that fits 32 bits: "5", 5.0 and 3000000000 all
// give -1.
int numberOf(const rapidjson::Value* value)
{
    if (!value) return 0;
    return value->IsInt() ? value->GetInt() : -1;
}

// False when something is missing.
bool read(const Api& api, const rapidjson::Value& object, Dictionary& values)
{
    bool isWhole = true;
    for (const std::string& key : words(api.texts)) {
        const rapidjson::Value* value = find(object, key);
        const bool isText = value && value->IsString();
        isWhole = isWhole && isText;
        // With Api::Stays a missing text leaves the earlier value; otherwise "" overwrites it.
        // Numbers have no say in isWhole.
        if (isText || api.gap != Api::Stays) values.set(key, textOf(value));
    }
    for (const std::string& key : words(api.numbers)) values.set(key, numberOf(find(object, key)));
    return isWhole;
}

// A reply without data leaves what an earlier one brought.
Answer::Reading keep(const Api& api, const rapidjson::Value& reply, Dictionary& values)
{
    using enum Answer::Reading;
    // read has to stand before the ||, or an Api that tolerates gaps would skip it and take over
    // no values.
    if (api.place == Api::Reply)
        return read(api, reply, values) || api.gap != Api::Incomplete ? Done : Incomplete;
    const rapidjson::Value* data = find(reply, "data");
    if (!data) return Incomplete;
    if (api.place == Api::Data) {
        if (!data->IsObject()) return Incomplete;
        // All of api.numbers is looked up as one key, so it has to name a single member here.
        // Without that member the earlier values stay, and the result is still Done.
        if (find(*data, api.numbers)) read(api, *data, values);
        return Done;
    }
    if (!data->IsArray()) return NoList;
    // Built afresh, so even an empty array replaces the earlier list. Entries that are not objects
    // are dropped.
    Array list;
    for (const rapidjson::Value& entry : data->GetArray()) {
        if (!entry.IsObject()) continue;
        Dictionary item;
        read(api, entry, item);
        list.add(std::move(item));
    }
    values.set("data", list);
    return Done;
}

Answer::Reading read(const Api& api, const std::string& body, Answer& answer)
{
    using enum Answer::Reading;
    const size_t begin = body.find('{'), end = body.rfind('}');
    // A missing '{' gives npos, the largest value, so begin > end catches it. For x{"succ":1}y
    // begin is 1 and end is 10, and the 10 characters between the x and the y are parsed.
    if (begin > end || end == body.npos) return NoObject;
    rapidjson::Document reply;
    // The iterative parser keeps deep nesting from using up the call stack.
    reply.Parse<rapidjson::kParseIterativeFlag>(body.data() + begin, end + 1 - begin);
    if (reply.HasParseError()) return Broken;
    const rapidjson::Value* succ = find(reply, "succ");
    const bool isClear = succ && succ->IsInt();
    // Set before the error check, so a refusal keeps its code. Without an integer succ,
    // Api::Incomplete yields 0, which is shown as an unknown error; otherwise it stays Waiting,
    // which shows nothing.
    if (isClear || api.gap == Api::Incomplete) answer.succ = isClear ? succ->GetInt() : 0;
    const rapidjson::Value* error = find(reply, "errorMsg");
    if (error && error->IsString()) {
        answer.errorMsg = textOf(error);
        return Refused;
    }
    const Answer::Reading reading = keep(api, reply, answer.values);
    const rapidjson::Value* runtime = find(reply, "runtime");
    // IsDouble fails for a number written as an integer: 0.25 passes, 1 does not. The values are
    // already stored by then, even if the result is Incomplete.
    const bool isWhole = isClear && runtime && runtime->IsDouble();
    return api.gap == Api::Incomplete && !isWhole ? Incomplete : reading;
}

}  // namespace

cObjectManager& cObjectManager::get()
{
    static PerRun<cObjectManager> manager;
    return *manager;
}

bool cObjectManager::InitializePlatformInformation()
{
    m_site = TesmirSettings::get().c_sdk_domain;
    m_known = {{"game", "tesmir"},
               {"system_number", ObjCMyStd::GetSystemVersion()},
               {"device_id", ObjCMyStd::GetDeviceID()},
               {"game_version", ObjCMyStd::getAppVersion()},
               {"ip", ObjCMyStd::GetIPAddress()},
               {"uuid", ObjCMyStd::GetUUID()},
               {"pwd", "NULL"},
               {"key", TESMIR_GAME_KEY},
               {"sid", GameServer},
               {"sdk_version", KitVersion}};
    // Has to follow the assignment above, which replaces the whole of m_known and would wipe
    // os_sys and product_id.
    SetOSType(Device::isAndroid() ? Android : IPhone);
    return IsInnerDataReady();
}

bool cObjectManager::IsInnerDataReady() const
{
    for (const char* key : {"game", "key", "game_version", "system_number", "device_id", "uuid"})
        if (m_known.text(key).empty()) return false;
    return !m_site.empty();
}

void cObjectManager::SetOSType(int type)
{
    const auto* card = std::ranges::find(MonthlyCards, type, &std::pair<int, const char*>::first);
    m_known.set("os_sys", type);
    m_known.set("product_id", card == std::end(MonthlyCards) ? "" : card->second);
}

bool cObjectManager::SetMyCardArea(int area)
{
    // An unknown area also clears the earlier one: 3 after 1 leaves "", not "tw".
    m_known.set("area", area == 1 ? "tw" : area == 2 ? "hk" : "");
    return !m_known.text("area").empty();
}

bool cObjectManager::send(const Api& api, const Dictionary& values)
{
    if (prepare(api, values).empty()) return false;
    transmit(api);
    return true;
}

// Values are laid over each other, the later ones winning: m_known, the timestamp, the defaults of
// some Apis, then the caller's. They are not escaped here, so a caller has to escape any & or =
// itself, as Receipts does.
std::string cObjectManager::prepare(const Api& api, const Dictionary& values)
{
    if (!IsInnerDataReady() || (&api == &FastRegister && IsFastRegisted())) return "";

    Dictionary known = m_known;
    known.set("timestamp", Clock::now());
    // Taken from the last answer to MyCardAuthCode, so that request has to be answered first
    // unless the caller gives a receipt.
    if (&api == &MyCardPay) known.set("receipt", answer(MyCardAuthCode).values.text("auth_code"));
    // Replaces what m_known says, too: sid goes from "2" to "0" unless the caller names one.
    if (&api == &PaymentAppleStore)
        for (const auto& [key, unsaid] :
             {std::pair("uid", "0"), {"sid", "0"}, {"appsorderid", "NULL"}, {"receipt", "NULL"}})
            known.set(key, unsaid);
    for (const auto& [key, value] : values) known.set(key, value);
    if (&api == &MonthlyCard && known.text("product_id").empty()) return "";
    if (&api == &MyCardAuthCode) {
        // The digest covers the requested values in their order, joined without separators. It
        // comes after the caller's values, so it replaces a key given by them.
        std::string all;
        for (const std::string& key : words(api.request)) all += known.text(key);
        known.set("key", Digest::md5(all));
    }

    std::string text;
    for (const std::string& key : words(api.request)) {
        if (!text.empty()) text += '&';
        // A word may carry an & of its own: it goes out as written, but "&uid" is looked up as
        // "uid".
        text += key + "=" + known.text(Str::strErase(key, "&"));
    }
    // The returned text has the values in the address even for a POST, whose stored request
    // carries them in the body.
    const std::string url = "http://" + m_site + api.path, whole = url + "?" + text;
    m_exchanges[&api].request =
        api.method == Api::Get ? HttpRequest{HttpRequest::Method::Get, whole}
                               : HttpRequest{.method = HttpRequest::Method::Post, .url = url, .body = text};
    return whole;
}

void cObjectManager::sendAgain(const Api& api)
{
    // Sends the stored request unchanged, with its old timestamp and server. The wait allows
    // callers to ask on every poll.
    if (Base::checkClockOver(m_exchanges[&api].endedAt, 1)) transmit(api);
}

void cObjectManager::transmit(const Api& api)
{
    Exchange& exchange = m_exchanges[&api];
    // Status and succ go back to Waiting, while the values of the last reply survive until a new
    // one overwrites them.
    exchange.answer = {.values = std::move(exchange.answer.values)};
    // The callback holds the Api by reference, so the Api has to outlive the transfer.
    exchange.transfer = HttpClient::get().send(
        exchange.request, [this, &api](const HttpResponse& response) { receive(api, response); });
}

void cObjectManager::receive(const Api& api, const HttpResponse& response)
{
    Exchange& exchange = m_exchanges[&api];
    // A newer transmit has replaced this transfer; its late response must not touch the new
    // answer.
    if (response.transfer != exchange.transfer) return;
    exchange.endedAt = Clock::ticks();
    Answer& answer = exchange.answer;
    answer.status = response.status;
    const bool isMissing = response.body.find("notfile=") != std::string::npos;
    answer.error = isMissing ? response.body : response.error;
    // succ stays Waiting here, so no message box appears; callers have to look at status or error.
    if (!response.succeeded || isMissing) return;

    answer.reading = read(api, response.body, answer);
    std::fprintf(stderr, "%s\n", Readings[static_cast<size_t>(answer.reading)]);
    if (&api == &SDKVersionCheck && answer.reading == Answer::Reading::Done) moveTo(answer.values);
    // Has to come after read, which fills the values that save writes.
    if (api.savesItself && answer.succ == 1) save(api);
    cServerResponseErrorHelper::ShowErrorMessageBox(answer.succ);
}

// From then on the kit speaks to the server that the version check has named, if it names one.
void cObjectManager::moveTo(const Dictionary& versionCheck)
{
    enum Stage { Stays = 2, Staging = 3 };
    const int64_t stage = versionCheck.number("stage");
    const std::string& site = versionCheck.text(stage == Staging ? "sdk_stage_domain" : "sdk_domain");
    // Any stage but 2 and 3 takes sdk_domain. Requests prepared earlier keep their old address.
    if (stage != Stays && !site.empty()) m_site = site;
}

bool cObjectManager::IsFastRegisted() const
{
    const Dictionary account = load(FastRegister);
    return account.exists() &&
           std::ranges::none_of(account, [&](const auto& part) { return account.text(part.key).empty(); });
}

Dictionary cObjectManager::load(const Api& api) const
{
    if (!File::fileExists(api.file.name)) return Dictionary::none();
    const Dictionary file = File::readDictionary(api.file.name);
    // The lists run in parallel: the file's i-th key holds the i-th text of the reply. api.texts
    // therefore needs at least as many words as api.file.keys.
    const std::vector<std::string> keys = words(api.file.keys), texts = words(api.texts);
    Dictionary account;
    for (size_t i = 0; i < keys.size(); ++i) account.set(texts[i], file.text(keys[i]));
    return account;
}

bool cObjectManager::save(const Api& api, const Dictionary& account) const
{
    const std::vector<std::string> keys = words(api.file.keys), texts = words(api.texts);
    Dictionary file;
    for (size_t i = 0; i < keys.size(); ++i) {
        // Leaves before anything is written, so an incomplete account does not overwrite a good
        // file.
        if (account.text(texts[i]).empty()) return false;
        file.set(keys[i], account.text(texts[i]));
    }
    // Accounts and payments are given out once.
    return File::writeDictionary(api.file.name, file, File::Flush::Yes);
}

std::string cObjectManager::CreateTesmirUUID() const
{
    return m_known.text("uuid").empty() ? "" : load(FastLogin).text("fast_id");
}

std::string cObjectManager::CreateTesmirPWD()
{
    const std::string& uuid = m_known.text("uuid");
    // Line breaks are taken out of the Base64 text so that the password stays on one line. Later
    // requests that name pwd send it in place of "NULL".
    if (!uuid.empty()) m_known.set("pwd", Str::strErase(Digest::base64Encode(uuid), "\n"));
    return uuid.empty() ? "" : m_known.text("pwd");
}

bool cObjectManager::LoadFromFile()
{
    const Dictionary info = load(PhoneInfo);
    for (const auto& [key, value] : info) m_known.set(key, value);
    return info.exists();
}

}  // namespace Vantrel
