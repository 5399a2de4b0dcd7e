#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/DefineLib.h"
#include "engine/data/Dictionary.h"

namespace server {

// What there is in the game: the constants, and tables of characters, weapons, quests and all else. Each is a
// text file for people to read and edit:
//
//     # Comments have a line of their own.
//     [id] name   | rare_id | hp
//     [7]  艾絲特 | 4       | 820
//     detail = 邊境騎士團的見習騎士。
//
// A row in brackets begins a record, with the values of the columns that the last [id] row named. Lines below
// add to it; \n is a line break and {server} this server's address. Lines above the first record belong to
// the table itself. A folder is a table too: of texts that have a file each.
class World {
public:
    // Nothing, and the place of the fault, when a file does not read so.
    static std::optional<World> read(const std::string& folder, const std::string& address,
                                     std::string& fault);

    const _Define& define() const { return m_define; }
    // The file of that name, records by their ids in the file's order.
    const Dictionary& table(std::string_view name) const { return m_tables.dictionary(name); }
    const Dictionary& record(std::string_view table, int64_t id) const;
    // Changes whenever one of the files does.
    const std::string& version() const { return m_version; }

private:
    Dictionary m_tables;
    _Define m_define;
    std::string m_version;
};

}  // namespace server
