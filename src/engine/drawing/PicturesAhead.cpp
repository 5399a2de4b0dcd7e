#include "engine/drawing/PicturesAhead.h"

#include <algorithm>

#include "engine/data/Files.h"
#include "engine/drawing/Decoding.h"
#include "engine/drawing/Renderer.h"
#include "engine/Missing.h"
#include "engine/nodes/Film.h"

PicturesAhead::PicturesAhead(const std::vector<std::string>& paths)
{
    for (const std::string& path : paths) {
        if (!path.ends_with(".sam")) {
            m_pictures.push_back(Texture::ahead(path));
        } else if (auto film = Film::load(path)) {
            for (const Film::Picture& picture : film->pictures)
                if (picture.opens) m_pictures.push_back(Texture::ahead(picture.path));
        }
    }
}

RefPtr<Texture> PicturesAhead::load(const std::string& path, bool isSoon)
{
    auto texture = Texture::named(path);
    std::optional<std::string> bytes;
    if (texture->isEmpty()) {
        if (texture->m_decoding && texture->m_decoding->isDone())
            texture->m_pixels = texture->m_decoding->size();
        else if ((bytes = Files::read(texture->m_file)))
            texture->m_pixels = Pixels::sizeOf(*bytes);
    }
    if (texture->isEmpty()) {
        Texture::drop(path);
        Missing::reportFile(path);
    } else if (isSoon) {
        decode(*texture, std::move(bytes).value_or(""));
    }
    return texture;
}

void PicturesAhead::decode(const Texture& texture, std::string bytes)
{
    const bool isThere = texture.m_decoding || texture.m_onSurface || texture.m_isBroken;
    if (!isThere && !texture.m_file.empty() && Renderer::current())
        texture.m_decoding = Decoding::begin(texture.m_file, std::move(bytes));
}

bool PicturesAhead::areReady() const
{
    return std::ranges::all_of(m_pictures, [](const RefPtr<Texture>& picture) {
        return !picture->m_decoding || picture->m_decoding->isDone();
    });
}
