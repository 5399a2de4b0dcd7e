#pragma once

#include <deque>
#include <map>
#include <mutex>

#include "core/Connect.h"
#include "core/ShareLib.h"
#include "core/TesmirSettings.h"
#include "engine/data/Files.h"
#include "engine/web/HttpClient.h"
#include "server/Envelope.h"
#include "server/HttpServer.h"
#include "tests/core/Phone.h"

// A game server that answers what a test has put in its mouth, and notes what it was asked.
class Backend {
public:
    explicit Backend(Phone& phone) : m_phone(phone)
    {
        Files::write(phone.assets() + "public_key.der", m_envelope.publicKey());
        connect();
    }

    // After a new start of the game.
    void connect() { TesmirSettings::setServer("127.0.0.1:" + std::to_string(m_server->port())); }

    // Answers in their order; the last one stays. A reply's code is success unless it says another.
    void reply(const std::string& path, Dictionary values = {})
    {
        if (!values.has("code")) values.set("code", define().DEF_RETURN_CODE_SUCCESS);
        raw(path, {.body = m_envelope.seal(server::toJson(values))});
    }
    void raw(const std::string& path, server::HttpAnswer answer)
    {
        std::lock_guard lock(m_mutex);
        m_answers[path].push_back(std::move(answer));
    }
    void forget(const std::string& path)
    {
        std::lock_guard lock(m_mutex);
        m_answers.erase(path);
    }
    std::string seal(const std::string& text) const { return m_envelope.seal(text); }

    // Path and keys of the posts, and the paths of the files.
    std::vector<std::string> takeAsked()
    {
        std::lock_guard lock(m_mutex);
        return std::exchange(m_asked, {});
    }
    // The posts as they came, one more each time.
    std::vector<std::string> bodies()
    {
        std::lock_guard lock(m_mutex);
        return m_bodies;
    }
    // Ticks until nothing is under way any more, nor begins within some frames.
    void settle()
    {
        for (int idle = 0; idle < 8; ++idle) {
            m_phone.tick();
            if (!HttpClient::get().isBusy()) continue;
            HttpClient::get().wait(1);
            idle = 0;
        }
    }

private:
    server::HttpAnswer answer(const server::HttpAsk& ask)
    {
        std::lock_guard lock(m_mutex);
        std::string line = ask.path;
        if (ask.method == "POST") {
            m_bodies.push_back(ask.body);
            for (auto& [key, value] : m_envelope.open(ask.body))
                line += " " + key + "=" + (value.text() ? *value.text() : "...");
        }
        m_asked.push_back(line);
        auto& answers = m_answers[ask.path];
        if (answers.empty()) return {.status = 404};
        server::HttpAnswer answer = answers.front();
        if (answers.size() > 1) answers.pop_front();
        return answer;
    }

    static PrivateKey key()
    {
        static PrivateKey key = PrivateKey::generate();
        return key;
    }

    Phone& m_phone;
    server::Envelope m_envelope{key()};
    std::mutex m_mutex;
    std::map<std::string, std::deque<server::HttpAnswer>> m_answers;
    std::vector<std::string> m_asked, m_bodies;
    std::unique_ptr<server::HttpServer> m_server =
        server::HttpServer::start(0, [this](const server::HttpAsk& ask) { return answer(ask); });
};
