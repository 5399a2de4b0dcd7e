/*
 * Builds the pool of a draw from its texts of rates and featured characters, picks from it, and
 * describes its odds on a web page. Likelihood within a rarity is expressed by repetition: a
 * featured character stands in the list several times. Picking and describing use the same pool,
 * so a change to its weights shows in both. The page reads rates as parts of 1000, while pick goes
 * by their sum, so the two agree when the rates add up to 1000.
 */
#include "server/Draws.h"

#include <algorithm>
#include <cmath>

#include "core/Str.h"
#include "engine/data/Fill.h"

namespace server {

namespace {

// How much likelier the featured are than others of their rarity.
constexpr int Featured = 4;

// "3.25", without zeros at its end.
std::string percent(int64_t hundredths)
{
    // 350 becomes "3.50", then "3.5". The dot ends the loop, so 1000 becomes "10" and not "1".
    std::string text = fill("%d.%02d", hundredths / 100, hundredths % 100);
    while (text.back() == '0') text.pop_back();
    if (text.back() == '.') text.pop_back();
    return text;
}

}  // namespace

// A rate text of "3:700,4:300" makes two rarities; pairs with fewer than two numbers are skipped.
DrawPool::DrawPool(const World& world, const Dictionary& draw)
{
    const std::vector<int32_t> featured = Str::splitNumbers(draw.text("charas"), ",");
    for (const std::string& rate : Str::split(draw.text("rare_rate"), ",")) {
        const std::vector<int32_t> pair = Str::splitNumbers(rate, ":");
        if (pair.size() < 2) continue;
        Rarity rarity{pair[0], pair[1], {}};
        for (const auto& [id, chara] : world.table("charas")) {
            // Those without abilities only help others grow.
            if (chara.dictionary()->number("rare_id") != rarity.rare_id ||
                chara.dictionary()->text("abilities").empty())
                continue;
            const auto chara_id = uint32_t(toNumber(id));
            // The copies stand side by side, which describeDraw relies on to count them. One
            // featured among six others makes 10 entries, 4 of them its own.
            rarity.charas.insert(rarity.charas.end(),
                                 std::ranges::count(featured, int32_t(chara_id)) ? Featured : 1, chara_id);
        }
        m_rarities.push_back(std::move(rarity));
    }
}

uint32_t DrawPool::pick(Realm& realm) const
{
    // Subtracts rate after rate until the chance falls below 0. With rates of 700 and 300, a
    // chance of 750 leaves 50 after the first and goes negative at the second. 0 is no character:
    // it means that no rarity was hit.
    int32_t all = 0;
    for (const Rarity& rarity : m_rarities) all += rarity.rate;
    int32_t chance = realm.chance(all);
    for (const Rarity& rarity : m_rarities)
        if ((chance -= rarity.rate) < 0)
            return rarity.charas[size_t(realm.chance(int32_t(rarity.charas.size())))];
    return 0;
}

// A rarity that the draw does not have falls back to a pick from all of them.
uint32_t DrawPool::pick(Realm& realm, int32_t rare_id) const
{
    const auto rarity = std::ranges::find(m_rarities, rare_id, &Rarity::rare_id);
    if (rarity == m_rarities.end()) return pick(realm);
    return rarity->charas[size_t(realm.chance(int32_t(rarity->charas.size())))];
}

std::string describeDraw(const World& world, const Dictionary& draw)
{
    constexpr const char* Names[] = {"N", "HN", "R", "SR", "UR"};
    const DrawPool pool(world, draw);
    std::string text;
    for (const auto& [rare_id, rate, charas] : pool.rarities()) {
        text += ::fill("<h2>%s　%s％</h2>\n<ol>\n", Names[std::clamp(rare_id, 1, 5) - 1], percent(rate * 10));
        for (auto chara = charas.begin(); chara != charas.end();) {
            // Finds the end of the run of equal ids, whose length is the character's weight. At a
            // rate of 30, a run of 4 in 10 entries gives 120 hundredths, shown as 1.2, and a
            // single entry 0.3. Each is rounded by itself, so the sum may differ slightly from the
            // heading.
            const auto next =
                std::find_if(chara, charas.end(), [chara](uint32_t id) { return id != *chara; });
            text += ::fill("<li>%s%s　%s％</li>\n", next - chara > 1 ? "★ " : "",
                           world.record("charas", *chara).text("name"),
                           percent(std::lround(rate * 10.0 * double(next - chara) / double(charas.size()))));
            chara = next;
        }
        text += "</ol>\n";
    }
    return text;
}

}  // namespace server
