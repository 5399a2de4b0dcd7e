/*
 * Builds a scrolling panel from the lines of a page. Column stacks texts and pictures downwards
 * and notes each upper left corner; finish turns these into positions with y up, once the whole
 * length is known. The result becomes the content of a vertical ScrollView over a parchment
 * ground. Nothing is added to a panel later: a page with new pictures needs a new one.
 */
#include "engine/web/PagePanel.h"

#include <algorithm>
#include <limits>

#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/Label.h"

namespace {

constexpr const char* Font = "Verdana-Bold";
constexpr Color Parchment{253, 246, 227}, Brown{75, 62, 22}, Wine{122, 40, 42}, Cream{255, 244, 214},
    Gold{214, 164, 66}, Sand{244, 230, 196};
constexpr float Margin = 14;

// How the lines of a kind look.
struct Style {
    float size;
    Color color;
    // Free room above, and between the text and the edge of its ground.
    float above, inside;
    // Clear stands for no ground, and addText then draws none.
    Color ground = Clear;
};

Style styleOf(HtmlText::Kind kind)
{
    switch (kind) {
        case HtmlText::Kind::Title:
            return {18, Cream, 0, 12, Wine};
        case HtmlText::Kind::Heading:
            return {15, Wine, 18, 7, Sand};
        case HtmlText::Kind::Entry:
            return {13, Brown, 4, 6, Sand};
        default:
            return {13, Brown, 8, 0};
    }
}

// Puts things on a page from its head down; the page's length is known when the last one is there.
class Column {
public:
    explicit Column(float width) : m_width(width) {}

    void addText(const HtmlText::Line& line)
    {
        const Style style = styleOf(line.kind);
        const bool isTitle = line.kind == HtmlText::Kind::Title;
        const float left = isTitle ? 0 : Margin;
        // The height of 0 leaves it to the label, which is asked for it below. On a page 320 wide
        // a title gets 320 - 28 = 292 for its words, a heading 292 - 14 = 278, starting at 14 + 7
        // = 21.
        auto label = Label::create(line.text, Font, style.size,
                                   {m_width - 2 * Margin - (isTitle ? 0 : 2 * style.inside), 0},
                                   isTitle ? Align::Center : Align::Left);
        label->setColor(style.color);
        m_length += style.above;
        const float height = label->height() + 2 * style.inside;
        if (style.ground != Clear) {
            // A title's ground runs from edge to edge, the others keep the margin. Grounds are
            // added before the label, and finish keeps that order, so the words come after what
            // lies behind them.
            addGround(style.ground, {left, m_length, m_width - 2 * left, height});
            if (isTitle) addGround(Gold, {0, m_length + height, m_width, 3});
            if (line.kind == HtmlText::Kind::Heading) addGround(Gold, {left, m_length, 4, height});
        }
        add(label, {isTitle ? Margin : left + style.inside, m_length + style.inside});
        // Below a title are the gold strip of 3 and 6 of free room.
        m_length += height + (isTitle ? 9 : 0);
    }

    void addPicture(RefPtr<Texture> texture)
    {
        auto picture = Sprite::create(std::move(texture));
        // Pictures are only ever made smaller. On a page 320 wide, one of 584 is halved to 292,
        // and one of 100 keeps its size and starts at (320 - 100) / 2 = 110.
        const float scale = std::min(1.0f, (m_width - 2 * Margin) / picture->width());
        picture->setScale(scale);
        m_length += 10;
        add(picture, {(m_width - picture->width() * scale) / 2, m_length});
        m_length += picture->height() * scale;
    }

    RefPtr<Node> finish(float least)
    {
        auto content = Node::create();
        // A short page is stretched to the height of the view, so that it starts at the head of
        // the panel and not further down.
        content->setContentSize({m_width, std::max(m_length + 2 * Margin, least)});
        for (auto& [node, corner] : m_nodes) {
            // The anchor is the upper left corner, as noted in Column. In a content 500 high, a
            // corner 40 from the head lands at y = 460.
            node->setAnchor(0, 1);
            node->setPosition(corner.x, content->height() - corner.y);
            content->addChild(node);
        }
        return content;
    }

private:
    void add(RefPtr<Node> node, Point corner) { m_nodes.emplace_back(std::move(node), corner); }
    void addGround(Color color, Rect place)
    {
        auto ground = ColorLayer::create(color, place.size());
        // finish gives every node the same anchor, and a ground has to follow it like the rest.
        ground->setHonoursAnchor(true);
        add(std::move(ground), {place.x, place.y});
    }

    float m_width, m_length = 0;
    // With their upper left corners, from the page's.
    std::vector<std::pair<RefPtr<Node>, Point>> m_nodes;
};

}  // namespace

PagePanel::PagePanel(Rect place, const HtmlText& page, const Pictures& pictures)
{
    setContentSize(place.size());
    setPosition(place.x, place.y);
    addChild(ColorLayer::create(Parchment, place.size()));

    Column column(place.width);
    // Most pages begin with their title.
    const bool hasTitle = !page.lines.empty() && page.lines[0].kind == HtmlText::Kind::Title;
    if (!hasTitle && !page.title.empty()) column.addText({HtmlText::Kind::Title, page.title});
    for (const HtmlText::Line& line : page.lines) {
        if (line.kind != HtmlText::Kind::Picture)
            column.addText(line);
        else if (auto picture = pictures.find(line.text); picture != pictures.end())
            column.addPicture(picture->second);
    }
    m_view = addChild(ScrollView::create(place.size(), column.finish(place.height), Direction::Vertical));
    m_view->setTouchPriority(std::numeric_limits<int>::min());
    m_view->setSwallowsTouches(true);
    scrollTo(0);
}

float PagePanel::scrolled() const
{
    // The least offset shows the head. If it is -600 and the view stands at -450, the page has
    // been dragged by 150.
    return m_view->offset().y - m_view->leastOffset().y;
}

void PagePanel::scrollTo(float points)
{
    m_view->setOffset(m_view->leastOffset() + Point{0, points});
}
