#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/StillScene.h"
#include "ui/PopupLib.h"

// A pop-up in a scene of its own: a frame in the middle, over a veil, over a still picture of whoever opens
// it. No, Cancel, Close and the back key take it away; what its other buttons do is its own.
//
//     // Asks before a friendship ends.
//     class FriendListCheckPopup final : public Popup {
//     public:
//         explicit FriendListCheckPopup(const _FriendData& friendData) : Popup(PopupLib::makeCheckFrame())
//         {
//             addLine("將解除好友。\n確定要繼續嗎？", 12, Black, 0);
//             addNoAndYes([this] { StillScene::push<FriendListUpdate>(*this, m_ownId); });
//         }
//     };
class Popup : public Layer {
protected:
    explicit Popup(RefPtr<Node> frame);

    Node* frame() const { return m_frame; }
    // A line, or several, by the place of its middle above or below that of the frame.
    Label* addLine(const std::string& text, float size, Color color, float aboveMiddle);
    // A question, and a red note so many points below it.
    void addQuestion(const std::string& question, const std::string& note, float size, float gap);

    // A button is off once it has acted, until the pop-up runs again with nothing over it. As a rule it is
    // silent while the back key is being answered.
    RefPtr<MenuItem> makeButton(RefPtr<Node> picture, std::function<void()> action);
    RefPtr<MenuItem> makeButton(const std::string& picture, std::function<void()> action)
    {
        return makeButton(Sprite::create(picture), std::move(action));
    }
    RefPtr<MenuItem> makeCancelButton(const std::string& picture = "Popup/Button/No.png");
    // What Yes does, with the sound of a decision.
    RefPtr<MenuItem> makeDecisionButton(const std::string& picture, std::function<void()> action);
    // Side by side around the middle of the frame's lower edge, 4 points from each other's half.
    Menu* addButtons(std::vector<RefPtr<MenuItem>> buttons, float fromBelow = 12);
    Menu* addNoAndYes(std::function<void()> yes);

    // Closes it, with the sound of going back.
    virtual void cancel();
    virtual bool isSilent() const;

private:
    void enablePressed();

    Node* m_frame;
    WeakPtr<MenuItem> m_pressed;
};
