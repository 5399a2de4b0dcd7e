/*
 * Asks before a sale, with a grid of what goes, the amounts and the notes above Cancel and Sale.
 * With a warning, Sale opens a second pop-up over the first, and only its Yes runs the sale;
 * without one the sale runs at once. The action gets whichever pop-up was answered last.
 */
#include "ui/popups/SaleCheck.h"

#include "ui/LayoutLib.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"

RefPtr<Node> makePlaces(std::vector<RefPtr<Node>> things, int count)
{
    constexpr int Columns = 5;
    constexpr float Scale = 0.8f;
    const Size cell = Sprite::create("Popup/NoneThum.png")->contentSize();
    const Size step{cell.width + 6, cell.height + 8};
    // Rounded up: 7 places make 5 columns and 2 rows, 3 places make 3 columns and 1 row.
    const int columns = std::min(count, Columns), rows = (count + Columns - 1) / Columns;
    auto places = Node::create();
    places->setContentSize(
        {step.width * static_cast<float>(columns), step.height * static_cast<float>(rows)});
    for (int i = 0; i < count; ++i) {
        const size_t index = static_cast<size_t>(i);
        // Places beyond the things show the empty picture, unscaled; things beyond the count are
        // not shown.
        RefPtr<Node> face = index < things.size() ? things[index] : Sprite::create("Popup/NoneThum.png");
        if (index < things.size()) face->setScale(Scale);
        // Rows run down from the top: index 6 is in the second column and the second row, 1.5
        // steps from the left and from the top.
        placeMiddle(*places, std::move(face),
                    {step.width * (static_cast<float>(i % Columns) + 0.5f),
                     places->height() - step.height * (static_cast<float>(i / Columns) + 0.5f)});
    }
    return places;
}

RefPtr<Node> makeNotes(const std::vector<Block>& notes)
{
    auto window = LayoutLib::makeWindow(LayoutLib::Window::Brown, LayoutLib::BrownLong);
    auto column = makeColumn(notes, 1, Align::Left);
    const Point middle{6 + column->width() / 2, window->height() - 4 - column->height() / 2};
    placeMiddle(*window, std::move(column), middle);
    return window;
}

void askBeforeSale(Layer& caller, SaleCheck check)
{
    constexpr float Gap = 8;
    const auto frame = check.places > 1 ? PopupLib::Frame::Big : PopupLib::Frame::LongMedium;
    const auto goOn = [warning = check.warning, last = check.last, isClosed = check.closesWithWarning,
                       sell = std::move(check.sell)](Popup& popup) {
        if (warning.empty()) return sell(popup);
        // The second pop-up has closed itself before this runs, so this takes away the first, and
        // one No ends both.
        const auto close = [&popup](Popup&) { popup.close(); };
        showPopup(popup, {.lines = {{warning, 12, Red}, {last, 12}},
                          .yes = sell,
                          .closed = isClosed ? PopupAction(close) : nullptr});
    };
    showPopup(caller, {.frame = PopupLib::makeCheckFrame(frame),
                       .lines = {Sprite::create("Sale/SaleCharaLabel.png"),
                                 {makePlaces(std::move(check.things), check.places), Gap},
                                 {NumberLib::makeRow(check.windows, 8), Gap},
                                 {makeNotes(check.notes), Gap}},
                       .buttons = {{"Popup/Button/Cancel.png"}, {"Popup/Button/Sale.png", goOn}}});
}
