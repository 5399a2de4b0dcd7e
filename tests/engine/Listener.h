/*
 * Plays a small HTTP server for tests. The constructor opens the socket and starts a thread that
 * takes a connection, reads and records its request, and picks the reply by words found in it. A
 * connection is finished before the next is accepted, so a silent one holds up those behind it.
 * The list of requests is shared between that thread and the test and is only touched under the
 * mutex.
 */
#pragma once

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <mutex>
#include <string>
#include <thread>
#include <vector>

// Answers one connection after another on a loopback port. A request names its answer in its path.
class Listener {
public:
    Listener() : m_socket(socket(AF_INET, SOCK_STREAM, 0))
    {
        // The port stays zero, which lets the system choose a free one; getsockname then tells
        // which it was.
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        bind(m_socket, reinterpret_cast<sockaddr*>(&address), size);
        listen(m_socket, 16);
        getsockname(m_socket, reinterpret_cast<sockaddr*>(&address), &size);
        m_host = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
        // Started last, since run() accepts on the socket at once.
        m_thread = std::thread([this] { run(); });
    }
    ~Listener()
    {
        // On Linux this wakes a waiting accept with an error, which ends the loop in run(). The
        // socket is closed only after the join, so the thread can't use a descriptor that is
        // already gone.
        shutdown(m_socket, SHUT_RDWR);
        m_thread.join();
        close(m_socket);
    }

    const std::string& host() const { return m_host; }
    std::vector<std::string> requests()
    {
        std::lock_guard lock(m_mutex);
        // A copy made under the lock, so the caller can look through it while more requests
        // arrive.
        return m_requests;
    }

private:
    static std::string answer(const std::string& request)
    {
        // The whole request is searched and the first match wins, so these words must not turn up
        // in its headers or body by chance.
        if (request.find("/missing") != std::string::npos)
            return "HTTP/1.1 404 No\r\nContent-Length: 2\r\n\r\nno";
        if (request.find("/moved") != std::string::npos)
            return "HTTP/1.1 302 Moved\r\nLocation: /there\r\nContent-Length: 0\r\n\r\n";
        // Promises 9 bytes and sends 4 before the connection closes.
        if (request.find("/cut") != std::string::npos)
            return "HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nhalf";
        if (request.find("/empty") != std::string::npos) return "";
        // 100 MiB without a length, so only the closing connection would mark the end.
        if (request.find("/endless") != std::string::npos)
            return "HTTP/1.1 200 OK\r\n\r\n" + std::string(100 << 20, 'x');
        if (request.find("/page") != std::string::npos)
            return "HTTP/1.1 200 OK\r\nContent-Length: 43\r\n\r\n<title>News</title><p>Rain<p>and more of it";
        return "HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\nfine";
    }

    static std::string readRequest(int connection)
    {
        std::string request;
        char chunk[4096];
        size_t whole = 0;
        // Zero means that the blank line after the headers hasn't come yet. A client that hangs up
        // early ends the loop with what there is.
        while (!whole || request.size() < whole) {
            const ssize_t count = recv(connection, chunk, sizeof chunk, 0);
            if (count <= 0) break;
            request.append(chunk, size_t(count));
            const size_t head = request.find("\r\n\r\n");
            if (head == std::string::npos) continue;
            const size_t length = request.find("Content-Length: ");
            // With the blank line at 100 and a length of 5, the request is whole at 109 bytes. A
            // length that isn't found is npos, which is never less than head, and counts as no
            // body.
            whole = head + 4 + (length < head ? std::stoul(request.substr(length + 16)) : 0);
        }
        return request;
    }

    void run()
    {
        for (int connection; (connection = accept(m_socket, nullptr, nullptr)) >= 0; close(connection)) {
            const std::string request = readRequest(connection);
            {
                std::lock_guard lock(m_mutex);
                m_requests.push_back(request);
            }
            const std::string reply = answer(request);
            // A silent connection is held until the client hangs up or sends another byte. For the
            // others MSG_NOSIGNAL keeps a client that has already left from ending the process
            // with SIGPIPE.
            if (request.find("/silent") == std::string::npos)
                send(connection, reply.data(), reply.size(), MSG_NOSIGNAL);
            else
                recv(connection, &m_silence, 1, 0);
        }
    }

    int m_socket;
    std::string m_host;
    std::mutex m_mutex;
    std::vector<std::string> m_requests;
    char m_silence = 0;
    std::thread m_thread;
};
