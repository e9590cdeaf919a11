/*
 * Runs repeating work on threads of its own. `Start` offers the work to one controller after
 * another, and adds a new one when none takes it. A controller's loop takes work from its queue,
 * runs it and queues it again if it returned true; the mutex guards the queue and both flags.
 */
#include "assets/ThreadWorker.h"

#include "engine/Log.h"

namespace Orvane {

struct ThreadWorker::Controller {
    static constexpr auto Pause = std::chrono::milliseconds(33);

    ~Controller() {
        {
            // Set under the lock, or the loop could test `stopping`, miss the notice and then
            // sleep for good.
            std::lock_guard lock(mutex);
            stopping = true;
        }
        wake.notify_all();
        thread.join();
    }

    bool TryRegister(UpdateWorkEvent& work) {
        std::lock_guard lock(mutex);
        // Refused work is not moved from, so `Start` can offer it to the next controller.
        if (running || !waiting.empty()) return false;
        waiting.push_back(std::move(work));
        wake.notify_all();
        return true;
    }

    void Run() {
        std::unique_lock lock(mutex);
        while (!stopping) {
            if (waiting.empty()) {
                wake.wait(lock);
                continue;
            }
            UpdateWorkEvent work = std::move(waiting.front());
            waiting.pop_front();
            running = true;
            lock.unlock();
            bool again = RunOnce(work);
            lock.lock();
            running = false;
            if (again) waiting.push_back(std::move(work));
            // Only `stopping` cuts the pause short, so one thread starts about 30 runs a second at
            // most.
            wake.wait_for(lock, Pause, [this] { return stopping; });
        }
    }

    static bool RunOnce(const UpdateWorkEvent& work) {
        try {
            return work();
        } catch (const std::exception& error) {
            LogError(std::string("Worker thread: ") + error.what());
            return false;
        }
    }

    std::mutex mutex;
    std::condition_variable wake;
    std::deque<UpdateWorkEvent> waiting;
    bool running = false;
    bool stopping = false;
    std::thread thread{[this] { Run(); }};  // the last member: it uses all others
};

ThreadWorker::ThreadWorker() = default;
ThreadWorker::~ThreadWorker() = default;

void ThreadWorker::Start(UpdateWorkEvent work) {
    for (auto& controller : controllers)
        if (controller->TryRegister(work)) return;
    controllers.push_back(std::make_unique<Controller>());
    controllers.back()->TryRegister(work);
}

}  // namespace Orvane
