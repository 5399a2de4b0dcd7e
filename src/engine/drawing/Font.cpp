#include "engine/drawing/Font.h"

#include <SDL_ttf.h>

#include <algorithm>
#include <cstdio>
#include <iterator>
#include <utility>

#include "engine/data/Files.h"

namespace {

struct KnownFont {
    const char* file;
    const char* family;
    // Where it usually stands in a file with several.
    long index = 0;
};

// In the order in which they are asked for a letter.
constexpr KnownFont KnownFonts[] = {
    {"/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc", "Noto Sans CJK TC", 3},
    {"/usr/share/fonts/noto-cjk/NotoSansCJK-Bold.ttc", "Noto Sans CJK TC", 3},
    {"/system/fonts/NotoSansCJK-Regular.ttc", "Noto Sans CJK TC", 3},
    {"/usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf", "DejaVu Sans"},
    {"/usr/share/fonts/TTF/DejaVuSans-Bold.ttf", "DejaVu Sans"},
    {"/system/fonts/NotoSansSymbols-Regular-Subsetted.ttf", "Noto Sans Symbols"},
};

// Letters are measured at a size where rounding to pixels no longer shows.
constexpr int MeasuringSize = 1000;
constexpr int PageSide = 1024;
// Then the letters begin anew, and a page goes with the last label that shows it.
constexpr int MostPages = 8;

// Null when the machine does not have it.
TTF_Font* open(const KnownFont& known)
{
    for (long index = known.index, next = 0;; index = next++) {
        TTF_Font* font = TTF_OpenFontIndex(known.file, MeasuringSize, index);
        if (!font && index != known.index) return nullptr;
        if (font && TTF_FontFaceFamilyName(font) == std::string(known.family)) return font;
        if (font) TTF_CloseFont(font);
    }
}

}  // namespace

// One font in all sizes: to open it takes longer than a frame.
struct Font::Face {
    TTF_Font* font;
    int size = MeasuringSize;

    explicit Face(TTF_Font* opened) : font(opened) { TTF_SetFontHinting(font, TTF_HINTING_NONE); }
    ~Face() { TTF_CloseFont(font); }
    TTF_Font* at(int pixels)
    {
        if (pixels != std::exchange(size, pixels)) {
            TTF_SetFontSize(font, pixels);
            TTF_SetFontHinting(font, pixels == MeasuringSize ? TTF_HINTING_NONE : TTF_HINTING_LIGHT);
        }
        return font;
    }
};

Font& Font::named(const std::string&)
{
    static Font font;
    return font;
}

Font::Font()
{
    TTF_Init();
    for (const KnownFont& known : KnownFonts)
        if (TTF_Font* font = Files::exists(known.file) ? open(known) : nullptr)
            m_faces.push_back(std::make_unique<Face>(font));
    if (m_faces.empty()) std::fprintf(stderr, "no font: texts do not show\n");
}

Font::~Font() = default;

Font::Face* Font::faceFor(char32_t letter)
{
    for (auto& face : m_faces)
        if (TTF_GlyphIsProvided32(face->font, letter)) return face.get();
    return m_faces.empty() ? nullptr : m_faces.front().get();
}

float Font::advance(char32_t letter)
{
    auto known = m_advances.find(letter);
    if (known != m_advances.end()) return known->second;
    int advance = MeasuringSize;
    if (Face* face = faceFor(letter))
        TTF_GlyphMetrics32(face->at(MeasuringSize), letter, nullptr, nullptr, nullptr, nullptr, &advance);
    return m_advances[letter] = static_cast<float>(advance) / MeasuringSize;
}

Font::Letter Font::letter(char32_t letter, int pixels)
{
    auto known = m_letters.find({pixels, letter});
    if (known != m_letters.end()) return known->second;
    Letter drawn = draw(letter, pixels);
    m_letters[{pixels, letter}] = drawn;
    return drawn;
}

Font::Letter Font::draw(char32_t letter, int pixels)
{
    Face* face = faceFor(letter);
    if (!face) return {};
    TTF_Font* font = face->at(pixels);
    int left = 0, right = 0, bottom = 0, top = 0;
    TTF_GlyphMetrics32(font, letter, &left, &right, &bottom, &top, nullptr);
    if (right <= left || top <= bottom) return {};
    SDL_Surface* picture = TTF_RenderGlyph32_Blended(font, letter, {255, 255, 255, 255});
    if (!picture) return {};

    // The picture is as high as a line, and begins at the pen or with what stands left of it.
    int x = std::max(left, 0), y = std::max(TTF_FontAscent(font) - top, 0);
    int columns = std::min({right - left, picture->w - x, PageSide - 1});
    int rows = std::min({top - bottom, picture->h - y, PageSide - 1});
    std::vector<uint8_t> opacity;
    for (int row = y; row < y + rows; ++row) {
        auto* pixel = static_cast<uint32_t*>(picture->pixels) + row * picture->pitch / 4 + x;
        std::transform(pixel, pixel + columns, std::back_inserter(opacity),
                       [](uint32_t argb) { return static_cast<uint8_t>(argb >> 24); });
    }
    SDL_FreeSurface(picture);

    auto place = takePlace(columns, rows);
    Renderer::current()->write(*m_page, place.x, place.y, columns, opacity);
    auto part = [](int length) { return float(length) / PageSide; };
    return {m_page,
            {part(place.x), part(place.y), part(columns), part(rows)},
            {float(left), float(top - rows), float(columns), float(rows)}};
}

PageSpace::Place Font::takePlace(int columns, int rows)
{
    // A pixel between two pictures keeps them apart when they are scaled.
    ++columns;
    ++rows;
    if (m_space)
        if (auto place = m_space->take(columns, rows)) return *place;
    if (m_pages == MostPages) {
        m_letters.clear();
        m_pages = 0;
    }
    m_page = Texture::canvas({PageSide, PageSide}, PageSide, PageSide);
    ++m_pages;
    return *m_space.emplace(PageSide).take(columns, rows);
}
