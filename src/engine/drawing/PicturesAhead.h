#pragma once

#include <string>
#include <vector>

#include "engine/drawing/Texture.h"

// Pictures that will be shown soon: they are decoded meanwhile, off the main thread, and stay while this is
// kept. Who shows one that isn't ready yet waits for it.
//
//     m_nextWave = PicturesAhead({"Battle/Boss/Dragon.sam", CharaLib::getThumFullPath(chara_id)});
class PicturesAhead {
public:
    PicturesAhead() = default;
    // Named as for a sprite. An animation stands for those with which its sections open.
    explicit PicturesAhead(const std::vector<std::string>& paths);

    // Whether nobody would wait any more.
    bool areReady() const;

    // A picture as Texture::load gives it. Unless it is to be seen soon, only its size is learned, and it
    // waits for the call below.
    static RefPtr<Texture> load(const std::string& path, bool isSoon);
    static void decode(const Texture& texture) { decode(texture, {}); }

private:
    // With what was read of its file already.
    static void decode(const Texture& texture, std::string bytes);

    std::vector<RefPtr<Texture>> m_pictures;
};
