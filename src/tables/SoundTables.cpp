/*
 * Builds lookups by name over the sound tables, and by scene over the sprite atlas release rules.
 * Each LoadTableAdditive must run once its table has loaded, since the getters answer from the
 * singletons it fills. The cue and cue sheet indexes start afresh on each load, while the release
 * rules pile up over loads.
 */
#include "core/Singleton.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"

namespace Orvane {
namespace {

struct CueIndex : Singleton<CueIndex> {
    // Holds row numbers, not pointers. The keys are views, so their texts must outlive the index.
    std::unordered_map<std::string_view, uint32_t> rows;
    std::array<OrderedSet<std::string_view>, 3> categories;
};

struct SheetIndex : Singleton<SheetIndex> {
    struct Sheet {
        uint32_t uid = 0;
        std::string_view folder;
    };
    std::unordered_map<std::string_view, Sheet> sheets;
};

// Rules add up: what an earlier table released is still released.
struct AtlasReleases : Singleton<AtlasReleases> {
    std::unordered_map<uint32_t, OrderedMap<std::string_view, int>> scenes;
};

}  // namespace

void OwnOperations<SOUNDCUE>::LoadTableAdditive() const {
    static constexpr std::array<std::string_view, 3> prefixes{"BGM", "SE", "VOICE"};
    auto& index = CueIndex::Instance();
    index = {};
    uint32_t row = 0;
    for (const SOUNDCUE& cue : Accessor::SoundCue) {
        // The row number rises for a repeated name too, so it stays in step with the table: for
        // rows A, A, B, the name B gets 2. A repeat's category is not collected.
        if (!index.rows.emplace(cue.cue, row++).second) continue;  // the first of a name keeps it
        auto prefix = std::ranges::find_if(prefixes, [&](std::string_view start) { return cue.category.View().starts_with(start); });
        // The place of the prefix is the category number, so SE_UI goes into set 1 under its whole
        // name. A cue with none of the prefixes can still be found by name.
        if (prefix != prefixes.end()) index.categories[size_t(prefix - prefixes.begin())].Add(cue.category);
    }
}

// The stored number counts from the start of the table now loaded, so the index must have been
// built from that same table.
const SOUNDCUE* OwnOperations<SOUNDCUE>::TryGetCueData(std::string_view cue) const {
    auto& rows = CueIndex::Instance().rows;
    auto found = rows.find(cue);
    return found != rows.end() ? Accessor::SoundCue.begin() + found->second : nullptr;
}

const OrderedSet<std::string_view>& OwnOperations<SOUNDCUE>::GetCategoryName(int soundCategory) const {
    static const OrderedSet<std::string_view> none;
    auto& categories = CueIndex::Instance().categories;
    return soundCategory >= 0 && soundCategory < int(categories.size()) ? categories[size_t(soundCategory)] : none;
}

void OwnOperations<SOUNDCUESHEET>::LoadTableAdditive() const {
    auto& sheets = SheetIndex::Instance().sheets;
    sheets.clear();
    for (const SOUNDCUESHEET& sheet : Accessor::SoundCueSheet) {
        // Other sheets stay in the index with an empty folder, so GetUid still finds them.
        const bool isBuiltIn = sheet.uid != 0 && sheet.loadOption == 0;
        if (!sheets.try_emplace(sheet.cueSheet, sheet.uid, isBuiltIn ? sheet.Path.View() : std::string_view()).second)
            throw std::runtime_error("two cue sheets are called " + std::string(sheet.cueSheet));
    }
}

uint32_t OwnOperations<SOUNDCUESHEET>::GetUid(std::string_view cueSheet) const {
    auto& sheets = SheetIndex::Instance().sheets;
    auto found = sheets.find(cueSheet);
    return found != sheets.end() ? found->second.uid : 0;
}

std::string_view OwnOperations<SOUNDCUESHEET>::GetBuildInPath(std::string_view cueSheet) const {
    auto& sheets = SheetIndex::Instance().sheets;
    auto found = sheets.find(cueSheet);
    return found != sheets.end() ? found->second.folder : std::string_view();
}

void OwnOperations<SPRITEATLASRELEASESETTINGS>::LoadTableAdditive() const {
    // Bits of repeated rules combine: executeType 1 and later 2 for one scene and atlas leave 3.
    auto& scenes = AtlasReleases::Instance().scenes;
    for (const SPRITEATLASRELEASESETTINGS& rule : Accessor::SpriteAtlasReleaseSettings)
        scenes[rule.sceneId][rule.spriteAtlasName] |= rule.executeType;
}

std::vector<std::string_view> OwnOperations<SPRITEATLASRELEASESETTINGS>::GetSpriteAtlasNameArray(uint32_t sceneId, int executeType) const {
    std::vector<std::string_view> names;
    auto& scenes = AtlasReleases::Instance().scenes;
    auto found = scenes.find(sceneId);
    if (found == scenes.end() || !Accessor::Scenes.HasUIDRecord(sceneId)) return names;
    // One shared bit is enough: a stored 3 matches 2, while an executeType of 0 matches nothing.
    for (auto& [name, timing] : found->second)
        if (timing & executeType) names.push_back(name);
    return names;
}

}  // namespace Orvane
