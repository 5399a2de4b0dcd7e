#pragma once

#include "records/chara/CharaLib.h"
#include "ui/results/GaugeExpResultLib.h"

// A character as it was, with the experience that it gains and a bar that fills up by it.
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
    int m_shown;
    Node* m_level;
    GaugeExpResultLib* m_bar;
};
