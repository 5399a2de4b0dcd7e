/*
 * Lays out a text in points and draws it as textured quads. A change of text or box runs layOut,
 * which drops silent marks, breaks the rest into lines, sets the content size and keeps a pen
 * position for each letter that shows. The pictures wait until draw, which calls typeset only when
 * the pixels in a point differ from those the runs were made for; an m_pixelsInPoint of 0 forces
 * that after a new layout. Shadow and letters share the same runs, recoloured for each pass.
 */
#include "engine/nodes/Label.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numeric>

#include "engine/data/Utf8.h"
#include "engine/Director.h"
#include "engine/drawing/Font.h"

namespace {

// As parts of the font's size.
constexpr float LineHeight = 1.2f;
// Measured from the top of a line down to where its letters stand.
constexpr float BaseLine = 0.98f;
// In pixels. At a font size of 100 and a view scale of 3, draw settles for 2.56 pixels in a point,
// so the pictures are made at 256 and stretched from there.
constexpr float LargestLetter = 256;

// Indices into the text after silent marks were dropped; to is one past the last letter.
struct Line {
    size_t from;
    size_t to;
};

bool isBlank(char32_t letter)
{
    return letter == U' ' || letter == U'\u3000';
}

// Marks without a picture or a width of their own, as phones put into texts.
bool isSilent(char32_t letter)
{
    // The newline stays because breakLines ends lines at it. A tab is dropped, not turned into a
    // blank.
    return (letter < U' ' && letter != U'\n') || (letter >= 0x200B && letter <= 0x200F) ||
           (letter >= 0xFE00 && letter <= 0xFE0F) || letter == 0xFEFF;
}

// Chinese may be broken anywhere but before a closing mark and after an opening one, other texts at blanks.
bool mayBreak(char32_t before, char32_t after)
{
    constexpr std::u32string_view Closing = U"，。、！？：；）」』】〉》〕｣…・‧〜～ー,.!?:;)]}%‼";
    constexpr std::u32string_view Opening = U"（「『【〈《〔｢([{";
    constexpr char32_t FirstOfChinese = 0x2E80;
    // A blank stays at the end of the upper line, where breakLines cuts it off. The blank before
    // is asked ahead of the marks, so a closing mark that follows a blank may still begin a line.
    if (isBlank(after)) return false;
    if (isBlank(before)) return true;
    if (Closing.find(after) != Closing.npos || Opening.find(before) != Opening.npos) return false;
    // Two letters below the bound, as within a Latin word, stay together; one at or above it on
    // either side is enough to part them.
    return before >= FirstOfChinese || after >= FirstOfChinese;
}

std::vector<Line> breakLines(const std::u32string& text, const std::vector<float>& advances, float room)
{
    std::vector<Line> lines;
    // The line under way, the last place where it may end, and its length.
    size_t from = 0, chance = 0;
    float length = 0;
    for (size_t i = 0; i < text.size(); ++i) {
        if (text[i] == U'\n') {
            lines.push_back({from, i});
            from = chance = i + 1;
            length = 0;
            continue;
        }
        if (i > from && mayBreak(text[i - 1], text[i])) chance = i;
        // Blanks hang over the edge instead of breaking. The test i > from leaves a letter on the
        // line however narrow the room, and so ends the loop. It repeats because the part carried
        // down may still be too long together with a wide letter.
        while (i > from && !isBlank(text[i]) && length + advances[i] > room) {
            // Without a chance since the line began, a long word is cut right before the letter
            // that does not fit.
            size_t next = chance > from ? chance : i;
            size_t to = next;
            while (to > from + 1 && isBlank(text[to - 1])) --to;
            lines.push_back({from, to});
            from = chance = next;
            // The letters from the break up to i now belong to the new line, so their length is
            // counted afresh; i itself is added after the loop.
            length = std::accumulate(advances.begin() + from, advances.begin() + i, 0.0f);
        }
        length += advances[i];
    }
    lines.push_back({from, text.size()});
    return lines;
}

}  // namespace

RefPtr<Label> Label::create(const std::string& text, const std::string& font, float size, Size box,
                            Align align, AlignY alignY)
{
    return make<Label>(text, font, size, box, align, alignY);
}

Label::Label(std::string text, std::string font, float size, Size box, Align align, AlignY alignY)
    : m_text(std::move(text)),
      m_font(std::move(font)),
      m_fontSize(size),
      m_box(box),
      m_align(align),
      m_alignY(alignY)
{
    setAnchor(0.5f, 0.5f);
    layOut();
}

void Label::setText(const std::string& text)
{
    if (text == m_text) return;
    m_text = text;
    layOut();
}

void Label::setBox(Size box)
{
    m_box = box;
    layOut();
}

void Label::setShadow(Point offset, float opacity, float blur)
{
    // No new layout is needed, as the shadow is drawn from the letters' own runs.
    m_shadowOffset = offset;
    m_shadowOpacity = opacity;
    m_shadowBlur = blur;
}

void Label::layOut()
{
    Font& font = Font::named(m_font);
    std::u32string text;
    std::vector<float> advances;
    for (std::string_view rest = m_text; !rest.empty();) {
        char32_t letter = Utf8::point(Utf8::takeFirst(rest));
        // Skipped before both lists grow, so that text and advances keep the same indices.
        if (isSilent(letter)) continue;
        text += letter;
        advances.push_back(letter == U'\n' ? 0 : font.advance(letter) * m_fontSize);
    }
    // A box that was measured for its text must hold it.
    constexpr float Hair = 0.01f;
    auto lines = breakLines(text, advances,
                            m_box.width > 0 ? m_box.width + Hair : std::numeric_limits<float>::infinity());
    std::vector<float> lengths;
    for (Line line : lines)
        lengths.push_back(std::accumulate(advances.begin() + line.from, advances.begin() + line.to, 0.0f));

    float lineHeight = m_fontSize * LineHeight, textHeight = lineHeight * lines.size();
    // Taking the maximum needs at least one length, which breakLines guarantees.
    Size size{m_box.width > 0 ? m_box.width : std::ranges::max(lengths),
              m_box.height > 0 ? m_box.height : textHeight};
    setContentSize(size);

    // A text too high for its box begins at the top.
    float top = size.height - std::max(0.0f, size.height - textHeight) * static_cast<int>(m_alignY) / 2;
    m_letters.clear();
    for (size_t i = 0; i < lines.size(); ++i) {
        // Align counts 0, 1, 2: a line of 60 in a width of 100 starts at 0, 20 or 40. Upright, one
        // line of size 20 is 24 high; centred in a height of 100 its top is at 62 and its pen at
        // 62 - 19.6 = 42.4.
        Point pen{(size.width - lengths[i]) * static_cast<int>(m_align) / 2,
                  top - lineHeight * i - m_fontSize * BaseLine};
        // Blanks move the pen but leave no letter behind.
        for (size_t at = lines[i].from; at < lines[i].to; pen.x += advances[at++])
            if (!isBlank(text[at])) m_letters.push_back({text[at], pen});
    }
    m_pixelsInPoint = 0;
}

// Fetches each letter's picture at the pixel size and gathers the quads by page, so that draw
// needs one call for each page and pass.
void Label::typeset(float pixelsInPoint)
{
    m_pixelsInPoint = pixelsInPoint;
    m_runs.clear();
    Font& font = Font::named(m_font);
    int pixels = std::max(1, static_cast<int>(std::lround(m_fontSize * pixelsInPoint)));
    for (const Letter& letter : m_letters) {
        Font::Letter picture = font.letter(letter.letter, pixels);
        if (!picture.page) continue;
        auto run = std::ranges::find(m_runs, picture.page, &Run::page);
        if (run == m_runs.end()) run = m_runs.insert(run, {picture.page, {}});
        // Whole pixels keep the letters sharp.
        Point pen{std::round(letter.pen.x * pixelsInPoint), std::round(letter.pen.y * pixelsInPoint)};
        for (int i = 0; i < 4; ++i) {
            // The corners go upper left, upper right, lower left, lower right. A page counts y
            // downwards and the node upwards, hence 1 - down in the place.
            float right = i % 2, down = i / 2;
            Point place{pen.x + picture.place.x + right * picture.place.width,
                        pen.y + picture.place.y + (1 - down) * picture.place.height};
            // Back to points, because the transform in draw scales them up again. The colour is a
            // filler that draw overwrites.
            run->corners.push_back({place / pixelsInPoint,
                                    {picture.inPage.x + right * picture.inPage.width,
                                     picture.inPage.y + down * picture.inPage.height},
                                    White});
        }
    }
}

void Label::draw(Renderer& renderer)
{
    float pixelsInPoint = std::min(Director::get().viewScale(), LargestLetter / m_fontSize);
    if (pixelsInPoint != m_pixelsInPoint) typeset(pixelsInPoint);

    Transform place = renderer.transform();
    // The letters lie on whole pixels counted from the label's origin, so the origin has to be on
    // one too. This helps only where a letter's pixel is a pixel of the target, not when the label
    // is scaled or turned.
    if (place.a == pixelsInPoint && place.b == 0) {
        place.x = std::round(place.x);
        place.y = std::round(place.y);
    }
    auto drawLetters = [&](Point offset, Color color) {
        renderer.setTransform(place * Transform{1, 0, 0, 1, offset.x, offset.y});
        for (Run& run : m_runs) {
            for (Corner& corner : run.corners) corner.color = color;
            renderer.drawQuads(*run.page, run.corners);
        }
    };
    if (m_shadowOpacity > 0) {
        // A soft edge comes from four weaker shadows side by side.
        auto shade = static_cast<uint8_t>(opacity() * m_shadowOpacity);
        // With an opacity of 255 and a shadow opacity of 0.5 the shade is 127, and each of the
        // four soft shadows gets 63.
        float soft = m_shadowBlur / 2;
        if (soft == 0) {
            drawLetters(m_shadowOffset, {0, 0, 0, shade});
        } else {
            for (Point side : {Point{-soft, 0}, Point{soft, 0}, Point{0, -soft}, Point{0, soft}})
                drawLetters(m_shadowOffset + side, {0, 0, 0, static_cast<uint8_t>(shade / 2)});
        }
    }
    // Drawn last, so that the letters cover their shadow.
    drawLetters({}, tint());
}
