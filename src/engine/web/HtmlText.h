#pragma once

#include <string>
#include <string_view>
#include <vector>

// What a web page says, without its mark-up: a line for each block.
struct HtmlText {
    enum class Kind { Text, Title, Heading, Entry, Picture };
    struct Line {
        Kind kind = Kind::Text;
        // Of a picture, where it lies.
        std::string text;
    };

    std::string title;
    std::vector<Line> lines;

    static HtmlText read(std::string_view html);
    // The words alone.
    std::string text() const;
};
