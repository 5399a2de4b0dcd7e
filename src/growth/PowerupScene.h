#pragma once

#include "growth/GrowthScreen.h"
#include "records/chara/PowerupLib.h"

// A character takes the experience of others, and those of its own kind let it grow beyond its last level.
class PowerupScene final : public GrowthScreen {
public:
    PowerupScene();

private:
    Standing standing(const _CharaData& chara) const override;
    bool glows(const _CharaData& chara) const override;
    void baseChosen(uint32_t u_id) override { PowerupLib::writeBaseCharaUid(u_id); }
    int64_t price() const override;
    int64_t gain() const override;
    std::vector<RefPtr<Node>> baseNotes() const override;
    std::vector<RefPtr<Node>> startNotes() const override;
    int breaks() const;
    void start() override;
    void grow(Layer& popup);

    _PowerupData m_prices = PowerupLib::readData();
};
