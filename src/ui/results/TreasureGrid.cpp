/*
 * Sets out up to 16 places in rows of four and walks their chests through Start, Open and Stop.
 * The constructor plays Start; animationEnded answers the end of Start with Open and the end of
 * Open with Stop. A chest's tag is its index in m_chests, which leads the callback back to it.
 * m_hasOpened turns true with the first chest to finish Open, or at once by openAll.
 */
#include "ui/results/TreasureGrid.h"

#include <algorithm>
#include <array>

#include "core/DefineLib.h"
#include "ui/Place.h"
#include "ui/results/TreasureAnimLib.h"

TreasureGrid::TreasureGrid(const std::vector<Chest>& chests, int places)
{
    constexpr int Columns = 4, MostPlaces = 16;
    places = std::clamp(places, 0, MostPlaces);
    for (int place = 0; place < places; ++place) {
        auto none = Sprite::create("All/Reward/NoneTreasure.png");
        // Six places give a width of 4 columns and a height of (6 + 3) / 4 = 2 rows.
        setContentSize({(none->width() + 2) * static_cast<float>(std::min(places, Columns)),
                        (none->height() - 2) * static_cast<float>((places + Columns - 1) / Columns)});
        // y falls below 0 because the grid hangs down: place 5 lies in column 1, row 1.
        const Point middle{(none->width() + 2) * static_cast<float>(place % Columns) + none->width() / 2,
                           -(none->height() - 2) * static_cast<float>(place / Columns) - none->height() / 2};
        if (place >= static_cast<int>(chests.size()) || !hasChest(chests[place].reward.kind)) {
            placeMiddle(*this, std::move(none), middle);
            continue;
        }
        const auto& [reward, isNew] = chests[place];
        // The tag counts chests, not places, so it must be taken before the push_back.
        auto chest = TreasureAnimLib::create(reward, isNew, static_cast<int>(m_chests.size()), this);
        m_chests.push_back(chest.get());
        // Whoever opens may cover those around it.
        chest->setPosition(middle);
        addChild(std::move(chest), 1);
        m_chests.back()->play(TreasureAnimLib::Start);
    }
    m_hasOpened = m_chests.empty();
}

bool TreasureGrid::hasChest(int8_t kind)
{
    const _Define& d = define();
    return std::ranges::count(std::array{d.DEF_REWARD_KIND_CHARA, d.DEF_REWARD_KIND_WEAPON,
                                         d.DEF_REWARD_KIND_MATERIAL, d.DEF_REWARD_KIND_ITEM},
                              kind) > 0;
}

void TreasureGrid::animationEnded(int id, const std::string& section)
{
    Animation* chest = m_chests[static_cast<size_t>(id)];
    if (section == TreasureAnimLib::Start) return chest->play(TreasureAnimLib::Open);
    if (section != TreasureAnimLib::Open) return;
    chest->play(TreasureAnimLib::Stop, true);
    m_hasOpened = true;
}

void TreasureGrid::openAll()
{
    for (Animation* chest : m_chests) chest->play(TreasureAnimLib::Stop, true);
    m_hasOpened = true;
}
