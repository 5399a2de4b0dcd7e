/*
 * Runs a list of picks in two steps: the first pick is the base, and those after it are its
 * materials. picksChanged is the centre: it copies the base into the rules, switches order and
 * hint if the base is another, lets the derived class count, and draws the panel anew. The derived
 * class supplies price, notes and the start action, and can use askBefore and keys to confirm and
 * send. What is picked lives in picks(), and the rules hold a copy of the base's record.
 */
#include "growth/GrowthScreen.h"

#include <algorithm>

#include "core/Routes.h"
#include "core/Sound.h"
#include "core/UserLib.h"
#include "ui/LayoutLib.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/popups/SaleCheck.h"
#include "ui/StatusPanel.h"

namespace {

constexpr const char *Held = "All/Label/Possession.png", *Needed = "All/Label/Need.png";

RefPtr<Node> makeAmount(const char* label, int64_t value)
{
    auto window = LayoutLib::makeWindow(LayoutLib::Window::Brown, LayoutLib::BrownShort);
    auto picture = Sprite::create(label);
    // Measured first, because the picture is given away by the next statement.
    const float middle = window->height() / 2, labelX = 4 + picture->width() / 2;
    placeMiddle(*window, std::move(picture), {labelX, middle});
    auto number = NumberLib::makeSmallNumComma(value);
    const float numberX = window->width() - 6 - number->width() / 2;
    placeMiddle(*window, std::move(number), {numberX, middle});
    return window;
}

}  // namespace

// The base takes one of the picks itself, so ten materials make a limit of eleven.
GrowthScreen::GrowthScreen(const Look& look, int materials)
    : CharaPickScreen({.most = 1 + materials, .firstMark = 0}), m_look(look), m_places(materials)
{
    addFooter();
    addBackBar(ReturnLib::Length::Short, look.title, Align::Left);
    addView(ViewChangeLib::Kind::Powerup);
    addOrder(look.bases);
    m_panel = addBelow(Sprite::create("Powerup/Frame.png"));
    addHint(look.hint);
}

void GrowthScreen::begin(uint32_t base)
{
    addCharas();
    const std::vector<_DetailData> charas = collectCharas();
    // If the wanted base is gone or its standing is off, nobody is chosen, and picksChanged is
    // called directly so that the panel is drawn all the same.
    const auto before = std::ranges::find(charas, base, idOf<_DetailData>);
    if (before != charas.end() && !standing(before->chara).isOff())
        choose(base);
    else
        picksChanged();
}

std::vector<_CharaData> GrowthScreen::materials() const
{
    std::vector<_CharaData> charas = chosen();
    // The first pick is the base. Erasing from an empty list would be undefined, hence the check.
    if (!charas.empty()) charas.erase(charas.begin());
    return charas;
}

void GrowthScreen::picksChanged()
{
    // The rules still hold the former base here, so its id must be read before the next line
    // overwrites it. An id of 0 means that there is no base.
    const uint32_t before = m_rules.base.u_id, now = hasBase() ? picks().ids().front() : 0;
    m_rules.base = hasBase() ? chosen().front() : _CharaData();
    // Another material leaves the base as it was; then the order, the hint and the list are kept,
    // and only the count and the panel follow.
    if (now != before) {
        if (now) baseChosen(now);
        order()->setList(now ? m_look.materials : m_look.bases);
        setHint(now ? "請選擇素材角色" : m_look.hint);
        // Comes after the new base and order are set, because the rules judge the other characters
        // by the base.
        reload();
    }
    count();
    drawPanel();
}

// Without a base there is nobody to give the materials to.
void GrowthScreen::takeBack(uint32_t id)
{
    id == base().u_id ? takeAllBack() : CharaPickScreen::takeBack(id);
}

bool GrowthScreen::stays(uint32_t id)
{
    // A locked character may grow, as the rules allow it, so the base stays even when its lock is
    // set. A locked material does not.
    return id == base().u_id || CharaPickScreen::stays(id);
}

void GrowthScreen::goBack()
{
    // The way back is fixed, whichever screen led here.
    Director::get().replace(routes().powerupSelect());
}

void GrowthScreen::drawPanel()
{
    constexpr float Left = 14, Gap = 8;
    // Everything drawn below hangs on this one node, so a redraw can drop it all at once and keep
    // the panel itself.
    m_panel->removeChild(m_parts);
    m_parts = m_panel->addChild(Node::create());

    auto frame = CharaLib::makeGrowthFrame(base(), gain(), bind(this, &GrowthScreen::showBase));
    auto clear = makeClearButton();
    // Centres the frame and the clear button as one block. In a panel 200 high, a frame of 100 and
    // a button of 20 with 4 between them make 124: the top is at 162, the frame ends at 62 and the
    // button at 38, which leaves 38 above and below.
    const float top = (m_panel->height() + frame->height() + Gap / 2 + clear->height()) / 2,
                baseBottom = top - frame->height();
    // Widths are read before frame and button are moved into the panel; the later positions build
    // on these numbers.
    const float startLeft = Left + frame->width() + Gap;
    placeCorner(*m_parts, std::move(frame), {Left, baseBottom});
    const float noteY = baseBottom - Gap / 2 - clear->height() / 2;
    const float clearRight = Left + clear->width();
    placeButton(*m_parts, std::move(clear), {(Left + clearRight) / 2, noteY});
    // Lays notes from left to right with 2 between them, all on the middle line of the clear
    // button.
    const auto addNotes = [&](const std::vector<RefPtr<Node>>& notes, float from) {
        for (const auto& note : notes) {
            const float width = note->width();
            placeMiddle(*m_parts, note, {from + width / 2, noteY});
            from += width + 2;
        }
    };
    addNotes(baseNotes(), clearRight + Gap / 2);
    auto start = makeStartButton();
    const Point middle{startLeft + start->width() / 2, top - start->height() / 2};
    placeButton(*m_parts, std::move(start), middle);
    addNotes(startNotes(), startLeft);
}

// Carries what it costs and what the player has. Too little money leaves it off.
RefPtr<MenuItem> GrowthScreen::makeStartButton()
{
    // A single pick is the base alone. Without materials price() is not asked, the need shows as
    // 0, and the button is off without the sign for too little gold.
    const bool hasMaterials = picks().count() > 1;
    const int64_t money = UserLib::readStatusData().money, price = hasMaterials ? this->price() : 0;
    const bool isShort = price > money, isOn = hasMaterials && !isShort;
    auto face = Sprite::create(m_look.startButton + std::string(isOn ? "On.png" : "Off.png"));
    float y = 27;
    // What the player has stands at y 27, and the price 13 lower, at 14.
    for (const auto& [label, value] : {std::pair(Held, money), {Needed, price}}) {
        auto icon = Sprite::create("All/Icon/Gold.png");
        icon->setScale(14 / icon->height());
        auto picture = Sprite::create(label);
        const float labelX = 10 + picture->width() / 2, iconX = 12 + picture->width() + 7;
        placeMiddle(*face, std::move(picture), {labelX, y});
        placeMiddle(*face, std::move(icon), {iconX, y});
        const float right = face->width() - 13;
        placeNumber(*face, NumberLib::makeXSmallNumComma(value), {right, y}, right - iconX - 8);
        y -= 13;
    }
    if (isShort)
        placeMiddle(*face, Sprite::create("Powerup/GoldShortIcon.png"),
                    {face->width() - 20, face->height() - 4});
    auto button = MenuItem::create(std::move(face),
                                   bind(this,
                                        [this] {
                                            Sound::playEffect("SE/All/ContentDecision.wav");
                                            start();
                                        }),
                                   {1.1f, 1.1f});
    // From this button start() therefore runs only with at least one material and enough money.
    button->setEnabled(isOn);
    return button;
}

void GrowthScreen::showBase()
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    open(routes().charaDetail(0, baseWithWeapon(), false));
}

std::vector<_DetailData> GrowthScreen::baseWithWeapon() const
{
    return DetailLib::ownedPairs({base()}, WeaponLib::readData(), 0);
}

void GrowthScreen::askBefore(Check check)
{
    constexpr float Gap = 8;
    // Without a warning the action runs right on the check popup. With one, a second popup opens
    // over it, and the action waits for its yes. Both are captured by value because they are
    // needed after askBefore has returned.
    const auto goOn = [warning = std::move(check.warning), act = std::move(check.act)](Popup& popup) {
        if (warning.empty()) return act(popup);
        showPopup(popup, {.lines = {{warning, 12, Red}, {"確定要繼續嗎？", 12}}, .yes = act});
    };
    auto money = NumberLib::makeRow(
        {makeAmount(Needed, price()), makeAmount(Held, UserLib::readStatusData().money)}, 8);
    showPopup(*this, {.frame = PopupLib::makeCheckFrame(check.frame),
                      .lines = {Sprite::create("Popup/BaseCharaLabel.png"),
                                std::move(check.status),
                                Sprite::create("Popup/SelectCharaLabel.png"),
                                makePlaces(makeThumbnails(materials()), m_places),
                                {std::move(money), Gap},
                                {makeNotes(check.notes), Gap}},
                      .buttons = {{"Popup/Button/Cancel.png"}, {check.button, goOn}}});
}

Dictionary GrowthScreen::keys() const
{
    Dictionary keys{{"chara_uid", base().u_id}};
    // The base has a key of its own above; the 1 passes over it in the picks, so that it is not
    // sent as a material too.
    for (const auto& [place, u_id] : picks().keys("chara_uid_arr", 1)) keys.set(place, u_id);
    return keys;
}
