/*
 * Keeps the calls for the end of a run as a stack.
 */
#include "engine/PerRun.h"

#include <utility>
#include <vector>

namespace {

std::vector<std::function<void()>>& calls()
{
    static std::vector<std::function<void()>> calls;
    return calls;
}

}  // namespace

void Run::atEnd(std::function<void()> call)
{
    calls().push_back(std::move(call));
}

void Run::end()
{
    while (!calls().empty()) {
        auto call = std::move(calls().back());
        // Taken off before it runs, so a call may add others, which this loop then runs too.
        calls().pop_back();
        call();
    }
}
