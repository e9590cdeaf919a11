/*
 * Decides where the client stores its files: in folders that a caller named, else in one found
 * from the environment when first asked for.
 */
#include "engine/Paths.h"

#include "engine/Files.h"

namespace Orvane {
namespace {

StorageFolders Below(const std::string& folder) {
    std::string temporary = JoinPath(folder, "temporary");
    // Makes the missing folders above it too, and throws when it cannot.
    std::filesystem::create_directories(temporary);
    return {.persistent = folder, .temporary = temporary, .externalPersistent = {}, .externalTemporary = {}};
}

std::string HomeFolder() {
    // The XDG standard has relative paths ignored, hence the test for the slash.
    if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data == '/') return JoinPath(data, "orvane");
    const char* home = std::getenv("HOME");
    return JoinPath(home && *home ? home : ".", ".local/share/orvane");
}

std::optional<StorageFolders> chosen;

}  // namespace

const StorageFolders& Storage() {
    if (!chosen) chosen = Below(HomeFolder());
    return *chosen;
}

void UseStorageFolder(const std::string& folder) { chosen = Below(folder); }
// Takes the folders as given and creates none.
void UseStorageFolders(StorageFolders folders) { chosen = std::move(folders); }

uint64_t FreeStorageBytes() { return std::filesystem::space(Storage().temporary).available; }

const std::string& ContentFolder() {
    static const std::string folder = ORVANE_CONTENT;
    return folder;
}

}  // namespace Orvane
