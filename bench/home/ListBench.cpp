#include <benchmark/benchmark.h>

#include "core/Routes.h"
#include "records/chara/CharaLib.h"
#include "records/things/WeaponLib.h"
#include "tests/Game.h"
#include "ui/lists/ListView.h"

// What a grid costs with so many characters or weapons. Only the thumbnails in view are made, so a frame of a
// thousand that scroll costs what one of fifty does; to open it also takes the reading of their file.
namespace {

// The player's own, over and over.
Dictionary repeat(const Dictionary& own, int64_t count)
{
    Dictionary things;
    while (static_cast<int64_t>(things.size()) < count)
        for (const auto& [key, thing] : own) {
            const std::string id = toText(static_cast<int64_t>(things.size()) + 1);
            Dictionary copy = *thing.dictionary();
            copy.set("u_id", id);
            things.set(id, copy);
            if (static_cast<int64_t>(things.size()) == count) break;
        }
    return things;
}

void fillBoxes(int64_t count)
{
    CharaLib::writeData(repeat(CharaLib::readData(), count));
    WeaponLib::writeData(repeat(WeaponLib::readData(), count));
}

ListView* findList(Node& node)
{
    if (auto* list = dynamic_cast<ListView*>(&node)) return list;
    for (auto& child : node.children())
        if (ListView* list = findList(*child)) return list;
    return nullptr;
}

void openList(benchmark::State& state, Routes::Screen Routes::*list)
{
    Game game;
    game.comeHome();
    fillBoxes(state.range());
    for (auto _ : state) (routes().*list)();
}

void scrollList(benchmark::State& state, Routes::Screen Routes::*screen)
{
    constexpr float Step = 12;
    Game game;
    game.comeHome();
    fillBoxes(state.range());
    Director::get().replace((routes().*screen)());
    game.run(1);
    ListView* list = findList(*Director::get().scene());
    for (auto _ : state) {
        const Point next = list->offset() + Point{0, Step};
        list->setOffset(next.y > 0 ? list->leastOffset() : next);
        Director::get().tick();
    }
}

BENCHMARK_CAPTURE(openList, charas, &Routes::charaList)->Arg(50)->Arg(1000)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(openList, weapons, &Routes::weaponSale)->Arg(50)->Arg(1000)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(scrollList, charas, &Routes::charaList)->Arg(50)->Arg(1000)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(scrollList, weapons, &Routes::weaponSale)
    ->Arg(50)
    ->Arg(1000)
    ->Unit(benchmark::kMicrosecond);

}  // namespace
