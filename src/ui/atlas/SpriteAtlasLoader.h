// Atlases that somebody has loaded, and where each of their sprites is.
#pragma once

#include "engine/SceneObject.h"
#include "engine/ui/SpriteAtlas.h"

namespace Orvane::UI {

// Collects atlases as they finish loading and looks up sprites in them, by atlas and name or by
// name alone. The order of arrival is the order of search, so of equal names the earliest wins; a
// miss gives null.
class SpriteAtlasLoader : public ComponentOf<SpriteAtlasLoader> {
public:
    void OnLoadFinished(std::shared_ptr<SpriteAtlas> atlas, std::string_view error) {
        // A result with an error text is dropped even if it brings an atlas.
        if (atlas && error.empty()) atlases.push_back(std::move(atlas));
    }
    std::shared_ptr<const Sprite> GetSprite(std::string_view atlasName, std::string_view spriteName) const {
        // Stops at the first atlas of that name, even when a later one of the same name has the
        // sprite.
        const auto atlas = std::ranges::find(atlases, atlasName, &SpriteAtlas::name);
        return atlas == atlases.end() ? nullptr : Find(**atlas, spriteName);
    }
    std::shared_ptr<const Sprite> GetSprite(std::string_view spriteName) const {
        for (const auto& atlas : atlases)
            if (auto sprite = Find(*atlas, spriteName)) return sprite;
        return nullptr;
    }

private:
    static std::shared_ptr<const Sprite> Find(const SpriteAtlas& atlas, std::string_view name) {
        const auto found = atlas.sprites.find(name);
        return found == atlas.sprites.end() ? nullptr : found->second;
    }
    std::vector<std::shared_ptr<SpriteAtlas>> atlases;
};

}  // namespace Orvane::UI
