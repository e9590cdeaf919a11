/*
 * Opens a file and locks it without waiting; the lock goes when the last holder closes the
 * descriptor.
 */
#include "engine/FileLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

namespace Orvane {

namespace {

struct OpenFile {
    explicit OpenFile(const std::string& path) : number(::open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600)) {}
    ~OpenFile() {
        if (number >= 0) ::close(number);
    }
    OpenFile(const OpenFile&) = delete;
    const int number;
};

}  // namespace

std::shared_ptr<void> LockFile(const std::string& path) {
    auto file = std::make_shared<OpenFile>(path);
    // Only EWOULDBLOCK counts as taken; a failed open still gives a handle.
    const bool isTaken = file->number >= 0 && ::flock(file->number, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
    return isTaken ? nullptr : file;
}

}  // namespace Orvane
