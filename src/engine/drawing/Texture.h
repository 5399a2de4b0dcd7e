#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/drawing/Geometry.h"
#include "engine/Ref.h"

struct SDL_Texture;
class Decoding;
struct Pixels;

// The pixels of a picture, shared by all who show it. Its size is known without a renderer too.
class Texture : public Ref {
public:
    // Found through the search folders, or by a full path. Never null: a missing or damaged picture gives an
    // empty texture that says so, and is reported once in the log. Its pixels are decoded meanwhile, off the
    // main thread; who draws it earlier waits for them. Unless it is to be seen soon, only its size is
    // learned, and it waits for the call below.
    static RefPtr<Texture> load(const std::string& path, bool isSoon = true);
    void decodeAhead() const { decodeAhead({}); }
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
    // Of these, only those that were decoded and then never drawn.
    static void dropUndrawn();
    static void dropAll();

    bool isEmpty() const { return m_pixels.width <= 0 || m_pixels.height <= 0; }
    Size pixels() const { return m_pixels; }
    // The size it is shown with.
    Size points() const;
    const std::string& path() const { return m_path; }

private:
    friend class PicturesAhead;
    friend class Renderer;
    Texture() = default;
    // From the cache, or a new one that is yet to be read.
    static RefPtr<Texture> named(const std::string& path);
    // Begins to decode the picture. Its size is known when it is loaded.
    static RefPtr<Texture> ahead(const std::string& path);
    // With what was read of its file already.
    void decodeAhead(std::string bytes) const;
    Pixels decode() const;

    Size m_pixels;
    std::string m_path;
    // Where the pixels come from when there is a new surface.
    std::string m_file;
    // Until its pixels are needed.
    mutable std::shared_ptr<Decoding> m_decoding;
    // Of a canvas, and what was saved of it when the last surface went.
    int m_columns = 0;
    int m_rows = 0;
    mutable std::vector<Color> m_saved;
    // The pixels on the surface there is, which small pictures share; null before they are needed.
    mutable std::shared_ptr<SDL_Texture> m_onSurface;
    // Where the picture lies on it, from 0 to 1.
    mutable Rect m_place{0, 0, 1, 1};
    mutable bool m_isBroken = false;
};
