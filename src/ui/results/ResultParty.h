#pragma once

#include "engine/nodes/Animation.h"

class CharaAnimLib;

// The characters of a party, who walk along the lower edge of the screen that tells its result. Whoever gains
// a level jumps from then on.
class ResultParty final : public Node, public AnimationListener {
public:
    struct Member {
        int32_t motion_id;
        uint32_t chara_id, weapon_id;
        int32_t effect = 0;
    };
    // The jingle sounds for each who has gained a level.
    static RefPtr<ResultParty> create(const std::vector<Member>& members, const std::string& jingle = "")
    {
        return make<ResultParty>(members, jingle);
    }
    ResultParty(const std::vector<Member>& members, const std::string& jingle);

    // Where a sign that asks for a tap stands above them.
    static constexpr float SignY = 119;
    // Windows stand a little above the middle of the screen.
    static constexpr float Raised = 32;
    // So far above the middle, and always above the sign. On low screens a page shrinks.
    static Node* placePage(Node& screen, RefPtr<Node> page, float raised);

    // Once for each.
    void levelUp(size_t member);
    // All others jump as well.
    void jump();

    void animationEnded(int id, const std::string& section) override;

private:
    struct Walker {
        CharaAnimLib* figure;
        Animation* sign;
        bool hasJumped = false;
    };
    bool jump(Walker& walker);

    std::vector<Walker> m_walkers;
    std::string m_jingle;
};
