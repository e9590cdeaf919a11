/*
 * Loads each asset once and shares it, gathering everyone who asks in the meantime into one
 * waiting list that a single request answers.
 */
#include "assets/ResourceCache.h"

#include "assets/ResourceSystem.h"
#include "core/Global.h"

namespace Orvane {

void ResourceCache::Load(const std::string& assetName, Owner owner, OnLoaded onLoadFinished) {
    auto [place, isNew] = entries.try_emplace(assetName);
    // An asset already here is handed over before Load returns, so callers must be ready for an
    // immediate callback.
    if (place->second.resource) return onLoadFinished(place->second.resource);
    place->second.waiting.emplace_back(std::move(owner), std::move(onLoadFinished));
    if (!isNew) return;
    Global::resourceSystem().RequestAsset(this, assetName, [this, assetName](std::shared_ptr<Asset> asset, const std::string&) {
        // The list is taken out and the entry settled before any callback runs, so a callback may
        // call Load or Unload for the same name. After a failure the entry is gone.
        auto waiting = std::exchange(entries[assetName].waiting, {});
        if (asset) entries[assetName].resource = asset;
        else entries.erase(assetName);
        for (auto& [waiter, callback] : waiting)
            if (waiter.IsAlive()) callback(asset);
    });
}

bool ResourceCache::IsLoadComplete(const std::string& assetName) const {
    auto found = entries.find(assetName);
    return found != entries.end() && found->second.resource;
}

void ResourceCache::Unload(const std::string& assetName) {
    // An entry still loading stays, because its waiting callbacks live in it.
    if (IsLoadComplete(assetName)) entries.erase(assetName);
}

void ResourceCache::UnloadAll() {
    std::erase_if(entries, [](const auto& entry) { return entry.second.resource != nullptr; });
}

}  // namespace Orvane
