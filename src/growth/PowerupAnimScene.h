#pragma once

#include "growth/GrowthBar.h"
#include "growth/GrowthShow.h"

// The one who has grown jumps while its experience runs up, and then tells what it has gained.
class PowerupAnimScene final : public GrowthShow {
public:
    // The one who grows comes first. The totals are those with which the levels 1 and up end.
    PowerupAnimScene(const std::vector<_CharaData>& charas, const _PowerupResultData& result,
                     std::vector<int32_t> totals);

private:
    void grown() override;
    void played() override;
    void animationEnded(int id, const std::string& section) override;
    void announce(const char* section);
    void announceBreak();
    std::vector<Block> makeResult() const;

    _PowerupResultData m_result;
    std::vector<int32_t> m_totals;
    // Breaks of the level limit still to be told.
    int m_breaks;
    GrowthBar* m_bar;
    Animation* m_banner;
};
