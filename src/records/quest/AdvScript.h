#pragma once

#include <optional>
#include <string>
#include <vector>

// What a shot says of the character on one side: name plate, section of its animation, picture, how the
// section plays, and its emotion. Empty leaves things as they were.
struct AdvCharacter {
    std::string name, motion, id, jump, emot;
};

struct AdvChoice {
    std::string msg;
    // The number of a shot, counted from 1.
    std::string target;
};

struct AdvShot {
    AdvCharacter left, right;
    // "character id:voice name".
    std::string voice;
    // At least one.
    std::vector<std::string> pages;
    AdvChoice top, bottom;
    // The number of the shot after this one; empty for the next.
    std::string target;

    bool hasChoice() const { return !top.msg.empty() || !bottom.msg.empty(); }
};

// A story scene: shots of one or two characters who speak, page by page.
struct AdvScript {
    // Empty when the text is no script; then there is nothing to play.
    std::vector<AdvShot> shots;

    // The index of the shot that follows, or nothing when the script ends.
    std::optional<size_t> after(size_t shot) const;
    std::optional<size_t> after(const AdvChoice& choice) const;
};

// The player's name takes the place of "#USER_NAME#".
AdvScript parseAdvScript(const std::string& text, const std::string& userName);
