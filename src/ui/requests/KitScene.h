#pragma once

#include "publisher/cObjectManager.h"
#include "ui/requests/RequestScene.h"

// A request scene that also asks the publisher's kit, in the place of a request to the game server:
//
//     return {[this] { return battle(); }, [this] { return products(); }};
class KitScene : public RequestScene {
protected:
    using RequestScene::RequestScene;

    // Whoever hears the answer goes on, or fails. A kit that sends nothing fails with the code.
    using Hear = std::function<void(const Vantrel::Answer& answer)>;
    Request askKit(const Vantrel::Api& api, const Dictionary& values, int refused, Hear hear);
    // What the phone's store sells, for SettlementLib.
    Request products();

private:
    void waitForKit();

    const Vantrel::Api* m_asked = nullptr;
    Hear m_hear;
};
