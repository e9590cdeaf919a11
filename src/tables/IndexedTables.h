// The tables that are also looked up by names.
#pragma once

#include "core/Ordered.h"
#include "tables/Table.h"

namespace Orvane {

template <>
struct OwnOperations<struct SOUNDCUE> {
    const SOUNDCUE* TryGetCueData(std::string_view cue) const;
    bool IsRegistered(std::string_view cue) const { return TryGetCueData(cue) != nullptr; }
    // The mixer's categories that belong to music (0), effects (1) or voices (2).
    const OrderedSet<std::string_view>& GetCategoryName(int soundCategory) const;
    void LoadTableAdditive() const;
};

template <>
struct OwnOperations<struct SOUNDCUESHEET> {
    uint32_t GetUid(std::string_view cueSheet) const;               // 0: there is none
    std::string_view GetBuildInPath(std::string_view cueSheet) const;  // empty: the default folder
    void LoadTableAdditive() const;
};

template <>
struct OwnOperations<struct SPRITEATLASRELEASESETTINGS> {
    enum ExecuteType { InScene = 1, OutScene = 2 };
    // What to release when the scene is entered, left, or both.
    std::vector<std::string_view> GetSpriteAtlasNameArray(uint32_t sceneId, int executeType) const;
    void LoadTableAdditive() const;
};

}  // namespace Orvane
