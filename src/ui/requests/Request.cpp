/*
 * Takes a part's writer and drop from the table by its key, and aborts on a key without a line.
 */
#include "ui/requests/Request.h"

#include <cstdio>
#include <cstdlib>

#include "records/ReplyParts.h"

Part::Part(const char* name, Need need) : key(name), need(need)
{
    const ReplyPart* part = ReplyPart::find(key);
    if (!part) {
        std::fprintf(stderr, "no line in ReplyParts.cpp for %s\n", name);
        std::abort();
    }
    write = part->write;
    drop = part->drop;
}
