#include <benchmark/benchmark.h>

#include "tests/Game.h"

// What the home screen costs a frame while nobody touches it, without drawing: less than a millisecond.
namespace {

void idleHome(benchmark::State& state)
{
    Game game;
    game.comeHome();
    for (auto _ : state) Director::get().tick();
}

BENCHMARK(idleHome)->Unit(benchmark::kMicrosecond);

}  // namespace
