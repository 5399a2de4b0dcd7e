/*
 * Builds the web pages as HTML from records of the world's table. A request looks up its record,
 * whose picture and text come first. Other fields of the record then add sections in a fixed
 * order: related pages, tower rewards, box prizes, a ranking and a draw. The finished body goes
 * into one common frame. Rankings mix the people of the world with the one player who asks.
 */
#include "server/Pages.h"

#include <map>
#include <string_view>

#include "core/Str.h"
#include "engine/data/Fill.h"
#include "server/Boxes.h"
#include "server/Draws.h"
#include "server/ExtraEvent.h"
#include "server/Season.h"
#include "server/Text.h"
#include "server/Tower.h"

namespace server {

namespace {

// Filled with the title, the title again as heading, and the body, in this order. As it is a
// format, a percent sign meant for the style sheet has to be doubled, as in the width of img.
constexpr const char* Frame = R"(<!DOCTYPE html>
<html lang="zh-Hant">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>%s</title>
<style>
body { margin: 0; background: #fdf6e3; color: #4b3e16; font: bold 15px/1.7 sans-serif; }
h1 { margin: 0 0 14px; padding: 12px; border-bottom: 3px solid #d6a442; background: #7a282a; color: #fff4d6; font-size: 20px;
     text-align: center; }
h2 { margin: 20px 14px 8px; padding: 6px 10px; border-left: 4px solid #d6a442; background: #f4e6c4; color: #7a282a;
     font-size: 17px; }
p { margin: 0 14px 8px; }
img { display: block; max-width: calc(100%% - 28px); margin: 10px auto; }
ol { margin: 0 14px; padding: 0; list-style: none; }
li { margin: 4px 0; padding: 5px 10px; background: #f4e6c4; }
li b { float: right; color: #7a282a; }
li.out { opacity: 0.5; text-decoration: line-through; }
</style>
</head>
<body>
<h1>%s</h1>
%s</body>
</html>
)";

// Its picture and its text.
std::string bodyOf(const Dictionary& page)
{
    std::string paragraphs;
    if (const std::string& picture = page.text("picture"); !picture.empty())
        paragraphs = fill("<img src=\"/webview/%s\" alt=\"\">\n", picture);
    // Each turn cuts one line off the front of the view and makes it a paragraph; the loop ends
    // when nothing is left.
    for (std::string_view text = page.text("text"); !text.empty();)
        paragraphs += "<p>" + std::string(takeUntil(text, "\n")) + "</p>\n";
    return paragraphs;
}

// What is about an event is listed while it runs.
bool isCurrent(const Realm& realm, const Dictionary& page)
{
    // An event_id of 0 marks a page that belongs to no event and is listed at any time.
    const int64_t event = page.number("event_id");
    return !event || eventNow(realm).event_id == event;
}

// What players are ranked by.
struct Ranking {
    std::string_view name;
    // It is filled with the place, the name and the value, so a new ranking has to keep this
    // order.
    const char* line;
    int64_t (*person)(const Realm& realm, const Dictionary& person);
    int64_t (*player)(const Player& player);
};
constexpr Ranking rankings[] = {
    {"level", "<li>%d. %s　等級 %d</li>\n", [](auto&, auto& person) { return person.number("lv"); },
     [](auto& player) { return int64_t{player.status.lv}; }},
    {"points", "<li>%d. %s　%dpt</li>\n",
     [](auto& realm, auto& person) { return int64_t{extraPoints(realm, person)}; },
     [](auto& player) { return int64_t{extraPoints(player)}; }},
};

// The highest first, with a star for the player who asks.
std::string describeRanking(Realm& realm, const Ranking& ranking, uint32_t ownId)
{
    // Equal values stay in the order in which they were added, so the player, added last, stands
    // below people with the same value. Places are simply counted: values of 30, 20 and 20 get 1,
    // 2 and 3.
    std::multimap<int64_t, std::string, std::greater<>> names;
    for (const auto& [id, value] : realm.world.table("people"))
        names.emplace(ranking.person(realm, *value.dictionary()), value.dictionary()->text("name"));
    if (const Player* player = realm.players.find(ownId))
        names.emplace(ranking.player(*player), "★ " + Str::strReplace(player->status.name, "<", "&lt;"));
    // It has only been looked at.
    realm.players.takeBack();
    std::string lines = "<ol>\n";
    int place = 0;
    for (const auto& [value, name] : names) lines += fill(ranking.line, ++place, name, value);
    return lines + "</ol>\n";
}

}  // namespace

std::optional<std::string> makePage(Realm& realm, const std::string& path, const std::string& query)
{
    const Dictionary& pages = realm.world.table("pages");
    // A record for exactly this path and query goes before the one for the path alone.
    const Dictionary& asked = pages.dictionary(path + "?" + query);
    // Most pages are the same for everybody who asks.
    const Dictionary& page = asked.exists() ? asked : pages.dictionary(path);
    if (!page.exists()) return std::nullopt;
    std::string body = bodyOf(page);
    // The field holds the beginning of other pages' paths: each page whose path starts so, and
    // whose event is not over, follows under its own title.
    if (const std::string& listed = page.text("lists"); !listed.empty())
        for (const auto& [name, other] : pages)
            if (name.starts_with(listed) && isCurrent(realm, *other.dictionary()))
                body += "<h2>" + other.dictionary()->text("title") + "</h2>\n" + bodyOf(*other.dictionary());
    if (page.number("tower_rewards")) body += describeTowerRewards(realm.world);
    if (page.number("box_prizes")) body += describePrizes(realm, query);
    for (const Ranking& ranking : rankings)
        if (page.text("ranks") == ranking.name)
            body += describeRanking(realm, ranking, uint32_t(queryNumber(query, "own_id")));
    if (const int64_t draw = page.number("draw"))
        body += describeDraw(realm.world, realm.world.record("gacha", draw));
    return fill(Frame, page.text("title"), page.text("title"), body);
}

}  // namespace server
