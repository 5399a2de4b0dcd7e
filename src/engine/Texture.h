#pragma once

#include <string>
#include <string_view>

#include "engine/Geometry.h"
#include "engine/Ref.h"

// The pixels of a picture, shared by all who show it. Its size is known without a renderer too.
class Texture : public Ref {
public:
    // Found through the search folders, or by a full path. Never null: a missing picture gives an empty
    // texture that says so, and is reported once in the log.
    static RefPtr<Texture> load(const std::string& path);
    // Any picture format. Empty when the bytes are no picture.
    static RefPtr<Texture> fromBytes(std::string_view bytes);
    ~Texture() override;

    // Whoever shows a texture keeps it; these only forget what the cache holds, so that a changed file is
    // read anew.
    static void drop(const std::string& path);
    static void dropUnused();
    static void dropAll();

    bool isEmpty() const { return m_pixels.width <= 0 || m_pixels.height <= 0; }
    Size pixels() const { return m_pixels; }
    const std::string& path() const { return m_path; }

private:
    friend class Renderer;
    friend class RenderTexture;
    struct Image;
    Texture() = default;

    Size m_pixels;
    std::string m_path;
    Image* m_image = nullptr;
};
