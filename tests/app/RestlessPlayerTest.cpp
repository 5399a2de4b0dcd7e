#include <random>

#include "engine/EditBox.h"
#include "engine/Menu.h"
#include "Game.h"

namespace {

// Touches everything at any moment with three fingers, while the server stumbles and the phone takes the
// screen away.
class RestlessPlayer {
public:
    RestlessPlayer(Game& game, uint32_t seed) : m_game(game), m_chance(seed) {}

    void play(int moves)
    {
        while (moves-- > 0) {
            move();
            m_game.tick(below(4) ? below(12) : below(90));
            if (Director::get().hasQuit() || below(400) == 0) m_game.restart();
        }
    }

private:
    int below(int count) { return int(m_chance() % uint32_t(count)); }
    Point anywhere() { return {float(below(320)), float(below(568))}; }

    void move()
    {
        Director& director = Director::get();
        switch (below(16)) {
            case 0:
            case 1:
                return m_game.app().backKey();
            case 2:
                return m_game.drag(anywhere(), anywhere(), below(30) / 60.0);
            case 3:
                return touch(anywhere());
            case 4:
                return director.touchDown(anywhere(), below(3));
            case 5:
                return director.touchUp(anywhere(), below(3));
            case 6:
                if (EditBox* box = EditBox::current()) box->insert(below(2) ? "冒險者" : "0123456789");
                return;
            case 7:
                return stumble();
            case 8:
                return leave();
            default:
                return touchButton();
        }
    }

    void touch(Point place)
    {
        const int finger = below(3);
        Director::get().touchDown(place, finger);
        if (below(3)) m_game.tick(below(5));
        Director::get().touchUp(place, finger);
    }

    void touchButton()
    {
        std::vector<Point> places;
        collect(*Director::get().scene(), places);
        if (!places.empty()) touch(places[size_t(below(int(places.size())))]);
    }

    static void collect(Node& node, std::vector<Point>& places)
    {
        if (!node.isVisible()) return;
        if (dynamic_cast<MenuItem*>(&node) || dynamic_cast<EditBox*>(&node))
            places.push_back(node.pointToWorld(node.contentSize().middle()));
        for (auto& child : node.children()) collect(*child, places);
    }

    void stumble()
    {
        constexpr const char* Ways[] = {"404", "empty", "cut", "badsign", "MAINTENANCE", "VERSION_UP"};
        if (below(5) == 0) m_game.server().fail("*", Ways[below(std::size(Ways))]);
        if (below(30) == 0) m_game.server().step(86400);
    }

    void leave()
    {
        m_game.app().enterBackground();
        m_game.tick(below(3));
        m_game.app().enterForeground();
    }

    Game& m_game;
    std::mt19937 m_chance;
};

}  // namespace

// With --gtest_shuffle each round of --gtest_repeat is another player.
TEST(RestlessPlayer, FindsNothingThatBreaks)
{
    Game game;
    RestlessPlayer(game, uint32_t(testing::UnitTest::GetInstance()->random_seed())).play(3000);
}
