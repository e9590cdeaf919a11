// The two roots of everything that the client writes.
#pragma once

#include "engine/Paths.h"

namespace Orvane::DataPathUtility {

// The external storage of a phone that has one, else the platform's own folder.
inline const std::string& Choose(const std::optional<std::string>& external, const std::string& own) {
    return external && !external->empty() ? *external : own;
}
inline const std::string& ApplicationPersistentDataPath() { return Choose(Storage().externalPersistent, Storage().persistent); }
inline const std::string& ApplicationTemporaryCachePath() { return Choose(Storage().externalTemporary, Storage().temporary); }

// For crash reports: the platform has external storage, but not now.
inline bool IsNullAndroidExternalPath() { return Storage().externalPersistent && Storage().externalPersistent->empty(); }

}  // namespace Orvane::DataPathUtility

namespace Orvane::StorageUtility {

inline int32_t AvailableMBSize() { return int32_t(FreeStorageBytes() / (1 << 20)); }

}  // namespace Orvane::StorageUtility
