#include "publisher/cObjectManager.h"

#include <rapidjson/document.h>

#include <algorithm>

#include "core/File.h"
#include "core/ObjCMyStd.h"
#include "core/Str.h"
#include "core/TesmirSettings.h"
#include "engine/Clock.h"
#include "engine/data/Digest.h"
#include "engine/PerRun.h"
#include "publisher/cServerResponseErrorHelper.h"

namespace Vantrel {

namespace {

constexpr const char* Base = "os_sys game system_number device_id game_version timestamp ip";
constexpr const char* Android = "2";
constexpr const char* GameServer = "2";
constexpr const char* KitVersion = "1.1.0";
constexpr const char* MonthlyCardProduct = "tesmir_jewel_g_ob_m";

std::vector<std::string> words(std::string_view text)
{
    if (text.empty()) return {};
    return Str::split(Str::strReplace(text, "base", Base), " ");
}

const rapidjson::Value* find(const rapidjson::Value& object, const std::string& key)
{
    const auto member = object.FindMember(key.c_str());
    return member == object.MemberEnd() ? nullptr : &member->value;
}

std::string textOf(const rapidjson::Value* value)
{
    return value && value->IsString() ? std::string(value->GetString(), value->GetStringLength()) : "";
}

int numberOf(const rapidjson::Value* value)
{
    if (!value) return 0;
    return value->IsInt() ? value->GetInt() : -1;
}

Dictionary read(const Api& api, const rapidjson::Value& object)
{
    Dictionary values;
    for (const std::string& key : words(api.texts)) values.set(key, textOf(find(object, key)));
    for (const std::string& key : words(api.numbers)) values.set(key, numberOf(find(object, key)));
    return values;
}

// A reply without data leaves what an earlier one brought.
void keep(const Api& api, const rapidjson::Value& reply, Dictionary& values)
{
    if (api.place == Api::Reply) {
        values = read(api, reply);
        return;
    }
    const rapidjson::Value* data = find(reply, "data");
    if (!data) return;
    if (api.place == Api::Data) {
        if (data->IsObject() && find(*data, api.numbers)) values = read(api, *data);
    } else if (data->IsArray()) {
        Array list;
        for (const rapidjson::Value& entry : data->GetArray())
            if (entry.IsObject()) list.add(read(api, entry));
        values.set("data", list);
    }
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
    m_known = {{"os_sys", Android},
               {"game", "tesmir"},
               {"system_number", ObjCMyStd::GetSystemVersion()},
               {"device_id", ObjCMyStd::GetDeviceID()},
               {"game_version", ObjCMyStd::getAppVersion()},
               {"ip", ObjCMyStd::GetIPAddress()},
               {"uuid", ObjCMyStd::GetUUID()},
               {"key", TESMIR_GAME_KEY},
               {"sid", GameServer},
               {"sdk_version", KitVersion},
               {"product_id", MonthlyCardProduct}};
    return IsInnerDataReady();
}

bool cObjectManager::IsInnerDataReady() const
{
    for (const char* key : {"game", "key", "game_version", "system_number", "device_id", "uuid"})
        if (m_known.text(key).empty()) return false;
    return !m_site.empty();
}

bool cObjectManager::send(const Api& api, const Dictionary& values)
{
    if (!IsInnerDataReady() || (&api == &FastRegister && IsFastRegisted())) return false;

    Dictionary known = m_known;
    known.set("timestamp", Clock::now());
    for (const auto& [key, value] : values) known.set(key, value);
    if (&api == &MyCardAuthCode) {
        std::string all;
        for (const std::string& key : words(api.request)) all += known.text(key);
        known.set("key", Digest::md5(all));
    }

    std::string text;
    for (const std::string& key : words(api.request)) {
        if (!text.empty()) text += '&';
        text += key + "=" + known.text(Str::strErase(key, "&"));
    }
    const std::string url = "http://" + m_site + api.path;
    Exchange& exchange = m_exchanges[&api];
    if (api.method == Api::Get)
        exchange.request = {HttpRequest::Method::Get, url + "?" + text};
    else
        exchange.request = {.method = HttpRequest::Method::Post, .url = url, .body = text};
    sendAgain(api);
    return true;
}

void cObjectManager::sendAgain(const Api& api)
{
    Exchange& exchange = m_exchanges[&api];
    exchange.answer.status = exchange.answer.succ = Answer::Waiting;
    exchange.transfer = HttpClient::get().send(
        exchange.request, [this, &api](const HttpResponse& response) { receive(api, response); });
}

void cObjectManager::receive(const Api& api, const HttpResponse& response)
{
    Exchange& exchange = m_exchanges[&api];
    if (response.transfer != exchange.transfer) return;
    Answer& answer = exchange.answer;
    answer.status = response.status;
    const std::string& body = response.body;
    const size_t begin = body.find('{'), end = body.rfind('}');
    if (!response.succeeded || body.find("notfile=") != body.npos || begin > end || end == body.npos) return;

    rapidjson::Document reply;
    reply.Parse<rapidjson::kParseIterativeFlag>(body.data() + begin, end + 1 - begin);
    if (reply.HasParseError()) return;
    const rapidjson::Value* succ = find(reply, "succ");
    if (succ && succ->IsInt()) answer.succ = succ->GetInt();
    const rapidjson::Value* error = find(reply, "errorMsg");
    if (!error || !error->IsString()) {
        keep(api, reply, answer.values);
        if (&api == &SDKVersionCheck) moveTo(answer.values);
    }
    cServerResponseErrorHelper::ShowErrorMessageBox(answer.succ);
}

// From then on the kit speaks to the server that the version check has named, if it names one.
void cObjectManager::moveTo(const Dictionary& versionCheck)
{
    enum Stage { Stays = 2, Staging = 3 };
    const int64_t stage = versionCheck.number("stage");
    const std::string& site = versionCheck.text(stage == Staging ? "sdk_stage_domain" : "sdk_domain");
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
        if (account.text(texts[i]).empty()) return false;
        file.set(keys[i], account.text(texts[i]));
    }
    // Accounts and payments are given out once.
    return File::writeDictionary(api.file.name, file, File::Flush::Yes);
}

}  // namespace Vantrel
