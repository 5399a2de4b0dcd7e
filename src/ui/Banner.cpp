#include "ui/Banner.h"

RefPtr<Sprite> Banner::create(const std::string& path, Pixels size)
{
    auto picture = Sprite::create(path);
    if (picture->isEmpty()) picture->setContentSize(size.points());
    return picture;
}
