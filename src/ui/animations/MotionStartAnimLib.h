#pragma once

#include <functional>
#include <vector>

#include "engine/nodes/Animation.h"
#include "engine/nodes/Layer.h"
#include "records/chara/DetailLib.h"

// The banner with which an expedition or a raid fight starts: the party runs across it. It stands by its
// centre, and stays when it has ended.
class MotionStartAnimLib final : public Node, public AnimationListener {
public:
    enum class Kind { Explore, Subdue, Assist };
    // Records without a character are left out.
    static RefPtr<MotionStartAnimLib> create(Kind kind, const std::vector<_DetailData>& party,
                                             std::function<void()> ended)
    {
        return make<MotionStartAnimLib>(kind, party, std::move(ended));
    }
    MotionStartAnimLib(Kind kind, const std::vector<_DetailData>& party, std::function<void()> ended);
    // The party sets out, over the request that was answered: its first member is heard, and then it goes on.
    static void depart(Layer& asking, Kind kind, const std::vector<_DetailData>& party,
                       std::function<void()> ended);

    void start();
    void stop();

    void animationEnded(int id, const std::string& section) override;

private:
    Animation* m_banner;
    std::vector<class CharaAnimLib*> m_runners;
    std::function<void()> m_ended;
};
