/*
 * Plays at random to find what breaks: taps, drags, held fingers, typing, the back key, failing
 * requests, and the app sent to the background. play makes a move, lets some frames pass and
 * starts the game again when it has quit; all chance comes from one generator that is given the
 * test's seed. Nothing is expected of the screen, so a run passes by getting through. enter first
 * brings the player to a scene that lies deeper in the game.
 */
#include <random>

#include "core/Routes.h"
#include "engine/nodes/EditBox.h"
#include "engine/nodes/Menu.h"
#include "Game.h"
#include "records/quest/QuestChoice.h"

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
            // Three times in four up to 11 frames, else up to 89: haste catches scenes in the
            // midst of a change, patience lets them finish.
            m_game.tick(below(4) ? below(12) : below(90));
            // The moves that are left need a running game, so one that has quit is started again.
            // About one move in 400 restarts it without a cause.
            if (Director::get().hasQuit() || below(400) == 0) m_game.restart();
        }
    }

private:
    int below(int count) { return int(m_chance() % uint32_t(count)); }
    // Braces fix the order, x before y, so the same draws give the same place again.
    Point anywhere() { return {float(below(320)), float(below(568))}; }

    void move()
    {
        Director& director = Director::get();
        // Of the 16 draws two press back, and seven, 9 to 15, go to a button, since blind taps
        // seldom hit one.
        switch (below(16)) {
            case 0:
            case 1:
                return m_game.app().backKey();
            case 2:
                return m_game.drag(anywhere(), anywhere(), below(30) / 60.0);
            case 3:
                return touch(anywhere());
            case 4:
                // Comes without the matching lift, so a finger may stay down over many moves.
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
        // Leaves out the whole branch, so that nothing under a hidden node is aimed at.
        if (!node.isVisible()) return;
        if (dynamic_cast<MenuItem*>(&node) || dynamic_cast<EditBox*>(&node))
            places.push_back(node.pointToWorld(node.contentSize().middle()));
        for (auto& child : node.children()) collect(*child, places);
    }

    void stumble()
    {
        constexpr const char* Ways[] = {"404", "empty", "cut", "badsign", "MAINTENANCE", "VERSION_UP"};
        // One draw in 16 leads here and one in 5 of those fails a request, which makes about one
        // failure in 80 moves.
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

// Begins where a player rarely comes by chance.
void enter(Game& game, int place)
{
    // The play before may have left the server in maintenance, which would stand in the way of
    // coming home.
    game.server().command("maintenance off");
    game.restart();
    game.comeHome();
    Routes& all = routes();
    const QuestChoice choice{.stage_id = uint32_t(place % 5 + 1), .helper_id = 900001, .party_id = 1};
    const std::function<RefPtr<Scene>()> Places[] = {[&] { return all.battle(choice); },
                                                     all.weaponCreate,
                                                     all.weaponAlchemy,
                                                     all.weaponDecompose,
                                                     all.weaponRemake,
                                                     all.powerupSelect,
                                                     all.charaSale,
                                                     all.partyEdit,
                                                     all.explore,
                                                     all.charaStories,
                                                     all.presentBox,
                                                     all.mission,
                                                     all.friends,
                                                     [&] { return all.battle(choice); }};
    // Fourteen places, with the battle at both ends: 13 is a battle in stage 4, and 15 wraps round
    // to index 1, the making of weapons.
    Director::get().replaceAll(Places[size_t(place) % std::size(Places)]());
    game.tick(60);
}

// With --gtest_shuffle each round of --gtest_repeat is another player.
TEST(RestlessPlayer, FindsNothingThatBreaks)
{
    Game game;
    RestlessPlayer(game, uint32_t(testing::UnitTest::GetInstance()->random_seed())).play(3000);
}

TEST(RestlessPlayer, FindsNothingThatBreaksDeepInTheGame)
{
    const auto seed = uint32_t(testing::UnitTest::GetInstance()->random_seed());
    Game game;
    game.comeHome();
    for (const char* command : {"win 12", "give 2:5:8,3:1:30,3:2:30,3:7:20,1:31:6,1:28:2,5:0:200000"})
        ASSERT_EQ(game.server().command(command), "");
    RestlessPlayer player(game, seed);
    for (uint32_t place = 0; place < 2; ++place) {
        // Neighbouring seeds share one place: seed 5 enters 5 and 6, seed 6 enters 6 and 7.
        enter(game, int(seed + place));
        player.play(500);
    }
}
