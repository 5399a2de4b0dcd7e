#pragma once

#include <functional>
#include <optional>

namespace Run {

// Calls this once, when the run ends; the last one first.
void atEnd(std::function<void()> call);
void end();

}  // namespace Run

// A value that belongs to one run of the game, where a static variable would outlive it: made when first
// asked for, gone when the game has ended. So a game can end and start again in one process and finds nothing
// left.
//
//     ShareLib& share()
//     {
//         static PerRun<ShareLib> values;
//         return *values;
//     }
template <class T>
class PerRun {
public:
    PerRun() = default;
    PerRun(const PerRun&) = delete;
    PerRun& operator=(const PerRun&) = delete;

    T& operator*()
    {
        if (!m_value) {
            m_value.emplace();
            Run::atEnd([this] { m_value.reset(); });
        }
        return *m_value;
    }
    T* operator->() { return &**this; }

private:
    std::optional<T> m_value;
};
