/*
 * Finds, reads and stores files through POSIX calls. The package side tries the search folders and
 * then the asset root; the writable side replaces files by way of a second file and a rename. The
 * folders are shared state of the run, while the outcome of the last write and the simulated full
 * disk belong to each thread. The asset root has to be set before relative search folders are
 * added, since they are joined to it at once.
 */
#include "engine/data/Files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <utility>

#include "engine/PerRun.h"

namespace {

struct Folders {
    std::string assetRoot;
    std::vector<std::string> search;
    std::string writable;
};

Folders& folders()
{
    static PerRun<Folders> folders;
    return *folders;
}

// An empty folder stays empty; with a separator it would become the root of the file system.
std::string asFolder(std::string folder)
{
    if (!folder.empty() && folder.back() != '/') folder += '/';
    return folder;
}

// Aligned, or the linker mold may lay out a program that cannot be started: when its code ends on the last
// bytes of a page.
alignas(64) thread_local bool hasFailed = false;
thread_local bool hasNoRoom = false;

// A full disk still takes a part.
bool writeAll(int file, std::string_view bytes)
{
    // The flag is taken down for the inner call, which would otherwise recurse without writing,
    // and is put up again afterwards. Of 10 bytes, 5 reach the file and the caller is told of a
    // failure.
    if (std::exchange(hasNoRoom, false)) {
        writeAll(file, bytes.substr(0, bytes.size() / 2));
        hasNoRoom = true;
        return false;
    }
    while (!bytes.empty()) {
        // A write may take fewer bytes than offered, so the rest is offered again until nothing is
        // left.
        const ssize_t written = ::write(file, bytes.data(), bytes.size());
        if (written < 0 && errno == EINTR) continue;
        if (written <= 0) return false;
        bytes.remove_prefix(size_t(written));
    }
    return true;
}

// Keeps the separator: "/a/b.txt" gives "/a/". Without one, rfind gives npos, which wraps to 0
// when 1 is added, and the result is empty.
std::string folderOf(const std::string& fullPath)
{
    return fullPath.substr(0, fullPath.rfind('/') + 1);
}

// Its list of names. Some file systems have no need of it, and refuse.
void flushFolder(const std::string& fullPath)
{
    const int folder = ::open(fullPath.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder < 0) return;
    ::fsync(folder);
    ::close(folder);
}

bool replace(const std::string& fullPath, std::string_view bytes, Files::Flush flush)
{
    // It lies in the same folder, because a rename replaces a file in one step only within one
    // file system. What an earlier run left under this name is cut to nothing on opening.
    const std::string aside = fullPath + ".new";
    const std::string folder = folderOf(fullPath);
    const auto open = [&aside] {
        return ::open(aside.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    };
    int file = open();
    // Nearly always the folder is there.
    if (file < 0 && errno == ENOENT && Files::makeFolders(folder)) file = open();
    if (file < 0) return false;
    // The bytes must be on the disk before the rename, or the new name could outlive a power cut
    // without its content.
    const bool written = writeAll(file, bytes) && (flush == Files::Flush::No || ::fsync(file) == 0);
    // Closing can report a write error that came late, so its result counts before the old file is
    // given up.
    const bool closed = ::close(file) == 0;
    if (!written || !closed || std::rename(aside.c_str(), fullPath.c_str()) != 0) {
        ::unlink(aside.c_str());
        return false;
    }
    // The rename itself is a change to the folder, and lasts only once that is flushed too. A
    // failure here isn't reported, as the new file already stands.
    if (flush == Files::Flush::Yes) flushFolder(folder);
    return true;
}

}  // namespace

void Files::setAssetRoot(std::string folder)
{
    folders().assetRoot = asFolder(std::move(folder));
}

void Files::addSearchFolder(std::string folder)
{
    folders().search.push_back(asFolder(folder.starts_with('/') ? folder : folders().assetRoot + folder));
}

void Files::setWritableFolder(std::string folder)
{
    folders().writable = asFolder(std::move(folder));
    makeFolders(folders().writable);
}

const std::string& Files::writableFolder()
{
    return folders().writable;
}

// Folders are tried in the order they were added, so the first one wins. A full path is only
// checked, never searched for.
std::string Files::find(std::string_view path)
{
    if (path.empty()) return {};
    if (path.front() == '/') return exists(std::string(path)) ? std::string(path) : std::string();
    for (const std::string& folder : folders().search) {
        std::string full = folder + std::string(path);
        if (exists(full)) return full;
    }
    std::string full = folders().assetRoot + std::string(path);
    return exists(full) ? full : std::string();
}

// Only regular files count; a folder of that name gives false.
bool Files::exists(const std::string& fullPath)
{
    struct stat status;
    return ::stat(fullPath.c_str(), &status) == 0 && S_ISREG(status.st_mode);
}

std::optional<Files::Mark> Files::mark(const std::string& fullPath)
{
    struct stat status;
    if (::stat(fullPath.c_str(), &status) != 0) return std::nullopt;
    return Mark{int64_t(status.st_ino), int64_t(status.st_size), int64_t(status.st_mtim.tv_sec),
                int64_t(status.st_mtim.tv_nsec)};
}

std::optional<std::string> Files::read(const std::string& fullPath)
{
    const int file = ::open(fullPath.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) return std::nullopt;
    struct stat status;
    // With room for one byte more, the end is found without growing.
    std::string bytes(::fstat(file, &status) == 0 ? size_t(status.st_size) + 1 : 0, '\0');
    size_t size = 0;
    while (true) {
        if (size == bytes.size()) bytes.resize(size + 4096);
        const ssize_t count = ::read(file, bytes.data() + size, bytes.size() - size);
        if (count < 0 && errno == EINTR) continue;
        if (count < 0) {
            ::close(file);
            return std::nullopt;
        }
        if (count == 0) break;
        size += size_t(count);
    }
    ::close(file);
    bytes.resize(size);
    return bytes;
}

bool Files::write(const std::string& fullPath, std::string_view bytes, Flush flush)
{
    // Each call overwrites the thread's flag, so a success clears an earlier failure. Appending
    // and flushing leave it alone.
    return !(hasFailed = !replace(fullPath, bytes, flush));
}

bool Files::flush(const std::vector<std::string>& fullPaths)
{
    bool isFlushed = true;
    for (const std::string& path : fullPaths) {
        const int file = ::open(path.c_str(), O_RDONLY | O_CLOEXEC);
        if (file < 0) continue;
        // fsync stands first so that it runs for the remaining files even after one has failed.
        isFlushed = ::fsync(file) == 0 && isFlushed;
        ::close(file);
    }
    if (!fullPaths.empty()) flushFolder(folderOf(fullPaths.front()));
    return isFlushed;
}

bool Files::lastWriteFailed()
{
    return hasFailed;
}

void Files::setFull(bool isFull)
{
    hasNoRoom = isFull;
}

bool Files::append(const std::string& fullPath, std::string_view bytes)
{
    const int file = ::open(fullPath.c_str(), O_WRONLY | O_CREAT | O_APPEND | O_CLOEXEC, 0600);
    if (file < 0) return false;
    const bool written = writeAll(file, bytes);
    // close stands first, so the file is closed even when writing failed.
    return ::close(file) == 0 && written;
}

bool Files::remove(const std::string& fullPath)
{
    return ::unlink(fullPath.c_str()) == 0;
}

bool Files::makeFolders(const std::string& fullPath)
{
    // Starts at 1 to pass over the leading separator. Results are ignored because most parents
    // exist already; the check at the end decides.
    for (size_t at = fullPath.find('/', 1); at != std::string::npos; at = fullPath.find('/', at + 1))
        ::mkdir(fullPath.substr(0, at).c_str(), 0700);
    struct stat status;
    if (::mkdir(fullPath.c_str(), 0700) == 0) return true;
    return ::stat(fullPath.c_str(), &status) == 0 && S_ISDIR(status.st_mode);
}

bool Files::isSafePath(std::string_view path)
{
    // A zero byte would end the path early in the system calls, which would then see another name
    // than the one checked here.
    if (path.empty() || path.front() == '/' || path.find('\0') != std::string_view::npos) return false;
    while (!path.empty()) {
        // Compares whole parts between separators: "a/../b" is refused, "a..b" is accepted.
        const size_t end = std::min(path.find('/'), path.size());
        if (path.substr(0, end) == "..") return false;
        path.remove_prefix(std::min(end + 1, path.size()));
    }
    return true;
}
