#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/data/Dictionary.h"

struct HttpResponse;

// The one line to the game server. It carries one exchange at a time, a request or the fetching of a file,
// and whoever started it looks at the status until the exchange has ended.
class Connect {
public:
    enum Status {
        // No response at all; one that was no success.
        Silent = -1,
        Refused = -2,
        Idle = 0,
        Waiting = 1,
        // A reply is here and can be taken.
        Received = 2,
        // A file that did not come, or a request that could not even be written.
        Failed = 3
    };

    static Connect& get();
    // Ready for the next exchange, whatever became of the last one. A reply still on its way is ignored.
    void init();
    Status getStatus() const { return m_status; }

    // Both send what the player's id and user agent are at this moment (ShareLib). False, and nothing is
    // sent, unless the line is idle.
    bool connectPost(const std::string& path, Dictionary body);
    bool connectGet(const std::string& path);
    // Called as soon as the exchange under way has ended, which may be between two frames.
    void whenEnded(std::function<void()> callback) { m_ended = std::move(callback); }

    // The reply, once the server's signature on it has been checked. What went wrong comes as a dictionary
    // with a "code" of our own, and leaves the status as it is.
    Dictionary getJsonDictionary();
    // Whether the reply that was read last says what has become of the request, or of an earlier try of it. A
    // server in trouble could not look.
    bool hasHeard() const { return m_hasHeard; }
    // Whether the server may have done what was asked, though no answer of its own has come.
    bool isLost() const;
    // Below 0 but for a file that got no response.
    int getHttpStatusCode() const;
    // Stores the reply as a file, or as the files of the archive it is, of which an empty one stays as a sign
    // that they are there. The next file, if one is named, is on its way meanwhile.
    bool writeBinary(const std::string& path, const std::string& next = "");

private:
    bool send(const std::string& path, bool isPost, std::string body);
    void receive(const HttpResponse& response);

    Status m_status = Idle;
    bool m_isPost = false;
    std::string m_reply;
    std::string m_error;
    int m_httpCode = 0;
    bool m_hasHeard = false;
    uint64_t m_transfer = 0;
    std::function<void()> m_ended;
};
