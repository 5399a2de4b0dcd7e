/*
 * Damages some of the downloaded pictures and films on disk, has each damaged one looked for once,
 * and expects the next login to bring the folder back byte for byte. filesOf keeps the contents
 * from before the damage, and that one map drives both the damage and the comparison at the end.
 */
#include <filesystem>
#include <map>

#include "engine/data/Files.h"
#include "engine/drawing/Texture.h"
#include "engine/Missing.h"
#include "engine/nodes/Film.h"
#include "tests/Game.h"

namespace {

std::map<std::string, std::string> filesOf(const std::string& folder)
{
    std::map<std::string, std::string> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(Files::writableFolder() + folder))
        if (entry.is_regular_file()) files[entry.path()] = Files::read(entry.path()).value();
    return files;
}

}  // namespace

// Each is looked for once, as by the screen that shows it, and the next login brings it again.
TEST(DamagedDownloads, ComeAgainOnceTheyWereMissed)
{
    Game game(Game::Draws::Pictures);
    game.comeHome();
    // Drawing takes its time: other ones with each seed.
    auto turn = size_t(testing::UnitTest::GetInstance()->random_seed());
    for (const char* folder : {"img", "motion"}) {
        const auto whole = filesOf(folder);
        EXPECT_GT(whole.size(), 20u);
        for (const auto& [path, bytes] : whole) {
            const bool isPicture = path.ends_with(".png");
            if (!isPicture && !path.ends_with(".sam")) continue;
            const std::string damages[] = {"", "\xff<plist>\x01", bytes.substr(0, bytes.size() / 2)};
            // Four of every 40 are harmed: a turn of 80 empties the file, 81 writes junk, 82
            // halves it, 83 removes it, and 84 to 119 are left whole. The count runs on into the
            // second folder.
            const size_t damage = turn++ % 40;
            if (damage > 3) continue;
            damage < 3 ? Files::write(path, damages[damage]) : Files::remove(path);
            Texture::drop(path);
            Film::dropAll();
            isPicture ? void(Texture::load(path)) : void(Film::load(path));
        }
        Missing::forget();
        game.restart();
        game.comeHome();
        for (const auto& [path, bytes] : whole) EXPECT_TRUE(Files::read(path) == bytes) << path;
    }
}
