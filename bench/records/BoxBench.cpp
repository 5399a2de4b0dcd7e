#include <benchmark/benchmark.h>

#include "core/File.h"
#include "engine/data/PropertyList.h"
#include "records/chara/DetailLib.h"
#include "tests/engine/TemporaryFolder.h"

// What a list of all characters with their weapons costs, beside reading the two files anew, which the game
// does only once. It costs less than that, and grows in step with the box.
namespace {

// As many characters as weapons, each with one, with texts as long as the game's.
class Box {
public:
    explicit Box(uint32_t count)
    {
        Files::setWritableFolder(m_folder.path());
        Dictionary charas, weapons;
        std::string text(60, 'x');
        for (uint32_t u_id = 1; u_id <= count; ++u_id) {
            _CharaData chara;
            chara.u_id = u_id;
            chara.weapon_uid = count + 1 - u_id;
            chara.at = u_id * 7919 % 5000;
            chara.pas_skill_detail = chara.act_skill_detail = chara.detail = text;
            chara.abi_detail.fill(text);
            charas.set(toText(int64_t(u_id)), CharaLib::dicSetData(chara));
            _WeaponData weapon;
            weapon.u_id = u_id;
            weapon.at = u_id * 104729 % 5000;
            weapon.battle_detail = text;
            weapons.set(toText(int64_t(u_id)), WeaponLib::dicSetData(weapon));
        }
        CharaLib::writeData(charas);
        WeaponLib::writeData(weapons);
    }

private:
    TemporaryFolder m_folder;
};

void readFiles(benchmark::State& state)
{
    Box box(state.range(0));
    for (auto _ : state)
        for (const char* file : {"MyCharaData.plist", "MyWeaponData.plist"})
            benchmark::DoNotOptimize(PropertyList::parse(File::readBinary(file).value()));
    state.SetComplexityN(state.range(0));
}

void readPairAndSort(benchmark::State& state)
{
    constexpr int8_t byTotalAttack = 5;
    Box box(state.range(0));
    for (auto _ : state)
        benchmark::DoNotOptimize(
            DetailLib::ownedPairs(CharaLib::readAllData(), WeaponLib::readData(), byTotalAttack));
    state.SetComplexityN(state.range(0));
}

}  // namespace

BENCHMARK(readFiles)->Arg(500)->Arg(2000)->Arg(8000)->Unit(benchmark::kMillisecond)->Complexity();
BENCHMARK(readPairAndSort)->Arg(500)->Arg(2000)->Arg(8000)->Unit(benchmark::kMillisecond)->Complexity();
