#pragma once

#include <string>

#include "engine/nodes/Menu.h"
#include "ui/Text.h"

// The bodies of pop-ups: a frame, a ribbon at its upper edge, and the errors that all screens show alike.
namespace PopupLib {

enum class Frame { Normal, Small, Medium, MediumNormal, LongMedium, Big };
RefPtr<Sprite> makeFrame(Frame frame);

inline constexpr Color Cream{255, 225, 133};
inline constexpr Color Yellow{255, 255, 0};
inline constexpr const char* Check = "確認";
RefPtr<Sprite> makeRibbon(const std::string& caption, Color color = Cream);
RefPtr<Sprite> makeCongratulationRibbon();

// Puts a ribbon, or none, on a frame that opens with a short zoom.
RefPtr<Sprite> open(Frame frame, RefPtr<Sprite> ribbon);
inline RefPtr<Sprite> makeTitledFrame(const std::string& title, Frame frame = Frame::Normal)
{
    return open(frame, makeRibbon(title, title == Check ? Yellow : Cream));
}
inline RefPtr<Sprite> makeCheckFrame(Frame frame = Frame::Normal)
{
    return makeTitledFrame(Check, frame);
}

// What a frame keeps free at its sides and below.
inline constexpr float Edge = 18;
// Puts lines between the ribbon and what stands at the bottom, smaller where there are many.
void addLines(Node& frame, RefPtr<Node> lines, float bottom = Edge);

// A button that grows while it is pressed.
RefPtr<MenuItem> makeButton(const std::string& picture, int tag, MenuItem::Callback callback);

// The buttons of errors are told apart by these tags.
enum ErrorButton { Retry = 1, GiveUp = 2, Close = 2 };
// A message with a Close button. Without one it says that something went wrong.
RefPtr<Node> makeSimpleError(const std::string& text, MenuItem::Callback callback, float fontSize = 14,
                             Color color = Black);
// A message, a red note below it, and a button.
inline constexpr const char* ClosePicture = "Popup/Button/Close.png";
RefPtr<Node> makeAttenError(const std::string& text, const std::string& note, MenuItem::Callback callback,
                            const std::string& button = ClosePicture);
// Whoever taps twice, or hammers, has not answered the question that opens in between: its buttons come so
// many seconds after the last touch, with which this is called again.
void awaitReader(Node& buttons, float seconds = 0.5f);
// The code of a reply or a file for which the phone has no room. No server sends it.
inline constexpr int NotWritten = -6;
// What every request shows when it fails: what happened, Give up and Retry.
RefPtr<Node> makeConnectError(int code, MenuItem::Callback callback);
std::string createConnectErrorMessage(int code);
// For errors after which the player can only go back.
std::string createSimpleErrorMessage(int code);

}  // namespace PopupLib
