#pragma once

#include "records/chara/DetailLib.h"
#include "ui/animations/CharaAnimLib.h"

// A character as large as it gets: it moves with its weapon, or stands in its portrait if it has one. It
// stands by its middle.
class CharaDetailImageLib final : public Node {
public:
    static RefPtr<CharaDetailImageLib> create(const _DetailData& pair)
    {
        return make<CharaDetailImageLib>(pair);
    }
    explicit CharaDetailImageLib(const _DetailData& pair);

    bool hasPortrait() const { return m_portrait; }
    void showPortrait(bool shown);

    // The next of its motions, round and round, or the one it stands still in.
    void changeMotion();
    void resetMotion();

private:
    static constexpr int Standing = -1;

    void play(int motion);

    CharaAnimLib* m_animation;
    Node* m_portrait = nullptr;
    // What it does when it strikes.
    std::string m_attack;
    int m_motion = Standing;
};
