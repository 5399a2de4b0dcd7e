/*
 * Sends three of the tutorial's reports through one helper, which sets the same options on each
 * and leads to the title when the player gives up. Each report names the records it wants back and
 * what comes next.
 */
#include "tutorial/TutorialRequests.h"

#include "core/Ads.h"
#include "engine/data/Fill.h"
#include "engine/Director.h"
#include "records/chara/PartyLib.h"
#include "tutorial/TutorialLib.h"
#include "ui/requests/Ask.h"
#include "ui/WaitSceneChange.h"

namespace {

// Done twice, each is the same as done once.
void send(Layer& caller, Request request, Next next)
{
    request.checksLogin = false;
    request.mayRepeat = true;
    request.report = Request::Report::None;
    ask(caller, {.request = std::move(request), .next = std::move(next), .giveUp = Routes::Screen([] {
                                                                             return routes().title();
                                                                         })});
}

Next::Act tellStory(int step)
{
    // The step is copied, as the callback outlives this call. Pushed scenes are popped before the
    // fade, so that none is left beneath the story.
    return [step](Layer&, const Dictionary&) {
        Director::get().popToRoot();
        Director::get().fadeTo(routes().tutorialStory(step), TutorialLib::_FADE_TIME);
    };
}

}  // namespace

void sendCompanion(Layer& caller, size_t answer)
{
    send(caller,
         {.path = "tutorial/set_chara.php",
          .keys = {{"select_idx", answer}},
          .parts = {"user_status", "user_party", "user_chara", "user_weapon"}},
         tellStory(3));
}

void sendFirstParty(Layer& caller, const _PartyData& party)
{
    Dictionary keys;
    // The server's keys count from 1 and the array from 0: chara_uid[0] is sent as chara_uid1.
    for (size_t i = 0; i < party.chara_uid.size(); ++i)
        keys.set(fill("chara_uid%d", i + 1), party.chara_uid[i]);
    send(caller, {.path = "tutorial/set_party.php", .keys = std::move(keys), .parts = {"user_party"}},
         tellStory(5));
}

void endTutorial(Layer& caller)
{
    send(caller, {.path = "tutorial/set_end.php", .parts = {"user_status"}},
         [](Layer& asking, const Dictionary&) {
             // Only this way on counts as completed; giving up leads to the title without it.
             Ads::sendTutorialCompleted();
             WaitSceneChange::change(asking, routes().login());
         });
}
