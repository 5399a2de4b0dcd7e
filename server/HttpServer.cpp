#include "server/HttpServer.h"

#include <arpa/inet.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <charconv>
#include <optional>
#include <utility>

#include "server/Text.h"

namespace server {

namespace {

constexpr size_t MaximumHead = 32 * 1024;
constexpr size_t MaximumBody = 16 * 1024 * 1024;
constexpr size_t MaximumConnections = 128;
constexpr int IdleSeconds = 60;

const char* phrase(int status)
{
    switch (status) {
        case 200:
            return "OK";
        case 400:
            return "Bad Request";
        case 404:
            return "Not Found";
        case 405:
            return "Method Not Allowed";
        case 413:
            return "Content Too Large";
        case 431:
            return "Request Header Fields Too Large";
        case 501:
            return "Not Implemented";
        case 503:
            return "Service Unavailable";
        default:
            return "Answer";
    }
}

// One connection's bytes: requests may arrive in pieces, or several at once.
class Stream {
public:
    explicit Stream(int socket) : m_socket(socket) {}

    // Everything before the mark, which is taken away as well. Nothing when the client has gone, or "" and
    // tooLong when the mark does not come in time.
    std::optional<std::string> readUntil(std::string_view mark, size_t limit, bool& tooLong)
    {
        size_t searched = 0;
        while (true) {
            if (const size_t at = m_bytes.find(mark, searched); at != std::string::npos) {
                std::string text = m_bytes.substr(0, at);
                m_bytes.erase(0, at + mark.size());
                return text;
            }
            if (m_bytes.size() > limit) {
                tooLong = true;
                return "";
            }
            searched = m_bytes.size() - std::min(m_bytes.size(), mark.size() - 1);
            if (!receive()) return std::nullopt;
        }
    }

    std::optional<std::string> read(size_t size)
    {
        while (m_bytes.size() < size)
            if (!receive()) return std::nullopt;
        std::string bytes = m_bytes.substr(0, size);
        m_bytes.erase(0, size);
        return bytes;
    }

    bool write(std::string_view bytes) const
    {
        while (!bytes.empty()) {
            const ssize_t count = ::send(m_socket, bytes.data(), bytes.size(), MSG_NOSIGNAL);
            if (count < 0 && errno == EINTR) continue;
            if (count <= 0) return false;
            bytes.remove_prefix(size_t(count));
        }
        return true;
    }

private:
    bool receive()
    {
        char bytes[16 * 1024];
        ssize_t count;
        do count = ::recv(m_socket, bytes, sizeof bytes, 0);
        while (count < 0 && errno == EINTR);
        if (count > 0) m_bytes.append(bytes, size_t(count));
        return count > 0;
    }

    int m_socket;
    std::string m_bytes;
};

std::string lowerCase(std::string_view text)
{
    std::string lower(text);
    for (char& character : lower)
        if (character >= 'A' && character <= 'Z') character += 'a' - 'A';
    return lower;
}

// The head of a request, and what it says of the body and of the connection.
struct Head {
    HttpAsk ask;
    size_t bodySize = 0;
    bool keepsOpen = true;
    bool waitsForGo = false;
    // Of the answer when the request cannot be served.
    int fault = 0;
};

Head readHead(std::string_view text)
{
    Head head;
    std::string_view line = takeUntil(text, "\r\n");
    head.ask.method = takeUntil(line, " ");
    std::string_view target = takeUntil(line, " ");
    if (!target.starts_with('/') || !line.starts_with("HTTP/1.")) {
        head.fault = 400;
        return head;
    }
    head.keepsOpen = line != "HTTP/1.0";
    target.remove_prefix(1);
    head.ask.path = withoutEscapes(takeUntil(target, "?"));
    head.ask.query = target;
    while (!text.empty()) {
        std::string_view value = takeUntil(text, "\r\n");
        const std::string name = lowerCase(takeUntil(value, ":"));
        value = trimmed(value);
        if (name == "user-agent") head.ask.userAgent = value;
        if (name == "connection" && lowerCase(value) == "close") head.keepsOpen = false;
        if (name == "expect") head.waitsForGo = true;
        if (name == "transfer-encoding") head.fault = 501;
        if (name == "content-length") {
            const auto [end, error] =
                std::from_chars(value.data(), value.data() + value.size(), head.bodySize);
            if (error != std::errc() || end != value.data() + value.size()) head.fault = 400;
        }
    }
    if (head.bodySize > MaximumBody) head.fault = 413;
    return head;
}

bool send(const Stream& stream, const HttpAnswer& answer, bool keepsOpen, bool withBody)
{
    std::string text = "HTTP/1.1 " + std::to_string(answer.status) + " " + phrase(answer.status);
    if (!answer.type.empty()) text += "\r\nContent-Type: " + answer.type;
    text += "\r\nContent-Length: " + std::to_string(answer.body.size());
    text += keepsOpen ? "\r\n\r\n" : "\r\nConnection: close\r\n\r\n";
    if (!withBody) return stream.write(text);
    const bool whole = answer.end == HttpAnswer::End::Whole;
    const std::string_view body = answer.body;
    return stream.write(text) && stream.write(whole ? body : body.substr(0, body.size() / 2)) && whole;
}

}  // namespace

std::string withoutEscapes(std::string_view text)
{
    std::string plain;
    for (size_t at = 0; at < text.size(); ++at) {
        unsigned byte = 0;
        const char* digits = text.data() + at + 1;
        if (text[at] == '%' && at + 2 < text.size() &&
            std::from_chars(digits, digits + 2, byte, 16).ptr == digits + 2) {
            plain += char(byte);
            at += 2;
        } else {
            plain += text[at];
        }
    }
    return plain;
}

std::unique_ptr<HttpServer> HttpServer::start(int port, Answer answer)
{
    const int socket = ::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    const int on = 1;
    ::setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_port = htons(uint16_t(port));
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    if (::bind(socket, reinterpret_cast<sockaddr*>(&address), size) != 0 || ::listen(socket, 16) != 0 ||
        ::getsockname(socket, reinterpret_cast<sockaddr*>(&address), &size) != 0) {
        ::close(socket);
        return nullptr;
    }
    return std::unique_ptr<HttpServer>(new HttpServer(socket, ntohs(address.sin_port), std::move(answer)));
}

HttpServer::HttpServer(int socket, int port, Answer answer)
    : m_socket(socket), m_port(port), m_answer(std::move(answer)), m_thread([this] { accept(); })
{
}

HttpServer::~HttpServer()
{
    m_ending = true;
    ::shutdown(m_socket, SHUT_RDWR);
    m_thread.join();
    ::close(m_socket);
    for (Connection& connection : m_connections) ::shutdown(connection.socket, SHUT_RDWR);
    for (Connection& connection : m_connections) connection.thread.join();
    for (Connection& connection : m_connections) ::close(connection.socket);
}

void HttpServer::accept()
{
    while (!m_ending) {
        const int socket = ::accept4(m_socket, nullptr, nullptr, SOCK_CLOEXEC);
        if (socket < 0) {
            // Out of descriptors, for example: others may end meanwhile.
            if (!m_ending && errno != EINTR) std::this_thread::sleep_for(std::chrono::milliseconds(10));
            continue;
        }
        joinEnded();
        if (m_connections.size() >= MaximumConnections) {
            ::close(socket);
            continue;
        }
        const int on = 1;
        const timeval idle{IdleSeconds, 0};
        ::setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
        ::setsockopt(socket, SOL_SOCKET, SO_RCVTIMEO, &idle, sizeof idle);
        ::setsockopt(socket, SOL_SOCKET, SO_SNDTIMEO, &idle, sizeof idle);
        Connection& connection = m_connections.emplace_back();
        connection.socket = socket;
        connection.thread = std::thread([this, &connection] {
            serve(connection.socket);
            // The client learns it at once; the number stays taken until the thread is joined.
            ::shutdown(connection.socket, SHUT_RDWR);
            connection.ended = true;
        });
    }
}

void HttpServer::joinEnded()
{
    std::erase_if(m_connections, [](Connection& connection) {
        if (!connection.ended) return false;
        connection.thread.join();
        ::close(connection.socket);
        return true;
    });
}

void HttpServer::serve(int socket) const
{
    Stream stream(socket);
    bool isFirst = true;
    while (true) {
        bool tooLong = false;
        const std::optional<std::string> text = stream.readUntil("\r\n\r\n", MaximumHead, tooLong);
        if (!text) return;
        Head head;
        if (tooLong)
            head.fault = 431;
        else
            head = readHead(*text);
        if (head.fault != 0) {
            send(stream, {head.fault}, false, true);
            return;
        }
        if (head.waitsForGo && !stream.write("HTTP/1.1 100 Continue\r\n\r\n")) return;
        std::optional<std::string> body = stream.read(head.bodySize);
        if (!body) return;
        head.ask.body = std::move(*body);
        head.ask.isFirst = isFirst;
        const HttpAnswer answer = m_answer(head.ask);
        if (answer.end == HttpAnswer::End::Silent) return;
        if (!send(stream, answer, head.keepsOpen, head.ask.method != "HEAD") || !head.keepsOpen) return;
        isFirst = false;
    }
}

}  // namespace server
