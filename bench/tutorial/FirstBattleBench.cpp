#include <benchmark/benchmark.h>

#include "tests/battle/MadeBattle.h"
#include "tests/Game.h"
#include "tests/tutorial/Pupil.h"

namespace {

// A thousand new players in their first battle. Who follows the hand learns all in order and loses nobody,
// and whoever fidgets comes to an end as well.
void teachAThousand(benchmark::State& state)
{
    Game game;
    useConstants();
    const auto kind = static_cast<Pupil::Kind>(state.range());
    for (auto _ : state)
        for (uint32_t seed = 1; seed <= 1000; ++seed) {
            Pupil pupil(seed, kind);
            const bool hasEnded = pupil.play();
            const bool hasLearned =
                kind == Pupil::Kind::Fidgets ||
                (pupil.learned.size() == 7 && std::ranges::is_sorted(pupil.learned) &&
                 std::ranges::all_of(pupil.field().data.members, [](auto& member) { return member.hp > 0; }));
            if (!hasEnded || !hasLearned)
                state.SkipWithError(("seed " + std::to_string(seed) + ": " + pupil.place()).c_str());
        }
}

BENCHMARK(teachAThousand)->ArgName("fidgets")->Arg(0)->Arg(1)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
