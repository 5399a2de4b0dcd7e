#pragma once

#include "gacha/box/Box.h"
#include "gacha/DrawShow.h"

// The prizes that were drawn from a box, one after another.
class EventGachaAnimScene final : public DrawShow {
public:
    EventGachaAnimScene(const Box& box, std::vector<EventGachaResultData> prizes);

private:
    void reveal(size_t index) override;
    void hide() override;
    Block makeCard(size_t index) override;
    void next() override;

    Box m_box;
    std::vector<EventGachaResultData> m_prizes;
    // The one that is shown now, unless it is a character.
    Animation* m_prize = nullptr;
};
