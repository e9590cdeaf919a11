/*
 * Reads, replaces and deletes whole files with POSIX descriptors and std::filesystem. A write goes
 * to a neighbour with ".new" at its end, which is then renamed over the target. When the system
 * refuses something, the answer is an empty optional or false.
 */
#include "engine/Files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

namespace Orvane {
namespace {

struct Descriptor {
    explicit Descriptor(int number) : number(number) {}
    ~Descriptor() { Close(); }
    Descriptor(const Descriptor&) = delete;
    // The number is swapped for -1 before closing, so the destructor may follow an explicit call.
    // WriteNew calls it itself because an error that shows only at closing must count.
    bool Close() { return number < 0 || ::close(std::exchange(number, -1)) == 0; }
    int number;
};

bool WriteAll(int file, std::string_view bytes) {
    while (!bytes.empty()) {
        ssize_t written = ::write(file, bytes.data(), bytes.size());
        // A signal leaves -1 with EINTR: neither branch applies, and the loop tries again.
        if (written < 0 && errno != EINTR) return false;
        if (written > 0) bytes.remove_prefix(size_t(written));
    }
    return true;
}

bool WriteNew(const std::string& path, std::string_view bytes, bool flush) {
    Descriptor file(::open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600));
    return file.number >= 0 && WriteAll(file.number, bytes) && (!flush || ::fsync(file.number) == 0) && file.Close();
}

}  // namespace

std::optional<std::string> ReadFile(const std::string& path) {
    Descriptor file(::open(path.c_str(), O_RDONLY | O_CLOEXEC));
    struct stat status;
    if (file.number < 0 || ::fstat(file.number, &status) != 0 || !S_ISREG(status.st_mode)) return std::nullopt;
    std::string bytes(size_t(status.st_size), '\0');
    size_t filled = 0;
    while (filled < bytes.size()) {
        ssize_t read = ::read(file.number, bytes.data() + filled, bytes.size() - filled);
        // The file became shorter after fstat; the resize below cuts the unfilled rest.
        if (read == 0) break;
        if (read < 0 && errno != EINTR) return std::nullopt;
        if (read > 0) filled += size_t(read);
    }
    bytes.resize(filled);
    return bytes;
}

bool WriteFile(const std::string& path, std::string_view bytes, bool flush) {
    std::string folder = std::filesystem::path(path).parent_path().string();
    std::error_code ignored;
    if (!folder.empty()) std::filesystem::create_directories(folder, ignored);

    std::string beside = path + ".new";
    if (!WriteNew(beside, bytes, flush) || ::rename(beside.c_str(), path.c_str()) != 0) {
        ::unlink(beside.c_str());
        return false;
    }
    if (flush) {
        // The new name is an entry of the folder, which needs its own sync. Failing here does not
        // change the answer.
        Descriptor directory(::open(folder.empty() ? "." : folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC));
        if (directory.number >= 0) ::fsync(directory.number);
    }
    return true;
}

bool DeleteFile(const std::string& path) {
    std::error_code error;
    return std::filesystem::remove(path, error) && !error;
}

std::string JoinPath(std::string_view folder, std::string_view name) {
    std::string joined(folder);
    if (!joined.empty() && joined.back() != '/') joined += '/';
    return joined += name;
}

bool IsPlainFileName(std::string_view name) {
    // The length 3 is given because the set ends in a zero byte, which a plain literal would lose.
    // "a..b" is refused too.
    return !name.empty() && name != "." && name.find("..") == name.npos && name.find_first_of(std::string_view("/\\\0", 3)) == name.npos;
}

}  // namespace Orvane
