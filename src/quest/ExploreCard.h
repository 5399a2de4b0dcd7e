#pragma once

#include <functional>

#include "engine/nodes/Node.h"
#include "records/quest/ExploreLib.h"

// An expedition party as the list shows it: who is in it, where it is, and what can be done about it. It sees
// by itself when the party has come back.
class ExploreCard final : public Node {
public:
    enum class State { Locked, Home, Away, Back, Count };
    static State stateOf(const _ExplorePartyData& party);

    struct Answers {
        // Sends the party out, hurries it, or collects what it has brought.
        std::function<void(const _ExplorePartyData& party, State state)> pressed;
        std::function<void(const _ExplorePartyData& party)> cancelled;
        std::function<void(const _ExplorePartyData& party, int place)> member;
    };
    static RefPtr<ExploreCard> create(const _ExplorePartyData& party, Answers answers)
    {
        return make<ExploreCard>(party, std::move(answers));
    }
    ExploreCard(const _ExplorePartyData& party, Answers answers);

private:
    void build();
    void watch();
    void addTime(Node& window);
    void addButtons(Node& frame, Point corner);

    _ExplorePartyData m_party;
    Answers m_answers;
    State m_state;
};
