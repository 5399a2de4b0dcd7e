/*
 * Brings a test player to the menu by asking the server directly. The constructor signs in, then
 * sets a name and collects the login bonus, while a restart signs in and does no more. Each helper
 * sends one request and waits, so its caller can use the reply at once.
 */
#include "home/Visit.h"

#include "core/Connect.h"
#include "core/DefineLib.h"
#include "core/Routes.h"
#include "core/ShareLib.h"
#include "core/TesmirSettings.h"
#include "core/UserLib.h"
#include "engine/HttpClient.h"
#include "engine/Json.h"
#include "home/MenuScene.h"

namespace {

void wait()
{
    while (HttpClient::get().isBusy()) {
        HttpClient::get().wait(10);
        HttpClient::get().deliver();
    }
}

std::string get(const std::string& query)
{
    std::string body;
    std::string url = "http://" + TesmirSettings::get().c_server_domain + "/" + query;
    // The callback writes to a local variable, so this function must not return before the reply
    // has been delivered.
    HttpClient::get().send({HttpRequest::Method::Get, url},
                           [&](const HttpResponse& response) { body = response.body; });
    wait();
    return body;
}

Dictionary post(const std::string& path, const Dictionary& request = {})
{
    Connect::get().init();
    Connect::get().connectPost(path, request);
    wait();
    return Connect::get().getJsonDictionary();
}

}  // namespace

Visit::Visit(Draws draws) : Game(draws)
{
    enter();
    Dictionary reply = post("menu/mystatus/set_name.php", {{"new_name", "艾絲特"}});
    UserLib::writeStatusData(reply.dictionary("user_status"));
    post("login_bonus/give.php");
    Connect::get().init();
}

void Visit::restart()
{
    Game::restart();
    enter();
}

void Visit::enter()
{
    Dictionary account = Json::parse(get("app/fast_reg?device_id=phone&key=0123456789abcdef"));
    DefineLib::writeData(post("define/download.php").dictionary("define_data"));
    // The uid comes from the reply to fast_reg, so the account has to be fetched before the player
    // is registered.
    Dictionary player = post("regist/register.php", {{"uid", account.text("uid")}});
    share().ownId = static_cast<uint32_t>(player.number("own_id"));
    share().userAgent = "tesmir";
    Director::get().replace(routes().menu());
    until<MenuScene>();
}
