#pragma once

#include <vector>

#include "engine/nodes/Animation.h"
#include "records/things/RewardLib.h"

// What was found, in chests that open by themselves, four in a row. It hangs from its upper left corner, as
// large as its content size; empty places show how much more there could have been.
class TreasureGrid final : public Node, public AnimationListener {
public:
    struct Chest {
        RewardData reward;
        bool isNew = false;
    };
    static RefPtr<TreasureGrid> create(const std::vector<Chest>& chests, int places)
    {
        return make<TreasureGrid>(chests, places);
    }
    TreasureGrid(const std::vector<Chest>& chests, int places);
    // Money and points come without one.
    static bool hasChest(int8_t kind);

    // Whether the player has seen something, or there is nothing to see.
    bool hasOpened() const { return m_hasOpened; }
    void openAll();

    void animationEnded(int id, const std::string& section) override;

private:
    std::vector<Animation*> m_chests;
    bool m_hasOpened;
};
