#include "core/File.h"

#include "engine/PropertyList.h"

std::string File::fullPath(std::string_view path)
{
    return Files::isSafePath(path) ? Files::writableFolder() + std::string(path) : std::string();
}

bool File::writeDictionary(const std::string& path, const Dictionary& dictionary, Flush flush)
{
    return dictionary.exists() && writeBinary(path, PropertyList::write(dictionary), flush);
}

Dictionary File::readDictionary(const std::string& path)
{
    auto text = readBinary(path);
    return text ? PropertyList::parse(*text) : Dictionary::none();
}

bool File::writeBinary(const std::string& path, std::string_view bytes, Flush flush)
{
    std::string full = fullPath(path);
    return !full.empty() && Files::write(full, bytes, flush);
}

std::optional<std::string> File::readBinary(const std::string& path)
{
    return Files::read(fullPath(path));
}

bool File::fileExists(const std::string& path)
{
    return Files::exists(fullPath(path));
}

bool File::dropFile(const std::string& path)
{
    return Files::remove(fullPath(path));
}
