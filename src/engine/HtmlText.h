#pragma once

#include <string>
#include <string_view>

// What a web page says, without its mark-up: a line for each block.
struct HtmlText {
    std::string title;
    std::string text;

    static HtmlText read(std::string_view html);
};
