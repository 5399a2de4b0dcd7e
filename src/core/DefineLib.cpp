#include "core/DefineLib.h"

#include "core/Fields.h"
#include "core/File.h"

namespace {

_Define table;

}  // namespace

const _Define& define()
{
    return table;
}

void DefineLib::setData(const Dictionary& dictionary)
{
#define KEY(type, name) readMember(dictionary.find(#name), table.name);
    DEFINE_KEYS(KEY)
#undef KEY
}

bool DefineLib::writeData(const Dictionary& dictionary)
{
    if (!File::writeDictionary("DefineData.plist", dictionary)) return false;
    setData(dictionary);
    return true;
}
