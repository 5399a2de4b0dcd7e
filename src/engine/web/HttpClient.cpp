/*
 * Passes requests to a worker thread that runs them through curl one by one, and brings the
 * responses back to the thread that calls deliver. Callbacks never go to the worker: they wait in
 * m_callbacks in the order of their transfers, so the first response always belongs to the first
 * callback. To keep that true, withdraw takes a transfer from both sides. The worker's mutex
 * guards its two queues and m_current. The first send starts the worker, and the hook given to
 * Run::atEnd ends it.
 */
#include "engine/web/HttpClient.h"

#include <curl/curl.h>

#include <algorithm>
#include <atomic>
#include <cassert>
#include <chrono>
#include <condition_variable>
#include <mutex>
#include <optional>
#include <string_view>
#include <thread>

#include "engine/PerRun.h"

namespace {

using Time = std::chrono::steady_clock;

struct Transfer {
    uint64_t number = 0;
    HttpRequest request;
    int connectSeconds = 0;
    int readSeconds = 0;
};

// The address as it was given; only bytes that may not stand in one at all are encoded.
std::string legalAddress(std::string_view address)
{
    // A space becomes "%20" and the two bytes C3 A9 become "%C3%A9". A "%" is kept as it is, so an
    // address that is already encoded isn't encoded twice.
    std::string legal;
    for (const char character : address) {
        if (character > ' ' && character < 0x7F &&
            std::string_view("\"<>\\^`{|}").find(character) == std::string_view::npos) {
            legal += character;
            continue;
        }
        legal += '%';
        // Where char is signed, bytes from 0x80 on are negative and would give a negative index
        // without the cast.
        legal += "0123456789ABCDEF"[uint8_t(character) >> 4];
        legal += "0123456789ABCDEF"[character & 15];
    }
    return legal;
}

// The caller frees the list, and not before the transfer is over, because curl keeps only the
// pointer.
curl_slist* headerList(const std::vector<std::string>& headers)
{
    // Bodies are sent at once, without asking first.
    curl_slist* list = curl_slist_append(nullptr, "Expect:");
    for (const std::string& header : headers) {
        // "X-Empty: " becomes "X-Empty;". The append copies the text, so the temporary string may
        // go.
        const size_t colon = header.find(':');
        const bool blank =
            colon != std::string::npos && header.find_first_not_of(' ', colon + 1) == std::string::npos;
        // A header without a value is written with a semicolon here; with a colon it would be left out.
        list = curl_slist_append(list, blank ? (header.substr(0, colon) + ";").c_str() : header.c_str());
    }
    return list;
}

struct Receiver {
    CURL* easy;
    std::string& body;
};

size_t appendBody(const char* bytes, size_t size, size_t count, void* to)
{
    // Called once for each piece that arrives, so the limit is checked against what is already
    // there plus the new piece.
    auto& [easy, body] = *static_cast<Receiver*>(to);
    // Less than was given ends the transfer.
    if (body.size() + size * count > HttpClient::LargestBody) return 0;
    // -1 when the server has not told it.
    curl_off_t length = 0;
    curl_easy_getinfo(easy, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
    // The clamp turns -1 into 0 and keeps a server's claim of more than LargestBody from reserving
    // more than that. In later calls the room is already there and nothing happens.
    body.reserve(size_t(std::clamp<curl_off_t>(length, 0, HttpClient::LargestBody)));
    body.append(bytes, size * count);
    return size * count;
}

// Grows with every byte that goes out or comes in on a connection.
curl_off_t traffic(CURL* easy)
{
    // The types matter: curl writes through these pointers, a long for the two heads and a
    // curl_off_t for the two bodies.
    long sentHead = 0, receivedHead = 0;
    curl_off_t sent = 0, received = 0;
    curl_easy_getinfo(easy, CURLINFO_REQUEST_SIZE, &sentHead);
    curl_easy_getinfo(easy, CURLINFO_HEADER_SIZE, &receivedHead);
    curl_easy_getinfo(easy, CURLINFO_SIZE_UPLOAD_T, &sent);
    curl_easy_getinfo(easy, CURLINFO_SIZE_DOWNLOAD_T, &received);
    return sentHead + receivedHead + sent + received;
}

}  // namespace

// Owns the thread, and whatever passes between it and the main thread.
class HttpClient::Worker {
public:
    Worker() : m_multi(curl_multi_init())
    {
        // What is lost with a kept connection is repeated on the next kept one, but only a few times.
        curl_multi_setopt(m_multi, CURLMOPT_MAXCONNECTS, 1L);
        // Last, because the thread uses m_multi and the other members from its first moment.
        m_thread = std::thread([this] { run(); });
    }

    ~Worker()
    {
        {
            // The flag is set under the lock, so run can't miss it between its check and its
            // sleep. The notice wakes run when it is idle, the wakeup below when it is in the
            // middle of a transfer.
            std::lock_guard lock(m_mutex);
            m_ending = true;
            m_changed.notify_all();
        }
        curl_multi_wakeup(m_multi);
        m_thread.join();
#if LIBCURL_VERSION_NUM >= 0x081400
        // Names are looked up by its own threads, and a name server may take half a minute more.
        curl_multi_setopt(m_multi, CURLMOPT_QUICK_EXIT, 1L);
#endif
        // Only after the join, as the thread works with m_multi until it ends.
        curl_multi_cleanup(m_multi);
    }

    void send(Transfer transfer)
    {
        std::lock_guard lock(m_mutex);
        m_waiting.push_back(std::move(transfer));
        m_changed.notify_all();
    }

    void withdraw(uint64_t transfer)
    {
        std::lock_guard lock(m_mutex);
        // A transfer is waiting, arrived or under way. The first two are simply erased; the third
        // is flagged for transferAll to break off and run to throw away. Since m_current is read
        // under the lock, the flag can't strike the transfer after it.
        std::erase_if(m_waiting, [transfer](const Transfer& one) { return one.number == transfer; });
        std::erase_if(m_arrived, [transfer](const HttpResponse& one) { return one.transfer == transfer; });
        if (m_current != transfer) return;
        m_isWithdrawn = true;
        curl_multi_wakeup(m_multi);
    }

    bool wait(double seconds)
    {
        std::unique_lock lock(m_mutex);
        // send and the end of the worker use the same condition, so a wakeup alone doesn't mean
        // that a response is there.
        return m_changed.wait_for(lock, std::chrono::duration<double>(seconds),
                                  [this] { return !m_arrived.empty(); });
    }

    // The next response, unless it belongs to a later transfer than the last one asked for.
    std::optional<HttpResponse> take(uint64_t last)
    {
        std::lock_guard lock(m_mutex);
        if (m_arrived.empty() || m_arrived.front().transfer > last) return std::nullopt;
        HttpResponse response = std::move(m_arrived.front());
        m_arrived.pop_front();
        return response;
    }

private:
    void run()
    {
        std::unique_lock lock(m_mutex);
        while (true) {
            m_changed.wait(lock, [this] { return m_ending || !m_waiting.empty(); });
            // What still waits in the line is dropped.
            if (m_ending) return;
            const Transfer transfer = std::move(m_waiting.front());
            m_waiting.pop_front();
            m_current = transfer.number;
            // Without this, send, withdraw and take would stand still for the whole transfer.
            lock.unlock();
            HttpResponse response = perform(transfer);
            lock.lock();
            m_current = 0;
            // Reading the flag also clears it, or the next transfer would be thrown away too. This
            // also catches a withdrawal that came after the last byte but before the lock.
            if (m_isWithdrawn.exchange(false)) continue;
            m_arrived.push_back(std::move(response));
            m_changed.notify_all();
        }
    }

    HttpResponse perform(const Transfer& transfer)
    {
        HttpResponse response;
        response.transfer = transfer.number;
        CURL* easy = curl_easy_init();
        curl_slist* headers = headerList(transfer.request.headers);
        // curl copies the address, so the temporary string may go.
        curl_easy_setopt(easy, CURLOPT_URL, legalAddress(transfer.request.url).c_str());
        curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
        // Otherwise curl would resolve "/../" and "/./" in the path itself.
        curl_easy_setopt(easy, CURLOPT_PATH_AS_IS, 1L);
        // An empty name turns proxies off, also those set in the environment.
        curl_easy_setopt(easy, CURLOPT_PROXY, "");
        // Keeps curl from using signals, which don't go well with threads.
        curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(easy, CURLOPT_HTTPHEADER, headers);
        curl_easy_setopt(easy, CURLOPT_CONNECTTIMEOUT, long(transfer.connectSeconds));
        curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, appendBody);
        // curl holds a pointer to it, so it must live until the handle is removed below.
        Receiver receiver{easy, response.body};
        curl_easy_setopt(easy, CURLOPT_WRITEDATA, &receiver);
        if (transfer.request.method == HttpRequest::Method::Post) {
            // The length is told, so the body may hold zero bytes. curl doesn't copy the body; it
            // stays in the transfer that run keeps until perform is done.
            curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(transfer.request.body.size()));
            curl_easy_setopt(easy, CURLOPT_POSTFIELDS, transfer.request.body.c_str());
            // On a kept connection that the server has closed it could be sent twice.
            curl_easy_setopt(easy, CURLOPT_FRESH_CONNECT, 1L);
        }

        curl_multi_add_handle(m_multi, easy);
        const CURLcode result = transferAll(easy, transfer);
        // Also breaks off a transfer that timed out or was withdrawn. It must come before the
        // handle is cleaned up.
        curl_multi_remove_handle(m_multi, easy);
        // OK means only that a whole response came. A 404 keeps its status and body but hasn't
        // succeeded; after a failure the status stays -1 and a partial body is dropped.
        if (result == CURLE_OK) {
            long status = 0;
            curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
            response.status = int(status);
            response.succeeded = status == 200;
        } else {
            response.body.clear();
            response.error = curl_easy_strerror(result);
        }
        curl_slist_free_all(headers);
        curl_easy_cleanup(easy);
        return response;
    }

    CURLcode transferAll(CURL* easy, const Transfer& transfer)
    {
        // Patience runs from the last movement and not from the start: with 60 seconds, a download
        // that gets something every 50 goes on. readSeconds must be above 0, or the first pass can
        // already time out.
        const auto patience = std::chrono::seconds(transfer.readSeconds);
        curl_off_t moved = 0;
        Time::time_point lastMove = Time::now();
        while (true) {
            int running = 0;
            curl_multi_perform(m_multi, &running);
            int others = 0;
            // Only one handle is ever added at a time, so any message is about this one.
            if (const CURLMsg* message = curl_multi_info_read(m_multi, &others)) return message->data.result;
            if (m_ending || m_isWithdrawn) {
                // A name server may take half a minute more.
                curl_easy_setopt(easy, CURLOPT_QUICK_EXIT, 1L);
                return CURLE_ABORTED_BY_CALLBACK;
            }
            const Time::time_point now = Time::now();
            // While nothing has moved at all the clock starts anew each time, so looking up and
            // connecting are bounded by the connect timeout alone.
            if (const curl_off_t all = traffic(easy); all != moved || all == 0) {
                moved = all;
                lastMove = now;
            }
            // Rounded up, since half a millisecond left would otherwise become 0 and count as a
            // timeout.
            const auto left = std::chrono::ceil<std::chrono::milliseconds>(lastMove + patience - now);
            if (left.count() <= 0) return CURLE_OPERATION_TIMEDOUT;
            curl_multi_poll(m_multi, nullptr, 0, int(left.count()), nullptr);
        }
    }

    CURLM* m_multi;
    std::mutex m_mutex;
    std::condition_variable m_changed;
    std::deque<Transfer> m_waiting;
    std::deque<HttpResponse> m_arrived;
    // The one under way, or 0.
    uint64_t m_current = 0;
    // Atomic because transferAll reads both flags without the lock.
    std::atomic<bool> m_isWithdrawn = false;
    std::atomic<bool> m_ending = false;
    std::thread m_thread;
};

HttpClient& HttpClient::get()
{
    static HttpClient client;
    return client;
}

HttpClient& HttpClient::forPages()
{
    // A second client has its own worker, connection and count of numbers, so a number may only be
    // withdrawn from the client that gave it.
    static HttpClient client;
    return client;
}

HttpClient::HttpClient()
{
    curl_global_init(CURL_GLOBAL_DEFAULT);
}

HttpClient::~HttpClient()
{
    // The worker still uses curl and must be gone before the cleanup. Left to the members' own
    // end, it would go after it.
    m_worker.reset();
    curl_global_cleanup();
}

uint64_t HttpClient::send(HttpRequest request, std::function<void(const HttpResponse&)> callback)
{
    if (!m_worker) {
        m_worker = std::make_unique<Worker>();
        // A later send finds no worker, makes a new one and registers again. m_lastTransfer isn't
        // set back, so numbers go on rising.
        Run::atEnd([this] {
            m_callbacks.clear();
            m_worker.reset();
        });
    }
    m_callbacks.push_back({++m_lastTransfer, std::move(callback)});
    m_worker->send({m_lastTransfer, std::move(request), m_connectSeconds, m_readSeconds});
    return m_lastTransfer;
}

void HttpClient::withdraw(uint64_t transfer)
{
    // A number that is unknown or already called back does nothing. Where a callback was found
    // there is also a worker, so the pointer isn't null.
    if (std::erase_if(m_callbacks, [transfer](const Callback& one) { return one.transfer == transfer; }))
        m_worker->withdraw(transfer);
}

void HttpClient::setTimeouts(int connectSeconds, int readSeconds)
{
    m_connectSeconds = connectSeconds;
    m_readSeconds = readSeconds;
}

void HttpClient::deliver()
{
    // Also keeps m_worker from being used before the first send.
    if (!isBusy()) return;
    // What a callback sends is called back in a later tick.
    const uint64_t last = m_lastTransfer;
    while (const std::optional<HttpResponse> response = m_worker->take(last)) {
        // Taken out before it is called, because the callback may send or withdraw and so change
        // the queue.
        const Callback callback = std::move(m_callbacks.front());
        m_callbacks.pop_front();
        assert(callback.transfer == response->transfer);
        // Whoever doesn't care about the response may send with an empty function.
        if (callback.function) callback.function(*response);
    }
}

bool HttpClient::wait(double seconds)
{
    return isBusy() && m_worker->wait(seconds);
}
