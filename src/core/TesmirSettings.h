#pragma once

#include <string>

// Where the game's servers are, and how fast it runs. The addresses are hosts, with what precedes every path;
// who uses them adds the scheme. The store's version check may name others when the app starts.
struct TesmirSettings {
    static constexpr int c_default_fps = 60;

    std::string c_server_domain = "game.tesmir.example";
    std::string c_site_domain = "www.tesmir.example";
    std::string c_html_domain = "game.tesmir.example/webview";
    // The publisher's account server.
    std::string c_sdk_domain = "account.tesmir.example";
    // The publisher's web pages.
    std::string c_account_domain = "members.tesmir.example";

    static TesmirSettings& get();
    // One host for all of them.
    static void setServer(const std::string& host);
};
