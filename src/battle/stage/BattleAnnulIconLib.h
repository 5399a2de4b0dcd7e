#pragma once

#include <map>

#include "engine/nodes/Sprite.h"

// Shows by turns what a member is protected from.
class BattleAnnulIconLib final : public Sprite {
public:
    static RefPtr<BattleAnnulIconLib> create() { return make<BattleAnnulIconLib>(); }
    BattleAnnulIconLib();

    // How long each protection lasts, by the type of the skill that has given it.
    void update(const std::map<int32_t, int32_t>& protections);

private:
    void tick();

    std::vector<const char*> m_files;
    size_t m_index = 0;
    // Since it was shown or hidden.
    int m_frames = 0;
};
