#pragma once

#include "growth/GrowthScreen.h"
#include "records/chara/ArousalLib.h"

// Awakens a hidden ability of a character. The more the materials are worth, the likelier it succeeds.
class ArousalScene final : public GrowthScreen {
public:
    ArousalScene();

private:
    std::vector<_DetailData> collectCharas() override;
    Standing standing(const _CharaData& chara) const override;
    Questions questions() const override;
    void baseChosen(uint32_t u_id) override { ArousalLib::writeBaseCharaUid(u_id); }
    void count() override;
    int64_t price() const override { return ArousalLib::getPrice(m_costs, base()); }
    std::vector<RefPtr<Node>> baseNotes() const override;
    std::vector<RefPtr<Node>> startNotes() const override;
    void start() override;
    void awaken(Layer& popup);

    std::vector<_ArousalData> m_costs = ArousalLib::readData();
    std::vector<_ArousalMaterialData> m_points = ArousalLib::readMaterialData();
};
