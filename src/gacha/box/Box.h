#pragma once

#include "records/event/EventLib.h"
#include "records/shop/DrawOffer.h"

struct BoxFamily;

// An event's box of prizes, as it stands.
struct Box : EventGachaViewData {
    // In reset_flg.
    enum State { Empty = 1, Refillable = 2 };

    const BoxFamily* family = nullptr;
    // The event is over, and the box still open.
    bool isAfter = false;

    bool isEmpty() const { return reset_flg & Empty; }
    // An empty one always, others when what they are drawn for is out.
    bool canBeRefilled() const { return reset_flg & (Empty | Refillable); }

    // What the button for one draw gives, and that for several. A nearly empty box gives all that is left.
    DrawOffer one() const { return {num, price}; }
    DrawOffer several() const;
    // What several are when the player has chosen them: as many as there are points for.
    DrawOffer affordable() const;

private:
    DrawOffer orRest(const DrawOffer& offer) const;
};
