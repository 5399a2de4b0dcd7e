/*
 * Unpacks a zip archive into a folder, file by file in the order of its directory. minizip finds
 * and unpacks the entries, while the archive's bytes are also read as a whole, to compare each
 * name with the one in the file's own head. The first entry that fails ends the work, and files
 * written before it stay.
 */
#include "engine/data/Archive.h"

#include <minizip/unzip.h>

#include <filesystem>
#include <memory>
#include <optional>

#include "engine/data/Files.h"

namespace {

constexpr size_t LongestName = 512;
constexpr uint64_t LargestFile = 64 << 20;

// A file, as the archive's directory and its own head both tell it. None when they disagree.
struct Entry {
    std::string name;
    std::string bytes;
};

std::optional<Entry> readEntry(unzFile zip, std::string_view archive)
{
    char name[LongestName];
    unz_file_info64 promised;
    if (unzGetCurrentFileInfo64(zip, &promised, name, sizeof name, nullptr, 0, nullptr, 0) != UNZ_OK ||
        promised.size_filename > sizeof name || promised.uncompressed_size > LargestFile ||
        unzOpenCurrentFile(zip) != UNZ_OK)
        return std::nullopt;
    // The length is given because minizip adds no closing zero to a name that fills the buffer.
    Entry entry{{name, promised.size_filename}, {}};
    // Must come before reading, which moves the position. The name ends where the extra field
    // begins: with data at 63 and 28 extra bytes, at 35.
    const size_t head = unzGetCurrentFileZStreamPos64(zip) - size_t(unzGetLocalExtrafield(zip, nullptr, 0));
    entry.bytes.reserve(promised.uncompressed_size);
    char chunk[16384];
    int count;
    while ((count = unzReadCurrentFile(zip, chunk, sizeof chunk)) > 0)
        entry.bytes.append(chunk, size_t(count));
    // Closing compares the check sum, if all was read.
    const bool isWhole = unzCloseCurrentFile(zip) == UNZ_OK && count == 0 &&
                         entry.bytes.size() == promised.uncompressed_size &&
                         archive.substr(0, head).ends_with(entry.name);
    return isWhole ? std::optional(std::move(entry)) : std::nullopt;
}

// An entry for a folder, such as a/, gives false whether that folder is there or not.
bool canStandAt(const std::filesystem::path& path)
{
    std::error_code error;
    return std::filesystem::is_directory(path.parent_path(), error) &&
           !std::filesystem::is_directory(path, error);
}

}  // namespace

bool Archive::extract(const std::string& fullPath, const std::string& folder)
{
    const std::unique_ptr<void, int (*)(unzFile)> zip(unzOpen64(fullPath.c_str()), unzClose);
    const std::optional<std::string> archive = Files::read(fullPath);
    if (!zip || !archive) return false;
    unz_global_info64 information;
    if (unzGetGlobalInfo64(zip.get(), &information) != UNZ_OK) return false;
    for (uint64_t file = 0; file < information.number_entry; ++file) {
        if ((file == 0 ? unzGoToFirstFile(zip.get()) : unzGoToNextFile(zip.get())) != UNZ_OK) return false;
        const std::optional<Entry> entry = readEntry(zip.get(), *archive);
        // Comes before canStandAt, so even an entry that is then passed over must be whole.
        if (!entry || !Files::isSafePath(entry->name)) return false;
        const std::string path = folder + entry->name;
        if (canStandAt(path) && !Files::write(path, entry->bytes)) return false;
    }
    return true;
}
