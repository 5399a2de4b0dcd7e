#include "server/Pages.h"

#include <string_view>

#include "engine/Fill.h"
#include "server/Text.h"

namespace server {

namespace {

constexpr const char* Frame = R"(<!DOCTYPE html>
<html lang="zh-Hant">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>%s</title>
<style>
body { margin: 0; padding: 16px; background: #fdf6e3; color: #4b3e16; font: 15px/1.7 sans-serif; }
h1 { margin: 0 0 12px; border-bottom: 2px solid #b58b3c; font-size: 19px; }
p { margin: 0 0 10px; }
</style>
</head>
<body>
<h1>%s</h1>
%s</body>
</html>
)";

}  // namespace

std::optional<std::string> makePage(const World& world, const std::string& path)
{
    const Dictionary& page = world.table("pages").dictionary(path);
    if (!page.exists()) return std::nullopt;
    std::string paragraphs;
    for (std::string_view text = page.text("text"); !text.empty();)
        paragraphs += "<p>" + std::string(takeUntil(text, "\n")) + "</p>\n";
    return fill(Frame, page.text("title"), page.text("title"), paragraphs);
}

}  // namespace server
