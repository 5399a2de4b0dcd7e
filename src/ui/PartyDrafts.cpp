/*
 * Sends party drafts as requests laid over the calling layer. Both kinds go out through one
 * function, and a draft is dropped when the reply is read or the player gives up. Only giving up
 * pops to the root scene here.
 */
#include "ui/PartyDrafts.h"

#include "core/StillScene.h"
#include "records/ExploreLib.h"
#include "records/PartyLib.h"
#include "ui/Ask.h"

namespace {

void send(Layer& caller, const char* path, const Dictionary& draft, bool (*drop)())
{
    ask(caller, {.request = {.path = path,
                             .keys = draft,
                             .parts = {"user_party", "user_explore"},
                             .read = [drop](const Dictionary&) { return drop(), true; }},
                 .giveUp = [drop](Layer&, const Dictionary&) {
                     drop();
                     Director::get().popToRoot();
                 }});
}

}  // namespace

void sendPartyDraft(Layer& caller)
{
    send(caller, "edit/set_party.php", PartyLib::readTempData(), PartyLib::dropTempData);
}

void sendExploreDraft(Layer& caller)
{
    send(caller, "explore/set_party.php", ExploreLib::readTempData(), ExploreLib::dropTempData);
}

RefPtr<Action> sendDrafts(Layer& caller)
{
    return Actions::sequence({StillScene::step([&caller] {
                                  // Asked when the step runs, not when the sequence is built, so a
                                  // draft that is gone by then sends nothing. The caller is held
                                  // by reference and has to outlive the sequence.
                                  if (PartyLib::isTempFile()) sendPartyDraft(caller);
                              }),
                              StillScene::step([&caller] {
                                  if (ExploreLib::isTempFile()) sendExploreDraft(caller);
                              })});
}
