#pragma once

#include <optional>
#include <string>
#include <vector>

#include "device/DesktopStore.h"
#include "device/Rsa.h"

// Stands in for the phone on a desktop. While it lives, the device's table is filled with functions that do
// what a desktop can do, and write down the rest: notifications, shares, mail, ad events.
class Desktop {
public:
    // Live, links open in the browser and notes go to standard error; scripted, the script reads both.
    enum class Mode { Live, Scripted };
    explicit Desktop(Mode mode);
    ~Desktop();
    Desktop(const Desktop&) = delete;
    Desktop& operator=(const Desktop&) = delete;

    // What the game asked of the phone since the last call: the method and what it passed, one a line.
    std::vector<std::string> takeLog();
    DesktopStore& store() { return m_store; }

private:
    template <class... Arguments>
    void note(const std::string& method, const Arguments&... arguments);
    void provideTexts();
    void provideNotes();
    void provideKey();
    void openLink(const std::string& url);
    const std::string& uuid();

    DesktopStore m_store;
    std::vector<std::string> m_log;
    std::string m_uuid;
    std::optional<PublicKey> m_key;
    Mode m_mode;
};
