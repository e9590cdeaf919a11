/*
 * Keeps one shared entry per picture name and turns the answers of the resource system into
 * sprites. A request puts in an unanswered entry, the callback marks it answered and may give it a
 * sprite, and lookups read the same map. A null sprite can thus mean not asked for, not answered
 * yet, or failed; the flag alone tells whether the waiting is over.
 */
#include "ui/atlas/ResourceCacheSubdivisional.h"

#include "assets/ResourceSystem.h"
#include "core/Global.h"
#include "engine/Log.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Pictures.h"

namespace Orvane {

void ResourceCacheSubdivisional::LoadRequest(const std::string& resourceName) {
    if (resourceName.empty() || entries.contains(resourceName)) return;
    const auto entry = entries[resourceName] = std::make_shared<Entry>();
    Global::resourceSystem().RequestAsset(
        entry, resourceName, [entry = entry.get(), resourceName](std::shared_ptr<Asset> asset, const std::string& error) {
            // Set before the outcome is looked at, so that a failed picture does not keep IsLoaded
            // false.
            entry->isAnswered = true;
            const auto loaded = std::dynamic_pointer_cast<TextureAsset>(asset);
            if (!loaded && HasPicture(resourceName)) {  // the client's own
                entry->sprite = GetPicture(resourceName);
                return;
            }
            if (!loaded) return LogWarning("The picture " + resourceName + " cannot be loaded: " + error);
            const Texture& texture = *loaded->texture;
            entry->sprite = std::make_shared<Sprite>(
                Sprite{resourceName, loaded->texture, {0, 0, float(texture.width), float(texture.height)}, {}, {0, 0}});
        });
}

bool ResourceCacheSubdivisional::IsLoaded() const {
    return std::ranges::all_of(entries, [](const auto& one) { return one.second->isAnswered; });
}

void ResourceCacheSubdivisional::GiveUp() {
    // A dropped name is no longer in the map, so a later LoadRequest asks for it anew.
    std::erase_if(entries, [](const auto& one) { return !one.second->isAnswered; });
}

std::shared_ptr<const Sprite> ResourceCacheSubdivisional::GetResource(const std::string& resourceName) const {
    const auto found = entries.find(resourceName);
    return found == entries.end() ? nullptr : found->second->sprite;
}

}  // namespace Orvane
