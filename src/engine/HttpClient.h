#pragma once

#include <cstdint>
#include <functional>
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
    // -1 when no response arrived at all.
    int status = -1;
    std::string body;
    std::string error;
};

// Transfers run one after another on a worker thread; their callbacks on the main thread, once a tick.
// Addresses and bodies are never logged.
class HttpClient {
public:
    static HttpClient& get();

    // Gives the number of the transfer, which its response carries. Numbers rise and never repeat.
    uint64_t send(HttpRequest request, std::function<void(const HttpResponse&)> callback);
    void setTimeouts(int connectSeconds, int readSeconds);
    // Calls back what has arrived. The director does this at the start of each tick.
    void deliver();
    // Waits for the next response, at the most so long. False when nothing is under way.
    bool wait(double seconds);
    bool isBusy() const;

private:
    HttpClient();
    ~HttpClient();
    struct Worker;
    Worker* m_worker;
};
