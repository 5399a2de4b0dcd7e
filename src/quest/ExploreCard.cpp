/*
 * Draws one expedition party as a panel whose look, contents and buttons all follow from a single
 * State. stateOf derives that state from the party's record and the clock, build lays out the
 * panel for it, and taps go out through the Answers. The card keeps its own copy of the party, so
 * time alone can change its state, from Away to Back; any other change needs a new card.
 */
#include "quest/ExploreCard.h"

#include "core/Sound.h"
#include "core/Time.h"
#include "engine/data/Fill.h"
#include "engine/nodes/ColorLayer.h"
#include "quest/ExploreFrame.h"
#include "records/chara/PartyLib.h"
#include "ui/NumberTimeLib.h"
#include "ui/Place.h"
#include "ui/Text.h"

namespace {

using ExploreFrame::Window;

// The size of the whole card, and of the panel that fills it.
constexpr Pixels Frame{611, 233};

// In the order of State.
constexpr struct {
    Window frame, inside;
    const char* icon;
    // Below the first one.
    const char* note = nullptr;
} Looks[] = {
    {Window::GrayFrame, Window::GrayShadow, "StateNowIcon.png"},
    {Window::BeigeFrame, Window::Brown, "StateWaitIcon.png"},
    {Window::GrayFrame, Window::GrayShadow, "StateNowIcon.png", "ExploreNow.png"},
    {Window::EmeraldFrame, Window::GreenShadow, "StateEndIcon.png", "ReturnIcon.png"},
};
// This checks the number of looks, not their order: a new State needs its entry at the same place
// as in the enum.
static_assert(std::size(Looks) == static_cast<size_t>(ExploreCard::State::Count));

// Stands for no time.
void addDashes(Node& window)
{
    constexpr float Gap = 4;
    auto dashes = Node::create();
    float x = 0;
    while (true) {
        auto dash = Sprite::create("Explore/BlackLine.png");
        // A picture without width ends the loop before any dash is added.
        if (dash->width() <= 0 || x + dash->width() > window.width() - Gap) break;
        x += placeCorner(*dashes, std::move(dash), {x, 0})->width() + Gap;
    }
    // x has counted one gap too many, after the last dash, so it is given back here. With dashes
    // 20 wide in a window 255 wide, ten fit and x ends at 240; the row then starts at (255 - 240 +
    // 4) / 2 = 9.5 and leaves 9.5 on the right as well.
    placeCorner(window, std::move(dashes), {(window.width() - x + Gap) / 2, window.height() / 2});
}

}  // namespace

// The order matters: a locked party is Locked whatever its time says, and a clear_time of 0 means
// that it is not out, so it must not be compared with the clock. With no time left, exactly 0
// included, the party is Back.
ExploreCard::State ExploreCard::stateOf(const _ExplorePartyData& party)
{
    if (!party.open_flg) return State::Locked;
    if (party.clear_time == 0) return State::Home;
    return Time::getDiffTime(party.clear_time) > 0 ? State::Away : State::Back;
}

ExploreCard::ExploreCard(const _ExplorePartyData& party, Answers answers)
    : m_party(party), m_answers(std::move(answers)), m_state(stateOf(party))
{
    setContentSize(Frame.points());
    setAnchor(0.5f, 0.5f);
    build();
    // A party that is away is the one kind whose state can change by the clock, so the other cards
    // need no timer.
    if (m_state == State::Away) every(&ExploreCard::watch, 1);
}

void ExploreCard::watch()
{
    if (stateOf(m_party) == State::Away) return;
    stop(&ExploreCard::watch);
    m_state = stateOf(m_party);
    // build adds to whatever is there, so the old panel has to go first, and m_state must already
    // be the new one.
    removeAllChildren();
    build();
}

void ExploreCard::build()
{
    const auto& look = Looks[static_cast<size_t>(m_state)];
    Node* frame = placeMiddle(*this, ExploreFrame::make(look.frame, Frame, look.icon, m_party.party_id),
                              contentSize().middle());
    if (look.note) {
        auto note = Sprite::create(fill("Explore/%s", look.note));
        // Worked out before the note is moved away. Its left edge stands 6 outside the panel, and
        // its top 20 below the panel's.
        const Point middle{note->width() / 2 - 6, frame->height() - 20 - note->height() / 2};
        placeMiddle(*frame, std::move(note), middle)->setZ(1);
    }
    // Above the centre, to leave room for the time and the buttons underneath.
    const Point middle = frame->contentSize().middle() + Point{4, 20};
    Node* party = placeMiddle(*frame, LayoutLib::makeWindow(look.inside, ExploreFrame::PartySize), middle);
    if (m_state == State::Locked) {
        placeMiddle(*party, makeText(fill("角色等級%d開放", m_party.open_lv), 14, {175, 175, 175}),
                    party->contentSize().middle());
        // A locked party gets neither members nor time nor buttons; addTime and addButtons count
        // on never seeing that state.
        return;
    }
    Node* members = ExploreFrame::addMembers(*party, PartyLib::readPartyCharaData(m_party),
                                             [this](int place) { m_answers.member(m_party, place); });
    if (m_state == State::Away)
        for (auto& member : members->children()) {
            // The shade reaches 1 past the member on the left and right and 2 above and below,
            // hence the 2 and 4 added to its size.
            const Size size{member->width() + 2, member->height() + 4};
            placeCorner(*member, ColorLayer::create({0, 0, 0, 160}, size), {-1, -2});
        }

    auto time = LayoutLib::makeWindow(look.inside, ExploreFrame::TimeSize);
    // The time lines up with the left edge of the members' window, and its top is 22 below that
    // window.
    const float left = party->position().x - party->width() / 2;
    const float bottom = party->position().y - party->height() / 2 - 22 - time->height();
    addTime(*placeCorner(*frame, std::move(time), {left, bottom}));
    addButtons(*frame, {left + ExploreFrame::TimeSize.points().width + 4, bottom});
}

void ExploreCard::addTime(Node& window)
{
    // At home clear_time is 0, so there is no time to count and no expedition to name.
    if (m_state == State::Home) return addDashes(window);
    Node* label = placeCorner(window, Sprite::create("Explore/ExploreEndWaitLabel.png"), {6, 0});
    label->setPosition(6, window.height() / 2 + 1);
    const int64_t left = Time::getDiffTime(m_party.clear_time);
    auto time = NumberTimeLib::create(left, true);
    time->setAnchor(0, 0);
    placeCorner(window, std::move(time), {6 + label->width() + 4, window.height() / 2 + 1});
    auto name = makeText(ExploreLib::readData(m_party.explore_id).name, 12, Black);
    // The name's top edge lies at half the window's height, right under the label and the time: in
    // a window 53 high, a name 14 high has its middle at 19.5 and its top at 26.5.
    const Point middle{window.width() / 2, (window.height() - name->height()) / 2};
    placeMiddle(window, std::move(name), middle);
}

void ExploreCard::addButtons(Node& frame, Point corner)
{
    const auto add = [&](Window window, Pixels size, const char* label, std::function<void()> act) {
        auto button = ExploreFrame::makeButton(window, size, label, bind(this, [act = std::move(act)] {
                                                   Sound::playEffect("SE/All/ContentSelect.wav");
                                                   act();
                                               }));
        const Point middle = corner + button->contentSize().middle();
        // corner is this function's own copy; each button moves it on, so the next one stands 4 to
        // the right.
        corner.x += button->width() + 4;
        placeButton(frame, std::move(button), middle);
    };
    // One callback serves three buttons, and the state that goes with it tells the receiver which
    // was meant. It is read at the tap, not when the button is made.
    const auto press = [this] { m_answers.pressed(m_party, m_state); };
    if (m_state == State::Home)
        add(Window::Blue, ExploreFrame::ButtonSize, "ExploreGoLabel.png", press);
    else if (m_state == State::Back)
        add(Window::Gold, ExploreFrame::ButtonSize, "RewardLabel.png", press);
    else {
        add(Window::Blue, ExploreFrame::HalfButtonSize, "TimeSavingsLabel.png", press);
        add(Window::Blue, ExploreFrame::HalfButtonSize, "ExploreCancelLabel.png",
            [this] { m_answers.cancelled(m_party); });
    }
}
