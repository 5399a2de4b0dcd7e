#pragma once

#include <functional>

#include "engine/nodes/Menu.h"
#include "engine/nodes/Scene.h"
#include "records/chara/DetailLib.h"
#include "ui/FingerHold.h"

// The members of a party side by side, as buttons for the screens that form parties. Whoever lays out the
// panel places them.
class PartyPlaces final : public Menu {
public:
    using Answer = std::function<void(int place)>;

    // The view is 1 for attack, 2 for hit points. A finger held on somebody is told by itself.
    static RefPtr<PartyPlaces> create(const std::vector<_DetailData>& members, int8_t view, int chosen,
                                      Answer tapped, Answer held)
    {
        return make<PartyPlaces>(members, view, chosen, std::move(tapped), std::move(held));
    }
    PartyPlaces(const std::vector<_DetailData>& members, int8_t view, int chosen, Answer tapped, Answer held);

    // A member, or one who may become one, with the bonus of a weapon of its own.
    static RefPtr<Node> makeThumbnail(const _DetailData& pair, int8_t view, bool isLocked = false);

private:
    void watchFinger();

    Answer m_held;
    FingerHold m_hold;
};

// The details of one of them, from where one leafs to all others who are there. To be pushed.
RefPtr<Scene> makeDetailsOf(const std::vector<_DetailData>& pairs, size_t index, bool isViewOnly = false);
