#include <map>

#include "engine/Sprite.h"
#include "tests/Game.h"
#include "ui/NumberCntLib.h"
#include "ui/NumberTimeLib.h"

namespace {

using Signs = std::multimap<float, std::string>;

void collect(const Node& node, Signs& signs)
{
    if (auto* sprite = dynamic_cast<const Sprite*>(&node)) {
        const std::string& path = sprite->texture()->path();
        std::string sign = std::to_string(static_cast<int>(sprite->piece().x / sprite->piece().width + 0.5f));
        if (path.find("Colon") != path.npos) sign = ":";
        if (path.find("Dot") != path.npos) sign = ".";
        signs.emplace(sprite->pointToWorld({}).x, sign);
    }
    for (auto& child : node.children()) collect(*child, signs);
}

// What a counter shows, from left to right.
std::string read(const Node& counter)
{
    Signs signs;
    collect(counter, signs);
    std::string text;
    for (auto& [x, sign] : signs) text += sign;
    return text;
}

class Counters : public Layer {
public:
    Counters()
    {
        time = addChild(NumberTimeLib::create(86400 + 3600 + 62, true));
        frames = addChild(NumberCntPointLib::create(125, true));
        count = addChild(NumberCntLib::create(3, true));
    }
    NumberTimeLib* time;
    NumberCntLib* frames;
    NumberCntLib* count;
};

}  // namespace

TEST(Counters, ShowTimeAndFramesAndStopAtZero)
{
    Game game;
    Director::get().replace(Scene::with(make<Counters>()));
    auto* screen = game.until<Counters>();
    screen->frames->change(125);
    EXPECT_EQ(read(*screen->frames), "2.05");
    EXPECT_EQ(read(*NumberCntPointLib::create(3599)), "59.59");
    EXPECT_EQ(read(*NumberCntPointLib::create(60)), "1.00");
    EXPECT_EQ(read(*NumberTimeLib::create(-5)), "00:00:00");
    EXPECT_EQ(read(*NumberTimeLib::create(86400 + 3600 + 62)), "25:01:02");

    game.run(1.05);
    EXPECT_EQ(screen->time->getTimeStamp(), 86400 + 3600 + 61);
    EXPECT_EQ(screen->count->getCnt(), 0u);
    game.run(3);
    EXPECT_EQ(screen->frames->getCnt(), 0u);
}
