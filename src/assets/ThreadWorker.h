// Worker threads, each with a queue of repeating work.
#pragma once

#include "engine/Std.h"

namespace Orvane {

class ThreadWorker {
public:
    using UpdateWorkEvent = std::function<bool()>;  // true: run it again

    ThreadWorker();
    ThreadWorker(const ThreadWorker&) = delete;
    ~ThreadWorker();  // lets running work finish, drops what still waits

    // On the first thread without work, else on a new one.
    void Start(UpdateWorkEvent work);
    int ThreadCount() const { return int(controllers.size()); }

private:
    struct Controller;
    std::vector<std::unique_ptr<Controller>> controllers;
};

}  // namespace Orvane
