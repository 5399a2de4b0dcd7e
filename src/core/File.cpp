#include "core/File.h"

#include <unzip.h>

#include <cstdio>
#include <memory>

#include "engine/Files.h"
#include "engine/PropertyList.h"

namespace {

std::string currentEntry(unzFile archive)
{
    // Asked twice: for the name's length, then for the name.
    unz_file_info info{};
    unzGetCurrentFileInfo(archive, &info, nullptr, 0, nullptr, 0, nullptr, 0);
    std::string name(info.size_filename, '\0');
    unzGetCurrentFileInfo(archive, &info, name.data(), name.size(), nullptr, 0, nullptr, 0);
    return name;
}

bool copyCurrentEntry(unzFile archive, const std::string& target)
{
    std::unique_ptr<FILE, int (*)(FILE*)> file(std::fopen(target.c_str(), "wb"), std::fclose);
    if (!file) return true;
    if (unzOpenCurrentFile(archive) != UNZ_OK) return false;
    char chunk[16384];
    int count;
    bool written = true;
    while ((count = unzReadCurrentFile(archive, chunk, sizeof(chunk))) > 0 && written)
        written = std::fwrite(chunk, 1, count, file.get()) == static_cast<size_t>(count);
    // Closing the entry checks its sum, closing the file writes its last bytes.
    bool whole = unzCloseCurrentFile(archive) == UNZ_OK && count == 0;
    return std::fclose(file.release()) == 0 && written && whole;
}

}  // namespace

std::string File::fullPath(std::string_view path)
{
    return Files::isSafePath(path) ? Files::writableFolder() + std::string(path) : std::string();
}

bool File::writeDictionary(const std::string& path, const Dictionary& dictionary)
{
    return dictionary.exists() && writeBinary(path, PropertyList::write(dictionary));
}

Dictionary File::readDictionary(const std::string& path)
{
    auto text = readBinary(path);
    return text ? PropertyList::parse(*text) : Dictionary::none();
}

bool File::writeBinary(const std::string& path, std::string_view bytes)
{
    std::string full = fullPath(path);
    return !full.empty() && Files::write(full, bytes);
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

bool File::unzip(const std::string& archive, const std::string& folder)
{
    std::unique_ptr<void, int (*)(unzFile)> file(unzOpen(fullPath(archive).c_str()), unzClose);
    if (!file) return false;
    int found = unzGoToFirstFile(file.get());
    for (; found == UNZ_OK; found = unzGoToNextFile(file.get())) {
        std::string name = currentEntry(file.get());
        if (!Files::isSafePath(name) || !copyCurrentEntry(file.get(), fullPath(folder + name))) return false;
    }
    return found == UNZ_END_OF_LIST_OF_FILE;
}
