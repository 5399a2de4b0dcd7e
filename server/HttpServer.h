#pragma once

#include <atomic>
#include <functional>
#include <list>
#include <memory>
#include <string>
#include <string_view>
#include <thread>

namespace server {

struct HttpAsk {
    std::string method;
    // Without the leading slash, and with its escapes undone.
    std::string path;
    std::string query;
    std::string userAgent;
    std::string body;
    // The first one on its connection. A client repeats a later one by itself when the connection closes
    // without an answer.
    bool isFirst = true;
};

struct HttpAnswer {
    enum class End {
        Whole,
        // The connection closes in the middle of the body, or without any answer.
        Cut,
        Silent,
    };

    int status = 200;
    std::string type;
    std::string body;
    End end = End::Whole;
};

// Answers HTTP/1.1 on the machine's own loopback address, with a thread for each connection.
class HttpServer {
public:
    // Called from many threads at once.
    using Answer = std::function<HttpAnswer(const HttpAsk&)>;

    // Nothing when the port is taken; 0 is any free one.
    static std::unique_ptr<HttpServer> start(int port, Answer answer);
    // Breaks off what is under way.
    ~HttpServer();
    int port() const { return m_port; }

private:
    struct Connection {
        int socket = -1;
        std::atomic<bool> ended = false;
        std::thread thread;
    };

    HttpServer(int socket, int port, Answer answer);
    void accept();
    void serve(int socket) const;
    void joinEnded();

    int m_socket;
    int m_port;
    Answer m_answer;
    std::atomic<bool> m_ending = false;
    std::list<Connection> m_connections;
    std::thread m_thread;
};

// "%E5%9C%8B" as its bytes; what is no escape stays.
std::string withoutEscapes(std::string_view text);

}  // namespace server
