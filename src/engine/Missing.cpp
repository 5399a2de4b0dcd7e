/*
 * Collects the names of missing things, once each, and passes missing files on to a listener if
 * one is set.
 */
#include "engine/Missing.h"

#include <algorithm>
#include <cstdio>

#include "engine/data/Files.h"
#include "engine/PerRun.h"

namespace {

std::vector<std::string>& list()
{
    static std::vector<std::string> list;
    return list;
}

PerRun<std::function<void(const std::string&)>> bringer;

}  // namespace

void Missing::report(const std::string& what)
{
    if (std::ranges::find(list(), what) != list().end()) return;
    list().push_back(what);
    std::fprintf(stderr, "missing: %s\n", what.c_str());
}

void Missing::reportFile(const std::string& path)
{
    report(path);
    // Reached for repeated paths too: report() skips only the list and the log, so the listener
    // hears of each request.
    if (!*bringer) return;
    const std::string found = Files::find(path);
    (*bringer)(found.empty() ? path : found);
}

void Missing::setBringer(std::function<void(const std::string&)> hear)
{
    *bringer = std::move(hear);
}

const std::vector<std::string>& Missing::all()
{
    return list();
}

void Missing::forget()
{
    list().clear();
}
