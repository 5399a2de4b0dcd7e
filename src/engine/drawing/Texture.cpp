/*
 * Hands out textures by path from a shared cache, so that asking for the same path again gives the
 * same object. Loading finds or makes the texture, learns its size and may set its decoding going;
 * decode() later collects that result, or reads the file itself when there is none. The drop
 * functions take entries out of the cache, which holds one reference to each texture in it.
 */
#include "engine/drawing/Texture.h"

#include <map>

#include "engine/data/Files.h"
#include "engine/Director.h"
#include "engine/drawing/Decoding.h"
#include "engine/drawing/Pixels.h"
#include "engine/drawing/Renderer.h"
#include "engine/Missing.h"

namespace {

std::map<std::string, RefPtr<Texture>, std::less<>>& cache()
{
    static std::map<std::string, RefPtr<Texture>, std::less<>> cache;
    return cache;
}

}  // namespace

const RefPtr<Texture>& Texture::none()
{
    static const auto none = RefPtr<Texture>::adopt(new Texture);
    return none;
}

RefPtr<Texture> Texture::named(const std::string& path)
{
    if (auto cached = cache().find(path); cached != cache().end()) return cached->second;
    auto texture = RefPtr<Texture>::adopt(new Texture);
    texture->m_path = path;
    texture->m_file = Files::find(path);
    // A path that is not found stays out of the cache, so the next request searches for it again.
    if (!texture->m_file.empty()) cache()[path] = texture;
    return texture;
}

RefPtr<Texture> Texture::load(const std::string& path, bool isSoon)
{
    auto texture = named(path);
    std::optional<std::string> bytes;
    if (texture->isEmpty()) {
        // A decoding that is done gives the size without another read of the file.
        if (texture->m_decoding && texture->m_decoding->isDone())
            texture->m_pixels = texture->m_decoding->size();
        else if ((bytes = Files::read(texture->m_file)))
            texture->m_pixels = Pixels::sizeOf(*bytes);
    }
    if (texture->isEmpty()) {
        drop(path);
        Missing::reportFile(path);
    } else if (isSoon) {
        texture->decodeAhead(std::move(bytes).value_or(""));
    }
    return texture;
}

RefPtr<Texture> Texture::ahead(const std::string& path)
{
    auto texture = named(path);
    texture->decodeAhead();
    return texture;
}

void Texture::decodeAhead(std::string bytes) const
{
    // Nothing is begun while a result waits, the pixels are on the surface or the picture is
    // marked broken.
    const bool isThere = m_decoding || m_onSurface || m_isBroken;
    if (!isThere && !m_file.empty() && Renderer::current())
        m_decoding = Decoding::begin(m_file, std::move(bytes));
}

Pixels Texture::decode() const
{
    // Taking the decoding out means its result is used once; a later call reads the file again.
    auto decoding = std::exchange(m_decoding, nullptr);
    return decoding ? decoding->take() : Pixels::decode(Files::read(m_file).value_or(""));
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
    // Compares the file found as well, so the same picture cached under another path goes too.
    std::erase_if(cache(), [&, file = Files::find(path)](auto& cached) {
        const std::string& from = cached.second->m_file;
        return cached.first == path || from == path || from == file;
    });
}

void Texture::dropUnused()
{
    // One owner means that the cache alone still holds it.
    std::erase_if(cache(), [](auto& cached) { return cached.second->owners() == 1; });
}

void Texture::dropUndrawn()
{
    std::erase_if(cache(),
                  [](auto& cached) { return cached.second->owners() == 1 && cached.second->m_decoding; });
}

void Texture::dropAll()
{
    cache().clear();
}

Size Texture::points() const
{
    return m_pixels / Director::get().contentScale();
}
