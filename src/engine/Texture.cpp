/*
 * Finds pictures, learns their size and hands out shared textures for them. load looks in a cache
 * by path first, then reads the file and works out the size; decode later makes the pixels from
 * the file or from bytes kept in the texture. Textures from bytes and canvases never enter the
 * cache. Dropping a cache entry destroys the texture only if nobody else holds it.
 */
#include "engine/Texture.h"

#include <SDL_image.h>

#include <map>

#include "engine/Director.h"
#include "engine/Files.h"
#include "engine/Missing.h"
#include "engine/Renderer.h"

namespace {

std::map<std::string, RefPtr<Texture>, std::less<>>& cache()
{
    static std::map<std::string, RefPtr<Texture>, std::less<>> cache;
    return cache;
}

// The first byte counts highest: 01 02 gives 1 * 256 + 2 = 258. The cast keeps bytes from 80 up
// from turning negative where char is signed.
uint32_t bigEndian(std::string_view bytes, size_t at, int count)
{
    uint32_t number = 0;
    for (int i = 0; i < count; ++i) number = number << 8 | static_cast<uint8_t>(bytes[at + i]);
    return number;
}

SDL_Surface* decodeBytes(std::string_view bytes)
{
    // The 1 makes SDL_image close the stream. The caller frees the surface.
    return IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1);
}

// Of the two formats the game's pictures have, the size stands in the header; others are decoded for it.
Size sizeOf(std::string_view bytes)
{
    if (bytes.size() >= 24 && bytes.substr(1, 3) == "PNG" && bytes.substr(12, 4) == "IHDR")
        return {float(bigEndian(bytes, 16, 4)), float(bigEndian(bytes, 20, 4))};
    if (bytes.starts_with("\xff\xd8")) {
        for (size_t at = 2; at + 9 <= bytes.size();) {
            // Frame headers hold the size, height before width; c4, c8 and cc lie in their range
            // but are none. Other segments are stepped over by their length, which counts its own
            // two bytes: from 2, a length of 16 leads to 20.
            uint32_t marker = bigEndian(bytes, at, 2);
            if (marker >= 0xffc0 && marker <= 0xffcf && marker != 0xffc4 && marker != 0xffc8 &&
                marker != 0xffcc)
                return {float(bigEndian(bytes, at + 7, 2)), float(bigEndian(bytes, at + 5, 2))};
            // Markers may be filled up with further ff.
            at += marker == 0xffff ? 1 : 2 + bigEndian(bytes, at + 2, 2);
        }
        return {};
    }
    SDL_Surface* picture = bytes.empty() ? nullptr : decodeBytes(bytes);
    Size size = picture ? Size{float(picture->w), float(picture->h)} : Size{};
    SDL_FreeSurface(picture);
    return size;
}

}  // namespace

const RefPtr<Texture>& Texture::none()
{
    static const auto none = RefPtr<Texture>::adopt(new Texture);
    return none;
}

RefPtr<Texture> Texture::load(const std::string& path)
{
    auto& textures = cache();
    if (auto cached = textures.find(path); cached != textures.end()) return cached->second;
    auto texture = RefPtr<Texture>::adopt(new Texture);
    texture->m_path = path;
    texture->m_file = Files::find(path);
    if (auto bytes = Files::read(texture->m_file)) texture->m_pixels = sizeOf(*bytes);
    // An empty texture is not cached, so the next load of this path looks for the file again.
    if (texture->isEmpty()) {
        Missing::report(path);
        return texture;
    }
    textures[path] = texture;
    if (Renderer* renderer = Renderer::current()) renderer->prepare(*texture);
    return texture;
}

RefPtr<Texture> Texture::fromBytes(std::string_view bytes)
{
    auto texture = RefPtr<Texture>::adopt(new Texture);
    texture->m_pixels = sizeOf(bytes);
    texture->m_bytes = bytes;
    return texture;
}

RefPtr<Texture> Texture::canvas(Size pixels, int columns, int rows)
{
    auto texture = RefPtr<Texture>::adopt(new Texture);
    texture->m_pixels = pixels;
    texture->m_columns = columns;
    texture->m_rows = rows;
    return texture;
}

Texture::~Texture()
{
    if (m_onSurface) Renderer::current()->forget(*this);
}

void Texture::drop(const std::string& path)
{
    // Compares the file too, since one file can be cached under several names.
    std::erase_if(cache(), [&, file = Files::find(path)](auto& cached) {
        const std::string& from = cached.second->m_file;
        return cached.first == path || from == path || from == file;
    });
}

void Texture::dropUnused()
{
    // One owner means the cache alone holds it.
    std::erase_if(cache(), [](auto& cached) { return cached.second->owners() == 1; });
}

void Texture::dropAll()
{
    cache().clear();
}

Size Texture::points() const
{
    return m_pixels / Director::get().contentScale();
}

SDL_Surface* Texture::decode() const
{
    std::string bytes = m_file.empty() ? m_bytes : Files::read(m_file).value_or("");
    SDL_Surface* picture = decodeBytes(bytes);
    if (!picture) return nullptr;
    // Premultiplying works in place on ARGB, so the picture is converted first. A colour of 200
    // with alpha 128 becomes about 100.
    SDL_Surface* pixels = SDL_ConvertSurfaceFormat(picture, SDL_PIXELFORMAT_ARGB8888, 0);
    SDL_FreeSurface(picture);
    if (pixels)
        SDL_PremultiplyAlpha(pixels->w, pixels->h, SDL_PIXELFORMAT_ARGB8888, pixels->pixels, pixels->pitch,
                             SDL_PIXELFORMAT_ARGB8888, pixels->pixels, pixels->pitch);
    return pixels;
}
