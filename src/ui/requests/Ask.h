#pragma once

#include <optional>

#include "core/DefineLib.h"
#include "core/Routes.h"
#include "ui/popups/PopupLib.h"
#include "ui/requests/RequestScene.h"

// Where a request leads. An Act has to leave the asking scene, now or later, or the player stays there.
struct Next {
    using Act = std::function<void(Layer& asking, const Dictionary& reply)>;

    // Back to its caller.
    Next();
    // To a screen that takes the place of all others, through the standard transition.
    Next(Routes::Screen screen);
    Next(Act act) : act(std::move(act)) {}
    template <class Function>
    requires(std::is_invocable_v<Function, Layer&, const Dictionary&> ||
             std::is_invocable_r_v<RefPtr<Scene>, Function>) Next(Function function)
    {
        if constexpr (std::is_invocable_v<Function, Layer&, const Dictionary&>)
            act = std::move(function);
        else
            *this = Next(Routes::Screen(std::move(function)));
    }

    // The same at once, without a transition.
    static Next plainly(Routes::Screen screen);
    // Closes whatever stands over the bottom of the stack.
    static Next toRoot();
    // Where the server is asked for everything anew.
    static Next toTitle();

    Act act;
};

// What a request that needs no class of its own asks, and what comes of it.
struct Ask {
    Request request;
    // Once everything is stored and fetched.
    Next next;
    // Reply codes with a message of their own, and where its button leads: as a rule where Give up does. One
    // without a code is for all others.
    struct Message {
        int16_t _Define::*code;
        std::string text;
        // In red below it.
        std::string note = {};
        std::optional<Next> next = std::nullopt;
        // Of a message with a note.
        const char* button = PopupLib::ClosePicture;
    };
    std::vector<Message> messages;
    // For those who give up before the server has done anything.
    Next giveUp = Next::toRoot();
    // For those who do so after that, with something missing on the phone.
    Next giveUpAnswered = Next::toTitle();
    RequestLook look;
};

// Asks the game server over a still picture of the caller.
//
//     // The friendship ends.
//     ask(*this, {.request = {"friend/remove_friend.php", {{"friend_id", id}}, {"user_friend"}},
//                 .next = routes().friends});
void ask(Layer& caller, Ask what);
// The same as a scene to be pushed, for routes.
RefPtr<Scene> askOver(Layer& caller, Ask what);
// The same as a screen of its own, for routes.
RefPtr<Scene> askScene(Ask what);

// What may be wrong with a player's name.
std::vector<Ask::Message> nameMessages();
