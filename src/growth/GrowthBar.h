#pragma once

#include <functional>
#include <vector>

#include "engine/nodes/Sprite.h"
#include "records/chara/PowerupLib.h"

// The experience of a character that has grown. The bar fills up level by level.
class GrowthBar final : public Sprite {
public:
    struct Listener {
        std::function<void()> levelGained;
        std::function<void()> filled;
    };
    // The totals with which the levels 1 and up end.
    static RefPtr<GrowthBar> create(const _PowerupResultData& result, std::vector<int32_t> totals,
                                    Listener listener)
    {
        return make<GrowthBar>(result, std::move(totals), std::move(listener));
    }
    GrowthBar(const _PowerupResultData& result, std::vector<int32_t> totals, Listener listener);

    void start() { everyFrame(&GrowthBar::fill); }
    // Shows the end.
    void finish();

private:
    void fill();
    int32_t endOf(int lv) const;
    void show();

    _PowerupResultData m_result;
    std::vector<int32_t> m_totals;
    Listener m_listener;
    int m_lv;
    int32_t m_exp;
    // Of those that the level takes.
    int m_frame = 0;
    Sprite* m_bar;
};
