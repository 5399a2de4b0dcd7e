/*
 * Makes a sprite whose size holds even without a picture, since an empty one is given the wanted
 * size.
 */
#include "ui/Banner.h"

RefPtr<Sprite> Banner::create(const std::string& path, Pixels size)
{
    auto picture = path.empty() ? Sprite::create() : Sprite::create(path);
    if (picture->isEmpty()) picture->setContentSize(size.points());
    return picture;
}
