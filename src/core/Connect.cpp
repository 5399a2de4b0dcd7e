#include "core/Connect.h"

#include <algorithm>

#include "core/CryptoEx.h"
#include "core/DefineLib.h"
#include "core/DownloadLib.h"
#include "core/File.h"
#include "core/ShareLib.h"
#include "core/Str.h"
#include "core/TesmirSettings.h"
#include "engine/data/Archive.h"
#include "engine/data/Digest.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/PerRun.h"
#include "engine/web/HttpClient.h"

namespace {

Dictionary error(int code, const std::string& message)
{
    return {{"code", code}, {"errorMsg", message}};
}

// The last request, until its answer has come. Whoever asks the same again, because the answer was lost or
// was none, sends the same bytes: by them the server knows what it has done already. No two requests have the
// same, for there is chance in the encryption of "h", and every port must keep it there.
struct Unanswered {
    std::string path;
    Dictionary body, envelope;
};
PerRun<Unanswered> unanswered;

bool isTrouble(int64_t code)
{
    constexpr int16_t _Define::*Troubles[] = {
        &_Define::DEF_RETURN_CODE_DB_CONNECT_ERROR,  &_Define::DEF_RETURN_CODE_MEM_CONNECT_ERROR,
        &_Define::DEF_RETURN_CODE_MYSQL_QUERY_ERROR, &_Define::DEF_RETURN_CODE_INI_ERROR,
        &_Define::DEF_RETURN_CODE_FILE_ERROR,        &_Define::DEF_RETURN_CODE_MASTER_ERROR,
        &_Define::DEF_RETURN_CODE_DATA_GET_ERROR,    &_Define::DEF_RETURN_CODE_TIMEOUT_ERROR,
        &_Define::DEF_RETURN_CODE_MAINTENANCE,       &_Define::DEF_RETURN_CODE_ERROR};
    return std::ranges::any_of(Troubles, [code](auto trouble) { return code == define().*trouble; });
}

// An archive lies aside until all of its files are there; only then its own path stands for them.
bool extract(const std::string& archive, const std::string& path)
{
    constexpr auto Aside = "download.part";
    std::string folder = Files::writableFolder() + Str::getFileCutDirPath(path);
    bool extracted = Files::makeFolders(folder) && File::writeBinary(Aside, archive) &&
                     Archive::extract(File::fullPath(Aside), folder);
    File::dropFile(Aside);
    return extracted && File::writeBinary(path, "");
}

}  // namespace

Connect& Connect::get()
{
    static PerRun<Connect> connect;
    return *connect;
}

void Connect::init()
{
    *this = Connect();
}

bool Connect::connectPost(const std::string& path, Dictionary body)
{
    if (m_status != Idle) return false;
    // The server knows ids above 2^31 - 1 as negative numbers.
    if (uint32_t ownId = share().ownId) body.set("own_id", static_cast<int32_t>(ownId));
    if (unanswered->path != path || !(unanswered->body == body))
        *unanswered = {path, body, CryptoEx::createRSADictionary(body)};
    if (!unanswered->envelope.exists()) {
        *unanswered = {};
        m_status = Failed;
        return false;
    }
    return send(path, true, Json::write(unanswered->envelope));
}

bool Connect::connectGet(const std::string& path)
{
    return m_status == Idle && send(path, false, "");
}

bool Connect::send(const std::string& path, bool isPost, std::string body)
{
    init();
    m_status = Waiting;
    m_isPost = isPost;
    HttpRequest request{isPost ? HttpRequest::Method::Post : HttpRequest::Method::Get,
                        "http://" + TesmirSettings::get().c_server_domain + "/" + path,
                        {"User-Agent: " + share().userAgent, "Content-Type: application/json; charset=utf-8"},
                        std::move(body)};
    m_transfer = HttpClient::get().send(std::move(request),
                                        [](const HttpResponse& response) { get().receive(response); });
    return true;
}

void Connect::receive(const HttpResponse& response)
{
    if (response.transfer != m_transfer) return;
    m_httpCode = response.status;
    m_error = response.error;
    m_reply = response.body;
    if (response.succeeded)
        m_status = Received;
    else if (!m_isPost)
        m_status = Failed;
    else
        m_status = response.status == -1 ? Silent : Refused;
    if (const auto ended = std::exchange(m_ended, nullptr)) ended();
}

Dictionary Connect::getJsonDictionary()
{
    if (m_status != Received || m_reply.empty())
        return error(getHttpStatusCode(), m_error.empty() ? "Something Error ..." : m_error);
    Dictionary envelope = m_reply.starts_with('{') ? Json::parse(m_reply) : Dictionary::none();
    m_reply.clear();
    if (!envelope.exists()) return error(-3, "JSON Format Error ...");
    const std::string &data = envelope.text("data"), &signature = envelope.text("h");
    if (data.empty() || signature.empty()) return error(-4, "Data / Hash Error ...");
    std::string reply = Digest::base64Decode(data);
    if (!CryptoEx::verify(reply, Digest::base64Decode(signature))) return error(-5, "Data Check Failed ...");
    m_status = Idle;
    Dictionary values = Json::parse(reply);
    m_hasHeard = values.has("code") && !isTrouble(values.number("code"));
    if (m_hasHeard) *unanswered = {};
    return values;
}

bool Connect::isLost() const
{
    // It has broken off, or one in between has waited too long for it. One that is too busy has not begun.
    constexpr int Broken = 500, Busy = 503;
    return m_status == Silent || m_status == Received ||
           (m_status == Refused && m_httpCode >= Broken && m_httpCode != Busy);
}

int Connect::getHttpStatusCode() const
{
    bool hasCode = (m_status == Refused || m_status == Failed) && m_httpCode != -1;
    return hasCode ? -(10 * m_httpCode + 110007) : m_status;
}

bool Connect::writeBinary(const std::string& path, const std::string& next)
{
    if (m_status != Received || m_reply.empty() || !Files::isSafePath(path)) return false;
    const std::string bytes = std::move(m_reply);
    m_status = Idle;
    if (!next.empty()) connectGet(next);
    const bool written =
        Str::getExtension(path) == "zip" ? extract(bytes, path) : File::writeBinary(path, bytes);
    if (written) DownloadLib::SetDLFile_To_CacheFile(path, bytes);
    return written;
}
