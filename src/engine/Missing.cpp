#include "engine/Missing.h"

#include <algorithm>
#include <cstdio>

namespace {

std::vector<std::string>& list()
{
    static std::vector<std::string> list;
    return list;
}

}  // namespace

void Missing::report(const std::string& what)
{
    if (std::ranges::find(list(), what) != list().end()) return;
    list().push_back(what);
    std::fprintf(stderr, "missing: %s\n", what.c_str());
}

const std::vector<std::string>& Missing::all()
{
    return list();
}

void Missing::forget()
{
    list().clear();
}
