#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/drawing/Renderer.h"
#include "engine/web/PageSpace.h"

// Letters of any size: how wide they are, and their pictures, which labels share. A letter that the font
// lacks comes from the next one in its list.
class Font {
public:
    // A letter's picture: where it lies on its page, from 0 to 1 with y down, and where it stands, in pixels
    // from the pen on the base line, y up. A blank has no page.
    struct Letter {
        RefPtr<Texture> page;
        Rect inPage;
        Rect place;
    };

    // All names of the game mean one bold face that has Traditional Chinese.
    static Font& named(const std::string& name);

    // As a part of the font's size.
    float advance(char32_t letter);
    // Only while there is a renderer.
    Letter letter(char32_t letter, int pixels);

private:
    struct Face;

    Font();
    ~Font();
    Face* faceFor(char32_t letter);
    Letter draw(char32_t letter, int pixels);
    // Takes room for a picture of this size, on a new page when the last one is full.
    PageSpace::Place takePlace(int columns, int rows);

    std::vector<std::unique_ptr<Face>> m_faces;
    std::unordered_map<char32_t, float> m_advances;
    std::map<std::pair<int, char32_t>, Letter> m_letters;
    // The one that is being filled.
    RefPtr<Texture> m_page;
    std::optional<PageSpace> m_space;
    int m_pages = 0;
};
