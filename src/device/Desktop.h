#pragma once

#include <deque>
#include <string>
#include <vector>

#include "device/DesktopStore.h"

// Stands in for the phone on a desktop. While it lives, the device's table is filled with functions that do
// what a desktop can do, and write down the rest: notifications, shares, mail, ad events.
class Desktop {
public:
    enum class Links { Open, Note };
    struct Message {
        std::string title;
        std::string text;
    };

    explicit Desktop(Links links);
    ~Desktop();
    Desktop(const Desktop&) = delete;
    Desktop& operator=(const Desktop&) = delete;

    // What the game asked of the phone since the last call: the method and what it passed, one a line.
    std::vector<std::string> takeLog();
    // The message boxes that are open, the first one in front. They stop nothing.
    const std::deque<Message>& messages() const { return m_messages; }
    void closeMessage();

private:
    template <class... Arguments>
    void note(const std::string& method, const Arguments&... arguments);
    void provideTexts();
    void provideNotes();
    void openLink(const std::string& url);
    const std::string& uuid();

    DesktopStore m_store;
    std::vector<std::string> m_log;
    std::deque<Message> m_messages;
    std::string m_uuid;
    Links m_links;
};
