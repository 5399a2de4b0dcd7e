/*
 * begin() queues a picture for one background thread, and take() may decode it on the caller's
 * thread instead. Both go through decode(), whose once flag makes the second wait for the first.
 * The queue holds weak pointers, so waiting there does not keep a picture alive.
 */
#include "engine/Decoding.h"

#include <SDL_image.h>

#include <condition_variable>
#include <deque>
#include <thread>

#include "engine/Files.h"
#include "engine/PerRun.h"

// Decodes one after the other.
class Decoding::Worker {
public:
    // Two threads at once must not set up the same decoder.
    Worker() { IMG_Init(IMG_INIT_JPG); }

    void add(const std::shared_ptr<Decoding>& decoding)
    {
        std::lock_guard lock(m_mutex);
        m_waiting.push_back(decoding);
        m_changed.notify_one();
    }

private:
    void run(const std::stop_token& end)
    {
        std::unique_lock lock(m_mutex);
        while (m_changed.wait(lock, end, [this] { return !m_waiting.empty(); }) && !end.stop_requested()) {
            std::weak_ptr<Decoding> next = std::move(m_waiting.front());
            m_waiting.pop_front();
            // Unlocked while it decodes, so add() need not wait for a whole picture.
            lock.unlock();
            if (auto decoding = next.lock()) decoding->decode();
            lock.lock();
        }
    }

    std::mutex m_mutex;
    std::condition_variable_any m_changed;
    std::deque<std::weak_ptr<Decoding>> m_waiting;
    // Declared last: the thread starts when the members it uses exist, and is stopped and joined
    // before they are destroyed.
    std::jthread m_thread{[this](const std::stop_token& end) { run(end); }};
};

std::shared_ptr<Decoding> Decoding::begin(std::string file)
{
    static PerRun<Worker> worker;
    auto decoding = std::make_shared<Decoding>(std::move(file));
    worker->add(decoding);
    return decoding;
}

void Decoding::decode()
{
    std::call_once(m_once, [this] {
        m_pixels = Pixels::decode(Files::read(m_file).value_or(""));
        m_isDone = true;
    });
}

Pixels Decoding::take()
{
    decode();
    return std::move(m_pixels);
}
