#pragma once

#include "growth/GrowthShow.h"

// Whether the awakening has succeeded, and what the one who has awakened can do now.
class ArousalAnimScene final : public GrowthShow {
public:
    // The one to be awakened comes first.
    ArousalAnimScene(const std::vector<_CharaData>& charas, bool hasSucceeded, std::string ability);

private:
    void played() override;

    bool m_hasSucceeded;
    std::string m_ability;
};
