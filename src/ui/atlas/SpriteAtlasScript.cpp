#include "ui/atlas/SpriteAtlasScript.h"

#include "engine/ui/Graphics.h"
#include "engine/ui/SpriteAtlas.h"

namespace Orvane {

std::shared_ptr<const Sprite> SpriteAtlasScript::GetSprite(std::string_view spriteName) const {
    for (const auto& atlas : atlasList) {
        if (!atlas) continue;
        if (auto found = atlas->sprites.find(spriteName); found != atlas->sprites.end()) return found->second;
    }
    return nullptr;
}

bool SpriteAtlasScript::ChangeSprite(std::string_view spriteName) {
    auto* image = GetSceneObject()->Get<Image>();
    auto sprite = GetSprite(spriteName);
    if (!image || !sprite) return false;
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
