#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Geometry.h"
#include "engine/Ref.h"

struct SDL_Surface;
struct SDL_Texture;

// The pixels of a picture, shared by all who show it. Its size is known without a renderer too.
class Texture : public Ref {
public:
    // Found through the search folders, or by a full path. Never null: a missing picture gives an empty
    // texture that says so, and is reported once in the log.
    static RefPtr<Texture> load(const std::string& path);
    // Any picture format. Empty when the bytes are no picture.
    static RefPtr<Texture> fromBytes(std::string_view bytes);
    // A transparent one to draw into. A finer grid than the picture's own pixels keeps it sharp on the
    // screen.
    static RefPtr<Texture> canvas(Size pixels, int columns, int rows);
    // The empty texture, for what shows nothing yet.
    static const RefPtr<Texture>& none();
    ~Texture() override;

    // Whoever shows a texture keeps it; these only forget what the cache holds, so that a changed file is
    // read anew.
    static void drop(const std::string& path);
    static void dropUnused();
    static void dropAll();

    bool isEmpty() const { return m_pixels.width <= 0 || m_pixels.height <= 0; }
    Size pixels() const { return m_pixels; }
    // The size it is shown with.
    Size points() const;
    const std::string& path() const { return m_path; }

private:
    friend class Renderer;
    Texture() = default;
    // The picture as ARGB with its colours multiplied by their alpha, or null.
    SDL_Surface* decode() const;

    Size m_pixels;
    std::string m_path;
    // Where the pixels come from when there is a new surface: a file or a picture's bytes.
    std::string m_file;
    std::string m_bytes;
    // Of a canvas, and what was saved of it when the last surface went.
    int m_columns = 0;
    int m_rows = 0;
    mutable std::vector<Color> m_saved;
    // The pixels on the surface there is; null before they are needed.
    mutable SDL_Texture* m_onSurface = nullptr;
    mutable bool m_isBroken = false;
};
