#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <vector>

struct HttpRequest {
    enum class Method { Get, Post };

    Method method = Method::Get;
    std::string url;
    std::vector<std::string> headers;
    std::string body;
};

struct HttpResponse {
    uint64_t transfer = 0;
    // True for status 200 alone.
    bool succeeded = false;
    // -1 when no response arrived, or not the whole of it.
    int status = -1;
    std::string body;
    // Why nothing arrived. Never names an address.
    std::string error;
};

// Transfers run one after another on a worker thread; their callbacks on the main thread, once a tick.
// Addresses and bodies are never logged. What is under way when a run of the game ends is given up.
class HttpClient {
public:
    // What is larger doesn't arrive.
    static constexpr size_t LargestBody = 64 << 20;

    static HttpClient& get();
    // Web pages stand in a line of their own, so that nothing else waits for them.
    static HttpClient& forPages();

    // Gives the number of the transfer, which its response carries. Numbers rise and never repeat.
    uint64_t send(HttpRequest request, std::function<void(const HttpResponse&)> callback);
    // It leaves the line, also in the middle, and is not called back.
    void withdraw(uint64_t transfer);
    // For the transfers sent from now on: how long to wait for the connection, and for the next byte on it.
    void setTimeouts(int connectSeconds, int readSeconds);
    // Calls back what has arrived. The director does this at the start of each tick.
    void deliver();
    // Waits until a response is there to be delivered, at the most so long. False when none came.
    bool wait(double seconds);
    // True until the last callback was called.
    bool isBusy() const { return !m_callbacks.empty(); }

private:
    HttpClient();
    ~HttpClient();
    class Worker;

    struct Callback {
        uint64_t transfer;
        std::function<void(const HttpResponse&)> function;
    };

    std::unique_ptr<Worker> m_worker;
    // They stay on the main thread, in the order of their transfers.
    std::deque<Callback> m_callbacks;
    uint64_t m_lastTransfer = 0;
    int m_connectSeconds = 30;
    int m_readSeconds = 60;
};
