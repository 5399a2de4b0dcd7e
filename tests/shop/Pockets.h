#pragma once

#include "records/things/ItemLib.h"

// The phone believes that there are no items.
inline void forgetItems()
{
    Dictionary items;
    for (const auto& [id, item] : ItemLib::readDictionary()) {
        Dictionary none = *item.dictionary();
        none.set("num", 0);
        items.set(id, none);
    }
    ItemLib::writeData(items);
}
