#include <benchmark/benchmark.h>

#include "core/Routes.h"
#include "records/CharaLib.h"
#include "tests/Game.h"
#include "ui/ListView.h"

// What the character list costs with so many characters. Only the thumbnails in view are made, so a frame of
// a thousand that scroll costs what one of fifty does; to open it also takes the reading of their file.
namespace {

// The player's own, over and over.
void fillBox(int64_t count)
{
    const std::vector<_CharaData> own = CharaLib::readAllData();
    Dictionary charas;
    for (int64_t id = 1; id <= count; ++id) {
        _CharaData chara = own[static_cast<size_t>(id) % own.size()];
        chara.u_id = static_cast<uint32_t>(id);
        charas.set(toText(id), CharaLib::dicSetData(chara));
    }
    CharaLib::writeData(charas);
}

ListView* findList(Node& node)
{
    if (auto* list = dynamic_cast<ListView*>(&node)) return list;
    for (auto& child : node.children())
        if (ListView* list = findList(*child)) return list;
    return nullptr;
}

void openList(benchmark::State& state)
{
    Game game;
    game.comeHome();
    fillBox(state.range());
    for (auto _ : state) routes().charaList();
}

void scrollList(benchmark::State& state)
{
    constexpr float Step = 12;
    Game game;
    game.comeHome();
    fillBox(state.range());
    Director::get().replace(routes().charaList());
    game.run(1);
    ListView* list = findList(*Director::get().scene());
    for (auto _ : state) {
        const Point next = list->offset() + Point{0, Step};
        list->setOffset(next.y > 0 ? list->leastOffset() : next);
        Director::get().tick();
    }
}

BENCHMARK(openList)->Arg(50)->Arg(1000)->Unit(benchmark::kMillisecond);
BENCHMARK(scrollList)->Arg(50)->Arg(1000)->Unit(benchmark::kMicrosecond);

}  // namespace
