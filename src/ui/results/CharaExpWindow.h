#pragma once

#include "records/chara/CharaLib.h"
#include "ui/results/GaugeExpResultLib.h"
#include "ui/thumbnails/CharaThum.h"

// A character with the experience that it gains, a bar that fills up by it, and the level that this gives.
class CharaExpWindow final : public Node {
public:
    static RefPtr<CharaExpWindow> create(const _CharaData& chara, int32_t gain, const CharaExpTable& table)
    {
        return make<CharaExpWindow>(chara, gain, table);
    }
    CharaExpWindow(const _CharaData& chara, int32_t gain, const CharaExpTable& table);

    GaugeExpResultLib* bar() const { return m_bar; }

private:
    // The level rises whenever the bar begins anew.
    void update();

    int m_before, m_after;
    // As it is shown.
    CharaThum m_chara;
    Node *m_thumbnail, *m_level;
    GaugeExpResultLib* m_bar;
};
