/*
 * Unpacks a zip archive entry by entry: the name is checked, the bytes are read whole into memory,
 * then written. The first failure ends the work with false, and files written before it stay. The
 * folder and the name are joined as they are, so the folder must bring its own closing slash.
 */
#include "engine/Archive.h"

#include <minizip/unzip.h>

#include <filesystem>
#include <memory>
#include <optional>

#include "engine/Files.h"

namespace {

constexpr size_t LongestName = 512;

// Of the file at which the archive stands.
std::optional<std::string> readName(unzFile zip)
{
    // A name of exactly 512 bytes fits without a closing zero, because the string takes its length
    // from the entry's information. One of 513 is refused rather than cut.
    char name[LongestName];
    unz_file_info64 information;
    if (unzGetCurrentFileInfo64(zip, &information, name, sizeof name, nullptr, 0, nullptr, 0) != UNZ_OK ||
        information.size_filename > sizeof name)
        return std::nullopt;
    return std::string(name, information.size_filename);
}

std::optional<std::string> readBytes(unzFile zip)
{
    if (unzOpenCurrentFile(zip) != UNZ_OK) return std::nullopt;
    std::string bytes;
    char chunk[16384];
    int count;
    while ((count = unzReadCurrentFile(zip, chunk, sizeof chunk)) > 0) bytes.append(chunk, size_t(count));
    // Closing compares the check sum.
    if (unzCloseCurrentFile(zip) != UNZ_OK || count < 0) return std::nullopt;
    return bytes;
}

// False makes extract() skip the entry without failing. A folder entry such as "images/" is
// skipped either way: its parent path is "images" itself, which is either missing or a folder
// already.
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
    if (!zip) return false;
    unz_global_info64 information;
    if (unzGetGlobalInfo64(zip.get(), &information) != UNZ_OK) return false;
    for (uint64_t file = 0; file < information.number_entry; ++file) {
        if ((file == 0 ? unzGoToFirstFile(zip.get()) : unzGoToNextFile(zip.get())) != UNZ_OK) return false;
        const std::optional<std::string> name = readName(zip.get());
        if (!name || !Files::isSafePath(*name)) return false;
        const std::optional<std::string> bytes = readBytes(zip.get());
        if (!bytes) return false;
        if (canStandAt(folder + *name) && !Files::write(folder + *name, *bytes)) return false;
    }
    return true;
}
