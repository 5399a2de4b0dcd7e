/*
 * Times battles that run without a screen, then the ticking, saving and drawing of a crowded
 * fight. The first two benchmarks build their battles inside the timed loop, so setting them up is
 * part of the result. The other three use Turmoil, built before the loop, so reaching the fight
 * costs them nothing. Turmoil holds the game and a pointer to its battle scene; stir() feeds that
 * scene new effects, and a tick of the director has to follow for them to move on.
 */
#include <benchmark/benchmark.h>

#include "battle/BattleScene.h"
#include "core/Routes.h"
#include "engine/Missing.h"
#include "records/battle/BattleReturnLib.h"
#include "records/quest/QuestChoice.h"
#include "tests/battle/Bot.h"
#include "tests/battle/ChanceBattle.h"
#include "tests/battle/Stages.h"
#include "tests/Game.h"

namespace {

// Three waves of the server's world without anything to be seen: less than 50 ms.
void fightHeadless(benchmark::State& state)
{
    constexpr uint32_t Boss = 5;
    Stages stages;
    for (auto _ : state) {
        // The seed is fixed anew in each iteration, so that all of them fight the same battle and
        // their times can be compared.
        Random::fix(1);
        Puppets puppets;
        Bot bot;
        Battle battle(stages.battle(define().DEF_QUEST_KIND_NORMAL, Boss), puppets);
        // The bot acts before the battle ticks, and the puppets answer what that tick brought.
        // Either a finished show or a lost battle ends the loop.
        while (!puppets.isOver && battle.step() != Battle::Step::Lost) {
            bot.play(battle);
            battle.tick();
            puppets.play(battle);
        }
    }
}

// A thousand battles of chance, each of which has an end.
void fightByChance(benchmark::State& state)
{
    useConstants();
    for (auto _ : state)
        for (uint32_t seed = 1; seed <= 1000; ++seed) {
            // The seed alone sets up the battle, so the number in the error is enough to repeat
            // the one that failed.
            ChanceBattle battle(seed);
            if (!battle.play())
                state.SkipWithError(("seed " + std::to_string(seed) + ": " + battle.place()).c_str());
            if (!battle.isLame() && !Missing::all().empty())
                state.SkipWithError(Missing::all().front().c_str());
            // The list is shared by all battles. Without emptying it, a later seed would be blamed
            // for what an earlier one missed.
            Missing::forget();
        }
}

// Five members against the most enemies, and everything that can be seen of a fight at once.
class Turmoil {
public:
    explicit Turmoil(Game::Draws draws) : m_game(draws)
    {
        constexpr uint32_t Bats = 17;
        m_game.comeHome();
        m_game.server().win(Bats - 1);
        Director::get().replaceAll(routes().battle({.stage_id = Bats, .helper_id = 900001, .party_id = 1}));
        m_screen = m_game.until<BattleScene>();
        while (m_screen->battle().step() != Battle::Step::Fight) m_game.tick(1);
        // Set only after the fight has begun, and high enough that it outlasts many frames.
        for (auto& enemy : m_screen->battle().field().enemies()) enemy.hp = enemy.hp_max = 1'000'000'000;
        for (auto& member : m_screen->battle().field().data.members) member.hp = member.hp_max = 1'000'000;
    }

    void stir()
    {
        constexpr int FramesOfBlow = 30, Thunder = 1;
        // Calls 0, 30, 60 and so on bring a burst of effects; those between return at once. The
        // mean time of a tick therefore spreads each burst over 30 frames.
        if (m_frame++ % FramesOfBlow) return;
        BattleField& field = m_screen->battle().field();
        BattleView& view = *m_screen;
        for (int i = 0; i < field.partySize(); ++i) {
            field.data.members[i].act_use_point_bar = field.data.actSkills[i].use_point;
            view.memberHealed(i, 123, true);
            // Every member meets every enemy: 5 members and 4 enemies would give 20 blows in each
            // direction, all in one frame.
            for (int j = 0; j < field.enemyCount(); ++j) {
                view.enemyStruck(j, i, 123456, BattleLib::DamageType::Strong);
                view.memberStruck(i, j, 1234, true);
            }
        }
        for (int j = 0; j < field.enemyCount(); ++j) view.enemyEffect(j, Thunder, 0);
    }
    BattleScene& screen() { return *m_screen; }

private:
    Game m_game;
    // Not owned: it points into the running game and holds only while that scene is there.
    BattleScene* m_screen;
    int m_frame = 0;
};

// At most 4 ms, drawing aside.
void tickTurmoil(benchmark::State& state)
{
    Turmoil turmoil(Game::Draws::Nothing);
    for (auto _ : state) {
        turmoil.stir();
        Director::get().tick();
    }
}

// What a frame has to write now and then: at most 4 ms as well.
void saveTurmoil(benchmark::State& state)
{
    Turmoil turmoil(Game::Draws::Nothing);
    // Nothing stirs or ticks in the loop, so each iteration writes the same state.
    const BattleField& field = turmoil.screen().battle().field();
    for (auto _ : state) {
        BattleReturnLib::writeBattleChara(field.data);
        BattleReturnLib::writeBattleEnemy(field.data);
        BattleReturnLib::writeBattleItem(field.progress);
        BattleReturnLib::writeBattleValueData(field.progress);
    }
}

// At most 1.5 times what all its pictures cost in a plain loop.
void drawTurmoil(benchmark::State& state)
{
    Turmoil turmoil(Game::Draws::Pictures);
    // Of these 40 calls, numbers 0 and 30 bring bursts, so the picture is taken ten ticks after
    // the second. No tick follows, which keeps the scene still and the collected node pointers
    // valid.
    for (int i = 0; i < 40; ++i) {
        turmoil.stir();
        Director::get().tick();
    }
    Renderer& renderer = *Renderer::current();
    struct Drawn {
        Node* node;
        Transform toFrame;
    };
    std::vector<Drawn> all;
    // Lists the nodes in drawing order. A hidden node leaves out its whole subtree; children below
    // zero come before their parent and the rest after it, so z of -1, 0 and 2 gives -1, parent,
    // 0, 2.
    const std::function<void(Node&)> collect = [&](Node& node) {
        if (!node.isVisible()) return;
        for (auto& child : node.children())
            if (child->z() < 0) collect(*child);
        // The transform is worked out here, once, so that the flat loop pays only for setting it
        // and drawing.
        all.push_back({&node, Director::get().toFrame() * node.toWorld()});
        for (auto& child : node.children())
            if (child->z() >= 0) collect(*child);
    };
    collect(*Director::get().scene());
    const bool isFlat = state.range();
    for (auto _ : state) {
        renderer.beginFrame();
        if (isFlat)
            for (const auto& [node, toFrame] : all) {
                renderer.setTransform(toFrame);
                node->draw(renderer);
            }
        else
            Director::get().scene()->visit(renderer, Director::get().toFrame());
        renderer.endFrame();
    }
}

BENCHMARK(fightHeadless)->Unit(benchmark::kMillisecond);
// One iteration is already a thousand battles.
BENCHMARK(fightByChance)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(tickTurmoil)->Unit(benchmark::kMicrosecond);
BENCHMARK(saveTurmoil)->UseRealTime()->Unit(benchmark::kMicrosecond);
BENCHMARK(drawTurmoil)->ArgName("flat")->Arg(0)->Arg(1)->UseRealTime()->Unit(benchmark::kMicrosecond);

}  // namespace
