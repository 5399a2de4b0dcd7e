#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/RequiredCheckLib.h"

// A part of a reply that the game keeps. Who keeps it, and what its absence means, follows from the key
// (records/ReplyParts), unless a request has a use of its own for it.
struct Part {
    enum Need {
        // Without it the writer gets a dictionary that does not exist, which is an error to all but a few.
        Required,
        Optional,
        // Stored when it is there; whether that worked does not matter.
        ResultIgnored,
        // The constants, which say what the reply's code means.
        BeforeCode
    };

    Part(const char* key, Need need = Required);
    Part(std::string key, Need need, std::function<bool(const Dictionary&)> write,
         std::function<void()> drop = nullptr)
        : key(std::move(key)), need(need), write(std::move(write)), drop(std::move(drop))
    {
    }

    std::string key;
    Need need;
    std::function<bool(const Dictionary&)> write;
    std::function<void()> drop;
};

inline Part optional(const char* key)
{
    return {key, Part::Optional};
}

// One question to the game server: where it is asked, what it says, and what is kept of the reply.
//
//     {.path = "chara/set_lock.php", .keys = {{"lock_data", m_locks}}, .parts = {"user_chara"}}
struct Request {
    std::string path;
    Dictionary keys;
    // Stored in this order, up to the first that fails.
    std::vector<Part> parts;
    // Takes from the reply what is not stored. False when it is of no use, which the player is told by the
    // code.
    std::function<bool(const Dictionary&)> read;
    int useless = 0;

    Dictionary flags = RequiredCheckLib::requiredCheck();
    // The data set, by its key in the table of versions, to which the listed files belong. The server hears
    // which version is on the phone; a new one replaces existing files, and is stored after the last of them.
    std::string version;
    bool tellsVersion = true;
    // Files that are already there are not fetched, as long as the version is the same.
    bool skipsExisting = true;
    // The reply may ask for the login check.
    bool checksLogin = true;
    // The server is told which files the phone has now. Its answer rarely matters. Some hear only of those
    // that had to be fetched, and their answer matters too.
    enum class Report { None, Sent, Fetched } report = Report::Sent;
    // Leaves its files, and the login check, to the request after it.
    bool isFollowed = false;
    // Nothing happens on the server: a reply that is of no use may be asked for again.
    bool onlyReads = false;
    // Done twice it is the same as done once, so this may be asked for again as well.
    bool mayRepeat = false;
    // The server may say no, and the game goes on as if it hadn't been asked.
    bool mayBeRefused = false;
    // The next page, when the reply says that there is one; a request without a path when it was the last.
    std::function<Request(const Dictionary& reply)> nextPage;
};

// Each is made when its turn comes, so it may use what the one before it has brought.
using Requests = std::vector<std::function<Request()>>;
