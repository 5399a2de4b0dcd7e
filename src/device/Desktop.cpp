/*
 * Fills the Device table with functions that answer the game's calls to the phone. The constructor
 * registers them in groups, and many hold a pointer to this object, so the destructor empties the
 * table. Calls that a desktop does not carry out end in note(), which prints them or collects them
 * for takeLog(). Purchases go to m_store, and the key functions share m_key, which loadPublicKey
 * has to fill first. Device finds a function by its signature text and then casts it to its C++
 * type, so both must fit what the caller uses.
 */
#include "device/Desktop.h"

#include <SDL.h>
#include <sys/utsname.h>

#include <algorithm>
#include <cstdio>
#include <random>

#include "device/Device.h"
#include "device/MessageBox.h"
#include "engine/Clock.h"
#include "engine/data/Dictionary.h"
#include "engine/data/Digest.h"
#include "engine/data/Files.h"
#include "engine/data/Fill.h"

namespace {

constexpr const char* Version = "1.0.0";
constexpr const char* Digits = "0123456789abcdef";

// The release of the system's kernel, or "0" when uname fails.
std::string systemVersion()
{
    utsname system;
    return uname(&system) == 0 ? system.release : "0";
}

std::string randomUuid()
{
    std::random_device chance;
    // Only the x places are drawn. The fixed 4 and 8 mark a random UUID of the usual variant.
    std::string uuid = "xxxxxxxx-xxxx-4xxx-8xxx-xxxxxxxxxxxx";
    for (char& digit : uuid)
        if (digit == 'x') digit = Digits[chance() % 16];
    return uuid;
}

std::string hexadecimal(const std::string& bytes)
{
    std::string digits;
    // Unsigned, because a plain char from 0x80 up may be negative and would index before the start
    // of Digits.
    for (unsigned char byte : bytes) {
        // The high half comes first: byte 0xA7 gives "a7".
        digits += Digits[byte >> 4];
        digits += Digits[byte & 15];
    }
    return digits;
}

// An address as it may be written down: what follows the path can name a player.
std::string withoutQuery(const std::string& url)
{
    // "host/page?id=7" becomes "host/page". Without either mark the search gives npos, and substr
    // takes the whole text.
    return url.substr(0, url.find_first_of("?#"));
}

}  // namespace

Desktop::Desktop(Mode mode) : m_mode(mode)
{
    provideTexts();
    provideNotes();
    provideKey();

    Device::provide(Device::Activity, "makeDirectory", "(Ljava/lang/String;)V",
                    [](std::string folder) { Files::makeFolders(folder); });
    Device::provide(Device::Activity, "openURL", "(Ljava/lang/String;)V",
                    [this](std::string url) { openLink(url); });
    for (auto* method : {"makeAlertDialog", "ShowMessage"})
        Device::provide(Device::Activity, method, "(Ljava/lang/String;Ljava/lang/String;)V",
                        [](std::string title, std::string text) { MessageBox::show(title, text); });

    // This only starts the purchase. Each call of getPaymentState moves it on through isBuying(),
    // until that returns 0.
    Device::provide(Device::Activity, "sendBuyRequest", "(ILjava/lang/String;)V",
                    [this](int32_t pack, std::string product) { m_store.buy(pack, product); });
    // The cast makes the stored function return int32_t. A bool would give it another type, and
    // the cast in findAs would fail for a caller that expects a number.
    Device::provide(Device::Activity, "getPaymentState", "()I",
                    [this] { return int32_t(m_store.isBuying()); });
    Device::provide(Device::Activity, "getPaymentResult", "()I", [this] { return m_store.pack(); });
    Device::provide(Device::Activity, "getPaymentCancel", "()I", [this] { return m_store.outcome(); });
    Device::provide(Device::Activity, "consumePurchaseByProductId", "(Ljava/lang/String;)V",
                    [this](std::string product) { m_store.consume(product); });
}

Desktop::~Desktop()
{
    // This takes out every entry, also those that others have provided.
    Device::clear();
}

std::vector<std::string> Desktop::takeLog()
{
    // Leaves an empty log behind, so each line is handed out once.
    return std::exchange(m_log, {});
}

// The fold adds a space and the text of each argument in turn. Without arguments the line is the
// method's name alone.
template <class... Arguments>
void Desktop::note(const std::string& method, const Arguments&... arguments)
{
    std::string line = method;
    ((line += " " + Filling(arguments).text()), ...);
    // A message of several lines would otherwise look like several calls in the log.
    std::ranges::replace(line, '\n', ' ');
    if (m_mode == Mode::Live)
        std::fprintf(stderr, "%s\n", line.c_str());
    else
        m_log.push_back(std::move(line));
}

void Desktop::provideTexts()
{
    // These functions take nothing and return a text, so one signature serves them all.
    // createUserAgent takes a number and is provided separately.
    auto provide = [](const char* method, auto function) {
        Device::provide(Device::Activity, method, "()Ljava/lang/String;", function);
    };
    provide("getAppVersion", [] { return std::string(Version); });
    provide("getOSVer", systemVersion);
    // The lambda returns a copy although uuid() returns a reference, so the stored function has
    // the plain result type std::string.
    provide("getUUID", [this] { return uuid(); });
    // Derived from the stored id, so it lasts as long as that does.
    provide("getUIID", [this] { return Digest::md5(uuid()); });
    provide("getIPAddress", [] { return std::string("127.0.0.1"); });
    provide("getTimeStamp", [] { return toText(Clock::now()); });
    provide("getPushRegID", [] { return std::string(); });
    Device::provide(Device::Activity, "createUserAgent", "(J)Ljava/lang/String;", [this](int64_t player) {
        return fill("tesmir/%s (%s; %s; %d)", Version, systemVersion(), Digest::md5(uuid()), player);
    });
}

void Desktop::provideNotes()
{
    // Each lambda copies the name, as the loop's variable is gone by the time the game calls.
    for (std::string method : {"loginFacebook", "sendFacebookDialog", "reportLTV1", "sendTutorialCompleted",
                               "sendLoginCompleted", "sendInviteCompleted"})
        Device::provide(Device::Activity, method, "()V", [=, this] { note(method); });
    for (std::string method : {"sendFacebookText", "sendFacebookDialogWithDescription"})
        Device::provide(Device::Activity, method, "(Ljava/lang/String;)V",
                        [=, this](std::string text) { note(method, text); });
    for (std::string method : {"sendTwitterText", "sendLineText"})
        Device::provide(Device::Activity, method, "(Ljava/lang/String;)Z", [=, this](std::string text) {
            // Nothing is sent, but the game is told that sharing worked.
            note(method, text);
            return true;
        });
    Device::provide(Device::Activity, "isLineInstalled", "()Z", [] { return true; });
    Device::provide(Device::Activity, "openMail", "(Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;)V",
                    [this](std::string subject, std::string body, std::string recipient) {
                        note("openMail", subject, body, recipient);
                    });
    Device::provide(Device::Activity, "setStatusNotification", "(ILjava/lang/String;I)V",
                    [this](int32_t delay, std::string text, int32_t id) {
                        note("setStatusNotification", delay, text, id);
                    });
    Device::provide(Device::Activity, "cancelStatusNotification", "(I)V",
                    [this](int32_t id) { note("cancelStatusNotification", id); });
    Device::provide(
        Device::Activity, "sendPaymentCompleted", "(Ljava/lang/String;F)V",
        [this](std::string label, float price) { note("sendPaymentCompleted", label, toText(price)); });
    Device::provide(Device::View, "setClickDelay", "(I)V",
                    [this](int32_t delay) { note("setClickDelay", delay); });
}

// While m_key is empty, the block size is 0, both encrypting functions return an empty text, and
// verify returns false.
void Desktop::provideKey()
{
    Device::provide(Device::Activity, "loadPublicKey", "(Ljava/lang/String;)Z", [this](std::string file) {
        m_key = PublicKey::fromFile(file);
        return m_key.has_value();
    });
    Device::provide(Device::Activity, "getPublicKeyBlockSize", "()I",
                    [this] { return m_key ? int32_t(m_key->blockSize()) : 0; });
    Device::provide(Device::Activity, "encrypt", "([B)[B",
                    [this](std::string bytes) { return m_key ? m_key->encrypt(bytes) : ""; });
    Device::provide(Device::Activity, "verify", "([B[B)Z", [this](std::string bytes, std::string signature) {
        return m_key && m_key->verify(bytes, signature);
    });
    // Written as hexadecimal digits, since encrypted bytes need not form a valid text.
    Device::provide(Device::Activity, "encryptString", "(Ljava/lang/String;)Ljava/lang/String;",
                    [this](std::string text) { return m_key ? hexadecimal(m_key->encrypt(text)) : ""; });
}

void Desktop::openLink(const std::string& url)
{
    // Only the note is shortened; the browser gets the full address. Scripted, the note is all
    // that happens.
    note("openURL", withoutQuery(url));
    if (m_mode == Mode::Live) SDL_OpenURL(url.c_str());
}

// Names this phone for as long as its folder stays.
const std::string& Desktop::uuid()
{
    // The file is needed only once, as m_uuid keeps the id afterwards.
    if (m_uuid.empty()) {
        std::string file = Files::writableFolder() + "device";
        m_uuid = Files::read(file).value_or("");
        // A missing file and an empty one both count as a first start.
        if (m_uuid.empty()) {
            m_uuid = randomUuid();
            // Stored at once, so that the next run finds the same id.
            Files::write(file, m_uuid);
        }
    }
    return m_uuid;
}
