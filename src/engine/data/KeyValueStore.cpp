/*
 * Keeps one property list file in memory as a dictionary. Reading and setting touch only memory;
 * flush() writes the whole dictionary back. Each access first compares the path with the writable
 * folder, so the folder must be set before first use.
 */
#include "engine/data/KeyValueStore.h"

#include "engine/data/Files.h"
#include "engine/data/PropertyList.h"
#include "engine/PerRun.h"

namespace {

std::string storeFile()
{
    return Files::writableFolder() + "KeyValues.plist";
}

struct Store {
    // Must stay above values, which is initialized from it.
    std::string file = storeFile();
    Dictionary values = PropertyList::parse(Files::read(file).value_or(""));
};

// That of the writable folder in use.
Store& store()
{
    static PerRun<Store> store;
    // After a change of folder the other file is loaded, and values not yet flushed are lost.
    if (store->file != storeFile()) *store = Store();
    return *store;
}

Dictionary& values()
{
    return store().values;
}

}  // namespace

std::string KeyValueStore::text(std::string_view key, std::string_view missing)
{
    // Asks for the key first, so that a stored empty text isn't replaced by the fallback.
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
    return Files::write(store().file, PropertyList::write(values()), Files::Flush::Yes);
}

void KeyValueStore::reload()
{
    store() = Store();
}
