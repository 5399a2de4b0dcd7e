/*
 * Lets the player see, end, accept, refuse and apply for friendships, on three screens that
 * replace one another through a row of tabs. The two list screens hand over a function that reads
 * the stored players anew, and both the rows and the character view behind a row's picture draw on
 * it. A tap on a row opens a question whose buttons send a request; on success a fresh screen is
 * built instead of the old one being patched. The search asks for one number and passes a player
 * it finds to offerFriendship, which ends at the root scene and not at a tab.
 */
#include "social/FriendScreens.h"

#include "core/DefineLib.h"
#include "core/Routes.h"
#include "core/ShareLib.h"
#include "core/Sound.h"
#include "core/Str.h"
#include "core/UserLib.h"
#include "ui/LayoutLib.h"
#include "ui/lists/PlayerRow.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/popups/InputLib.h"
#include "ui/popups/Popup.h"
#include "ui/requests/Ask.h"

namespace {

// In the order of FriendTab's values: makeTabs counts through this array and casts the index to a
// FriendTab, so a new tab needs its label here, its value there at the same place, and a case in
// makeScreen.
constexpr const char* TabLabels[] = {"Friend/FriendListLabel.png", "Friend/ConsentWaitLabel.png",
                                     "Friend/IdSerchLabel.png"};

RefPtr<Scene> makeScreen(FriendTab tab)
{
    switch (tab) {
        case FriendTab::List:
            return Scene::with(make<FriendListScene>());
        case FriendTab::Applications:
            return Scene::with(make<FriendApplyScene>());
        case FriendTab::Search:
            return Scene::with(make<FriendSearchScene>());
    }
    // Reached only by a value outside the enum. The switch has no default, so a compiler that
    // checks enum switches can point out a tab without a case.
    return nullptr;
}

RefPtr<Sprite> makeTabFace(int tab, bool isOff)
{
    auto face = Sprite::create("Friend/TabOn.png");
    auto label = Sprite::create(TabLabels[tab]);
    // The label's upper edge ends up 4 below the face's: with a face 50 high and a label 20 high
    // its middle is at 50 - 4 - 10 = 36. The point is worked out before the call, because the
    // order in which arguments are evaluated isn't fixed and the move could empty the pointer
    // first.
    const Point middle{face->width() / 2, face->height() - 4 - label->height() / 2};
    placeMiddle(*face, std::move(label), middle);
    // Added last, so that it covers the label as well as the face.
    if (isOff) placeMiddle(*face, Sprite::create("Friend/TabOff.png"), face->contentSize().middle());
    return face;
}

// That of the screen that is open is off.
RefPtr<Node> makeTabs(FriendTab open)
{
    std::vector<RefPtr<MenuItem>> tabs;
    for (int tab = 0; tab < static_cast<int>(std::size(TabLabels)); ++tab) {
        tabs.push_back(
            MenuItem::create(makeTabFace(tab, false), nullptr, makeTabFace(tab, true), [tab](MenuItem*) {
                Sound::playEffect("SE/All/ContentSelect.wav");
                // Replaced and not pushed, so going from tab to tab doesn't pile up scenes. The
                // index is captured by value, as the loop is long over when the tap comes.
                Director::get().replace(makeScreen(static_cast<FriendTab>(tab)));
            }));
        // The tab of the open screen is disabled, which shows its third picture, the off face, and
        // keeps a tap from replacing the screen by a copy of itself.
        tabs.back()->setEnabled(tab != static_cast<int>(open));
    }
    auto bar = Node::create();
    bar->setContentSize({Director::get().winSize().width, tabs.front()->height()});
    bar->setAnchor(0.5f, 0.5f);
    auto menu = Menu::create(std::move(tabs));
    menu->alignHorizontally(10);
    menu->setPosition(bar->contentSize().middle());
    bar->addChild(std::move(menu));
    auto line = Sprite::create("Friend/TabLine.png");
    line->setScale(bar->width() / line->width(), 1);
    const Point foot{bar->width() / 2, line->height() / 2};
    placeMiddle(*bar, std::move(line), foot);
    return bar;
}

std::vector<_FriendData> sorted(std::vector<_FriendData> players, const WhereSortButtonLib& order)
{
    // The order is asked for at each call, so a refresh after the player has changed it sorts by
    // the new one.
    return FriendLib::sortFriendData(std::move(players), order.sort());
}

// The unit of the last login follows its number.
RefPtr<Node> makeRank(const _FriendData& player)
{
    // The number goes into a small-digit picture and the unit is itself the path of a picture,
    // which is why the two are fetched together and placed side by side.
    const auto [number, unit] = FriendLib::getLastLogin(player.login_time);
    return sideBySide({Sprite::create("All/Label/Rank.png"), NumberLib::makeSmallNum(player.lv),
                       sideBySide({Sprite::create("All/Label/LastLogin.png"), NumberLib::makeSmallNum(number),
                                   Sprite::create(unit)})},
                      8);
}

using Collect = std::function<std::vector<_FriendData>()>;

// Of all players in the list, from this one on.
MenuItem::Callback showChara(const Collect& collect, uint32_t own_id)
{
    // Captures by value: both parameters belong to a call that has ended when the tap comes, and
    // collect would otherwise refer to something gone.
    return [=](MenuItem*) {
        Sound::playEffect("SE/All/ContentSelect.wav");
        std::vector<_DetailData> leaders;
        size_t index = 0;
        // The list is read again at the tap, so the characters come in the order that holds then.
        // The index is taken before the player is added: with ids 7, 3, 9 and a tap on 9, two
        // leaders are already in and the index is 2. If the id is no longer there, it stays 0 and
        // the view starts with the first.
        for (const _FriendData& player : collect()) {
            if (player.own_id == own_id) index = leaders.size();
            leaders.push_back(player.leader);
        }
        Director::get().push(routes().charaDetail(index, leaders, true));
    };
}

MenuItem::Callback showWeapon(const _DetailData& leader)
{
    return [=](MenuItem*) {
        Sound::playEffect("SE/All/ContentSelect.wav");
        // A list of one, hence index 0: unlike the characters, the weapons of the other players
        // can't be leafed through from here.
        Director::get().push(routes().weaponDetail(0, {leader}, true));
    };
}

// The tag says what a tap on the row does. It lies on it, as only the row takes touches.
ListOf<_FriendData> players(const Collect& collect, const char* tag)
{
    return {.collect = collect, .make = [=](const _FriendData& player) {
                auto row = makePlayerRow({.leader = player.leader,
                                          .upper = makeText(player.name, 12, Black),
                                          .lower = makeRank(player),
                                          .charaPressed = showChara(collect, player.own_id),
                                          .weaponPressed = showWeapon(player.leader)});
                auto label = Sprite::create(tag);
                // The tag's right edge meets the row's, and its middle lies 6 below the upper
                // edge. As with the tab labels, the point is taken before the label is moved away.
                const Point corner{row->width() - label->width() / 2, row->height() - 6};
                placeMiddle(*row, std::move(label), corner);
                return row;
            }};
}

// A player by what they show, and a question about them.
PopupContent card(const _FriendData& player, const char* title, const char* question,
                  std::vector<PopupButton> buttons)
{
    // Gives showChara a list of just this player, so the same handler serves the card and the
    // rows; here its index is 0. The player is copied into the function, which outlives this call.
    const Collect alone = [player] { return std::vector{player}; };
    auto people = LayoutLib::makeWindow(LayoutLib::Window::Brown, LayoutLib::BrownBigChara);
    placeMiddle(
        *people,
        makePlayerThums(player.leader, 12, showChara(alone, player.own_id), showWeapon(player.leader)),
        people->contentSize().middle());
    const auto makeLine = [](RefPtr<Node> content) {
        auto line = LayoutLib::makeWindow(LayoutLib::Window::Brown, LayoutLib::BrownMedium);
        placeMiddle(*line, std::move(content), line->contentSize().middle());
        return line;
    };
    // From top to bottom: the pictures, rank and name, the status of the leader, then the
    // question. The buttons come from the caller, so the card itself decides nothing.
    return {
        .frame = PopupLib::makeTitledFrame(title, PopupLib::Frame::Medium),
        .lines = {std::move(people),
                  makeLine(sideBySide({Sprite::create("All/Label/Rank.png"),
                                       NumberLib::makeSmallNum(player.lv), makeText(player.name, 12, Black)},
                                      6)),
                  makeLine(makePlayerStatus(player.leader, 8)),
                  {question, 14}},
        .buttons = std::move(buttons)};
}

// Shared between answering an application, searching and applying, where the same return codes can
// come back, so that the player reads the same words for the same refusal.
constexpr const char* MyFull = "您的好友數量\n已經達到上限。";
constexpr const char* TheirsFull = "對方的好友數量\n已經達到上限。";
constexpr const char* NotFound = "並未發現好友。";
constexpr const char* IsFriend = "已登錄為好友。";
constexpr const char* IsWaiting = "正在等待好友批准。";

Request friendRequest(const char* path, const Dictionary& keys = {}, std::vector<Part> more = {})
{
    // Friends and applications go together in each request built here, since one answer can change
    // both: accepting moves a player from the one list to the other. What the caller names is
    // appended to these two, so a removal ends up with four parts.
    std::vector<Part> parts{"user_friend", "user_friend_apply"};
    parts.insert(parts.end(), more.begin(), more.end());
    return {.path = path, .keys = keys, .parts = std::move(parts), .version = UserLib::FriendVersion};
}

Next freshScreen(FriendTab tab)
{
    // Passes a function and not a finished scene. The list screens read the stored players in
    // their constructors, so one built here, before the request is sent, would hold the old state.
    return Next::plainly([tab] { return makeScreen(tab); });
}

}  // namespace

RefPtr<Scene> openFriends()
{
    Request request = friendRequest("friend/download.php");
    // Set afterwards because friendRequest has no parameter for it; the requests that change
    // something leave it alone.
    request.onlyReads = true;
    return askScene({.request = std::move(request),
                     .next = freshScreen(FriendTab::List),
                     .giveUp = routes().title,
                     .look = {.picture = "All/BG/Red.png"}});
}

FriendListScene::FriendListScene()
{
    addFooter();
    // Counted once, while the screen is built. That suffices, because ending a friendship leads to
    // a new FriendListScene, which counts again; a change of the sorting doesn't alter the number.
    const auto count = static_cast<int64_t>(FriendLib::readAllMyData().size());
    addToBar(NumberLib::makeBlackBox(NumberLib::FriendBox, count, UserLib::readStatusData().friend_max));
    addOrder(SortList::Friend, [this] { refresh(); });
    addBelow(makeTabs(FriendTab::List));
    addHint(count ? "這裡是已成為好友的玩家一覽" : "目前還沒有任何朋友");
    // The function dereferences order(), so the sort button has to be added before these rows are.
    auto friends =
        players([this] { return sorted(FriendLib::readAllMyData(), *order()); }, "Friend/RemoveIcon.png");
    friends.tapped = [this](const _FriendData& player) { askToRemove(player); };
    addRows(std::move(friends), 20);
}

void FriendListScene::askToRemove(const _FriendData& player)
{
    // Keeps a copy of the id alone, because the reference to the player can't be relied on once
    // the popup is waiting for an answer.
    showPopup(*this, {.lines = {{"【" + player.name + "】", 16, Blue}, "將解除好友。\n確定要繼續嗎？"},
                      .yes = [own_id = player.own_id](Popup& popup) {
                          ask(popup,
                              {.request = friendRequest("friend/remove_friend.php", {{"friend_id", own_id}},
                                                        {optional("help_user"), optional("user_mission")}),
                               .next = freshScreen(FriendTab::List)});
                      }});
}

FriendApplyScene::FriendApplyScene()
{
    addFooter();
    addOrder(SortList::FriendApply, [this] { refresh(); });
    addBelow(makeTabs(FriendTab::Applications));
    // Called twice for two separate nodes, gold for the enabled button and gray for the disabled
    // one.
    const auto makeFace = [](LayoutLib::Window window) {
        auto face = LayoutLib::makeWindow(window, Pixels{351, 55});
        placeMiddle(*face, Sprite::create("Friend/AllRejectLabel.png"), face->contentSize().middle());
        return face;
    };
    auto reject =
        MenuItem::create(makeFace(LayoutLib::Window::Gold), nullptr, makeFace(LayoutLib::Window::GrayFlex),
                         bind(this, &FriendApplyScene::askToRejectAll));
    // With no applications there is nothing to refuse, so the button is shown gray and takes no
    // tap.
    reject->setEnabled(!FriendLib::readAllApplyData().empty());
    addBelow(std::move(reject));
    auto applicants =
        players([this] { return sorted(FriendLib::readAllApplyData(), *order()); }, "Friend/ConsentIcon.png");
    applicants.tapped = [this](const _FriendData& player) { answer(player); };
    applicants.note = "目前沒有好友申請";
    addRows(std::move(applicants), 18);
}

void FriendApplyScene::answer(const _FriendData& player)
{
    // Makes a handler for each answer: send(false) and send(true) differ only in select_flg, 0 or
    // 1. Both the id and the answer are copied into the inner function, as send itself is gone
    // when a button is pressed.
    const auto send = [own_id = player.own_id](bool isWelcome) {
        return [=](Popup& popup) {
            // Without an id everybody would be meant.
            if (!own_id) return popup.close();
            ask(popup, {.request = friendRequest("friend/set_consent.php",
                                                 {{"friend_id", own_id}, {"select_flg", isWelcome ? 1 : 0}},
                                                 {optional("help_user"), optional("user_mission")}),
                        .next = freshScreen(FriendTab::Applications),
                        .messages = {{&_Define::DEF_RETURN_CODE_FRIEND_MY_MAX, MyFull},
                                     {&_Define::DEF_RETURN_CODE_FRIEND_YOU_MAX, TheirsFull}}});
        };
    };
    PopupContent question =
        card(player, "好友批准", "要批准好友申請嗎？",
             {{"Popup/Button/Reject.png", send(false)}, {"Popup/Button/Consent.png", send(true)}});
    // Who has not made up their mind may leave it.
    question.closing = PopupContent::Closing::ByTouch;
    showPopup(*this, std::move(question));
}

void FriendApplyScene::askToRejectAll()
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    showPopup(*this, {.frame = PopupLib::makeTitledFrame("好友批准"),
                      .lines = {"將拒絕所有好友申請。\n確定要繼續嗎？"},
                      .yes = [](Popup& popup) {
                          // Needs no friend_id, since this request has a path of its own and means
                          // all applications at once; the screen that follows then reads the lists
                          // afresh.
                          ask(popup, {.request = friendRequest("friend/set_all_reject.php", {},
                                                               {optional("help_user")}),
                                      .next = freshScreen(FriendTab::Applications)});
                      }});
}

FriendSearchScene::FriendSearchScene()
{
    constexpr int Longest = 9;
    addFooter();
    addBelow(makeTabs(FriendTab::Search));
    auto frame = PopupLib::makeTitledFrame("好友搜尋", PopupLib::Frame::Medium);
    auto box = InputLib::makeBox("ID:", Longest, Keyboard::Number);
    // Kept as a plain pointer, taken before the box is moved into the frame's column. The node
    // tree owns it, so it is valid as long as the frame stays on this screen.
    m_box = box.get();
    // It stays on, whatever becomes of the number.
    box->onEnded(bind(this, [this] {
        if (!m_box->text().empty()) m_button->setEnabled(true);
    }));
    InputLib::addColumn(
        *frame,
        {InputLib::heading("◎自己的ID"), InputLib::makeField(Str::intToCommaSeparateString(share().ownId)),
         InputLib::heading("◎好友的ID"), std::move(box)},
        frame->height() - 70);
    auto button = MenuItem::create(Sprite::create("Popup/Button/SearchOn.png"), nullptr,
                                   Sprite::create("Popup/Button/SearchOff.png"),
                                   bind(this, &FriendSearchScene::search));
    const Point foot{frame->width() / 2, button->height() - 4};
    m_button = placeButton(*frame, std::move(button), foot);
    // Off until an edit ends with some text in the box, so the first search can't go out without a
    // number. The callback above uses m_button, which therefore has to be set within this
    // constructor.
    m_button->setEnabled(false);
    placeMiddle(*this, std::move(frame), area().middle());
}

void FriendSearchScene::search()
{
    Sound::playEffect("SE/All/ContentDecision.wav");
    // Written out and not built by friendRequest: a search changes neither list, so it names no
    // parts and is marked as reading only.
    ask(*this, {.request = {.path = "friend/get_search_user.php",
                            .keys = {{"friend_id", toNumber(m_box->text())}},
                            .version = UserLib::FriendVersion,
                            .onlyReads = true},
                .next =
                    [this](Layer&, const Dictionary& reply) {
                        const _FriendData found = FriendLib::setData(reply.dictionary("friend_search"), 1);
                        // Goes back to the root before the push, so closing the popup doesn't lead
                        // back through the scenes above it. An id of 0 in the reply means nobody
                        // was found and gets the same text as the return code for it.
                        Director::get().popToRoot();
                        Director::get().push(found.own_id ? offerFriendship(*this, found)
                                                          : popupOver(*this, {.lines = {NotFound}}));
                    },
                .messages = {{&_Define::DEF_RETURN_CODE_FRIEND_SEARCH_NONE, NotFound},
                             {&_Define::DEF_RETURN_CODE_FRIEND_SEARCH_EXISTS, IsFriend},
                             {&_Define::DEF_RETURN_CODE_FRIEND_APPLY_EXISTS, IsWaiting}}});
}

RefPtr<Scene> offerFriendship(Layer& caller, const _FriendData& player)
{
    // Asks from the popup and not from the caller, and holds only a copy of the id, so nothing
    // here depends on the caller once the card is open.
    const auto apply = [own_id = player.own_id](Popup& popup) {
        ask(popup,
            {.request = friendRequest("friend/set_apply.php", {{"friend_id", own_id}},
                                      {optional("help_user"), optional("user_mission")}),
             .next = Next::toRoot(),
             .messages = {{&_Define::DEF_RETURN_CODE_FRIEND_SEARCH_NONE, NotFound},
                          {&_Define::DEF_RETURN_CODE_FRIEND_SEARCH_EXISTS, IsFriend},
                          {&_Define::DEF_RETURN_CODE_FRIEND_APPLY_EXISTS, IsWaiting},
                          {&_Define::DEF_RETURN_CODE_FRIEND_MY_MAX, MyFull},
                          {&_Define::DEF_RETURN_CODE_FRIEND_YOU_MAX, TheirsFull},
                          {&_Define::DEF_RETURN_CODE_FRIEND_APPLY_MAX, "對方的好友申請數量\n已經達到上限。"},
                          {nullptr, ""}},
             // Whatever fails here, a battle behind it goes on.
             .giveUpAnswered = Next::toRoot()});
    };
    // Cancel has no handler of its own; only the other button sends a request.
    return popupOver(caller, card(player, "好友申請", "要提出好友申請嗎？",
                                  {{"Popup/Button/Cancel.png", nullptr}, {"Popup/Button/Apply.png", apply}}));
}
