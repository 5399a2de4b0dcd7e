#include <filesystem>

#include "engine/data/Files.h"
#include "tests/app/Veteran.h"

namespace {

// What the game has stored besides downloads, by the names of the files. Whoever loses the account itself
// needs the password that brings players to other phones.
std::vector<std::string> storedFiles()
{
    std::vector<std::string> names;
    for (const auto& entry : std::filesystem::directory_iterator(Files::writableFolder()))
        if (entry.is_regular_file() && entry.path().filename() != "fastinfo.plist")
            names.push_back(entry.path().filename());
    std::ranges::sort(names);
    return names;
}

// Emptied, cut in half, something else, or gone.
void damage(const std::string& name, size_t way)
{
    const std::string path = Files::writableFolder() + name, bytes = Files::read(path).value_or("");
    const std::string damaged[] = {"", bytes.substr(0, bytes.size() / 2), "\xff<plist>\x01"};
    way < std::size(damaged) ? Files::write(path, damaged[way]) : Files::remove(path);
}

}  // namespace

// Neither missing nor whole: the next login brings it again, and nothing is lost that the server knows.
TEST(DamagedFiles, AreMadeGoodByTheNextLogin)
{
    Veteran game;
    auto turn = size_t(testing::UnitTest::GetInstance()->random_seed());
    const size_t charas = CharaLib::readAllData().size();
    for (const std::string& name : storedFiles())
        for (size_t way = 0; way < 4; ++way) {
            // Some of them; others with each seed.
            if (turn++ % 16) continue;
            SCOPED_TRACE(name + " " + std::to_string(way));
            damage(name, way);
            game.restart();
            EXPECT_TRUE(game.findHome());
            EXPECT_EQ(CharaLib::readAllData().size(), charas);
        }
}
