/*
 * Shows one page with three boxes: ways to send the player's number to others, a field for the
 * number of whoever invited the player, and some notes. The constructor reads the stored status
 * first, and the boxes are built from it, so the second one has a field only while no inviter is
 * recorded. Sending a number runs two requests in a row, one for the present and one for the
 * friendship, and then rebuilds the scene from the status as it is by then.
 */
#include "social/InvitationScene.h"

#include <algorithm>

#include "core/Ads.h"
#include "core/DefineLib.h"
#include "core/ObjCMyStd.h"
#include "core/Routes.h"
#include "core/ShareLib.h"
#include "core/Sound.h"
#include "core/UserLib.h"
#include "device/Device.h"
#include "engine/data/Fill.h"
#include "ui/LayoutLib.h"
#include "ui/Place.h"
#include "ui/popups/InputLib.h"
#include "ui/popups/Popup.h"
#include "ui/requests/Ask.h"
#include "ui/thumbnails/ItemThum.h"

namespace {

constexpr int LongestId = 9;
// One bit each, though share compares for equality and so handles one way at a time; a combined
// value would open none.
enum Way { Mail = 1, Facebook = 2, Line = 4 };

// A box grows with what stands in it.
RefPtr<Node> makeWindow(std::vector<Block> lines)
{
    constexpr float Margin = 14, Width = 611;
    auto column = makeColumn(lines, 2);
    // The width is given in pixels and converted, while the margin is already in points: a column
    // 100 high gives a window of 100 + 2 * 14 = 128.
    auto window = LayoutLib::makeWindow(LayoutLib::Window::BeigeFrame,
                                        Size{Pixels{Width, 0}.points().width, column->height() + 2 * Margin});
    const Point middle = window->contentSize().middle();
    placeMiddle(*window, std::move(column), middle);
    return window;
}

RefPtr<Sprite> makeLine()
{
    return Sprite::create("All/Line/SwordLine1.png");
}

// What is given, and for what.
Block makePresent(int item_id, int number, const std::vector<ColoredText>& reasons)
{
    auto window = LayoutLib::makeWindow(LayoutLib::Window::Brown, LayoutLib::BrownLong);
    const float height = window->height();
    auto thumbnail = ItemLib::makeThum(static_cast<uint32_t>(item_id));
    thumbnail->setScale(0.6f);
    // Where the text starts: 18 of margin, the thumbnail as scaled, 8 of gap. For a thumbnail 80
    // wide that is 18 + 48 + 8 = 74. The next line gets the picture's middle back out of x, 18 +
    // (74 - 26) / 2 = 42, because the thumbnail is being moved away in that same call.
    const float x = 18 + thumbnail->width() * 0.6f + 8;
    placeMiddle(*window, std::move(thumbnail), {18 + (x - 26) / 2, height / 2});
    std::vector<Block> lines{
        {fill("「%s」× %d", ItemLib::readData(static_cast<uint32_t>(item_id)).name, number), 12,
         InputLib::Ink}};
    for (const auto& [text, color] : reasons) lines.emplace_back(text, 8, color);
    auto text = makeColumn(lines, 1, Align::Left);
    // Centred in height by its lower corner: a text 40 high in a window of 60 starts at 10. It is
    // passed without a move, as its height is read in the same call.
    placeCorner(*window, text, {x, (height - text->height()) / 2});
    return window;
}

}  // namespace

InvitationScene::InvitationScene()
{
    constexpr float Gap = 8;
    const _UserStatus status = UserLib::readStatusData();
    // Both have to be set before the page is built: makeInvitation works out the places left from
    // m_invited, and makeThanks chooses its form by m_inviter.
    m_inviter = status.invite_own_id;
    m_invited = status.invite_cnt;
    addHeader();
    addFooter();
    addBackBar(ReturnLib::Length::Long, "FriendInviteLabel.png");

    std::vector<Block> notes;
    for (const char* note : {"・道具將發送到禮物盒", "・第21人以後只有接受招待的玩家能拿到禮物",
                             "・輸入朋友ID能獲得道具的機會只有一次", "・會自動對輸入ID的玩家送出好友申請"})
        notes.emplace_back(note, 9, InputLib::Ink);
    takeFromTop(Gap);
    addPage({makeInvitation(), makeThanks(),
             makeWindow({{"注意事項", 16, InputLib::Ink}, makeLine(), makeColumn(notes, 2, Align::Left)})},
            Gap);
}

RefPtr<Node> InvitationScene::makeInvitation()
{
    const _Define& d = define();
    std::vector<RefPtr<Node>> ways;
    // Wraps each button in a node of exactly its size, so that sideBySide can line the ways up
    // like any other nodes. The way is captured by value, because the handler runs long after this
    // function has returned.
    const auto addWay = [&](Way way, const char* picture) {
        auto button = MenuItem::create(picture, bind(this, [this, way] { share(way); }));
        auto place = Node::create();
        place->setContentSize(button->contentSize());
        place->setAnchor(0.5f, 0.5f);
        placeButton(*place, std::move(button), place->contentSize().middle());
        ways.push_back(std::move(place));
    };
    // Mail is offered everywhere, Facebook not on Android, and Line where it is installed, so the
    // row holds one to three buttons.
    addWay(Mail, "Menu/Friend/Mail.png");
    if (!Device::isAndroid()) addWay(Facebook, "Menu/Friend/Facebook.png");
    if (ObjCMyStd::isLineInstalled()) addWay(Line, "Menu/Friend/Line.png");
    // The number of places left never goes below zero: with a limit of 20 and 23 invited, max(0,
    // -3) shows 0.
    return makeWindow(
        {{"招待朋友獲得道具吧！！", 16, InputLib::Ink},
         makeLine(),
         makePresent(d.DEF_FRIEND_INVITE_ITEM_ID, d.DEF_FRIEND_INVITE_ITEM_NUM,
                     {{"輸入招待的玩家即可獲得禮物", InputLib::Ink}}),
         {"◎您的玩家ID", 12, InputLib::Ink},
         InputLib::makeField(std::to_string(::share().ownId)),
         makeLine(),
         {fill("剩餘可招待人數　%d人", std::max(0, d.DEF_FRIEND_INVITE_MAX - m_invited)), 14, InputLib::Ink},
         makeLine(),
         {sideBySide(ways, 16), 4}});
}

// It can be earned once.
RefPtr<Node> InvitationScene::makeThanks()
{
    const _Define& d = define();
    std::vector<ColoredText> reasons{{"輸入朋友的遊戲ID即可獲得禮物回饋", InputLib::Ink}};
    if (m_inviter) reasons.push_back({"已取得", Red});
    std::vector<Block> lines{
        {"輸入朋友的遊戲ID即可獲得道具！！", 16, InputLib::Ink},
        makeLine(),
        makePresent(d.DEF_FRIEND_INVITE_ACCEPT_ITEM_ID, d.DEF_FRIEND_INVITE_ACCEPT_ITEM_NUM, reasons)};
    // With an inviter recorded the box ends here. m_box and m_decision then stay null, which does
    // no harm, since the button that leads to send isn't made either.
    if (m_inviter) return makeWindow(std::move(lines));
    auto box = InputLib::makeBox("ID:", LongestId, Keyboard::Number);
    m_box = box.get();
    box->onEnded(bind(this, [this] {
        if (!m_box->text().empty()) m_decision->setEnabled(true);
    }));
    auto decision =
        MenuItem::create(Sprite::create("Popup/Button/Decision.png"), nullptr,
                         Sprite::create("Popup/Button/DecisionOff.png"), bind(this, &InvitationScene::send));
    // Comes on when an edit ends with some text, and isn't switched off again if the text is
    // deleted.
    decision->setEnabled(false);
    m_decision = decision.get();
    lines.emplace_back("◎朋友的遊戲ID", 12, InputLib::Ink);
    lines.emplace_back(std::move(box));
    lines.emplace_back(std::move(decision), 6);
    return makeWindow(std::move(lines));
}

void InvitationScene::share(int way)
{
    const _Define& d = define();
    // Reported at the tap, before another app opens, so it counts attempts and not messages that
    // were really sent.
    Ads::sendInviteCompleted();
    // The leading colons are needed: inside this class a plain share would find the method and not
    // the global function. The arguments follow the order of the placeholders, title, number, then
    // the two store links.
    const std::string text = fill(
        "一起來享受%s的樂趣吧！\n如果輸入招待碼，就能獲得超值道具喔！\n【招待碼】%d\n【iOS】%s【Android】%s",
        d.DEF_NAME_TITLE, ::share().ownId, d.DEF_URL_SHORT_APP_STORE, d.DEF_URL_SHORT_GOOGLE_PLAY);
    if (way == Mail) ObjCMyStd::openMail(fill("%s朋友招待", d.DEF_NAME_TITLE), text, "");
    if (way == Facebook) ObjCMyStd::sendFacebookText(text);
    if (way == Line) ObjCMyStd::sendLineText(text);
}

// The one who has invited the player is also asked for friendship. Whether that can be doesn't matter.
void InvitationScene::send()
{
    Sound::playEffect("SE/All/ContentDecision.wav");
    // The last step of each successful path. Closing the popup puts a new scene in place of all
    // others, and its constructor reads the status again.
    const auto tell = [](Layer& asking, const Dictionary&) {
        showPopup(asking, {.lines = {"道具已送至禮物盒"}, .closed = [](Popup&) {
                               Director::get().replaceAll(Scene::with(make<InvitationScene>()));
                           }});
    };
    // Read once and copied into the steps that follow, so both requests carry the same number even
    // if the box changes in between.
    const int64_t inviter = toNumber(m_box->text());
    const auto apply = [tell, inviter](Layer& asking, const Dictionary&) {
        // Success, giving up and a refusal all lead to tell: by now the first request has gone
        // through, so the news about the present is due in any case.
        ask(asking, {.request = {.path = "friend/set_apply.php",
                                 .keys = {{"friend_id", inviter}},
                                 .version = UserLib::FriendInviteVersion,
                                 .mayBeRefused = true},
                     .next = tell,
                     .giveUp = tell,
                     .giveUpAnswered = tell});
    };
    // The friendship is asked for only through next, so a wrong number or a present already taken
    // ends with its message and no application goes out.
    ask(*this, {.request = {.path = "menu/friend/set_invite.php",
                            .keys = {{"friend_id", inviter}},
                            .parts = {"user_status", optional("user_present")},
                            .version = UserLib::FriendInviteVersion},
                .next = apply,
                .messages = {{&_Define::DEF_RETURN_CODE_PARAM_ERROR, "無法搜尋到\n朋友的ID"},
                             {&_Define::DEF_RETURN_CODE_FRIEND_INVITE_EXISTS, "道具已取得"}}});
}

void InvitationScene::goBack()
{
    Director::get().replace(routes().menu());
}
