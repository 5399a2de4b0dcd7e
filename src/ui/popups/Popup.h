#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/Routes.h"
#include "core/StillScene.h"
#include "ui/Column.h"
#include "ui/popups/PopupLib.h"

class Popup;

// What a button does. It gets its pop-up, over which the next scene can open, or which it closes.
using PopupAction = std::function<void(Popup&)>;

struct PopupButton {
    PopupButton(const std::string& picture, PopupAction action = nullptr,
                const char* sound = "SE/All/ContentDecision.wav")
        : PopupButton(Sprite::create(picture), std::move(action), sound)
    {
    }
    PopupButton(RefPtr<Node> face, PopupAction action, const char* sound = "SE/All/ContentDecision.wav")
        : face(std::move(face)), action(std::move(action)), sound(sound)
    {
    }

    RefPtr<Node> face;
    // Without one the pop-up closes, as by the back key.
    PopupAction action;
    const char* sound;
    bool isOff = false;
    // Stays off once it has acted, also when nothing came of it.
    bool actsOnce = false;
};

// What Yes costs. A player who holds less is asked whether to get more, and Yes leads to where that is done.
struct Price {
    int64_t needed = 0;
    int64_t held = 0;
    // What is paid with.
    std::string name;
    // The premium currency's page unless given.
    Routes::Screen shop;

    bool isShort() const { return held < needed; }
    // Goes into the pop-up's lines: the question as given, or the one about the shortage.
    std::string question(const std::string& question) const;

    // In premium currency.
    static Price lomix(int64_t needed);
};

struct PopupContent {
    RefPtr<Node> frame = PopupLib::makeCheckFrame();
    // One below the other, in the middle of the room that the frame leaves. They shrink when they need more.
    std::vector<Block> lines;
    // With it the buttons are No and Yes, without it there is Close.
    PopupAction yes;
    bool yesActsOnce = false;
    Price price;
    // Why the answer can only be No: a red line, and no Yes.
    std::string refusal;
    // When the player closes the pop-up by a button or the back key.
    PopupAction closed;
    // The one way on, as from a request that is done: a Next button leads there, and so does the back key.
    PopupAction next;
    // A touch that no button takes may close it as well: one beside the frame, or any.
    enum class Closing { ByButtons, BesideFrame, ByTouch } closing = Closing::ByButtons;
    // In place of the above: side by side as far as there is room, then one row below the other.
    std::vector<PopupButton> buttons;
    // Seconds without a touch before there are several.
    float buttonsAfter = 0.5f;
};

// Opens a pop-up over its caller, who hears the answer. Nothing is called once the caller has gone.
//
//     // Asks before a friendship ends.
//     showPopup(*this, {.lines = {"將解除好友。\n確定要繼續嗎？"},
//                       .yes = [id](Popup& popup) {
//                           ask(popup, {.request = {"friend/remove_friend.php", {{"friend_id", id}}}});
//                       }});
//
//     // Asks before a pack is bought, or leads to the shop.
//     const Price price = Price::lomix(pack.price);
//     showPopup(*this, {.lines = {price.question(fill("購買%s。\n確定要繼續嗎？", pack.name))},
//                       .yes = [this](Popup& popup) { buy(popup); },
//                       .price = price});
void showPopup(Layer& caller, PopupContent content);
// The same as a scene to be pushed, for routes.
RefPtr<Scene> popupOver(Layer& caller, PopupContent content);

// Asks once more before something that the player has typed is sent.
PopupContent typedText(const std::string& heading, const std::string& typed, PopupAction send);

// A pop-up in a scene of its own: a frame in the middle, over a veil, over a still picture of whoever opens
// it. Classes are for those with a life of their own; for all others there is showPopup.
class Popup : public Layer {
public:
    explicit Popup(PopupContent content);

    // Without a sound.
    void close();

    bool takesTouch(const Touch& touch) const override;
    void touchBegan(const Touch& touch) override;

protected:
    // Closes it, with the sound of going back.
    virtual void cancel();

private:
    RefPtr<MenuItem> makeButton(PopupButton button);
    float addButtons(std::vector<PopupButton> buttons);
    void enablePressed();

    Node* m_frame;
    Node* m_buttons;
    PopupContent::Closing m_closing;
    float m_buttonsAfter;
    PopupAction m_closed;
    WeakPtr<MenuItem> m_pressed;
};
