/*
 * Keeps keys and values in memory, read from a property list in the writable folder at first use.
 * Setting changes only the memory; flush() writes the whole list.
 */
#include "engine/KeyValueStore.h"

#include "engine/Files.h"
#include "engine/PropertyList.h"

namespace {

struct Store {
    std::string file;
    Dictionary values;
};
Store store;

// The values of the writable folder in use.
Dictionary& values()
{
    const std::string file = Files::writableFolder() + "KeyValues.plist";
    // Another writable folder means another file: its values replace those in memory, including
    // any not yet flushed.
    if (store.file != file) store = {file, PropertyList::parse(Files::read(file).value_or(""))};
    return store.values;
}

}  // namespace

std::string KeyValueStore::text(std::string_view key, std::string_view missing)
{
    return values().has(key) ? values().text(key) : std::string(missing);
}

int64_t KeyValueStore::number(std::string_view key, int64_t missing)
{
    return values().has(key) ? values().number(key) : missing;
}

void KeyValueStore::set(std::string_view key, std::string_view value)
{
    values().set(std::string(key), value);
}

void KeyValueStore::set(std::string_view key, int64_t value)
{
    values().set(std::string(key), value);
}

bool KeyValueStore::flush()
{
    return Files::write(Files::writableFolder() + "KeyValues.plist", PropertyList::write(values()));
}

void KeyValueStore::reload()
{
    // With no file name kept, the next access reads the file again; unflushed changes are gone.
    store = {};
}
