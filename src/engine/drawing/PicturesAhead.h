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

private:
    std::vector<RefPtr<Texture>> m_pictures;
};
