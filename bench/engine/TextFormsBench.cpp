/*
 * Compares reading and writing the same large dictionary as a property list and as JSON, with
 * TinyXML-2 and RapidJSON as yardsticks for the reading. One parse function serves four readers:
 * it writes the text once, before the loop, and hands it to the reader in each iteration.
 */
#include <benchmark/benchmark.h>
#include <rapidjson/document.h>
#include <tinyxml2.h>

#include "engine/data/Json.h"
#include "engine/data/PropertyList.h"

// The player's characters as the server sends and the game stores them, 5 MB as a property list.
static const Dictionary& characters()
{
    // Built on the first call and kept, so that all benchmarks work on the same data.
    static const Dictionary all = [] {
        Dictionary all;
        for (int id = 1; id <= 5500; ++id) {
            Dictionary one{{"u_id", id}, {"chara_id", id * 7 % 900}, {"name", "青銅の見習い騎士・天照"}};
            // All these keys get the same number, which wraps at 100,000: id 4000 gives 24000.
            for (const char* key :
                 {"level", "max_level", "exp", "next_exp", "hp", "attack", "defence", "speed", "skill_id",
                  "skill_level", "weapon_id", "rarity", "attribute", "is_lock", "time"})
                one.set(key, id * 31 % 100000);
            // Has <, > and &, which XML must escape, besides characters of several bytes.
            one.set("detail", "<攻擊力&防禦力> 提升至「%d%%」，持續三回合。");
            all.set(std::to_string(id), one);
        }
        return all;
    }();
    return all;
}

using Write = std::string (*)(const Dictionary&);

static void parse(benchmark::State& state, Write write, void (*read)(const std::string&))
{
    const std::string text = write(characters());
    for (auto _ : state) read(text);
    // The rate counts bytes of each form's own text. The two forms differ in length for the same
    // data, so compare them by time.
    state.SetBytesProcessed(int64_t(state.iterations() * text.size()));
}
// A lambda without captures turns into the plain function pointer that parse takes.
BENCHMARK_CAPTURE(parse, TinyXml, PropertyList::write, [](const std::string& text) {
    tinyxml2::XMLDocument document;
    benchmark::DoNotOptimize(document.Parse(text.data(), text.size()));
})->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(parse, PropertyList, PropertyList::write, [](const std::string& text) {
    benchmark::DoNotOptimize(PropertyList::parse(text));
})->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(parse, RapidJson, Json::write, [](const std::string& text) {
    rapidjson::Document document;
    benchmark::DoNotOptimize(document.Parse(text.c_str()).HasParseError());
})->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(parse, Json, Json::write, [](const std::string& text) {
    benchmark::DoNotOptimize(Json::parse(text));
})->Unit(benchmark::kMillisecond);

static void write(benchmark::State& state, Write write)
{
    for (auto _ : state) benchmark::DoNotOptimize(write(characters()));
}
BENCHMARK_CAPTURE(write, PropertyList, PropertyList::write)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(write, Json, Json::write)->Unit(benchmark::kMillisecond);
