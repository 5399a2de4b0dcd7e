#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "art/Canvas.h"

// One line of a recipe file, for one file that is made. README.md describes them.
struct Recipe {
    std::string path;
    // Pixels; the width alone for a sound's seconds and a section's frames.
    Size size;
    // The first names the look, the others its kinds.
    std::vector<std::string> words;
    std::map<std::string, std::string> options;
    std::string text;
    // Its place among the files of its pattern, from 0.
    int index = 0;
    int count = 1;
    // The indented lines below it.
    std::vector<Recipe> parts;
    int line = 0;

    const std::string& look() const { return words.front(); }
    // The n-th word after the look.
    std::string kind(size_t n = 0, std::string otherwise = {}) const;
    bool is(std::string_view word) const;
    float number(const std::string& option, float otherwise) const;
    std::string option(const std::string& name, std::string otherwise = {}) const;
    Color color(const std::string& option, Color otherwise) const;
    std::string name() const { return path.substr(path.rfind('/') + 1); }
};

// What is known of a character, a weapon or another kind: options for every recipe that names it.
using Known = std::map<std::string, std::map<std::string, std::string>>;

// Reads a recipe file and writes out its patterns. A wrong line is added to the errors; "for" lines are added
// to what is known.
std::vector<Recipe> readRecipes(std::string_view text, std::vector<std::string>& errors, Known& known);
