/*
 * Runs file reads, writes and deletions on a worker thread. Operations are queued under a key, and
 * each pass of the worker runs everything queued and then empties the queue. A failed operation
 * keeps its message in its own error and does not stop the ones after it.
 */
#include "assets/FileStreamQueueManager.h"

#include "assets/FileUtility.h"
#include "assets/LocalFileManager.h"
#include "core/Global.h"
#include "engine/Files.h"
#include "engine/Log.h"

namespace Orvane {
namespace {

std::string FindStoredFile(std::string_view fileName, FileDeleteQueue::FileType type) {
    using enum FileDeleteQueue::FileType;
    // An empty path stands for nothing to delete, which is also the answer for a name that is not
    // a plain file name.
    if (type == None || !IsPlainFileName(fileName)) return {};
    using Stored = Resource::LocalFileManager::FileType;
    if (type != AssetBundle)
        return Global::localFileManager().GetFilePath(std::string(fileName),
                                                      type == Sound   ? Stored::StreamingSound
                                                      : type == Movie ? Stored::StreamingMovie
                                                                      : Stored::Texture,
                                                      true);
    std::string path = JoinPath(FileUtility::assetSavePath(), fileName);
    return std::filesystem::is_regular_file(path) ? path : std::string();
}

}  // namespace

void FileQueue::Update() {
    try {
        Work();
    } catch (const std::exception& failure) {
        error = std::string("ex:") + failure.what();
        LogError(error);
    }
    // This is set after failures too, so completion alone does not mean success; the error tells.
    complete = true;
}

void FileReadQueue::Work() {
    auto data = ReadFile(path);
    bool found = data.has_value();
    // The callback gets the empty result as well when the file cannot be read, and only then is
    // the failure thrown.
    if (onFinished) onFinished(std::move(data));
    if (!found) throw std::runtime_error("cannot read " + path);
}

void FileWriteQueue::Work() {
    if (!WriteFile(path, data)) throw std::runtime_error("cannot write " + path);
}

// The path is looked up when the operation is made, not when the worker reaches it, so a file
// stored in between may be missed.
FileDeleteQueue::FileDeleteQueue(std::string_view fileName, FileType type, std::function<void()> onFinished)
    : removePath(FindStoredFile(fileName, type)), onFinished(std::move(onFinished)) {}

void FileDeleteQueue::Work() {
    if (!removePath.empty()) std::filesystem::remove(removePath);
    if (onFinished) onFinished();
}

FileStreamQueueManager::FileStreamQueueManager() {
    worker.Start([this] { return UpdateThread(); });
}

void FileStreamQueueManager::Add(const std::string& key, std::shared_ptr<FileQueue> operation) {
    std::lock_guard lock(mutex);
    auto& operations = queued[key];
    // The same operation is queued only once under a key.
    if (std::ranges::find(operations, operation) == operations.end()) operations.push_back(std::move(operation));
}

void FileStreamQueueManager::Remove(const std::string& key) {
    std::lock_guard lock(mutex);
    queued.erase(key);
}

void FileStreamQueueManager::Remove(const std::shared_ptr<FileQueue>& operation) {
    std::lock_guard lock(mutex);
    for (auto& [key, operations] : queued) std::erase(operations, operation);
}

int FileStreamQueueManager::ReamingQueueCount() const {
    std::lock_guard lock(mutex);
    // This counts keys, not operations: two operations under one key make 1.
    return int(queued.size());
}

bool FileStreamQueueManager::UpdateThread() {
    // The lock is held for the whole pass, so adding and removing wait until it ends, and the
    // callbacks of the operations run under it.
    std::lock_guard lock(mutex);
    for (auto& [key, operations] : queued)
        for (auto& operation : operations)
            if (operation) operation->Update();
    queued.clear();
    return true;
}

}  // namespace Orvane
