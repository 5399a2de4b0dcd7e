/*
 * Gathers textures through Texture::ahead and holds on to them. An animation that does not load is
 * skipped, and a picture without a decoding counts as ready, so an empty list is ready at once.
 */
#include "engine/drawing/PicturesAhead.h"

#include <algorithm>

#include "engine/drawing/Decoding.h"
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

bool PicturesAhead::areReady() const
{
    return std::ranges::all_of(m_pictures, [](const RefPtr<Texture>& picture) {
        return !picture->m_decoding || picture->m_decoding->isDone();
    });
}
