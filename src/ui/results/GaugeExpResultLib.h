#pragma once

#include "engine/nodes/ProgressBar.h"

// A bar of experience that fills up on the result screens. From and to are per cent of a level; more than 100
// means that levels are gained, and the bar begins anew with each.
class GaugeExpResultLib : public Node {
public:
    // The player's own. Without seconds to run in there is none.
    static RefPtr<GaugeExpResultLib> create(float from, float to, float seconds);
    GaugeExpResultLib(RefPtr<Sprite> bar, float from, float to, float seconds);

    // What was there at the beginning, in another colour until a level is gained.
    void coverOld(RefPtr<Sprite> cover);

    // Ends it at the next frame.
    void setSkipFlg() { m_isSkipped = true; }
    bool getEndFlg() const { return m_hasEnded; }
    // How many levels have been gained.
    int getMaxCnt() const { return static_cast<int>(m_now / 100); }
    float percent() const { return m_bar->percent(); }

private:
    void update(float seconds);

    ProgressBar* m_bar;
    Node* m_old = nullptr;
    float m_now;
    float m_end;
    float m_perSecond;
    bool m_isSkipped = false;
    bool m_hasEnded = false;
};

// That of a character, in its own size.
namespace GaugeCharaExpResultLib {

enum class Look { Purple, Aqua, PurpleAfterAqua };
RefPtr<GaugeExpResultLib> create(float from, float to, Size size, Look look, float seconds);

}  // namespace GaugeCharaExpResultLib
