/*
 * Fills the pattern first and checks the finished path, because the values can change where it
 * leads.
 */
#include "core/AssetPath.h"

#include "engine/data/Files.h"

std::string assetPath(std::string_view pattern, std::initializer_list<Filling> values)
{
    std::string path = fill(pattern, values);
    return Files::isSafePath(path) ? Files::writableFolder() + path : "";
}
