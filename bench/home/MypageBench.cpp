#include "home/MypageScene.h"

#include <benchmark/benchmark.h>

#include "app/App.h"
#include "core/DefineLib.h"
#include "engine/Director.h"
#include "home/Party.h"
#include "records/InfoLib.h"
#include "server/World.h"
#include "tests/engine/TemporaryFolder.h"

// What the home screen costs a frame while nobody touches it, without drawing: less than a millisecond.
namespace {

void idleHome(benchmark::State& state)
{
    TemporaryFolder phone;
    App app({.assets = TESMIR_ASSETS, .data = phone.path(), .draws = false, .seed = 1});
    std::string fault;
    DefineLib::setData(server::World::read(TESMIR_WORLD, "", fault)->table("constants"));
    giveDownloads();
    giveParty();
    InfoLib::writeBannerData({{"1", Dictionary{{"img_path", "event"}, {"end_date", INT32_MAX}}}});
    Director::get().setDrawsEachTick(false);
    Director::get().replace(Scene::with(make<MypageScene>()));
    for (auto _ : state) Director::get().tick();
}

BENCHMARK(idleHome)->Unit(benchmark::kMicrosecond);

}  // namespace
