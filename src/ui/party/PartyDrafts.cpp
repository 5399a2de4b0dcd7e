#include "ui/party/PartyDrafts.h"

#include "core/Connect.h"
#include "core/StillScene.h"
#include "records/chara/PartyLib.h"
#include "records/quest/ExploreLib.h"
#include "ui/requests/Ask.h"

namespace {

struct Draft {
    const char* path;
    bool (*exists)();
    Dictionary (*read)();
    bool (*drop)();
    // Whether the player who gives up has it sent the next time, though the server has surely not heard of
    // it. If the server may have, it is always sent again, so that both know the same.
    bool isKept;
};
constexpr Draft Parties{"edit/set_party.php", PartyLib::isTempFile, PartyLib::readTempData,
                        PartyLib::dropTempData, true};
constexpr Draft Expeditions{"explore/set_party.php", ExploreLib::isTempFile, ExploreLib::readTempData,
                            ExploreLib::dropTempData, false};

void send(Layer& caller, const Draft& draft)
{
    if (!draft.exists()) return;
    ask(caller, {.request = {.path = draft.path,
                             .keys = draft.read(),
                             .parts = {"user_party", "user_explore"},
                             .read = [&draft](const Dictionary&) { return draft.drop(), true; },
                             .mayRepeat = true},
                 .giveUp = [&draft](Layer&, const Dictionary&) {
                     const Connect& client = Connect::get();
                     if (client.hasHeard() || (!draft.isKept && !client.isLost())) draft.drop();
                     Director::get().popToRoot();
                 }});
}

}  // namespace

void sendPartyDraft(Layer& caller)
{
    send(caller, Parties);
}

void sendExploreDraft(Layer& caller)
{
    send(caller, Expeditions);
}

RefPtr<Action> sendDrafts(Layer& caller)
{
    return Actions::sequence({StillScene::step([&caller] { sendPartyDraft(caller); }),
                              StillScene::step([&caller] { sendExploreDraft(caller); })});
}
