/*
 * Asks the publisher's kit as one turn among a scene's requests: the turn is held, a poll runs
 * each frame until the answer is there, and the listener then goes on or fails.
 */
#include "ui/requests/KitScene.h"

#include <utility>

#include "records/shop/SettlementLib.h"

namespace {

// Why there is no list of products.
enum Fault { NotAsked = 91911, NoAnswer, Refused };

}  // namespace

Request KitScene::askKit(const Vantrel::Api& api, const Dictionary& values, int refused, Hear hear)
{
    hold();
    if (!Vantrel::cObjectManager::get().send(api, values)) {
        fail(refused);
        return {};
    }
    m_asked = &api;
    m_hear = std::move(hear);
    everyFrame(&KitScene::waitForKit);
    return {};
}

void KitScene::waitForKit()
{
    const Vantrel::Answer& answer = Vantrel::cObjectManager::get().answer(*m_asked);
    if (answer.isWaiting()) return;
    stop(&KitScene::waitForKit);
    // Emptied before the call, so that a listener that asks the kit again can set the next one.
    std::exchange(m_hear, nullptr)(answer);
}

Request KitScene::products()
{
    return askKit(Vantrel::ProductID, {}, NotAsked, [this](const Vantrel::Answer& answer) {
        if (!answer.isSuccess()) return fail(answer.isSilent() ? NoAnswer : Refused);
        SettlementLib::setSettlementData(answer.values.array("data"));
        goOn();
    });
}
