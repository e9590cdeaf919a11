// The folders that the platform gives the client.
#pragma once

#include "engine/Std.h"

namespace Orvane {

struct StorageFolders {
    std::string persistent;  // kept until the player removes the game
    std::string temporary;   // may go at any time
    // A phone's second storage: empty where it is not there now, absent where there never is one.
    std::optional<std::string> externalPersistent;
    std::optional<std::string> externalTemporary;
};

const StorageFolders& Storage();

// `$XDG_DATA_HOME/orvane` unless the command line or a test names another folder.
void UseStorageFolder(const std::string& folder);
void UseStorageFolders(StorageFolders folders);

// Bytes that the client may still write beside its temporary files; throws when the platform cannot say.
uint64_t FreeStorageBytes();

// What ships inside the client, read-only.
const std::string& ContentFolder();

}  // namespace Orvane
