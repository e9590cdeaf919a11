// A queue of tasks that run one after another, each for as many steps as it needs.
#pragma once

#include "engine/Std.h"

namespace Orvane {

template <class T>
class Task {
public:
    explicit Task(T* owner) : owner(owner) {}
    virtual ~Task() = default;
    Task(const Task&) = delete;
    Task& operator=(const Task&) = delete;

    virtual bool isCancelable() const { return false; }
    virtual void Free() { owner = nullptr; }
    virtual void Initialize() {}
    virtual bool Execute() { return true; }  // once a step; true: done
    virtual void Finish() {}                 // after that, but not when it was cancelled

protected:
    T* owner;
};

template <class T, class Ttask = Task<T>>
class TaskManager {
public:
    virtual ~TaskManager() = default;

    void RegisterTask(std::shared_ptr<Ttask> task) { tasks.push_back(std::move(task)); }
    void Start() { isStopped = false; }
    void Stop() { isStopped = true; }
    const std::shared_ptr<Ttask>& runTask() const { return running; }

    virtual void Free() { ResetTask(); }

    // One step: goes on with the running task, and starts the next when it is done.
    virtual void Execute() {
        if (isStopped) return;
        if (auto task = running) {
            if (!task->Execute() || running != task) return;
            task->Finish();
            task->Free();
            if (running == task) running = nullptr;
        }
        if (running) return;
        if (tasks.empty()) {
            FinishedAllTask();
            return;
        }
        running = std::move(tasks.front());
        tasks.pop_front();
        auto starting = running;
        starting->Initialize();
    }

    virtual void FinishedAllTask() {}  // in every step in which nothing is left to do
    virtual bool IsReamingTask() const { return running || !tasks.empty(); }

    void ResetTask() {
        Drop([](const Ttask&) { return true; });
    }
    void CancelTasks() {
        Drop([](const Ttask& task) { return task.isCancelable(); });
    }

private:
    template <class Condition>
    void Drop(Condition condition) {
        if (running && condition(*running)) std::exchange(running, nullptr)->Free();
        for (auto& task : std::exchange(tasks, {})) {
            if (condition(*task)) task->Free();
            else tasks.push_back(std::move(task));
        }
    }

    std::deque<std::shared_ptr<Ttask>> tasks;
    std::shared_ptr<Ttask> running;
    bool isStopped = false;
};

}  // namespace Orvane
