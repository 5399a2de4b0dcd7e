/*
 * Lists the gifts that wait for the player, lets them be accepted singly or together, and shows
 * the record of those accepted. The filter from where() rules the rows, the count, the choices for
 * accepting all and the wording of the limit notice. Both ways of accepting send a request and end
 * in showBox(), which tells of lost gifts and then replaces every scene with a new box. A reached
 * limit is handed to that new box through its constructor, which shows the notice there.
 */
#include "social/PresentBoxScene.h"

#include "core/DefineLib.h"
#include "core/Sound.h"
#include "core/Str.h"
#include "core/Time.h"
#include "core/UserLib.h"
#include "engine/Clock.h"
#include "engine/data/Fill.h"
#include "engine/Director.h"
#include "engine/nodes/ColorLayer.h"
#include "records/home/PresentBoxLib.h"
#include "records/WhereSortLib.h"
#include "ui/LayoutLib.h"
#include "ui/MainMusic.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/popups/Popup.h"
#include "ui/requests/Ask.h"
#include "ui/thumbnails/RewardThum.h"

namespace {

constexpr float Gap = 20;
constexpr const char* Nothing = "目前沒有任何禮物。";
constexpr Color Green{126, 225, 16}, Yellow{225, 225, 0}, Line{109, 109, 109};

std::string dateOf(const char* form, int64_t date)
{
    // The form must take four numbers in this order: month, day, hour, minute. tm_mon counts from
    // 0, so January needs the 1 added.
    const std::tm time = Time::local(date);
    return fill(form, time.tm_mon + 1, time.tm_mday, time.tm_hour, time.tm_min);
}

// What a gift is, beside its picture: two texts parted by a line, and a date below them.
RefPtr<Node> makeCell(const _PresentData& gift, std::vector<std::string> message, const std::string& date,
                      Color color, float lineWidth)
{
    // Shared by the box and the record. The caller chooses the length of the parting line, which
    // is shorter in the box, where the accept button stands at the right.
    auto cell = LayoutLib::makeWindow(LayoutLib::Window::KhakiBlack, LayoutLib::KhakiBlackLong);
    auto thumbnail =
        RewardLib::makeRewardThum(gift.kind, gift.pri_id, gift.tribe_id, gift.attr_id, gift.rare_id, gift.lv);
    float x = 6;
    if (thumbnail) {
        thumbnail->setScale(0.8f);
        // width() is taken as the unscaled width, hence the factor: a picture 50 wide moves the
        // text to 6 + 40 + 6 = 52. Without a picture the text begins at 6.
        x += thumbnail->width() * 0.8f + 6;
        placeCorner(*cell, std::move(thumbnail), {6, 4});
    }
    // Hangs a text from top and returns its lower edge, which is the top for the next one. In this
    // way the texts stack up downwards, whatever their heights.
    const auto addText = [&](const std::string& text, float size, Color ink, float top) {
        auto label = makeText(text, size, ink);
        const float y = top - label->height();
        placeCorner(*cell, std::move(label), {x, y});
        return y;
    };
    // The 1 taken off makes room for the line, which is 1 high and has its lower edge at top.
    float top = addText(gift.title, 11, White, cell->height() - 4) - 1;
    auto line = ColorLayer::create(Line, {lineWidth, 1});
    line->setPosition(x, top);
    cell->addChild(std::move(line));
    for (const std::string& part : message) top = addText(part, 9, White, top);
    addText(date, 9, color, top);
    return cell;
}

RefPtr<MenuItem> makeWideButton(LayoutLib::Window window, const char* label, MenuItem::Callback callback,
                                Pixels size = {290, 55})
{
    // Each face gets a label of its own, as one sprite can't hang in two faces. The grey face is
    // for the disabled button, as when there is nothing to accept.
    const auto makeFace = [&](LayoutLib::Window background) {
        auto face = LayoutLib::makeWindow(background, size);
        const Point middle = face->contentSize().middle();
        placeMiddle(*face, Sprite::create(label), middle + Point{0, 1});
        return face;
    };
    return MenuItem::create(makeFace(window), nullptr, makeFace(LayoutLib::Window::GrayFlex),
                            std::move(callback));
}

// What both accept requests ask for. The waiting gifts and the record must come back each time;
// the rest is optional, as it depends on what the gifts were.
const std::vector<Part> GiftParts{
    "user_present",          "user_present_hist",           optional("user_status"),
    optional("user_chara"),  optional("user_weapon"),       optional("user_material"),
    optional("user_item"),   optional("user_material_num"), optional("user_create_weapon"),
    optional("user_mission")};

// Tells of gifts that were lost first, and opens the box anew.
void showBox(Layer& asking, bool hasReachedLimit, const std::string& lost)
{
    // Holds the flag as a copy, because with a message it runs only after the pop-up is closed,
    // when this function has long returned.
    const auto open = [hasReachedLimit] {
        Director::get().replaceAll(Scene::with(make<PresentBoxScene>(hasReachedLimit)));
    };
    // Nothing lost means no message, and the box opens at once.
    if (lost.empty()) return open();
    showPopup(asking, {.lines = {{lost, 16, Red}}, .next = [open](Popup&) { open(); }});
}

}  // namespace

PresentBoxScene::PresentBoxScene(bool hasReachedLimit)
{
    addHeader(HeaderPtOnlyLib::create());
    addFooter();
    const Node* bar = addBackBar(ReturnLib::Length::Short, "PresentBoxLabel.png", Align::Left);
    // Must come before m_countPlace, which is worked out from where order() stands.
    addOrder(SortList::PresentBox);
    // Between the two.
    m_countPlace = {(bar->position().x + bar->width() / 2 + order()->position().x - order()->width() / 2) / 2,
                    bar->position().y};
    // collected() uses m_all and m_countPlace, so both are set before the rows are added.
    addButtons();
    addHint(Nothing);
    addRows<_PresentData>(
        {.collect = [this] { return gifts(); },
         .make =
             [this](const _PresentData& gift) {
                 constexpr int LineLength = 17;
                 // A gift with a delete_date shows that deadline in yellow; one at 0 has none and
                 // shows its make_date in green.
                 const bool ends = gift.delete_date > 0;
                 auto cell = makeCell(gift, Str::splitLenStr(gift.msg, LineLength),
                                      ends ? dateOf("收取期限: %d月%d日  %02d:%02d", gift.delete_date)
                                           : dateOf("%d月%d日  %02d:%02d", gift.make_date),
                                      ends ? Yellow : Green, 150);
                 // The gift is copied into the callback, since the list it came from is a
                 // temporary one.
                 auto button = MenuItem::create("PresentBox/AcceptButton.png",
                                                bind(this, [this, gift] { accept(gift); }));
                 button->easeTouch();
                 const Point place{cell->width() - button->width() / 2 - 8, cell->height() / 2};
                 placeButton(*cell, std::move(button), place);
                 return cell;
             }},
        Gap);
    // Set by showBox() when accepting all has run into the limit.
    if (hasReachedLimit) once(&PresentBoxScene::tellLimit);
}

std::vector<_PresentData> PresentBoxScene::gifts() const
{
    // Reads and filters afresh at each call, so the rows and the count follow the same rule. The
    // filter's value has to fit into an int8_t.
    return WhereSortLib::wherePresentData(PresentBoxLib::readAllData(), static_cast<int8_t>(where().value));
}

void PresentBoxScene::addButtons()
{
    auto all = makeWideButton(LayoutLib::Window::Gold, "PresentBox/LumpAcceptLabel.png",
                              bind(this, &PresentBoxScene::askForAll));
    auto history =
        makeWideButton(LayoutLib::Window::Blue, "PresentBox/AcceptHistoryLabel.png", bind(this, [] {
                           Sound::playEffect("SE/All/ContentSelect.wav");
                           Director::get().replace(Scene::with(make<PresentBoxHistoryScene>()));
                       }));
    // Kept as a plain pointer for collected() to switch the button on and off. It is taken before
    // all is moved into the row, which owns the button from then on.
    m_all = all.get();
    auto row = Node::create();
    row->setContentSize({width(), all->height()});
    row->setAnchor(0.5f, 0.5f);
    // The middles lie at a quarter and three quarters of the width: at 80 and 240 in a row 320
    // wide.
    placeButton(*row, std::move(all), {width() / 4, row->height() / 2});
    placeButton(*row, std::move(history), {width() * 3 / 4, row->height() / 2});
    addBelow(std::move(row));
}

// How many there are: of as many as the box holds, or of all, when a filter hides some.
void PresentBoxScene::collected()
{
    // Within this method Yellow and Green are inks of NumberLib, which hide the colours of the
    // same names at the top of the file.
    const auto shown = static_cast<int64_t>(gifts().size());
    const bool isAll = where().value == define().DEF_PRESENT_BOX_ACCEPT_ALL;
    using enum NumberLib::Ink;
    // With nothing on show the button for accepting all is disabled and the hint says that there
    // are no gifts.
    m_all->setEnabled(shown);
    setHint(shown ? fill("若禮物件數超過%d件，就會從最舊的禮物開始進行刪除。", define().DEF_PRESENT_BOX_MAX)
                  : Nothing);
    // The box of numbers is made anew each time, so the old one has to go first or the two would
    // lie over each other.
    removeChild(m_count);
    // With 30 gifts and a filter that lets 4 through, the box gets 4 and 30. Without a filter it
    // gets 30 and DEF_PRESENT_BOX_MAX.
    m_count = placeMiddle(
        *this,
        isAll ? NumberLib::makeBlackBox(NumberLib::SlimBox, shown, define().DEF_PRESENT_BOX_MAX, Yellow, Red)
              : NumberLib::makeBlackBox(NumberLib::SlimBox, shown,
                                        static_cast<int64_t>(PresentBoxLib::readAllData().size()), Green,
                                        Yellow),
        m_countPlace);
}

void PresentBoxScene::accept(const _PresentData& gift)
{
    Sound::playEffect("SE/All/MenuSelect.wav");
    ask(*this, {.request = {.path = "presentbox/accept.php",
                            .keys = {{"present_uid", gift.u_id}},
                            .parts = GiftParts,
                            .version = UserLib::PresentBoxVersion},
                .next =
                    [gift](Layer& asking, const Dictionary& reply) {
                        // Here any value but 0 means that this one gift is gone. acceptAll() reads
                        // the same key as a number of gifts.
                        const bool isGone = reply.number("delete_date_over") != 0;
                        // Or a newer one has pushed it out of the full box.
                        const bool isLate = gift.delete_date > 0 && gift.delete_date <= Clock::now();
                        // isLate only chooses the words, by the clock on this side; whether the
                        // gift is gone is decided by the reply. An empty text makes showBox() open
                        // the box without a message.
                        showBox(asking, false,
                                !isGone  ? ""
                                : isLate ? "因為超過收取期限\n已經無法取得了。"
                                         : "已經無法取得了。");
                    },
                .messages = {{&_Define::DEF_RETURN_CODE_OVER_POSS_ERROR, "持有數量已達上限\n因此無法取得。"}},
                .look = {.wait = RequestLook::Wait::LoadingScreenForFiles}});
}

void PresentBoxScene::askForAll()
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    const std::string note = fill("※關於%s和武器，一次最多可以同時收取10件。", define().DEF_NAME_CHARA);
    // Makes the callback for one choice. It passes the pop-up on, so that the request is asked
    // from the pop-up and not from the box beneath.
    const auto choose = [this](int choice) {
        return [this, choice](Popup& popup) { acceptAll(popup, choice); };
    };
    // With a filter on there is a single question, and yes sends 3 as accept_flg together with the
    // filter. Without one the player chooses between two ways of accepting, each with a number of
    // its own.
    if (where().value != define().DEF_PRESENT_BOX_ACCEPT_ALL) {
        constexpr int Shown = 3;
        return showPopup(*this,
                         {.lines = {"將從上方依序取得。\n確定要繼續嗎？", {note, 12}}, .yes = choose(Shown)});
    }
    const auto makeFace = [](const char* label) {
        auto face = LayoutLib::makeWindow(LayoutLib::Window::Gold, Pixels{460, 55});
        placeMiddle(*face, Sprite::create(label), face->contentSize().middle());
        return face;
    };
    // The cancel button has no callback of its own, so no request follows from it.
    showPopup(*this, {.lines = {{note, 12}},
                      .buttons = {{makeFace("PresentBox/LumpAcceptLabel2.png"), choose(1)},
                                  {makeFace("PresentBox/RestrictionLabel.png"),
                                   choose(define().DEF_PRESENT_BOX_ACCEPT_EXCEPT)},
                                  {"Popup/Button/Cancel.png"}}});
}

void PresentBoxScene::acceptAll(Layer& popup, int choice)
{
    // where_flg is sent along with every choice, so the filter goes out with the request and not
    // just the choice.
    ask(popup, {.request = {.path = "presentbox/lump_accept.php",
                            .keys = {{"accept_flg", choice}, {"where_flg", where().value}},
                            .parts = GiftParts,
                            .version = UserLib::PresentBoxVersion},
                .next =
                    [](Layer& asking, const Dictionary& reply) {
                        const int64_t lost = reply.number("delete_date_over");
                        // Both results can come together: with 2 lost and max_flg at 1, the pop-up
                        // first tells of the 2, and the new box then shows the limit notice.
                        showBox(asking, reply.number("max_flg") != 0,
                                lost ? fill("已經將 %d 件超過收取\n期限的禮物刪除了。", lost) : "");
                    },
                .look = {.wait = RequestLook::Wait::LoadingScreenForFiles}});
}

void PresentBoxScene::tellLimit()
{
    const _Define& d = define();
    const std::pair<int32_t, std::string> names[] = {{d.DEF_REWARD_KIND_CHARA, d.DEF_NAME_CHARA},
                                                     {d.DEF_REWARD_KIND_WEAPON, d.DEF_NAME_WEAPON},
                                                     {d.DEF_REWARD_KIND_MATERIAL, d.DEF_NAME_MATERIAL},
                                                     {d.DEF_REWARD_KIND_ITEM, "道具"}};
    std::string name = "禮物";
    // A filter's value is one above the kind of reward it stands for: a kind of 2 belongs to
    // filter 3. When none fits, as for a filter without a word here, the general word for gifts
    // stays.
    for (const auto& [kind, word] : names)
        if (where().value - 1 == kind) name = word;
    showPopup(*this, {.lines = {fill("因為持有數量已經達到上限，\n因此只能收取部分%s。", name)},
                      .buttons = {{"Popup/Button/Cancel.png"}}});
}

PresentBoxHistoryScene::PresentBoxHistoryScene()
{
    addHeader(HeaderPtOnlyLib::create());
    addFooter();
    addBackBar(ReturnLib::Length::Short, "PresentBoxRecordLabel.png", Align::Left);
    addHint("收取紀錄從收取日期算起2週後就會自動刪除。");
    addRows<_PresentLogsData>({.collect = PresentBoxLogsLib::readAllData,
                               .make =
                                   [](const _PresentLogsData& gift) {
                                       // The message goes in as one part, not split by length as
                                       // in the box, and the line is longer, as no button needs
                                       // the room.
                                       return makeCell(gift, {gift.msg},
                                                       dateOf("收取日期:%d月%d日  %02d:%02d", gift.make_date),
                                                       Green, 224);
                                   }},
                              Gap);
    playMainMusic();
}

void PresentBoxHistoryScene::goBack()
{
    // The box is built anew, so it reads its gifts again.
    Director::get().replace(Scene::with(make<PresentBoxScene>()));
}
