/*
 * Turns a folder of text files and subfolders into one dictionary of tables, and gives up at the
 * first line that cannot be read. World::read sorts the paths, feeds the lines of each text file
 * to a TableReader of its own and keeps what finish returns; subfolders go through readTexts
 * instead. Both ways add an MD5 digest for each file to one string, from which the version is cut
 * at the end.
 */
#include "server/World.h"

#include <algorithm>
#include <filesystem>
#include <vector>

#include "engine/data/Digest.h"
#include "engine/data/Files.h"
#include "server/Text.h"

namespace server {

namespace {

std::string replaced(std::string text, std::string_view mark, std::string_view by)
{
    // The search goes on behind the inserted text, so a replacement that contains the mark is not
    // replaced again. The mark must not be empty, or the loop would find it forever.
    for (size_t at = 0; (at = text.find(mark, at)) != std::string::npos; at += by.size())
        text.replace(at, mark.size(), by);
    return text;
}

// Reads one file. A record stays open in m_record until the next row or finish puts it into the
// table, so without finish the last record would be lost.
class TableReader {
public:
    // Says what is wrong with the line, or nothing.
    std::string take(std::string_view line)
    {
        line = trimmed(line);
        if (line.empty() || line.front() == '#') return "";
        if (line.front() == '[') {
            line.remove_prefix(1);
            if (line.find(']') == line.npos) return "the ] is missing";
            const std::string_view id = takeUntil(line, "]");
            return id == "id" ? takeColumns(line) : takeRow(id, line);
        }
        if (line.find('=') == line.npos) return "neither a record, nor a value, nor a comment";
        const std::string key(trimmed(takeUntil(line, "=")));
        Dictionary& place = m_id.empty() ? m_table : m_record;
        // Cells count as well: after a row that filled hp, a line "hp = 900" is refused. An empty
        // cell sets nothing and leaves the key free for such a line.
        if (place.has(key)) return key + " is there twice";
        place.set(key, value(trimmed(line)));
        return "";
    }

    Dictionary finish()
    {
        closeRecord();
        return std::move(m_table);
    }

private:
    std::string takeColumns(std::string_view line)
    {
        m_columns.clear();
        while (!line.empty()) m_columns.emplace_back(trimmed(takeUntil(line, "|")));
        return "";
    }

    std::string takeRow(std::string_view id, std::string_view line)
    {
        // The record above goes into the table first, so that the check for duplicates also finds
        // an id that is repeated directly below itself.
        closeRecord();
        m_id = id;
        if (m_table.has(m_id)) return "[" + m_id + "] is there twice";
        // A row may have fewer cells than there are columns; the rest are simply not set.
        for (auto column = m_columns.begin(); !trimmed(line).empty(); ++column) {
            if (column == m_columns.end()) return "more cells than the last line with [id] has columns";
            const std::string_view cell = trimmed(takeUntil(line, "|"));
            if (!cell.empty()) m_record.set(*column, value(cell));
        }
        return "";
    }

    void closeRecord()
    {
        if (!m_id.empty()) m_table.set(std::move(m_id), std::exchange(m_record, Dictionary()));
        // A string that was moved from may hold anything, and an empty m_id is the sign that no
        // record is open.
        m_id.clear();
    }

    static std::string value(std::string_view text) { return replaced(std::string(text), "\\n", "\n"); }

    Dictionary m_table;
    Dictionary m_record;
    std::string m_id;
    std::vector<std::string> m_columns;
};

// Long texts lie in files of their own: "12_opening.xml" is "opening" of the record 12.
Dictionary readTexts(const std::filesystem::path& folder, std::string& digests)
{
    std::vector<std::filesystem::path> paths;
    for (const auto& entry : std::filesystem::directory_iterator(folder)) paths.push_back(entry.path());
    // Directories are listed in no certain order, but the digest of digests depends on it.
    std::ranges::sort(paths);
    Dictionary table;
    for (const std::filesystem::path& path : paths) {
        const std::string name = path.stem().string(), text = Files::read(path.string()).value_or("");
        std::string_view key = name;
        const std::string id(takeUntil(key, "_"));
        // Setting the id again replaces its record, so the texts found so far are carried over.
        Dictionary record = table.dictionary(id).exists() ? table.dictionary(id) : Dictionary();
        record.set(std::string(key), text);
        table.set(id, std::move(record));
        digests += Digest::md5(text);
    }
    return table;
}

}  // namespace

std::optional<World> World::read(const std::string& folder, const std::string& address, std::string& fault)
{
    std::vector<std::filesystem::path> paths;
    std::error_code error;
    // With an error code, a folder that cannot be opened yields no entries instead of throwing.
    for (const auto& entry : std::filesystem::directory_iterator(folder, error))
        if (entry.is_directory() || entry.path().extension() == ".txt") paths.push_back(entry.path());
    std::ranges::sort(paths);

    World world;
    std::string digests;
    for (const std::filesystem::path& path : paths) {
        if (std::filesystem::is_directory(path)) {
            world.m_tables.set(path.filename().string(), readTexts(path, digests));
            continue;
        }
        const std::string raw = Files::read(path.string()).value_or("");
        const std::string text = replaced(raw, "{server}", address);
        // The digest is taken before the address goes in, so the same files have the same version
        // at every address.
        digests += Digest::md5(raw);
        TableReader reader;
        int number = 0;
        for (std::string_view rest = text; !rest.empty();) {
            ++number;
            const std::string wrong = reader.take(takeUntil(rest, "\n"));
            if (wrong.empty()) continue;
            fault = path.string() + ":" + std::to_string(number) + ": " + wrong;
            return std::nullopt;
        }
        world.m_tables.set(path.stem().string(), reader.finish());
    }
    world.m_define = DefineLib::read(world.table("constants"));
    world.m_version = Digest::md5(digests).substr(0, 8);
    // A success code of zero is taken as the sign that the constants were not there.
    if (world.m_define.DEF_RETURN_CODE_SUCCESS != 0) return world;
    fault = folder + ": no constants";
    return std::nullopt;
}

const Dictionary& World::record(std::string_view table, int64_t id) const
{
    return this->table(table).dictionary(toText(id));
}

}  // namespace server
