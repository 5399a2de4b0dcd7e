#include "ui/PartyDrafts.h"

#include "engine/Director.h"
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
                 .next = Next::toRoot(),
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
