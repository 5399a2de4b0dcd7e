/*
 * Decodes picture files on a few background threads, first come first served. begin queues a
 * Decoding, then a worker or the caller of take runs decode, and a once flag lets one of them do
 * the work while the other waits for it. The queue holds weak references, so a Decoding that is
 * dropped before its turn is never decoded.
 */
#include "engine/drawing/Decoding.h"

#include <SDL_image.h>

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/data/Files.h"
#include "engine/PerRun.h"

// They decode what waits, the first one first, and leave a core to the game.
class Decoding::Workers {
public:
    Workers()
    {
        // Two threads at once must not set up the same decoder.
        IMG_Init(IMG_INIT_JPG);
        constexpr int Most = 3;
        // The core count may be reported as 0, which the clamp turns into one thread; 8 cores give
        // 3.
        const int others = int(std::thread::hardware_concurrency()) - 1;
        for (int left = std::clamp(others, 1, Most); left > 0; --left)
            m_threads.emplace_back([this] { run(); });
    }
    ~Workers()
    {
        {
            // Set under the lock, or a worker between its test and its sleep would miss the
            // wake-up.
            std::lock_guard lock(m_mutex);
            m_isEnding = true;
        }
        m_changed.notify_all();
        for (std::thread& thread : m_threads) thread.join();
    }

    void add(const std::shared_ptr<Decoding>& decoding)
    {
        std::lock_guard lock(m_mutex);
        m_waiting.push_back(decoding);
        m_changed.notify_one();
    }

private:
    void run()
    {
        std::unique_lock lock(m_mutex);
        while (true) {
            m_changed.wait(lock, [this] { return m_isEnding || !m_waiting.empty(); });
            if (m_isEnding) return;
            std::weak_ptr<Decoding> next = std::move(m_waiting.front());
            m_waiting.pop_front();
            // Decoding runs unlocked, so that add need not wait for a picture.
            lock.unlock();
            if (auto decoding = next.lock()) decoding->decode();
            lock.lock();
        }
    }

    std::mutex m_mutex;
    std::condition_variable m_changed;
    bool m_isEnding = false;
    std::deque<std::weak_ptr<Decoding>> m_waiting;
    std::vector<std::thread> m_threads;
};

std::shared_ptr<Decoding> Decoding::begin(std::string file, std::string bytes)
{
    static PerRun<Workers> workers;
    auto decoding = std::make_shared<Decoding>(std::move(file), std::move(bytes));
    workers->add(decoding);
    return decoding;
}

void Decoding::decode()
{
    std::call_once(m_once, [this] {
        m_pixels = Pixels::decode(m_bytes.empty() ? Files::read(m_file).value_or("") : m_bytes);
        // Assigning an empty text would keep the room.
        std::string().swap(m_bytes);
        // Comes last, since another thread may read the size once this is true.
        m_isDone = true;
    });
}

Pixels Decoding::take()
{
    decode();
    return std::move(m_pixels);
}
