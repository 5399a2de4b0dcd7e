/*
 * Fills one shared table from a dictionary; assigning over it in place keeps references from
 * define() valid.
 */
#include "core/DefineLib.h"

#include "core/Fields.h"
#include "core/File.h"
#include "engine/PerRun.h"

namespace {

PerRun<_Define> table;

}  // namespace

const _Define& define()
{
    return *table;
}

_Define DefineLib::read(const Dictionary& dictionary)
{
    _Define read;
// A key that is missing gives 0 or "", not the value of the table before.
#define KEY(type, name) readMember(dictionary.find(#name), read.name);
    DEFINE_KEYS(KEY)
#undef KEY
    return read;
}

void DefineLib::setData(const Dictionary& dictionary)
{
    *table = read(dictionary);
}

bool DefineLib::writeData(const Dictionary& dictionary)
{
    if (!File::writeDictionary("DefineData.plist", dictionary)) return false;
    setData(dictionary);
    return true;
}
