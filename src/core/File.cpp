/*
 * Reads and writes files under the writable folder, keeping recently parsed dictionaries in
 * memory. Paths go through fullPath() first, and the full path is also the key of the memory. A
 * kept dictionary counts only while the file's mark is unchanged, and writing or deleting forgets
 * it.
 */
#include "core/File.h"

#include <algorithm>
#include <deque>
#include <mutex>

#include "engine/data/PropertyList.h"
#include "engine/PerRun.h"

namespace {

// The dictionaries that were read or written last. Every screen that shows one of a thousand characters reads
// them all, and that takes longer than a frame.
class Parsed {
public:
    Dictionary read(const std::string& path)
    {
        // Taken before the text is read: if the file changes in between, the older mark no longer
        // matches and the next read parses again.
        const auto mark = Files::mark(path);
        if (!mark) return Dictionary::none();
        std::lock_guard lock(m_mutex);
        const auto known = std::ranges::find(m_files, path, &Kept::path);
        if (known != m_files.end() && known->mark == *mark) return known->content;
        // The stale entry has to go before keep() adds the new one, or the path would be listed
        // twice.
        if (known != m_files.end()) m_files.erase(known);
        const auto text = Files::read(path);
        if (!text) return Dictionary::none();
        keep(path, *mark, PropertyList::parse(*text));
        // keep() has just put it in front, and the lock is still held.
        return m_files.front().content;
    }
    // Most of what is written is shown next.
    void wrote(const std::string& path, const Dictionary& content)
    {
        const auto mark = Files::mark(path);
        std::lock_guard lock(m_mutex);
        if (mark) keep(path, *mark, content);
    }
    void forget(const std::string& path)
    {
        std::lock_guard lock(m_mutex);
        std::erase_if(m_files, [&](const Kept& file) { return file.path == path; });
    }

private:
    static constexpr size_t Most = 32;
    struct Kept {
        std::string path;
        Files::Mark mark;
        Dictionary content;
    };

    // Expects the lock to be held and no entry for this path. The 33rd entry pushes out the one
    // added first; being read does not move an entry forward.
    void keep(const std::string& path, const Files::Mark& mark, Dictionary content)
    {
        m_files.push_front({path, mark, std::move(content)});
        if (m_files.size() > Most) m_files.pop_back();
    }

    std::mutex m_mutex;
    std::deque<Kept> m_files;
};

PerRun<Parsed> parsed;

}  // namespace

std::string File::fullPath(std::string_view path)
{
    return Files::isSafePath(path) ? Files::writableFolder() + std::string(path) : std::string();
}

bool File::writeDictionary(const std::string& path, const Dictionary& dictionary, Flush flush)
{
    // writeBinary() has already forgotten the old entry, so wrote() adds the only one.
    if (!dictionary.exists() || !writeBinary(path, PropertyList::write(dictionary), flush)) return false;
    parsed->wrote(fullPath(path), dictionary);
    return true;
}

Dictionary File::readDictionary(const std::string& path)
{
    return parsed->read(fullPath(path));
}

bool File::writeBinary(const std::string& path, std::string_view bytes, Flush flush)
{
    std::string full = fullPath(path);
    // Forgotten before the write, so that a write that fails leaves no old content in memory
    // either.
    parsed->forget(full);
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
    const std::string full = fullPath(path);
    parsed->forget(full);
    return Files::remove(full);
}
