#pragma once

#include <array>

#include "core/DefineLib.h"
#include "core/Routes.h"
#include "gacha/box/Box.h"
#include "ui/requests/Request.h"

// In what the boxes of extra events and those of towers differ.
struct BoxFamily {
    // Where the server is asked, and by which key for the box when it opens.
    const char* folder;
    const char* idKey;
    // A draw names the event as well.
    bool drawNamesEvent;

    // What is stored when a box opens, besides the player's status, and when it has been filled again.
    std::vector<Part> opened;
    bool (*store)(const Dictionary& reply);
    std::vector<Part> refilled;
    // The box as all that says.
    Box (*read)(int32_t event_id, bool isAfter, const Dictionary& reply);

    // Where the event is played, and where its results are seen.
    Routes::Screen Routes::*event;
    Routes::Screen Routes::*eventAfter;
    // Prices are told in the event's own stones, not in event points.
    bool showsStones;
    // The lowest rarity of characters that a flag announces.
    int8_t _Define::*announced;

    struct Texts {
        const char* question;
        // By how many points, of this name, a draw is short.
        std::string (*shortage)(int64_t missing, const std::string& name);
        const char* held;
        const char* needed;
        std::array<const char*, 2> empty;
        const char* emptyNote;
        const char* refill;
        const char* refillNote;
    } texts;
};

extern const BoxFamily ExtraBox;
extern const BoxFamily TowerBox;
