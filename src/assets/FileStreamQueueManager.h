// File work that must not cost a frame: one thread does all that is queued, about every 33 ms.
#pragma once

#include "assets/ThreadWorker.h"
#include "core/Singleton.h"

namespace Orvane {

// One file operation. Its completion action runs on the worker thread.
class FileQueue {
public:
    virtual ~FileQueue() = default;
    void Update();                     // does the work, once
    const std::string& Error() const { return error; }  // "" or "ex:" and what went wrong
    bool IsComplete() const { return complete; }

protected:
    virtual void Work() = 0;  // throws on failure

private:
    std::string error;
    std::atomic<bool> complete = false;
};

class FileReadQueue : public FileQueue {
public:
    using Action = std::function<void(std::optional<std::string> data)>;  // none after a failure
    FileReadQueue(std::string path, Action onFinished) : path(std::move(path)), onFinished(std::move(onFinished)) {}

private:
    void Work() override;
    std::string path;
    Action onFinished;
};

class FileWriteQueue : public FileQueue {
public:
    FileWriteQueue(std::string data, std::string path) : data(std::move(data)), path(std::move(path)) {}

private:
    void Work() override;
    std::string data;
    std::string path;
};

class FileDeleteQueue : public FileQueue {
public:
    enum class FileType { None = 0, AssetBundle = 1, Sound = 2, Movie = 4, Texture = 8 };
    // The action also runs when there is nothing to delete, but not for a file that stays.
    FileDeleteQueue(std::string_view fileName, FileType type, std::function<void()> onFinished);

private:
    void Work() override;
    std::string removePath;
    std::function<void()> onFinished;
};

class FileStreamQueueManager : public Singleton<FileStreamQueueManager> {
public:
    FileStreamQueueManager();

    void Add(const std::string& key, std::shared_ptr<FileQueue> operation);
    void Remove(const std::string& key);
    void Remove(const std::shared_ptr<FileQueue>& operation);
    int ReamingQueueCount() const;  // keys with unfinished work

private:
    bool UpdateThread();

    mutable std::mutex mutex;
    std::map<std::string, std::vector<std::shared_ptr<FileQueue>>> queued;
    ThreadWorker worker;  // the last member: ends before what it works on
};

}  // namespace Orvane
