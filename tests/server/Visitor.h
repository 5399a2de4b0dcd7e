#pragma once

#include <arpa/inet.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <map>
#include <memory>
#include <string>

#include "core/Connect.h"
#include "core/RequiredCheckLib.h"
#include "core/ShareLib.h"
#include "core/TesmirSettings.h"
#include "engine/data/Json.h"
#include "engine/web/HttpClient.h"
#include "tests/core/Phone.h"
#include "tests/Requests.h"
#include "tests/SameMorning.h"
#include "tests/server/TheWorld.h"

// A phone and a server that have never seen each other. The phone talks as the game does, but has no screens.
class Visitor {
public:
    Visitor()
    {
        m_options.dataFolder = m_data.path() + "server";
        m_options.assetFolder = m_data.path() + "assets";
        m_options.seed = 1;
        m_options.findFault = Requests::findFault;
        startServer();
    }

    ~Visitor() { Requests::check(*m_server); }
    Visitor(const Visitor&) = delete;
    Visitor& operator=(const Visitor&) = delete;

    // As after a restart of the machine.
    void startServer()
    {
        if (m_server) Requests::check(*m_server);
        m_server.reset();
        m_server = ::startServer(m_options);
        m_server->setTutorial(false);
        Files::write(m_phone.assets() + "public_key.der", m_server->publicKey());
        TesmirSettings::setServer(m_server->address());
    }
    GameServer& server() { return *m_server; }
    Phone& phone() { return m_phone; }
    void addAsset(const std::string& path, const std::string& bytes)
    {
        Files::write(m_options.assetFolder + "/" + path, bytes);
    }

    // Says what the game does there, with these values in place of the examples.
    Dictionary post(const std::string& path, const Dictionary& values = {})
    {
        const std::vector<Dictionary> texts = Requests::forPath(path);
        Dictionary request;
        for (const auto& [key, value] :
             texts.empty() ? RequiredCheckLib::requiredCheck() : Requests::examples(texts[0]))
            request.set(key, values.has(key) ? *values.find(key) : value);
        for (const auto& [key, value] : values)
            if (!request.has(key)) request.set(key, value);
        return say(path, request);
    }
    Dictionary say(const std::string& path, const Dictionary& request)
    {
        Connect::get().init();
        Connect::get().connectPost(path, request);
        wait();
        return Connect::get().getJsonDictionary();
    }
    // What arrived, or nothing.
    std::optional<std::string> get(const std::string& path)
    {
        Connect::get().init();
        Connect::get().connectGet(path);
        wait();
        if (!Connect::get().writeBinary("got")) return std::nullopt;
        return Files::read(m_phone.files() + "got");
    }
    // A request of the publisher's kit.
    std::string ask(const std::string& query)
    {
        std::string body;
        HttpClient::get().send({HttpRequest::Method::Get, "http://" + m_server->address() + "/" + query},
                               [&](const HttpResponse& response) { body = response.body; });
        wait();
        return body;
    }
    // Whatever bytes the server sends back for these.
    std::string send(const std::string& bytes) const
    {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_port = htons(uint16_t(m_server->port()));
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        const int socket = ::socket(AF_INET, SOCK_STREAM, 0);
        ::connect(socket, reinterpret_cast<sockaddr*>(&address), sizeof address);
        ::send(socket, bytes.data(), bytes.size(), MSG_NOSIGNAL);
        ::shutdown(socket, SHUT_WR);
        std::string answer;
        char part[4096];
        for (ssize_t size; (size = ::recv(socket, part, sizeof part, 0)) > 0;) answer.append(part, size);
        ::close(socket);
        return answer;
    }

    // A phone that starts for the first time, and is registered with the publisher and the game. One with a
    // name can be taken up again by it.
    uint32_t enter(const std::string& phone = "")
    {
        uint32_t& player = m_players[phone];
        if (!player || phone.empty()) {
            const Dictionary account = Json::parse(ask("app/fast_reg?device_id=phone&key=0123456789abcdef"));
            player = uint32_t(post("regist/register.php", {{"uid", account.text("uid")}}).number("own_id"));
        }
        share().ownId = player;
        share().userAgent = "tesmir/" + toText(int64_t{player});
        return player;
    }

    static void wait()
    {
        while (HttpClient::get().isBusy()) {
            HttpClient::get().wait(10);
            HttpClient::get().deliver();
        }
    }

private:
    SameMorning m_morning;
    Phone m_phone;
    TemporaryFolder m_data;
    GameServer::Options m_options;
    std::unique_ptr<GameServer> m_server;
    // By the names of their phones.
    std::map<std::string, uint32_t> m_players;
};
