/*
 * Gathers the files that lie beside an archive and share its stem, sorts them and writes them into
 * a new zip under their bare names.
 */
#include "art/Archive.h"

#include <minizip/zip.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <vector>

namespace fs = std::filesystem;

bool makeArchive(const std::string& file)
{
    const fs::path archive = file;
    const std::string stem = archive.stem();
    std::vector<fs::path> parts;
    for (auto& entry : fs::directory_iterator(archive.parent_path())) {
        std::string name = entry.path().filename();
        if (name.starts_with(stem + "_") ||
            (entry.path().stem() == stem && entry.path().extension() != ".zip"))
            parts.push_back(entry.path());
    }
    // Checked before the old archive is removed, so a call that finds nothing leaves it in place.
    if (parts.empty()) return false;
    // Directory order is not fixed, and the order of the entries shapes the archive.
    std::ranges::sort(parts);

    fs::remove(archive);
    zipFile zip = zipOpen(file.c_str(), APPEND_STATUS_CREATE);
    if (!zip) return false;
    bool written = true;
    for (auto& part : parts) {
        std::ostringstream text;
        text << std::ifstream(part, std::ios::binary).rdbuf();
        const std::string bytes = text.str();
        zip_fileinfo info{};
        // One stamp for each entry, so that the time of packing doesn't show in the bytes.
        info.dosDate = 0x21;
        // Pictures are packed already.
        const bool pack = part.extension() == ".sam";
        // After a failure the && skips the remaining zip calls, but zipClose below still has to
        // run to release the handle.
        written = written &&
                  zipOpenNewFileInZip(zip, part.filename().c_str(), &info, nullptr, 0, nullptr, 0, nullptr,
                                      pack ? Z_DEFLATED : 0, pack ? Z_BEST_SPEED : 0) == ZIP_OK &&
                  zipWriteInFileInZip(zip, bytes.data(), unsigned(bytes.size())) == ZIP_OK &&
                  zipCloseFileInZip(zip) == ZIP_OK;
    }
    return zipClose(zip, nullptr) == ZIP_OK && written;
}
