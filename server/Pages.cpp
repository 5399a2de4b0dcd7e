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
h2 { margin: 18px 0 6px; color: #a2402c; font-size: 16px; }
p { margin: 0 0 10px; }
</style>
</head>
<body>
<h1>%s</h1>
%s</body>
</html>
)";

std::string paragraphsOf(const Dictionary& page)
{
    std::string paragraphs;
    for (std::string_view text = page.text("text"); !text.empty();)
        paragraphs += "<p>" + std::string(takeUntil(text, "\n")) + "</p>\n";
    return paragraphs;
}

}  // namespace

std::optional<std::string> makePage(const World& world, const std::string& path, const std::string& query)
{
    const Dictionary& pages = world.table("pages");
    const Dictionary& page = pages.dictionary(query.empty() ? path : path + "?" + query);
    // Most pages are the same for everybody who asks.
    if (!page.exists()) return query.empty() ? std::nullopt : makePage(world, path, "");
    std::string body = paragraphsOf(page);
    if (const std::string& listed = page.text("lists"); !listed.empty())
        for (const auto& [name, other] : pages)
            if (name.starts_with(listed))
                body += "<h2>" + other.dictionary()->text("title") + "</h2>\n" +
                        paragraphsOf(*other.dictionary());
    return fill(Frame, page.text("title"), page.text("title"), body);
}

}  // namespace server
