#include "ui/requests/Request.h"

#include <cassert>

#include "records/ReplyParts.h"

Part::Part(const char* name, Need need) : key(name), need(need)
{
    const ReplyPart* part = ReplyPart::find(key);
    assert(part);
    write = part->write;
    drop = part->drop;
}
