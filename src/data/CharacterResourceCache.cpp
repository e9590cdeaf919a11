/*
 * Shares battle assets among all who ask, keyed by asset name, so units with the same name share
 * one entry. The first caller sends the request, callers during loading join the entry's queue,
 * and later ones are answered at once. On arrival the entry is filled first and its queue served
 * afterwards.
 */
#include "data/CharacterResourceCache.h"

#include "assets/ResourceSystem.h"
#include "core/SceneObjectSingleton.h"
#include "tables/Accessor.h"
#include "tables/Character.h"

namespace Orvane::Data {

static std::string_view AssetName(uint32_t characterUid) { return RowOrEmpty(Accessor::Character, characterUid).battleResourceName; }

void CharacterResourceCache::Load(uint32_t characterUid, Owner owner, OnLoaded onLoaded) {
    std::string name(AssetName(characterUid));
    auto [place, isNew] = loads->try_emplace(name);
    if (place->second.isLoaded) return onLoaded(place->second.resource);
    // Queued before the request goes out, so that even an immediate answer finds this caller.
    place->second.waiting.emplace_back(owner, std::move(onLoaded));
    if (!isNew) return;
    SceneObjectSingleton<ResourceSystem>::Instance().RequestAsset(
        loads, name, [loads = loads.get(), name](std::shared_ptr<Asset> asset, const std::string&) {
            Entry& entry = loads->at(name);
            entry.isLoaded = true;
            entry.resource = ReadAsset<Resource::CharacterBattleResource>(asset);
            // The queue is emptied before the callbacks run, so one that calls Load again does not
            // disturb this loop.
            for (auto& [waiter, callback] : std::exchange(entry.waiting, {}))
                if (waiter.IsAlive()) callback(entry.resource);
        });
}

// Null while the asset is still loading as well as when it was never asked for.
std::shared_ptr<const Resource::CharacterBattleResource> CharacterResourceCache::GetResource(uint32_t characterUid) const {
    auto found = loads->find(AssetName(characterUid));
    return found != loads->end() ? found->second.resource : nullptr;
}

// True when nothing was requested. A failed load counts as finished too.
bool CharacterResourceCache::IsLoaded() const {
    return std::ranges::all_of(*loads, [](const auto& load) { return load.second.isLoaded; });
}

std::string CharacterResourceCache::ToDebugString() const {
    std::string text;
    for (const auto& [name, entry] : *loads) text += name + " @" + name + ".ab state:" + (entry.isLoaded ? "Loaded" : "Loading") + "\n";
    return text;
}

}  // namespace Orvane::Data
