#pragma once

#include <array>

#include "engine/nodes/Layer.h"
#include "engine/nodes/Sprite.h"
#include "records/chara/CharaLib.h"

// The abilities of a character, one icon below the other. A finger on one shows what it does, and when it can
// be released. It stands by the middle of the first icon.
class AbilityIconLib : public Layer {
public:
    static RefPtr<AbilityIconLib> create(const _CharaData& chara) { return make<AbilityIconLib>(chara); }
    explicit AbilityIconLib(const _CharaData& chara);

    enum class State { Released, Releasable, Locked };
    static RefPtr<Sprite> makeIcon(int type, State state);
    static RefPtr<Node> makeDetailFrame(const std::string& detail, const std::string& note = "");

    bool takesTouch(const Touch& touch) const override { return abilityAt(touch); }
    void touchBegan(const Touch& touch) override { abilityAt(touch)->detail->setVisible(true); }
    void touchEnded(const Touch&) override { hideDetails(); }
    void touchCancelled(const Touch&) override { hideDetails(); }

private:
    struct Ability {
        Node* icon;
        Node* detail;
    };
    const Ability* abilityAt(const Touch& touch) const;
    void hideDetails();

    std::vector<Ability> m_abilities;
};
