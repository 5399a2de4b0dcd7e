/*
 * Draws the faces of the draw buttons from sprites, numbers and windows. makePremium picks the
 * face that suits a button of DrawRules::premium, while makeOn and makeOff serve offers directly.
 * Most of them go through makeFace, which fits a column of lines into a window; cost, count and
 * times supply those lines. Nothing here decides whether a draw can be paid: the functions show
 * what the button or offer tells them.
 */
#include "gacha/DrawFaces.h"

#include <algorithm>

#include "core/DefineLib.h"
#include "engine/data/Files.h"
#include "engine/data/Fill.h"
#include "records/things/ItemLib.h"
#include "ui/Column.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"

namespace {

RefPtr<Node> digits(int64_t value)
{
    return NumberLib::makeSmallNum(value, NumberLib::Ink::White);
}

const char* currencyIcon(int8_t type)
{
    if (type == define().DEF_GACHA_TYPE_GAME) return "All/Icon/Glory.png";
    if (type == define().DEF_GACHA_TYPE_EVENT) return "All/Icon/Event.png";
    // Every other type is shown with the premium icon.
    return "All/Icon/Lomix.png";
}

// An icon, a times sign and a number.
RefPtr<Node> times(RefPtr<Node> icon, int64_t number)
{
    return sideBySide({std::move(icon), Sprite::create("Gacha/Batu.png"), digits(number)}, 3);
}
RefPtr<Node> cost(const DrawFaces::Offer& offer, RefPtr<Node> currency = nullptr)
{
    // A picture handed in by the caller wins over the icon of the type.
    if (!currency) currency = Sprite::create(currencyIcon(offer.type));
    return times(std::move(currency), offer.price);
}
RefPtr<Node> count(int64_t num)
{
    return sideBySide({digits(num), Sprite::create("Gacha/Top/NumLabel.png")}, 3);
}

RefPtr<Node> makeFace(LayoutLib::Window window, Pixels size, const std::vector<Block>& lines)
{
    auto face = LayoutLib::makeWindow(window, size);
    face->setAnchor(0.5f, 0.5f);
    auto column = makeColumn(lines, 3);
    // Leaves a margin of 7 at the left and right and of 5 above and below.
    const Size room{face->width() - 14, face->height() - 10};
    // The column grows to 1.3 at most and shrinks as far as the tighter side demands. In a face of
    // 200 by 100 the room is 186 by 90, so a column of 248 by 60 gets the smallest of 1.3, 0.75
    // and 1.5, which is 0.75. Without lines there is nothing to fit; makeConfirm uses that to get
    // a bare face.
    if (!lines.empty())
        column->setScale(std::min({1.3f, room.width / column->width(), room.height / column->height()}));
    placeMiddle(*face, std::move(column), face->contentSize().middle());
    return face;
}

void addProfit(Node& face, const DrawFaces::Offer& offer)
{
    // An offer whose single price is left at 0 yields no free draws and so gets no label.
    const int64_t free = DrawRules::freeDraws(offer.num, offer.price, offer.single);
    if (!free) return;
    auto label = Sprite::create("Gacha/Top/ProfitLabel.png");
    const Point middle{label->width() * 0.22f, label->height() / 2};
    placeMiddle(*label, NumberLib::makeNum({"All/Number/PurpleNum.png"}, free), middle);
    // The label sits at the upper right corner and juts out by 3 to the right and 9 above.
    const Point corner{face.width() - label->width() / 2 + 3, face.height() - label->height() / 2 + 9};
    placeMiddle(face, std::move(label), corner);
}

RefPtr<Node> makeConfirm(const DrawFaces::Offer& offer, bool isOn)
{
    using enum LayoutLib::Window;
    // The face is built without lines because its parts stand side by side, at the left, the
    // middle and the right, and not in one column.
    auto face = isOn ? makeFace(BlueGradation, DrawFaces::Wide, {}) : makeFace(Gray, DrawFaces::Wide, {});
    const char* state = isOn ? "on" : "off";
    auto limit = Sprite::create(fill("Gacha/Top/FirstLimit_%s.png", state));
    const float left = limit->width() / 2 + 6, middle = face->height() / 2;
    placeMiddle(*face, std::move(limit), {left, middle});
    placeMiddle(*face, Sprite::create(fill("Gacha/Top/ConfirmUR_%s.png", state)),
                face->contentSize().middle());
    // Once it has been used, the price gives way to the mark that it was already taken.
    auto last = isOn ? cost(offer) : RefPtr<Node>(Sprite::create("Gacha/Top/AlreadyGet.png"));
    auto lines = makeColumn({{count(offer.num)}, {std::move(last)}}, 3);
    lines->setScale(1.1f);
    const float right = face->width() - 48;
    placeMiddle(*face, std::move(lines), {right, middle});
    return face;
}

RefPtr<Node> makeTicket(const DrawButton& button)
{
    // Anything but silver is drawn as gold. That holds because makePremium has sorted out the
    // draw's own tickets before it comes here.
    const bool isSilver = button.order.ticket_id == define().DEF_ITEM_ID_SILVER_GACHA;
    const char* icon = isSilver ? "All/Icon/SilverTicket.png" : "All/Icon/GoldTicket.png";
    return makeFace(
        LayoutLib::Window::BlueGradation, DrawFaces::Wide,
        {{Sprite::create("Gacha/Top/TicketLabel.png")}, {times(Sprite::create(icon), button.price)}});
}

RefPtr<Node> makeSpecialTicket(const _GachaData& draw)
{
    // Makes a new sprite at each call, since the held and the needed tickets each show one. A draw
    // without an icon file gets the default picture.
    const auto icon = [&draw] {
        const std::string own = GachaLib::getTicketIconFullPath(draw.sp_ticket_id);
        return Sprite::create(Files::exists(own) ? own : "Gacha/GachaTicket/defaultGachaTicketMiniIcon.png");
    };
    auto held = sideBySide({icon(), Sprite::create("Gacha/GachaTicket/SpGachaHaveLabel.png"),
                            digits(ItemLib::readData(draw.sp_ticket_id).num)},
                           4);
    auto needed = sideBySide({icon(), Sprite::create("Gacha/GachaTicket/SpGachaPlayLabel.png"),
                              Sprite::create("Gacha/Batu.png"), digits(draw.sp_ticket_num)},
                             4);
    return makeFace(LayoutLib::Window::BlueGradation, DrawFaces::Wide,
                    {{Sprite::create("Gacha/GachaTicket/UseGachaTicketLabel.png")},
                     {sideBySide({std::move(held), std::move(needed)}, 24)}});
}

}  // namespace

RefPtr<Node> DrawFaces::makeOn(const Offer& offer, Pixels size, RefPtr<Node> currency)
{
    auto face = makeFace(LayoutLib::Window::BlueGradation, size,
                         {{count(offer.num)}, {cost(offer, std::move(currency))}});
    addProfit(*face, offer);
    return face;
}

RefPtr<Node> DrawFaces::makeOff(const Offer& offer, Pixels size, RefPtr<Node> currency)
{
    // The price comes first and the off label takes the place of the number of characters; there
    // is no mark of free draws either.
    return makeFace(LayoutLib::Window::GrayGradation, size,
                    {{cost(offer, std::move(currency))}, {Sprite::create("Gacha/OffLabel.png")}});
}

RefPtr<Node> DrawFaces::makePremium(const _GachaData& draw, const DrawButton& button, size_t inRow)
{
    // The price of the first size is the measure for free draws, so the larger sizes can show what
    // they save.
    const Offer offer{draw.type, button.num, button.price, draw.price[0]};
    // The order of these checks matters: the draw's own tickets also have a ticket_id that is not
    // 0, and would be drawn as gold ones by the line after theirs.
    if (button.order.isConfirmed) return makeConfirm(offer, button.isOn);
    if (button.order.ticket_id == define().DEF_ITEM_KIND_SP_GACHA) return makeSpecialTicket(draw);
    if (button.order.ticket_id) return makeTicket(button);
    // Two in a row take half the width each. Any other count gets the narrow size, of which three
    // fit.
    return makeOn(offer, inRow == 2 ? Half : Narrow);
}

RefPtr<Node> DrawFaces::makeDetails(int32_t campaign_id)
{
    auto face = LayoutLib::makeWindow(LayoutLib::Window::Gold, Pixels{584, 55});
    face->setAnchor(0.5f, 0.5f);
    placeMiddle(*face, Sprite::create("Gacha/Top/DetailLabel.png"), face->contentSize().middle());
    // Campaigns count from 1, so the default of 0 leaves the face without a mark.
    if (campaign_id < 1) return face;
    auto mark = Sprite::create(fill("Gacha/Top/Campaign/%d.png", campaign_id));
    const Point middle{mark->width() / 2, face->height() / 2};
    placeMiddle(*face, std::move(mark), middle);
    return face;
}
