/*
 * Resolves a sprite name against the named atlases in their order, then against the client's own
 * pictures, and puts the result on the object's image. The last name asked for is kept, and a
 * change in one of the atlases triggers the lookup again.
 */
#include "ui/atlas/SpriteAtlasScript.h"

#include "engine/World.h"
#include "engine/draw/Pictures.h"
#include "engine/ui/Graphics.h"
#include "engine/ui/SpriteAtlas.h"

namespace Orvane {

std::shared_ptr<const Sprite> SpriteAtlasScript::GetSprite(std::string_view spriteName) {
    while (atlases.size() < atlasNames.size()) {
        atlases.push_back(GetWorld().Service<AtlasRequests>().Get(atlasNames[atlases.size()]));
        atlases.back()->changed.Add(this, [this] {
            // Passes a copy, as ChangeSprite assigns to `wanted` while it still uses its argument.
            if (!wanted.empty()) ChangeSprite(std::string(wanted));
        });
    }
    for (const auto& atlas : atlases)
        if (auto found = atlas->sprites.find(spriteName); found != atlas->sprites.end()) return found->second;
    return HasPicture(spriteName) ? GetPicture(spriteName) : nullptr;
}

bool SpriteAtlasScript::ChangeSprite(std::string_view spriteName) {
    auto* image = GetSceneObject()->Get<Image>();
    if (!image) return false;
    // Stored before the lookup, so that a miss can be made good once an atlas changes; the image
    // keeps its old sprite till then.
    wanted = spriteName;
    auto sprite = GetSprite(spriteName);
    if (!sprite) return false;
    image->sprite = std::move(sprite);
    return true;
}

bool SpriteAtlasScript::SetSpriteMaterial(std::shared_ptr<Look> look) {
    auto* graphic = GetSceneObject()->Get<Graphic>();
    if (!graphic) return false;
    graphic->look = std::move(look);
    return true;
}

}  // namespace Orvane
