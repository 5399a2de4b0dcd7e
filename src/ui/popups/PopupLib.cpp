/*
 * Builds the bodies of pop-ups: frames with a ribbon that zoom in, the lines between ribbon and
 * buttons, and the messages for errors. The text for a failed request is looked up by its code in
 * one table, which has a long and a simple wording; a code without an entry gets a general one.
 * The error bodies hand the callback to buttons that carry tags, by which it can tell what was
 * pressed.
 */
#include "ui/popups/PopupLib.h"

#include <algorithm>

#include "core/DefineLib.h"
#include "engine/data/Fill.h"
#include "engine/Director.h"
#include "engine/nodes/Action.h"
#include "ui/Place.h"

namespace {

// In the order of PopupLib::Frame, whose value is the index: Medium is 2 and loads
// Popup/BG/Medium.png. A new frame needs its name at the same place in both.
constexpr const char* FramePictures[] = {"Normal", "Small", "Medium", "MediumNormal", "LongMedium", "Big"};

// What goes wrong is told at length, or more simply where the player can only go back.
struct CodeMessage {
    int code;
    const char* format;
    // Falls back on the long wording when an entry gives only two values. Each wording holds one
    // %d for the code.
    const char* simple = format;
};

constexpr const char* BadData =
    "訊息代號：%d\n【資料錯誤】\n請稍後再嘗試，若因此無法\n進行遊戲，請聯絡客服人員";
constexpr const char* NotBegun = "訊息代號：%d\n【資料初始化失敗】\n請檢查目前網路狀態\n並且稍後再嘗試";
constexpr const char* NoServer = "訊息代號：%d\n【無法連線伺服器】\n請檢查目前網路狀態\n並且稍後再嘗試";
// Stands outside the table, so its code of 0 is never searched for, and before it, since an entry
// borrows its wording.
constexpr CodeMessage Other{0, "發生通訊錯誤。\n(錯誤代碼：%d)\n請稍待片刻後再重新進行嘗試。",
                            "訊息代號：%d\n【網路連線有異常】\n請檢查目前網路狀態\n"};
constexpr CodeMessage ConnectMessages[] = {
    {101, "訊息代號：%d\n【您的行動值不足】\n請稍後再嘗試"},
    {302, "訊息代號：%d\n【隊伍尚在探索中】\n請稍後再嘗試"},
    {87871, NotBegun},
    {87876, NoServer},
    {89891, Other.format, NotBegun},
    {PopupLib::NotWritten, "訊息代號：%d\n【無法儲存資料】\n請確認手機的剩餘空間\n並且稍後再嘗試"},
    {-5, BadData},
    {-4, BadData},
    {-3, BadData},
    {-2, "訊息代號：%d\n【網路連線錯誤】\n請檢查目前網路狀態\n並且稍後再嘗試", NoServer},
    {-1, "訊息代號：%d\n【連線失敗或逾時】\n請檢查目前網路狀態\n並且稍後再嘗試",
     "訊息代號：%d\n【網路連線逾時】\n請檢查目前網路狀態\n並且稍後再嘗試"},
};

const CodeMessage& messageOf(int code)
{
    const auto* found = std::ranges::find(ConnectMessages, code, &CodeMessage::code);
    return found != std::end(ConnectMessages) ? *found : Other;
}

void addButton(Node& frame, RefPtr<MenuItem> button, float x)
{
    constexpr float FromBelow = 12;
    placeButton(frame, button, {x, button->height() + FromBelow});
}

// Close has the same value as GiveUp, so a callback that checks for GiveUp also answers this
// button.
void addCloseButton(Node& frame, MenuItem::Callback callback,
                    const std::string& picture = PopupLib::ClosePicture)
{
    addButton(frame, PopupLib::makeButton(picture, PopupLib::Close, std::move(callback)), frame.width() / 2);
}

}  // namespace

RefPtr<Sprite> PopupLib::makeFrame(Frame frame)
{
    return Sprite::create("Popup/BG/" + std::string(FramePictures[static_cast<size_t>(frame)]) + ".png");
}

RefPtr<Sprite> PopupLib::makeRibbon(const std::string& caption, Color color)
{
    auto ribbon = Sprite::create("Popup/Ribbon/Ribbon.png");
    auto text = makeText(caption, 20, color);
    text->setShadow({0, -1}, 0.8f, 1);
    text->setPosition(ribbon->width() / 2, ribbon->height() / 2 + text->height() / 2);
    ribbon->addChild(std::move(text));
    return ribbon;
}

RefPtr<Sprite> PopupLib::makeCongratulationRibbon()
{
    return Sprite::create("Popup/Ribbon/Congratulation.png");
}

RefPtr<Sprite> PopupLib::open(Frame kind, RefPtr<Sprite> ribbon)
{
    constexpr float FromTop = 16;
    auto frame = makeFrame(kind);
    // On low screens the largest ones shrink, so that the ribbon stays whole.
    float height = frame->height();
    if (ribbon) {
        // The ribbon's middle lies 16 below the frame's upper edge, so one 80 high stands out by
        // 24. The frame is scaled about its middle, so that counts on both sides: a frame of 600
        // needs 648, and a screen 540 high scales it to about 0.83.
        height += std::max(0.0f, ribbon->height() - 2 * FromTop);
        ribbon->setPosition(frame->width() / 2, frame->height() - FromTop);
    }
    frame->addChild(std::move(ribbon));
    frame->setScale(0.1f);
    frame->run(Actions::scaleTo(0.25f, std::min(1.0f, Director::get().winSize().height / height)));
    return frame;
}

void PopupLib::addLines(Node& frame, RefPtr<Node> lines, float bottom)
{
    constexpr float Head = 46;
    const Size room{frame.width() - 2 * Edge, frame.height() - Head - bottom};
    lines->setScale(std::min({1.0f, room.width / lines->width(), room.height / lines->height()}));
    placeMiddle(frame, std::move(lines), {frame.width() / 2, bottom + room.height / 2});
}

RefPtr<MenuItem> PopupLib::makeButton(const std::string& picture, int tag, MenuItem::Callback callback)
{
    auto button = MenuItem::create(picture, std::move(callback));
    button->setTag(tag);
    return button;
}

RefPtr<Node> PopupLib::makeSimpleError(const std::string& text, MenuItem::Callback callback, float fontSize,
                                       Color color)
{
    auto frame = makeCheckFrame();
    auto label = makeText(text.empty() ? "發生錯誤。\n請稍待片刻後再重新進行嘗試。" : text, fontSize, color);
    label->setPosition(frame->contentSize().middle());
    frame->addChild(std::move(label));
    addCloseButton(*frame, std::move(callback));
    return frame;
}

RefPtr<Node> PopupLib::makeAttenError(const std::string& text, const std::string& note,
                                      MenuItem::Callback callback, const std::string& button)
{
    auto frame = makeCheckFrame();
    auto breaks = std::count(text.begin(), text.end(), '\n') + std::count(note.begin(), note.end(), '\n');
    Label* message = frame->addChild(makeText(text, 12, Black));
    // Raised by half its height for each line break in the two texts together: with none it stands
    // in the middle, with one its lower edge does. The note follows 2 below it.
    message->setPosition(frame->width() / 2,
                         frame->height() / 2 + message->height() / 2 * static_cast<float>(breaks));
    Label* below = frame->addChild(makeText(note, 12, Red));
    below->setPosition(frame->width() / 2,
                       message->position().y - message->height() / 2 - 2 - below->height() / 2);
    addCloseButton(*frame, std::move(callback), button);
    return frame;
}

void PopupLib::awaitReader(Node& buttons, float seconds)
{
    buttons.setVisible(false);
    buttons.once(&Node::show, seconds);
}

RefPtr<Node> PopupLib::makeConnectError(int code, MenuItem::Callback callback)
{
    auto frame = makeCheckFrame();
    Label* message = frame->addChild(makeText(createConnectErrorMessage(code), 15, Black));
    float middle = frame->width() / 2;
    message->setPosition(middle, frame->height() / 2 + message->height() / 2);
    // The callback is copied for the first button and moved into the second, so the order matters.
    // Both call the same code, and only the tags tell them apart.
    auto giveUp = makeButton("Popup/Button/Giveup.png", GiveUp, callback);
    auto retry = makeButton("Popup/Button/Retry.png", Retry, std::move(callback));
    float left = middle - giveUp->width() / 2 - 2, right = middle + retry->width() / 2 + 2;
    addButton(*frame, std::move(giveUp), left);
    addButton(*frame, std::move(retry), right);
    return frame;
}

// While the definitions hold 0 for the code of a moved account, every code gets the text about
// failed initialisation. That test must come first, or a code of 0 would pass for a moved account.
std::string PopupLib::createConnectErrorMessage(int code)
{
    int16_t moved = define().DEF_RETURN_CODE_USER_AGENT_ERROR;
    if (moved == 0) return "資料初始化失敗\n請檢查目前網路狀態\n並且確認可以正常連線網路";
    if (code == moved) return "已經進行繼承時\n請在完成繼承的設備上遊玩。";
    return fill(messageOf(code).format, code);
}

std::string PopupLib::createSimpleErrorMessage(int code)
{
    return fill(messageOf(code).simple, code);
}
