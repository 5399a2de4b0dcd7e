#pragma once

#include "engine/nodes/Menu.h"
#include "engine/nodes/Sprite.h"
#include "records/things/TreasureLib.h"

// The bar above a battle: the chests won so far, the way to the pause, and the speed. It stands by its
// middle.
class BattleHeaderLib final : public Layer {
public:
    // The back key pauses too. Without a speed to choose its button is not there.
    static RefPtr<BattleHeaderLib> create(const TreasureLib::Counts& chests, std::function<void()> pause = {},
                                          std::function<void(bool isFast)> speed = {})
    {
        return make<BattleHeaderLib>(chests, std::move(pause), std::move(speed));
    }
    BattleHeaderLib(const TreasureLib::Counts& chests, std::function<void()> pause,
                    std::function<void(bool isFast)> speed);

    // A kind of chest, 1 to 3.
    void updateTreasure(int kind, int count);
    void initSpeed() { showSpeed(false); }
    void setEnabled(bool enabled);

private:
    void pause();
    void changeSpeed();
    void showSpeed(bool isFast);

    std::function<void()> m_pause;
    std::function<void(bool isFast)> m_speed;
    Sprite* m_head;
    std::array<Node*, 3> m_chests{};
    MenuItem *m_pauseButton, *m_speedButton;
    bool m_isFast = false;
};
