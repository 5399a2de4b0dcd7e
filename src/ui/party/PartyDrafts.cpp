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
    // Whether it is sent the next time when the server has not heard of it and the player gives up. Without
    // that, a lost answer leads to the title, and the login tells how things are.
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
                             .mayRepeat = draft.isKept},
                 .giveUp = [&draft](Layer&, const Dictionary&) {
                     if (Connect::get().hasHeard() || !draft.isKept) draft.drop();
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
